import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { useKeyboardVisible } from '#platform/keyboard.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './BottomBar.module.css';

interface BottomBarProps {
  /** Before the buttons: a `TextButton` or a `BarTotal`. */
  start?: ReactNode;
  /** One `AppButton`, or two that share the row. A width of its own puts a button at the bar's end. */
  children: ReactNode;
}

/** Stays at the foot of a page, and makes room for the keyboard. Page frames take it as their `footer`. */
export function BottomBar({ start, children }: BottomBarProps): ReactNode {
  if (useKeyboardVisible()) return null;
  return (
    <div className={styles.bar}>
      {start}
      <div className={styles.buttons}>{children}</div>
    </div>
  );
}

interface BarTotalProps {
  /** What it is for: "3 selected days". */
  caption: string;
  amount: number;
}

/** What the member will pay, beside the button that leads there. */
export function BarTotal({ caption, amount }: BarTotalProps): ReactNode {
  return (
    <div className={styles.total}>
      <span className={text.quietRegular12}>{caption}</span>
      <span className={text.inkRegular12}>
        {pair('Total', 'المجموع')}{' '}
        <span className={classNames(text.brandBold18, styles.amount)}>{formatThousands(amount)} </span>
        <span className={text.brandBold11}>{appValues.currencyCode}</span>
      </span>
    </div>
  );
}
