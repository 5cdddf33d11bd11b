import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import { openOrderReview } from '#orders/life/open_review.ts';
import { reportMember } from '#orders/life/order_steps.tsx';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { changeOrder } from '#orders/request/request_flow.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';

import { MemberCard } from './MemberCard.tsx';
import { OrderDetailsFeesSummary } from './OrderDetailsFeesSummary.tsx';
import { OrderHeader } from './OrderHeader.tsx';
import { OrderRecords } from './OrderRecords.tsx';
import styles from './OrderView.module.css';

interface OrderViewProps {
  order: RentalOrder;
  /** Absent until it has come. */
  item: ProductDetails | undefined;
  /** Only to read. */
  isOver?: boolean;
}

/** All that is known of an order: the item, the members, what was agreed, and what it costs. */
export function OrderView({ order, item, isOver = false }: OrderViewProps): ReactNode {
  const rentalItem = item && !isOver ? rentalItemOf(item) : undefined;
  return (
    <div className={styles.order}>
      <OrderHeader order={order} item={item} />
      <MemberCard
        order={order}
        actions={
          isOver
            ? undefined
            : { report: () => void reportMember(order), review: () => openOrderReview(order, item) }
        }
      />
      <OrderRecords
        order={order}
        item={rentalItem}
        onEdit={(edited) => rentalItem && void changeOrder(order, rentalItem, edited)}
      />
      <div className={styles.fees}>
        <OrderDetailsFeesSummary order={order} />
      </div>
      {order.qrCode && (
        <NetworkImageView
          url={order.qrCode}
          description={pair('Code of the order', 'رمز الطلب')}
          className={styles.code}
        />
      )}
    </div>
  );
}
