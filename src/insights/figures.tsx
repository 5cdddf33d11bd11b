/*
 * Shows amounts and counts with their labels, and words those labels to agree with the number in
 * English and Arabic. Money sets one amount above its currency, while FigureTiles lays out a list
 * of figures whose values are already text. Callers therefore format a count first, for instance
 * with countText, and pick its label from the same count.
 */
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { unitOf } from '#core/counted_words.ts';
import { formatThousands, toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './figures.module.css';

interface MoneyProps {
  amount: number | null | undefined;
  label: string;
  size?: 'large' | 'medium';
}

/** An amount that stands for itself, and under it what it is. */
export function Money({ amount, label, size = 'medium' }: MoneyProps): ReactNode {
  // A missing amount reads as 0 here, whereas countText leaves a missing count empty.
  return (
    <dl className={styles.money} data-size={size}>
      <dt className={text.quietRegular13}>{label}</dt>
      <dd className={text.brandBold20}>
        {formatThousands(toWholeAmount(amount ?? 0, 2))}{' '}
        <span className={text.brandBold12}>{appValues.currencyCode}</span>
      </dd>
    </dl>
  );
}

export interface Figure {
  readonly Icon: LucideIcon;
  readonly value: string;
  readonly label: string;
}

/** "1,234"; empty for what isn't known. */
export function countText(count: number | null | undefined): string {
  // The loose comparison catches null and undefined alike but lets 0 through, so a known count of
  // zero is still shown.
  return count == null ? '' : formatThousands(count);
}

/** Figures in two columns; the last one of an odd number has a row of its own. */
export function FigureTiles({ figures }: { figures: readonly Figure[] }): ReactNode {
  // The label serves as the React key, so no two figures of one list may share it.
  return (
    <dl className={styles.tiles}>
      {figures.map(({ Icon, value, label }) => (
        <div key={label} className={styles.tile}>
          <dt className={classNames(text.quietRegular12, text.headline)}>
            <span className={styles.disc}>
              <Icon size="20rem" strokeWidth={2} aria-hidden />
            </span>
            {label}
          </dt>
          <dd className={classNames(text.brandBold15, text.headline)} dir="auto">
            {value}
          </dd>
        </div>
      ))}
    </dl>
  );
}

export function timesRentedLabel(times: number | null): string {
  // An unknown count takes the wording for 0, because a label is needed even where the value
  // beside it is empty.
  const [english, arabic] = unitOf(times ?? 0, 'Time');
  return pair(`${english} rented`, `${arabic} استئجار`);
}

export function daysRentedLabel(days: number | null): string {
  const [english, arabic] = unitOf(days ?? 0, 'Day');
  return pair(`${english} rented`, `${arabic} من الإيجار`);
}

export const viewsLabel = (views: number | null | undefined): string => pair(...unitOf(views ?? 0, 'View'));
