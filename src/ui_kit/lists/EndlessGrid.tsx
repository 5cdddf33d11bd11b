import {
  memo,
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentType,
  type ReactNode,
} from 'react';

import { useLanguage } from '#core/language.ts';
import type { LoadingFailure, LoadingPages } from '#core/loading.ts';

import styles from './EndlessGrid.module.css';
import { PullToRefresh } from './PullToRefresh.tsx';
import { type ScrolledTiles, useSteadyItems } from './steady_items.ts';

const columns = 2;

interface EndlessGridProps<Item> {
  /** What `useLoadingPages` gives. More is loaded when the end comes near. */
  list: Pick<LoadingPages<Item>, 'items' | 'condition' | 'loadMore'>;
  /** By what an item is known again. */
  keyOf: (item: Item) => unknown;
  /** Draws one item. It is drawn again only when its item or the language changes. */
  Tile: ComponentType<{ item: Item }>;
  /** Units, with the room below the tile. All rows are equally high. */
  rowHeight: number;
  /** Above the tiles; it scrolls away with them. */
  header?: ReactNode;
  /** Below the tiles. */
  footer?: ReactNode;
  /** Without it the grid can't be pulled down. */
  onRefresh?: () => Promise<LoadingFailure | undefined>;
}

/**
 * A scrolling grid of any length, as large as its place. Only the tiles in sight and those of a screen above and below
 * are there, so the last of ten thousand items costs no more than the first. What the member looks at stays where it is,
 * whatever comes or goes above it; a new list, which is empty at first, begins at its top.
 */
export function EndlessGrid<Item>(props: EndlessGridProps<Item>): ReactNode {
  const { list, keyOf, Tile, rowHeight, header, footer, onRefresh } = props;
  const loadMore = list.condition === 'still' ? list.loadMore : undefined;
  const scrollRef = useRef<HTMLDivElement>(null);
  const tilesRef = useRef<HTMLUListElement>(null);
  // Pixels, kept here because asking the browser for them in the middle of a change makes it lay out the page twice.
  const scrolledRef = useRef(0);
  const items = useSteadyItems(list.items, { keyOf, columns, scrollRef, tilesRef, scrolledRef });
  const rowCount = Math.ceil(items.length / columns);

  const { first, end, endIsNearOf } = useTilesInSight({ scrollRef, tilesRef, scrolledRef }, items);
  const isEndNear = endIsNearOf === rowCount;

  useEffect(() => {
    if (isEndNear) loadMore?.();
  }, [isEndNear, loadMore]);

  return (
    <div className={styles.frame}>
      <div ref={scrollRef} className={styles.scroll}>
        {onRefresh && <PullToRefresh onRefresh={onRefresh} />}
        {header}
        {/* The sizes aren't custom properties: with each new page those would be worked out again for every tile. */}
        <ul ref={tilesRef} className={styles.tiles} style={{ blockSize: `${rowCount * rowHeight}rem` }}>
          {items.slice(first, end).map((item, index) => (
            <Cell
              key={first + index}
              item={item}
              Tile={Tile as ComponentType<{ item: unknown }>}
              top={Math.floor((first + index) / columns) * rowHeight}
              column={(first + index) % columns}
              place={first + index + 1}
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
  /** Units. */
  top: number;
  column: number;
  place: number;
}

const Cell = memo(function Cell({ item, Tile, top, column, place }: CellProps): ReactNode {
  useLanguage();
  return (
    <li
      className={styles.cell}
      style={{
        insetBlockStart: `${top}rem`,
        insetInlineStart: `calc(${column / columns} * (100% + var(--card-gap)))`,
        inlineSize: `calc((100% + var(--card-gap)) / ${columns} - var(--card-gap))`,
      }}
      aria-posinset={place}
      // How many there will be isn't known.
      aria-setsize={-1}
    >
      <Tile item={item} />
    </li>
  );
});

interface TilesInSight {
  first: number;
  /** The one after the last. */
  end: number;
  /** Of so many rows; of others it isn't known yet. */
  endIsNearOf: number | null;
}

/** To either side, beyond those in sight: when a page of items arrives, no frame has to draw them all. */
const mostNewTiles = 3;

/** The tiles to draw: those in sight, and one screen more to either side. */
function useTilesInSight(
  { scrollRef, tilesRef, scrolledRef }: ScrolledTiles,
  items: readonly unknown[],
): TilesInSight {
  const rowCount = Math.ceil(items.length / columns);
  const [inSight, setInSight] = useState<TilesInSight>({ first: 0, end: 6 * columns, endIsNearOf: null });
  /** Pixels, like `scrolledRef`. */
  const sizes = useRef({ screen: 0, top: 0, row: 0 });

  const follow = useCallback(() => {
    const { screen, top, row } = sizes.current;
    if (!row) return;
    const above = scrolledRef.current - top;
    // Not whole rows: their tiles come one by one, so that no frame has to draw a whole row of them.
    const tileAt = (y: number): number =>
      Math.min(Math.max(Math.floor((y / row) * columns), 0), rowCount * columns);
    const seen = { first: tileAt(above - row), end: tileAt(above + screen + row) };
    const wanted = { first: tileAt(above - screen), end: tileAt(above + 2 * screen + row) };
    const endIsNearOf = above + 2.5 * screen > rowCount * row ? rowCount : null;
    setInSight((before) => {
      const drawn = before.first < wanted.end && before.end > wanted.first ? before : seen;
      const first = Math.max(wanted.first, Math.min(seen.first, drawn.first - mostNewTiles));
      const end = Math.min(wanted.end, Math.max(seen.end, drawn.end + mostNewTiles));
      const isSame = before.first === first && before.end === end && before.endIsNearOf === endIsNearOf;
      return isSame ? before : { first, end, endIsNearOf };
    });
  }, [rowCount, scrolledRef]);

  // Each frame draws some more, until nothing is missing.
  useEffect(() => {
    const frame = requestAnimationFrame(follow);
    return () => cancelAnimationFrame(frame);
  }, [inSight, follow]);

  const isEmpty = rowCount === 0;
  useLayoutEffect(() => {
    scrolledRef.current = 0;
    if (scrollRef.current) scrollRef.current.scrollTop = 0;
  }, [scrollRef, scrolledRef, isEmpty]);

  // Other items may have scrolled the grid along: those in sight are there before anybody sees it.
  useLayoutEffect(follow, [follow, items]);

  useEffect(() => {
    const [scroller, tiles] = [scrollRef.current, tilesRef.current];
    if (!scroller || !tiles) return;
    const scroll = (): void => {
      scrolledRef.current = scroller.scrollTop;
      follow();
    };
    const measure = (): void => {
      sizes.current.screen = scroller.clientHeight;
      sizes.current.top = tiles.offsetTop;
      sizes.current.row = rowCount && tiles.getBoundingClientRect().height / rowCount;
      scroll();
    };
    const observer = new ResizeObserver(measure);
    observer.observe(scroller);
    observer.observe(tiles);
    scroller.addEventListener('scroll', scroll, { passive: true });
    return () => {
      observer.disconnect();
      scroller.removeEventListener('scroll', scroll);
    };
  }, [scrollRef, tilesRef, scrolledRef, rowCount, follow]);

  return inSight;
}
