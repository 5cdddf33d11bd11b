import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import styles from './PageDots.module.css';

interface PageDotsProps {
  count: number;
  current: number;
  /** white: over a picture. */
  tone?: 'brand' | 'white';
  className?: string;
}

/** One dot for each page of a carousel; that of the current page is stretched. */
export function PageDots({ count, current, tone = 'brand', className }: PageDotsProps): ReactNode {
  return (
    <div className={classNames(styles.dots, className)} data-tone={tone} aria-hidden>
      {Array.from({ length: count }, (_, index) => (
        <span key={index} className={styles.dot} data-current={index === current} />
      ))}
    </div>
  );
}
