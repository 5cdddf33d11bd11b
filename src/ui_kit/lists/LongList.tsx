import { memo, useEffectEvent, useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { Virtualizer, type VirtualizerHandle } from 'virtua';

import { itemToKeep } from './item_to_keep.ts';
import styles from './LongList.module.css';
import { scrollerAround } from './scroller_around.ts';

/** Pixels. So near to the end, the last row still counts as seen, and so near to the start the first one. */
const nearMargin = 40;

interface LongListProps<Item> {
  items: readonly Item[];
  /** Of an item: what stays the same when the list is loaded again. */
  keyOf: (item: Item, index: number) => string | number;
  /** Draws one row, with the room below it. */
  children: (item: Item) => ReactNode;
  /** A conversation is read from its end. Whoever is there sees each new row; whoever reads older ones stays with them. */
  beginsAtEnd?: boolean;
  /** A new row that leads to the end from everywhere, such as what the member has just written. */
  leadsToEnd?: (item: Item) => boolean;
}

/**
 * Rows of any height inside a page that scrolls. Only those near the screen are there. Whoever is at the start sees what
 * comes there; whoever reads further down stays with what they read.
 */
export function LongList<Item>({
  items,
  keyOf,
  children,
  beginsAtEnd = false,
  leadsToEnd,
}: LongListProps<Item>): ReactNode {
  const placeRef = useRef<HTMLDivElement>(null);
  const scrollerRef = useRef<HTMLElement | null>(null);
  const listRef = useRef<VirtualizerHandle>(null);
  const [above, setAbove] = useState<number>();
  const isAtEnd = useRef(beginsAtEnd);
  const [isAtStart, setIsAtStart] = useState(true);
  const [{ shown, keys }, setShown] = useState<{ shown?: readonly Item[]; keys: Keys }>({
    keys: { now: [], before: [] },
  });
  if (shown !== items) setShown({ shown: items, keys: { now: items.map(keyOf), before: keys.now } });
  const inSight = useRef<readonly RowInSight[]>([]);
  const isPlaced = above !== undefined;
  const last = items.length - 1;
  const lastItem = items[last];
  const isLedToEnd = lastItem !== undefined && leadsToEnd?.(lastItem) === true;

  useLayoutEffect(() => {
    const place = placeRef.current;
    if (!place) return;
    const scroller = scrollerAround(place);
    scrollerRef.current = scroller;
    setAbove(place.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop);
  }, []);

  useLayoutEffect(() => {
    if (isPlaced && (isAtEnd.current || isLedToEnd)) listRef.current?.scrollToIndex(last, { align: 'end' });
  }, [isPlaced, last, isLedToEnd]);

  const keepPlace = useEffectEvent((changed: Keys) => {
    if (beginsAtEnd || isAtStart) return;
    const row = itemToKeep(changed.before, changed.now, inSight.current);
    if (!row || row.moved === growthAtStart(changed)) return;
    listRef.current?.scrollToIndex(row.index, { align: 'start', offset: row.offset });
  });
  useLayoutEffect(() => keepPlace(keys), [keys]);

  function notePlace(offset: number): void {
    const list = listRef.current;
    setIsAtStart(offset < nearMargin);
    if (!beginsAtEnd && list) inSight.current = rowsInSight(list, offset, above ?? 0);
    isAtEnd.current = beginsAtEnd && !!list && list.scrollSize - list.viewportSize - offset < nearMargin;
  }

  /** The keyboard takes half of the page: the last rows stay above it. */
  function keepEnd(): void {
    if (isAtEnd.current) listRef.current?.scrollToIndex(last, { align: 'end' });
  }

  return (
    <div ref={placeRef} className={styles.place}>
      {isPlaced && (
        <Virtualizer
          ref={listRef}
          as="ul"
          item="li"
          scrollRef={scrollerRef}
          startMargin={above}
          data={items}
          shift={!beginsAtEnd && !isAtStart && growthAtStart(keys) !== 0}
          onScroll={notePlace}
          onResize={keepEnd}
        >
          {(item: Item, index) => <Row key={keyOf(item, index)} item={item} draw={children as DrawRow} />}
        </Virtualizer>
      )}
    </div>
  );
}

/** The keys of the rows, now and before they changed. */
interface Keys {
  readonly now: readonly (string | number)[];
  readonly before: readonly (string | number)[];
}

/** A list that begins as before has grown at its end. */
function growthAtStart({ now, before }: Keys): number {
  return now[0] === before[0] ? 0 : now.length - before.length;
}

interface RowInSight {
  readonly index: number;
  /** How far it has gone out of sight at the top. */
  readonly offset: number;
}

function rowsInSight(list: VirtualizerHandle, place: number, above: number): RowInSight[] {
  const [first, last] = [list.findItemIndex(place), list.findItemIndex(place + list.viewportSize)];
  return Array.from({ length: last - first + 1 }, (_row, count) => {
    const index = first + count;
    return { index, offset: place - above - list.getItemOffset(index) };
  });
}

type DrawRow = (item: unknown) => ReactNode;

/** Scrolling draws the rows that come, and leaves alone those that are there. With the page, all are drawn again. */
const Row = memo(function Row({ item, draw }: { item: unknown; draw: DrawRow }): ReactNode {
  return draw(item);
});
