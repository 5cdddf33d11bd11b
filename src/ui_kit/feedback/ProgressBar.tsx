import type { ReactNode } from 'react';

import styles from './ProgressBar.module.css';

interface ProgressBarProps {
  /** 0 to 100. */
  value: number;
  /** What it measures, for screen readers. */
  label: string;
  backgroundColor: string;
  progressColor: string;
  /** The bar's thickness in units. */
  size: number;
}

/** Fills from the left in both directions of reading. It glides to each new value, starting at nothing. */
export function ProgressBar({
  value,
  label,
  backgroundColor,
  progressColor,
  size,
}: ProgressBarProps): ReactNode {
  const percent = Math.trunc(value);
  return (
    <div
      className={styles.bar}
      style={{ blockSize: `${size}rem`, background: backgroundColor }}
      role="progressbar"
      aria-label={label}
      aria-valuenow={percent}
    >
      <div className={styles.progress} style={{ inlineSize: `${percent}%`, background: progressColor }} />
    </div>
  );
}
