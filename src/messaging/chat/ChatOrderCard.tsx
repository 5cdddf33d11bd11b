/*
 * Shows the product name, order number, daily price and picture of the order a conversation
 * belongs to. It keeps no state and asks for nothing: the whole card is drawn from the summary
 * that comes with the messages.
 */
import type { ReactNode } from 'react';

import type { ChatOrderSummary } from '#backend/models/messages.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { ProductPrice } from '#ui_kit/cards/ProductPrice.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import styles from './ChatOrderCard.module.css';

/** The order that the messages are about. */
export function ChatOrderCard({ order }: { order: ChatOrderSummary }): ReactNode {
  // A missing rental is shown as a price of 0. A fraction is cut off, not rounded, before the
  // thousands are formatted: 1249.9 goes on as 1249.
  const { productName, referenceNumber, rentalPerDay, productImage } = order;
  return (
    <section className={styles.card}>
      <div className={styles.facts}>
        <h2 className={classNames(text.inkBold15, text.headline)}>
          <CutText lines={2}>{productName}</CutText>
        </h2>
        <p className={classNames(text.quietRegular12, styles.reference)}>
          {pair('Order ID', 'رقم الطلب')}: <b>{referenceNumber}</b>
        </p>
        <ProductPrice price={formatThousands(Math.trunc(rentalPerDay ?? 0))} />
      </div>
      <NetworkImageView url={productImage} width={81} height={63} className={styles.photo} />
    </section>
  );
}
