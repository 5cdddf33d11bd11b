/*
 * Draws a label and passes its ground on as a data attribute, for styles to select by.
 */
import type { ReactNode } from 'react';

import styles from './Badge.module.css';

interface BadgeProps {
  label: string;
  ground: 'purple' | 'yellow' | 'orange';
}

export function Badge({ label, ground }: BadgeProps): ReactNode {
  return (
    <span className={styles.badge} data-ground={ground}>
      {label}
    </span>
  );
}
