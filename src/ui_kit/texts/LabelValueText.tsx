import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import styles from './LabelValueText.module.css';

interface LabelValueTextProps {
  /** With its colon and blank. */
  label: string;
  value: string;
  /** One of the text styles. */
  textStyle: string;
}

/** "Posted on: 12 Nov 2026" on one line, the label quieter than the value; nothing without a value. */
export function LabelValueText({ label, value, textStyle }: LabelValueTextProps): ReactNode {
  if (!value) return null;
  return (
    <p className={classNames(textStyle, styles.line)}>
      <span className={styles.label}>{label}</span>
      <bdi>{value}</bdi>
    </p>
  );
}
