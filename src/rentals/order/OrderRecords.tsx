/*
 * Lays out the terms of one order as titled cards, from the rental period down to how it is paid.
 * Everything shown is derived from the order on each render, so there is no state to keep in step.
 * Which cards can be edited is settled at the top of the component and reaches each card as a
 * callback or as undefined. The pickup times and the payout line are exported apart from the cards
 * that hold them here.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { present } from '#backend/models/record.ts';
import type { EditType } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { askedExtensionOf } from '#orders/extension/extensions.ts';
import { lookupOrderStatusValue } from '#orders/order_statuses.ts';
import { PrimaryBadge } from '#orders/payment/PrimaryBadge.tsx';
import { flexibleTimesText } from '#orders/period/hand_over_times.ts';
import { HandOverTimes } from '#orders/records/HandOverTimes.tsx';
import {
  deliveryMethodSideText,
  flexibleBorrowerText,
  formatFullAddress,
  formatShortAddress,
  knowsDeliveryHouse,
  orderPaymentMethodText,
} from '#orders/records/order_texts.ts';
import { ExtensionRecord, PeriodRecord } from '#orders/records/PeriodRecord.tsx';
import { RecordCard } from '#orders/records/RecordCard.tsx';
import { deliveryKindOfOrder } from '#orders/request/delivery.ts';
import { isProperty } from '#orders/request/rental_item.ts';
import { addressOfOrder, periodOfOrder } from '#orders/request/rental_request.ts';
import { readArea, readPoint } from '#places/point.ts';

import styles from './OrderRecords.module.css';
import { PlaceLink } from './PlaceLink.tsx';

interface OrderRecordsProps {
  order: RentalOrder;
  /** Absent while the item isn't known. */
  availableQuantity: number | undefined;
  /** Opens the step of the request that asks for this. Absent where nothing can be changed. */
  onEdit: ((edited: EditType) => void) | undefined;
}

/** What was agreed, and who pays whom. A renter may still change a request that waits for its answer. */
export function OrderRecords({ order, availableQuantity, onEdit }: OrderRecordsProps): ReactNode {
  const { isLender } = order;
  const period = periodOfOrder(order);
  const times = pickupTimesOf(order);
  const extension = askedExtensionOf(order);
  const status = lookupOrderStatusValue(order.orderStatus);
  // Every edit but that of the dates rests on this: a lender, or a renter whose order has any
  // other status, gets no handler.
  const isChangeable = !isLender && status === 'pendingapproval';
  // Gives undefined both when the field isn't offered and when the whole page can't be edited. The
  // second argument replaces isChangeable and doesn't add to it, so a caller with its own
  // condition must include it, as the quantity does. There an unknown availableQuantity counts as
  // 1: an order of 1 can't be edited yet, an order of 2 can.
  const edit = (edited: EditType, isOffered = isChangeable) =>
    isOffered && onEdit ? () => onEdit(edited) : undefined;
  // An expired request stays open to its renter in one point: only the period card gets a handler
  // then.
  const mayChangeDates = isChangeable || (!isLender && status === 'expired');
  const isDelivered = deliveryKindOfOrder(order) !== 'pickup';
  // Null for the lender, who gets the payout card in place of this one.
  const payment = isLender ? null : orderPaymentMethodText(order);
  return (
    <>
      <PeriodRecord period={period} onEdit={edit('rentalDaysEdit', mayChangeDates)} />
      {extension && <ExtensionRecord extension={extension} />}
      {times && (
        <RecordCard title={pair('Pickup Time', 'وقت الاستلام')} onEdit={edit('pickUpTimeEdit')}>
          {times}
        </RecordCard>
      )}
      <RecordCard
        title={pair('Quantity', 'الكمية')}
        onEdit={edit('qtyEdit', isChangeable && Math.max(availableQuantity ?? 1, order.quantity) > 1)}
      >
        {order.quantity}
      </RecordCard>
      {!isProperty(order.productCategories) && (
        <RecordCard title={pair('Delivery Method', 'طرق التوصيل')} onEdit={edit('deliveryMethodEdit')}>
          {deliveryMethodSideText(order)}
        </RecordCard>
      )}
      {isDelivered && <AddressRecord order={order} onEdit={edit('addressEdit')} />}
      {isLender && (
        <RecordCard title={pair('Payout Details', 'تفاصيل الدفع')}>
          <Payout name={order.lenderPayoutName} />
        </RecordCard>
      )}
      {payment && <RecordCard title={pair('Payment Method', 'طريقة الدفع')}>{payment}</RecordCard>}
    </>
  );
}

/** Nothing where nobody was asked: hours say by themselves when the item changes hands. */
export function pickupTimesOf(order: RentalOrder): ReactNode {
  if (!order.rentForDaysFlag) return null;
  // Being flexible goes before any times that the order lists, and each side reads its own
  // wording.
  if (order.flexibleFlag) return order.isLender ? flexibleBorrowerText() : flexibleTimesText();
  const receiveTimes = present(order.preferredRecieveProductTime);
  const returnTimes = present(order.preferredReturnProductTime);
  // Return times alone aren't shown. Null matters here, because the caller leaves out the whole
  // card on it.
  if (receiveTimes.length === 0) return null;
  return <HandOverTimes receiveTimes={receiveTimes} returnTimes={returnTimes} />;
}

interface AddressRecordProps {
  order: RentalOrder;
  onEdit: (() => void) | undefined;
}

/** Where the item is brought. */
function AddressRecord({ order, onEdit }: AddressRecordProps): ReactNode {
  const address = addressOfOrder(order);
  if (!address) return null;
  // Decides the point, the zoom and the wording together. Changing one alone could let the map
  // tell more than the words do.
  const isWhole = knowsDeliveryHouse(order);
  return (
    <RecordCard
      title={order.isLender ? pair('Borrower Address', 'عنوان المستأجر') : pair('My Address', 'عنواني')}
      onEdit={onEdit}
    >
      <PlaceLink point={isWhole ? readPoint(address) : readArea(address)} canZoom={isWhole}>
        {isWhole ? formatFullAddress(address) : formatShortAddress(address)}
      </PlaceLink>
    </RecordCard>
  );
}

export function Payout({ name }: { name: string }): ReactNode {
  // An empty name gives this sentence without the badge.
  if (!name) return pair("You didn't add a Payout Details", 'لم تقم بإضافة طرق الدفع');
  return (
    <span className={styles.payout}>
      {name}
      <PrimaryBadge of="account" />
    </span>
  );
}
