/*
 * Draws one column for each bar, its height a share of the highest amount, and marks the column
 * under the pointer. The pointer is handled on the list as a whole, which turns its horizontal
 * place into a bar's index, so the gaps and the space above a low bar count too. Lifting,
 * cancelling or leaving removes the mark.
 */
import { useState, type PointerEvent, type ReactNode } from 'react';

import type { InsightNumber } from '#backend/models/insights.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { earningBars, type Interval } from './earning_bars.ts';
import styles from './EarningsChart.module.css';

interface EarningsChartProps {
  numbers: readonly InsightNumber[];
  interval: Interval;
}

/** Earnings by month or by year. The amount of the bar under the finger stands above it. */
export function EarningsChart({ numbers, interval }: EarningsChartProps): ReactNode {
  const [touched, setTouched] = useState<number>();
  const bars = earningBars(numbers, interval);
  // The 1 keeps the division below from being 0 by 0 when nothing was earned, and gives a number
  // when there are no bars.
  const highest = Math.max(...bars.map(({ amount }) => amount), 1);

  function touch({ currentTarget, clientX }: PointerEvent<HTMLElement>): void {
    const box = currentTarget.getBoundingClientRect();
    const share = (clientX - box.left) / box.width;
    // With 12 bars on a width of 240, a touch 50 from the left gives 2.5, so index 2; from right
    // to left it gives 9.5, so index 9.
    const place = Math.floor((document.dir === 'rtl' ? 1 - share : share) * bars.length);
    // The far edge gives 12, one too many, and is held to 11.
    setTouched(Math.min(Math.max(place, 0), bars.length - 1));
  }

  return (
    <ol
      className={styles.chart}
      aria-label={pair('Total amount earned', 'إجمالي المبلغ المكتسب')}
      onPointerDown={touch}
      onPointerMove={touch}
      onPointerUp={() => setTouched(undefined)}
      onPointerCancel={() => setTouched(undefined)}
      onPointerLeave={() => setTouched(undefined)}
    >
      {bars.map(({ label, amount }, index) => (
        <li
          key={index}
          className={styles.column}
          data-touched={index === touched}
          // Near the edges an amount would leave the screen.
          data-side={index < bars.length / 4 ? 'start' : index >= (bars.length * 3) / 4 ? 'end' : 'middle'}
        >
          <span className={styles.track}>
            <span className={styles.bar} style={{ blockSize: `${(amount / highest) * 100}%` }} />
          </span>
          <span className={classNames(text.brandRegular10, styles.label)}>{label}</span>
          <span className={classNames(text.brandBold11, styles.amount)}>
            <bdi>{amountText(amount)}</bdi>
          </span>
        </li>
      ))}
    </ol>
  );
}
