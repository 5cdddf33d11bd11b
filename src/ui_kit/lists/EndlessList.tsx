import { useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { Virtualizer } from 'virtua';

import type { LoadingPages } from '#core/loading.ts';

import { Loader } from '../feedback/LoadingView.tsx';
import { ListFooter } from './ListFooter.tsx';
import { PullToRefresh } from './PullToRefresh.tsx';
import { scrollerAround } from './scroller_around.ts';

interface EndlessListProps<Item> {
  /** What `useLoadingPages` gives. */
  list: LoadingPages<Item>;
  /** Of an item: what stays the same when the list is loaded again. */
  keyOf: (item: Item) => string;
  /** Draws one row, with the room below it. */
  children: (item: Item) => ReactNode;
  emptyMessage: string;
}

/**
 * A list that comes in pages, with rows of any height, inside a page that scrolls. Only the rows near the screen are
 * there; it loads more towards its end, and can be pulled down to begin anew.
 */
export function EndlessList<Item>({
  list,
  keyOf,
  children,
  emptyMessage,
}: EndlessListProps<Item>): ReactNode {
  const placeRef = useRef<HTMLDivElement>(null);
  const scrollerRef = useRef<HTMLElement | null>(null);
  const [above, setAbove] = useState<number>();
  const { items, condition, loadMore } = list;

  useLayoutEffect(() => {
    const place = placeRef.current;
    if (!place) return;
    const scroller = scrollerAround(place);
    scrollerRef.current = scroller;
    setAbove(place.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop);
  }, []);

  const endRef = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!endRef.current || !loadMore || condition === 'failed') return;
    const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && loadMore(), {
      root: scrollerRef.current,
      rootMargin: '100%',
    });
    observer.observe(endRef.current);
    return () => observer.disconnect();
  }, [loadMore, condition]);

  return (
    <>
      <PullToRefresh onRefresh={list.reload} />
      <div ref={placeRef}>
        {above !== undefined && (
          <Virtualizer scrollRef={scrollerRef} startMargin={above} data={items}>
            {(item: Item) => <div key={keyOf(item)}>{children(item)}</div>}
          </Virtualizer>
        )}
      </div>
      {condition === 'loading' ? (
        <div data-late>
          <Loader />
        </div>
      ) : (
        <ListFooter list={list} emptyMessage={emptyMessage} />
      )}
      <div ref={endRef} />
    </>
  );
}
