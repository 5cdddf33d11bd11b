import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { useKeyboardVisible } from '#platform/keyboard.ts';

import { AppButton, type AppButtonProps } from '../buttons/AppButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { ScreenReaderNews } from '../texts/ScreenReaderText.tsx';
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

/** The bar of a page with one thing to do. */
export function BottomButton(button: AppButtonProps): ReactNode {
  return (
    <BottomBar>
      <AppButton {...button} />
    </BottomBar>
  );
}

interface BarTotalProps {
  /** What it is for: "3 selected days". */
  caption: string;
  amount: number;
}

/** What the member will pay, beside the button that leads there. */
export function BarTotal({ caption, amount }: BarTotalProps): ReactNode {
  const [total, figure] = [pair('Total', 'المجموع'), formatThousands(amount)];
  return (
    <div className={styles.total}>
      <span className={text.quietRegular12}>{caption}</span>
      <span className={text.inkRegular12}>
        {total} <span className={classNames(text.brandBold18, styles.amount)}>{figure} </span>
        <span className={text.brandBold11}>{appValues.currencyCode}</span>
      </span>
      {/* It changes far from the day or the hour that was tapped. */}
      <ScreenReaderNews>{`${caption}${pair(',', '،')} ${total} ${figure} ${appValues.currencyCode}`}</ScreenReaderNews>
    </div>
  );
}
