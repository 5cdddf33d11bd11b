import Clock from 'lucide-react/icons/clock';
import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './ClockInfoRow.module.css';

interface ClockInfoRowProps {
  title: string;
  detail: string;
  /** One of the text styles, for both texts. */
  textStyle: string;
}

/** A clock with two texts beside it. */
export function ClockInfoRow({ title, detail, textStyle }: ClockInfoRowProps): ReactNode {
  return (
    <div className={classNames(textStyle, styles.row)}>
      <Clock className={styles.clock} size="20rem" strokeWidth={2.2} aria-hidden />
      <span>{title}</span>
      <span className={text.twoLines}>{detail}</span>
    </div>
  );
}
