import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { Awaited } from '#ui_kit/feedback/Awaited.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { noPrice, type PeriodPrice } from './item_prices.ts';
import styles from './ItemPrices.module.css';

/** So many digits and signs fit beside each other in large. */
const mostAtFullSize = 16;

interface ItemPricesProps {
  prices: readonly PeriodPrice[];
  isLoading?: boolean;
}

/** What an item costs for each period, side by side. */
export function ItemPrices({ prices, isLoading = false }: ItemPricesProps): ReactNode {
  const length = prices.reduce((sum, { price }) => sum + price.length, 0);
  return (
    <ul className={styles.prices} data-dense={length > mostAtFullSize}>
      {prices.map(({ price, period }, index) => (
        <li key={period} className={styles.price}>
          {/* The card that led here knows the price of a day alone. */}
          {isLoading && (index > 0 || price === noPrice) ? (
            <Awaited width={60} height={18} />
          ) : (
            <p className={classNames(text.brandBold18, styles.amount)}>
              {price} <span className={text.brandBold11}>{appValues.currencyCode}</span>
            </p>
          )}
          <p className={text.quietRegular12}>{period}</p>
        </li>
      ))}
    </ul>
  );
}
