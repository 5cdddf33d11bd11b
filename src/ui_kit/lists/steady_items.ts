import { useEffect, useLayoutEffect, useMemo, useRef, useState, type RefObject } from 'react';

import { itemToKeep } from './item_to_keep.ts';

export interface ScrolledTiles {
  scrollRef: RefObject<HTMLElement | null>;
  tilesRef: RefObject<HTMLElement | null>;
  /** Pixels. A list that has become shorter may have moved by itself by the time it can be asked. */
  scrolledRef: RefObject<number>;
}

interface Grid<Item> extends ScrolledTiles {
  /** By what an item is known again. */
  keyOf: (item: Item) => unknown;
  columns: number;
}

/**
 * The items of a grid as they are shown. When some come or go above those in sight, it is scrolled along by whole rows. An
 * odd one would still move all others into the other column: so the first item waits until the member is back at the top.
 */
export function useSteadyItems<Item>(items: readonly Item[], grid: Grid<Item>): readonly Item[] {
  const { keyOf, columns, scrollRef, tilesRef, scrolledRef } = grid;
  const [firstWaits, setFirstWaits] = useState(false);
  const shown = useMemo(() => (firstWaits ? items.slice(1) : items), [items, firstWaits]);
  const latest = useRef({ items, shown });

  useLayoutEffect(() => {
    const before = latest.current;
    latest.current = { items, shown };
    const [scroller, tiles] = [scrollRef.current, tilesRef.current];
    if (!scroller || !tiles) return;
    if (before.items === items) {
      // Without the first item, the list may have been too short for the place of whoever reads its end.
      if (scrolledRef.current > tiles.offsetTop) scroller.scrollTop = scrolledRef.current;
      return;
    }
    const keys = items.map(keyOf);
    // More at the end is no reason to ask the browser for sizes: in the middle of a change that is slow.
    if (before.items.every((item, index) => keyOf(item) === keys[index])) return;

    const above = scrolledRef.current - tiles.offsetTop;
    const rowHeight = tiles.getBoundingClientRect().height / Math.ceil(shown.length / columns);
    const first = Math.floor(above / rowHeight) * columns;
    const end = Math.ceil((above + scroller.clientHeight) / rowHeight) * columns;
    const seen = above > 0 ? before.shown.slice(first, end) : [];
    const inSight = seen.map((_item, count) => ({ index: first + count }));
    const moved = itemToKeep(before.shown.map(keyOf), keys, inSight)?.moved ?? 0;
    setFirstWaits(first + moved > 0 && moved % columns !== 0);
    if (moved === 0) return;
    scrolledRef.current += Math.floor(moved / columns) * rowHeight;
    scroller.scrollTop = scrolledRef.current;
  }, [items, shown, keyOf, columns, scrollRef, tilesRef, scrolledRef]);

  useEffect(() => {
    const [scroller, tiles] = [scrollRef.current, tilesRef.current];
    if (!scroller || !tiles || !firstWaits) return;
    const follow = (): void => {
      if (scroller.scrollTop <= tiles.offsetTop) setFirstWaits(false);
    };
    scroller.addEventListener('scroll', follow, { passive: true });
    return () => scroller.removeEventListener('scroll', follow);
  }, [firstWaits, scrollRef, tilesRef]);

  return shown;
}
