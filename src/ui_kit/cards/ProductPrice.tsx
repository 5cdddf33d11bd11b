import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { roundToOneDecimal } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './ProductPrice.module.css';

const longestUsual = '100,000'.length;

/** The price of a day, written for reading. It is never torn apart by the end of a line. */
export function ProductPrice({ price }: { price: string }): ReactNode {
  return (
    <span className={classNames(text.brandBold15, styles.price)} data-long={price.length > longestUsual}>
      {price}{' '}
      <span className={text.brandBold11}>
        {appValues.currencyCode}/{pair('day', 'يوم')}
      </span>
    </span>
  );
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
