import { useEffect, useRef, type ReactNode } from 'react';

import type { LoadingPages } from '#core/loading.ts';

import styles from './EndOfList.module.css';

/** The end of a short list that draws all its rows: when it comes near, the next page is loaded. */
export function EndOfList({ list }: { list: LoadingPages<unknown> }): ReactNode {
  const ref = useRef<HTMLDivElement>(null);
  const loadMore = list.condition === 'still' ? list.loadMore : undefined;

  useEffect(() => {
    if (!ref.current || !loadMore) return;
    const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && loadMore());
    observer.observe(ref.current);
    return () => observer.disconnect();
  }, [loadMore]);

  return <div ref={ref} className={styles.end} aria-hidden />;
}
