import { useEffect, useRef, useState, type ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './LargeTitlePageFrame.module.css';
import { PageBar } from './PageBar.tsx';
import page from './PlainPage.module.css';
import { watchScrolledAway } from './scrolled_away.ts';

interface LargeTitlePageFrameProps {
  title: string;
  subtitle?: string;
  /** The way out, at the start of the bar: the back arrow when absent, null for none. */
  start?: ReactNode;
  /** A `BottomBar`. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A white page: a bar with the back arrow that stays, a large title that makes way for a small one when the page scrolls. */
export function LargeTitlePageFrame(props: LargeTitlePageFrameProps): ReactNode {
  const { title, subtitle, start, footer, children } = props;
  const scrollRef = useRef<HTMLDivElement>(null);
  const headroomRef = useRef<HTMLDivElement>(null);
  const [isTitleGone, setIsTitleGone] = useState(false);

  useEffect(() => {
    const [scroller, headroom] = [scrollRef.current, headroomRef.current];
    return scroller && headroom ? watchScrolledAway(headroom, { scroller }, setIsTitleGone) : undefined;
  }, []);

  return (
    <div className={page.page}>
      <PageBar title={title} start={start} isRaised={isTitleGone} />
      <div ref={scrollRef} className={page.body}>
        <header className={styles.header} data-gone={isTitleGone}>
          <div ref={headroomRef} className={styles.headroom} />
          <h1 className={classNames(text.brandBold22, text.headline)} dir="auto">
            {title}
          </h1>
          {subtitle && <p className={classNames(text.inkRegular15, text.paragraph)}>{subtitle}</p>}
        </header>
        {children}
      </div>
      {footer}
    </div>
  );
}
