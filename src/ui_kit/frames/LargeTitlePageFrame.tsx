import { useEffect, useRef, useState, type ReactNode } from 'react';

import { BackButton } from '../buttons/IconButton.tsx';
import styles from './LargeTitlePageFrame.module.css';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

interface LargeTitlePageFrameProps {
  title: string;
  subtitle?: string;
  /** The colour of the back arrow; brand when absent. */
  tone?: 'brand' | 'accent';
  /** At the end of the bar. */
  action?: ReactNode;
  /** Stays at the foot of the page while the body scrolls. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A white page: a bar with the back arrow that stays, a large title that scrolls away with the body. */
export function LargeTitlePageFrame(props: LargeTitlePageFrameProps): ReactNode {
  const { title, subtitle, tone = 'brand', action, footer, children } = props;
  const scrollRef = useRef<HTMLDivElement>(null);
  const titleRef = useRef<HTMLHeadingElement>(null);
  const [isTitleGone, setIsTitleGone] = useState(false);

  useEffect(() => {
    const [root, large] = [scrollRef.current, titleRef.current];
    if (!root || !large) return;
    const observer = new IntersectionObserver(
      ([entry]) => {
        // A page that is hidden below another one has no size; it keeps its condition.
        if (entry?.rootBounds?.height) setIsTitleGone(!entry.isIntersecting);
      },
      { root },
    );
    observer.observe(large);
    return () => observer.disconnect();
  }, []);

  return (
    <div className={styles.page} data-tone={tone}>
      <div className={styles.bar} data-raised={isTitleGone}>
        <BackButton className={styles.back} />
        <span className={classNames(text.inkBold16, text.oneLine, styles.smallTitle)} aria-hidden>
          {title}
        </span>
        <span className={styles.action}>{action}</span>
      </div>
      <div ref={scrollRef} className={styles.scroll}>
        <header className={styles.header}>
          <h1 ref={titleRef} className={classNames(text.brandBold22, text.headline)}>
            {title}
          </h1>
          {subtitle && <p className={classNames(text.inkRegular15, text.paragraph)}>{subtitle}</p>}
        </header>
        {children}
      </div>
      {footer && <div className={styles.footer}>{footer}</div>}
    </div>
  );
}
