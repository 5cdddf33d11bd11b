import { useEffect, useRef, type ReactNode } from 'react';

import type { LoadingPages } from '#core/loading.ts';

import { Loader } from '../feedback/LoadingView.tsx';
import { ListFooter } from './ListFooter.tsx';
import { LongList } from './LongList.tsx';
import { scrollerAround } from './scroller_around.ts';

interface EndlessListProps<Item> {
  /** What `useLoadingPages` gives. */
  list: LoadingPages<Item>;
  /** Of an item: what stays the same when the list is loaded again. */
  keyOf: (item: Item, index: number) => string | number;
  /** Draws one row, with the room below it. */
  children: (item: Item) => ReactNode;
  emptyMessage: string;
}

/** A `LongList` that comes in pages: it loads more towards its end. */
export function EndlessList<Item>({
  list,
  keyOf,
  children,
  emptyMessage,
}: EndlessListProps<Item>): ReactNode {
  const { items, condition, loadMore } = list;
  const endRef = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!endRef.current || !loadMore || condition === 'failed') return;
    const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && loadMore(), {
      root: scrollerAround(endRef.current),
      rootMargin: '100%',
    });
    observer.observe(endRef.current);
    return () => observer.disconnect();
  }, [loadMore, condition]);

  return (
    <>
      <LongList items={items} keyOf={keyOf}>
        {children}
      </LongList>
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
