import type { ReactNode } from 'react';

import styles from './Badge.module.css';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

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
      <span className={classNames(labelStyle, text.levelled)}>{label}</span>
    </span>
  );
}
