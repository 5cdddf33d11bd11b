import { useEffect, useRef, useState, type ReactNode } from 'react';

import { PageBar } from './PageBar.tsx';
import styles from './PlainPage.module.css';
import { fadeWhenCut } from './scrolled_away.ts';

interface PlainPageProps {
  /** The way out, at the start of the bar: the back arrow when absent, null for none. */
  start?: ReactNode;
  /** What else can be done, at the end of the bar. */
  end?: ReactNode;
  /** A `BottomBar`. */
  footer?: ReactNode;
  children: ReactNode;
}

/**
 * A white page: a bar that stays, a body that scrolls when it is higher than its place, and what stays at the foot. For
 * one with a title take `LargeTitlePageFrame`.
 */
export function PlainPage({ start, end, footer, children }: PlainPageProps): ReactNode {
  const bodyRef = useRef<HTMLDivElement>(null);
  const [isScrolled, setIsScrolled] = useState(false);

  useEffect(() => {
    const scroller = bodyRef.current;
    return scroller ? fadeWhenCut(scroller.querySelectorAll('h1, header > img'), { scroller }) : undefined;
    // Some titles come when their page is loaded.
  }, [children]);

  return (
    <div className={styles.page}>
      <PageBar start={start} end={end} isRaised={isScrolled} />
      <div
        ref={bodyRef}
        className={styles.body}
        onScroll={({ currentTarget }) => setIsScrolled(currentTarget.scrollTop > 0)}
      >
        {children}
      </div>
      {footer}
    </div>
  );
}
