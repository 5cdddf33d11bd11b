import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './StatusChip.module.css';

/** The condition of an order or an item, in that condition's colour; nothing while it has no name. */
export function StatusChip({ color, label }: { color: string; label: string | null }): ReactNode {
  if (!label) return null;
  return (
    <span className={classNames(text.brandBold12, styles.chip)} style={{ color }}>
      <span className={styles.dot} />
      <span className={styles.label} dir="auto">
        {label}
      </span>
    </span>
  );
}
