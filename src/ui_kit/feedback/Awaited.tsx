import type { ReactNode } from 'react';

import styles from './Awaited.module.css';

/** The place of something that is still on its way. */
export function Awaited({ width, height }: { width: number; height: number }): ReactNode {
  return (
    <span
      className={styles.awaited}
      style={{ inlineSize: `${width}rem`, blockSize: `${height}rem` }}
      aria-hidden
      data-late
    />
  );
}
