import type { ReactNode } from 'react';

import styles from './Badge.module.css';

interface BadgeProps {
  label: string;
  /** The ground. */
  color: string;
  /** One of the text styles. */
  labelStyle: string;
}

export function Badge({ label, color, labelStyle }: BadgeProps): ReactNode {
  return (
    <span className={styles.badge} style={{ background: color }}>
      <span className={labelStyle}>{label}</span>
    </span>
  );
}
