/*
 * Renders a short recap of one order: picture and product name, rental period, then quantity and
 * held deposit when there is something to tell. It keeps no state and loads nothing itself, so it
 * shows whatever order its parent passes at that render.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { heldDeposit } from '#orders/fees/FeesCard.tsx';
import { PeriodRecord } from '#orders/records/PeriodRecord.tsx';
import { RecordCard } from '#orders/records/RecordCard.tsx';
import { periodOfOrder } from '#orders/request/rental_request.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RepeatedRequest.module.css';

/** What is paid for, and what is held on the card, where no summary has shown it before. */
export function RepeatedRequest({ order }: { order: RentalOrder }): ReactNode {
  // Needed twice, as condition and as content: when there is no deposit, the wrapping div is left
  // out as well, so no empty box remains. Quantity appears from 2 upwards.
  const deposit = heldDeposit(order);
  return (
    <section className={styles.request}>
      <div className={styles.item}>
        <NetworkImageView url={order.productImage} width={64} height={64} className={styles.photo} />
        <h2 className={classNames(text.inkRegular17, text.headline)} dir="auto">
          {order.productName}
        </h2>
      </div>
      <PeriodRecord period={periodOfOrder(order)} />
      {order.quantity > 1 && <RecordCard title={pair('Quantity', 'الكمية')}>{order.quantity}</RecordCard>}
      {deposit && <div className={styles.deposit}>{deposit}</div>}
    </section>
  );
}
