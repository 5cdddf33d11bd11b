/*
 * Puts together the body of an order's page and passes the order to each part. The item may still
 * be loading, so its value goes down as it stands and can be undefined. Two switches take things
 * away: isOver removes the member actions, isReadOnly removes editing from the records.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import type { Loading } from '#core/loading.ts';
import { openOrderReview } from '#orders/life/open_review.ts';
import { changeRequest, reportMember } from '#orders/life/order_steps.tsx';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';

import { MemberCard } from './MemberCard.tsx';
import { OrderDetailsFeesSummary } from './OrderDetailsFeesSummary.tsx';
import { OrderHeader } from './OrderHeader.tsx';
import { OrderRecords } from './OrderRecords.tsx';
import styles from './OrderView.module.css';

interface OrderViewProps {
  order: RentalOrder;
  item: Loading<ProductDetails>;
  /** The rental is behind the members. */
  isOver?: boolean;
  /** Nothing can be changed. */
  isReadOnly?: boolean;
}

/** All that is known of an order: the item, the members, what was agreed, and what it costs. */
export function OrderView({ order, item, isOver = false, isReadOnly = isOver }: OrderViewProps): ReactNode {
  // By default isReadOnly follows isOver, so a past order can't be edited. Passing isReadOnly
  // alone locks the records but leaves reporting and reviewing.
  return (
    <div className={styles.order}>
      <OrderHeader order={order} item={item.value} />
      <MemberCard
        order={order}
        actions={
          isOver
            ? undefined
            : {
                report: () => void reportMember(order),
                // Takes the item as of the render that made this handler; before it has loaded,
                // the review opens with undefined.
                review: () => openOrderReview(order, { item: item.value }),
              }
        }
      />
      <OrderRecords
        order={order}
        availableQuantity={item.value && rentalItemOf(item.value).availableQuantity}
        onEdit={isReadOnly ? undefined : (edited) => void changeRequest(order, edited)}
      />
      <div className={styles.fees}>
        <OrderDetailsFeesSummary order={order} />
      </div>
      {order.qrCode && (
        <NetworkImageView
          url={order.qrCode}
          description={pair('Order code', 'رمز الطلب')}
          className={styles.code}
        />
      )}
    </div>
  );
}
