import {
  memo,
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentType,
  type CSSProperties,
  type ReactNode,
} from 'react';

import { useLanguage } from '#core/language.ts';

import styles from './EndlessGrid.module.css';
import { PullToRefresh } from './PullToRefresh.tsx';

interface EndlessGridProps<Item> {
  items: readonly Item[];
  /** Draws one item. It is drawn again only when its item or the language changes. */
  Tile: ComponentType<{ item: Item }>;
  /** Units, with the room below the tile. All rows are equally high. */
  rowHeight: number;
  columns?: number;
  /** Above the tiles; it scrolls away with them. */
  header?: ReactNode;
  /** Below the tiles. */
  footer?: ReactNode;
  /** Called when the end comes near: load more, or leave it out when there is no more. */
  onEndNear?: (() => void) | undefined;
  /** Without it the grid can't be pulled down. */
  onRefresh?: () => Promise<unknown>;
  /** With each new value the grid begins at its top again. */
  listKey?: unknown;
}

/**
 * A scrolling grid of any length, as large as its place. Only the tiles in sight and those of a screen above and below
 * are there, so the last of ten thousand items costs no more than the first.
 */
export function EndlessGrid<Item>(props: EndlessGridProps<Item>): ReactNode {
  const { items, Tile, rowHeight, columns = 2, header, footer, onEndNear, onRefresh, listKey } = props;
  const scrollRef = useRef<HTMLDivElement>(null);
  const tilesRef = useRef<HTMLUListElement>(null);
  const rowCount = Math.ceil(items.length / columns);

  useLayoutEffect(() => {
    if (scrollRef.current) scrollRef.current.scrollTop = 0;
  }, [listKey]);

  const { firstRow, endRow, isEndNear } = useRowsInSight(scrollRef, tilesRef, rowCount);

  useEffect(() => {
    if (isEndNear) onEndNear?.();
  }, [isEndNear, onEndNear]);

  const sizes = { '--row-height': `${rowHeight}rem`, '--rows': rowCount, '--columns': columns };
  const first = firstRow * columns;
  return (
    <div className={styles.frame}>
      <div ref={scrollRef} className={styles.scroll}>
        {onRefresh && <PullToRefresh onRefresh={onRefresh} />}
        {header}
        <ul ref={tilesRef} className={styles.tiles} style={sizes as CSSProperties}>
          {items.slice(first, endRow * columns).map((item, index) => (
            <Cell
              key={first + index}
              item={item}
              Tile={Tile as ComponentType<{ item: unknown }>}
              row={firstRow + Math.floor(index / columns)}
              column={index % columns}
              place={first + index + 1}
              count={items.length}
            />
          ))}
        </ul>
        {footer}
      </div>
    </div>
  );
}

interface CellProps {
  item: unknown;
  Tile: ComponentType<{ item: unknown }>;
  row: number;
  column: number;
  place: number;
  count: number;
}

const Cell = memo(function Cell({ item, Tile, row, column, place, count }: CellProps): ReactNode {
  useLanguage();
  return (
    <li
      className={styles.cell}
      style={{ '--row': row, '--column': column } as CSSProperties}
      aria-posinset={place}
      aria-setsize={count}
    >
      <Tile item={item} />
    </li>
  );
});

interface RowsInSight {
  firstRow: number;
  /** The row after the last one. */
  endRow: number;
  isEndNear: boolean;
}

/** The rows to draw: those in sight, and one screen more to either side. */
function useRowsInSight(
  scrollRef: React.RefObject<HTMLElement | null>,
  tilesRef: React.RefObject<HTMLElement | null>,
  rowCount: number,
): RowsInSight {
  const [rows, setRows] = useState<RowsInSight>({ firstRow: 0, endRow: 6, isEndNear: false });
  const sizes = useRef({ screen: 0, top: 0, row: 0 });

  const follow = useCallback(() => {
    const { screen, top, row } = sizes.current;
    if (!row) return;
    const above = (scrollRef.current?.scrollTop ?? 0) - top;
    // In steps of two rows, so that not every row that passes means drawing.
    const firstRow = Math.max(Math.floor((above - screen) / row / 2) * 2, 0);
    const endRow = Math.min(Math.ceil((above + 2 * screen) / row / 2) * 2, rowCount);
    const isEndNear = above + 2.5 * screen > rowCount * row;
    setRows((before) =>
      before.firstRow === firstRow && before.endRow === endRow && before.isEndNear === isEndNear
        ? before
        : { firstRow, endRow, isEndNear },
    );
  }, [scrollRef, rowCount]);

  useLayoutEffect(() => {
    const [scroller, tiles] = [scrollRef.current, tilesRef.current];
    if (!scroller || !tiles) return;
    const measure = (): void => {
      sizes.current = {
        screen: scroller.clientHeight,
        top: tiles.offsetTop,
        row: rowCount && tiles.getBoundingClientRect().height / rowCount,
      };
      follow();
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(scroller);
    observer.observe(tiles);
    scroller.addEventListener('scroll', follow, { passive: true });
    return () => {
      observer.disconnect();
      scroller.removeEventListener('scroll', follow);
    };
  }, [scrollRef, tilesRef, rowCount, follow]);

  return rows;
}
