/*
 * Lays out the facts of one order as a column of cards, worded for the lender. It keeps no state:
 * helpers turn the order into text, and an empty result leaves its card out. Period, quantity and
 * delivery have a card in every case.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { formatFullAddress, orderPaymentMethodText } from '#orders/records/order_texts.ts';
import { PeriodRecord } from '#orders/records/PeriodRecord.tsx';
import { RecordCard } from '#orders/records/RecordCard.tsx';
import { deliveryKindOfOrder, deliveryMethodTitle, deliveryTitle } from '#orders/request/delivery.ts';
import { addressOfOrder, periodOfOrder } from '#orders/request/rental_request.ts';

import { Payout, pickupTimesOf } from './OrderRecords.tsx';

/** How a past rental went, for the lender who looks back on it. What didn't apply to it has no card. */
export function EarningRecords({ order }: { order: RentalOrder }): ReactNode {
  const times = pickupTimesOf(order);
  // The flag decides, not the presence of an address: without it the borrower's address stays
  // hidden even if the order carries one.
  const address = order.showAddressFlag ? addressOfOrder(order) : null;
  const payment = orderPaymentMethodText(order);
  return (
    <>
      <PeriodRecord period={periodOfOrder(order)} />
      {times && <RecordCard title={pair('Pickup Time', 'وقت الاستلام')}>{times}</RecordCard>}
      <RecordCard title={pair('Quantity', 'الكمية')}>{order.quantity}</RecordCard>
      <RecordCard title={pair('Delivery Method', 'طرق التوصيل')}>{deliveryText(order)}</RecordCard>
      {address && (
        <RecordCard title={pair('Borrower Address', 'عنوان المستأجر')}>
          {formatFullAddress(address)}
        </RecordCard>
      )}
      {order.lenderPayoutName && (
        <RecordCard title={pair('Payout Details', 'تفاصيل الدفع')}>
          <Payout name={order.lenderPayoutName} />
        </RecordCard>
      )}
      {payment && <RecordCard title={pair('Payment Method', 'طريقة الدفع')}>{payment}</RecordCard>}
    </>
  );
}

/**
 * The words are the lender's own, so 'lender' reads "by me". For other kinds the order's delivery
 * method gives the title, and an order without one gets the general title.
 */
function deliveryText(order: RentalOrder): string {
  const kind = deliveryKindOfOrder(order);
  if (kind === 'pickup') return pair('Borrower will do the pick up', 'سيقوم المستأجر بعملية الاستلام');
  if (kind === 'lender') return pair('Delivery by me', 'التوصيل بواسطتي');
  return order.deliveryMethod ? deliveryMethodTitle(order.deliveryMethod) : deliveryTitle();
}
