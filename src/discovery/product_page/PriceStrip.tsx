import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { appValues } from '#core/app_values.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { Awaited } from './Awaited.tsx';
import styles from './PriceStrip.module.css';
import { pricesOf } from './product_prices.ts';

interface PriceStripProps {
  product: Product | null;
  isLoading: boolean;
}

/** What the item costs for a day, a week, a month and, where it can be had, an hour. */
export function PriceStrip({ product, isLoading }: PriceStripProps): ReactNode {
  return (
    <ul className={styles.prices}>
      {pricesOf(product).map(({ price, period }) => (
        <li key={period} className={styles.price}>
          {isLoading && price === '-' ? (
            <Awaited width={60} height={18} />
          ) : (
            <p className={classNames(text.brandBold18, styles.amount)}>
              {price} <span className={text.brandBold11}>{appValues.currencyCode}</span>
            </p>
          )}
          <p className={classNames(text.inkRegular12, styles.period)}>{period}</p>
        </li>
      ))}
    </ul>
  );
}
