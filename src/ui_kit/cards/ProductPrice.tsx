import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { roundToOneDecimal } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './ProductPrice.module.css';

interface ProductPriceProps {
  /** The price of a day, written for reading. */
  price: string;
  /** What stands after the amount; currency and day when absent. */
  unit?: string;
}

const longestUsual = '100,000'.length;

/** An amount with its unit, never torn apart by the end of a line. */
export function ProductPrice({ price, unit = dailyUnit() }: ProductPriceProps): ReactNode {
  return (
    <span className={classNames(text.brandBold15, styles.price)} data-long={price.length > longestUsual}>
      {price} <span className={text.brandBold11}>{unit}</span>
    </span>
  );
}

function dailyUnit(): string {
  return `${appValues.currencyCode}/${pair('Day', 'يوم')}`;
}

/** The star with the average of the reviews; nothing where nobody has written one. */
export function ProductRating({ rating }: { rating: number | null | undefined }): ReactNode {
  if (!rating) return null;
  return (
    <span className={classNames(text.inkRegular12, styles.rating)}>
      <Star size="12rem" fill="currentcolor" role="img" aria-label={pair('Rating', 'التقييم')} />
      <span>{roundToOneDecimal(rating)}</span>
    </span>
  );
}
