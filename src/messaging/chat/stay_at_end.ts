import { useEffect, useLayoutEffect, type RefObject } from 'react';

import { scrollerAround } from '#ui_kit/lists/scroller_around.ts';

/** So near to the end, the last row still counts as seen. */
const nearMargin = 40;

/** A list that is read from its end: it begins there, and goes there again when rows are added. */
export function useStayAtEnd(listRef: RefObject<HTMLElement | null>, rowCount: number): void {
  useLayoutEffect(() => {
    if (listRef.current && rowCount > 0) goToEnd(scrollerAround(listRef.current));
  }, [listRef, rowCount]);

  // The keyboard takes half of the page: the last rows stay above it.
  const hasRows = rowCount > 0;
  useEffect(() => {
    if (!listRef.current || !hasRows) return;
    const scroller = scrollerAround(listRef.current);
    let isAtEnd = true;
    const look = (): void => {
      isAtEnd = scroller.scrollHeight - scroller.clientHeight - scroller.scrollTop < nearMargin;
    };
    const observer = new ResizeObserver(() => isAtEnd && goToEnd(scroller));
    scroller.addEventListener('scroll', look, { passive: true });
    observer.observe(scroller);
    return () => {
      scroller.removeEventListener('scroll', look);
      observer.disconnect();
    };
  }, [listRef, hasRows]);
}

function goToEnd(scroller: HTMLElement): void {
  scroller.scrollTop = scroller.scrollHeight;
}
