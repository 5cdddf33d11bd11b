import { Address } from '#backend/models/member.ts';
import { HourSlot, type RentalOrder } from '#backend/models/order.ts';
import { ProductDetails } from '#backend/models/product.ts';
import { present, readLeniently } from '#backend/models/record.ts';
import { type BlankForm, listOf, orNull, recordOf } from '#core/blank_form.ts';
import { isSameAddress } from '#places/addresses/same_address.ts';
import { readPoint } from '#places/point.ts';

import { savingOnRental } from '../fees/order_fees.ts';
import { lookupOrderStatusValue } from '../order_statuses.ts';
import { type BlockedTime, nothingBlocked } from '../period/availability.ts';
import { keyOfPeriod, lengthOf, type RentalPeriod } from '../period/rental_period.ts';
import { computeRentalPrice } from '../period/rental_price.ts';
import { deliveryKindOf, lenderDeliveryFeeTo, withDelivery } from './delivery.ts';
import { type RentalItem, rentalItemOf } from './rental_item.ts';

/**
 * What a member asks for. A value that never changes: each step of a request makes the next one from it, so that a step
 * that is left half-way has changed nothing.
 */
export interface RentalRequest {
  readonly item: RentalItem;
  /** The order that it changes; empty until the back end knows it. */
  readonly orderId: string;

  readonly quantity: number;
  /** When that many can't be had. */
  readonly blocked: BlockedTime;
  readonly period: RentalPeriod | null;

  readonly borrowerPickup: boolean;
  /** The id of the chosen delivery; empty when the renter picks the item up. */
  readonly deliveryMethod: string;
  readonly deliveryAddress: Address | null;
  /** Depends on how far away the address is; it counts only when the lender delivers. */
  readonly lenderDeliveryFee: number;
  readonly addToMyAddresses: boolean;

  readonly flexibleTimes: boolean;
  readonly preferredReceiveTimes: readonly HourSlot[];
  readonly preferredReturnTimes: readonly HourSlot[];

  /** The code that the renter has typed, redeemed or not. It is submitted again after each change. */
  readonly promoCode: string;
}

export function newRentalRequest(item: RentalItem): RentalRequest {
  return {
    item,
    orderId: '',
    quantity: 1,
    blocked: nothingBlocked,
    period: null,
    ...noDelivery,
    deliveryAddress: item.deliveryAddress,
    borrowerPickup: false,
    flexibleTimes: true,
    preferredReceiveTimes: [],
    preferredReturnTimes: [],
    promoCode: '',
  };
}

const noDelivery = {
  deliveryMethod: '',
  deliveryAddress: null,
  lenderDeliveryFee: 0,
  addToMyAddresses: false,
} satisfies Partial<RentalRequest>;

export const blankRequest: BlankForm<RentalRequest> = {
  ...newRentalRequest(rentalItemOf(ProductDetails.of({}))),
  deliveryAddress: orNull(recordOf(Address)),
  preferredReceiveTimes: listOf(recordOf(HourSlot)),
  preferredReturnTimes: listOf(recordOf(HourSlot)),
};

/** Nothing of an earlier address is kept when the renter fetches the item. */
export const pickup: Partial<RentalRequest> = { ...noDelivery, borrowerPickup: true };

/** What was asked for with an order that exists, to change it. */
export function requestOfOrder(order: RentalOrder, item: RentalItem): RentalRequest {
  const isFromLender = deliveryKindOf(order.deliveryMethod) === 'lender';
  return {
    item: { ...item, securityDeposit: Math.trunc(order.securityDepositAmount) },
    orderId: order.orderId,
    quantity: order.quantity,
    blocked: nothingBlocked,
    period: periodOfOrder(order),
    borrowerPickup: order.borrowerPickupFlag ?? false,
    deliveryMethod: order.deliveryMethod,
    deliveryAddress: addressOfOrder(order),
    lenderDeliveryFee: isFromLender ? Math.round(order.deliveryFees) : 0,
    addToMyAddresses: false,
    flexibleTimes: order.flexibleFlag ?? true,
    preferredReceiveTimes: present(order.preferredRecieveProductTime),
    preferredReturnTimes: present(order.preferredReturnProductTime),
    promoCode: order.promoCode,
  };
}

/** None for an order that the renter picks up: there it is an empty object. */
export function addressOfOrder({ deliveryAddress }: RentalOrder): Address | null {
  const hasAddress = deliveryAddress !== null && Object.keys(deliveryAddress).length > 0;
  return hasAddress ? readLeniently(Address, deliveryAddress) : null;
}

export function periodOfOrder({
  rentForDaysFlag,
  fromDate,
  toDate,
  day,
  rentalHours,
}: RentalOrder): RentalPeriod {
  return rentForDaysFlag
    ? { rentForDays: true, fromDate, toDate }
    : { rentForDays: false, rentalDay: day, rentalHours: rentalHours ?? [] };
}

/** The request with the item as its lender offers it now. */
export function withOffer(request: RentalRequest, item: RentalItem): RentalRequest {
  const isFromLender = deliveryKindOf(request.deliveryMethod) === 'lender';
  const lenderDeliveryFee = isFromLender ? lenderDeliveryFeeTo(readPoint(request.deliveryAddress), item) : 0;
  return { ...request, item, lenderDeliveryFee };
}

/**
 * The order as it costs once it has become what the renter asks for now. Whoever has chosen the same once more keeps what
 * was agreed for it; what has expired is asked for anew.
 */
export function orderChangedTo(order: RentalOrder, request: RentalRequest): RentalOrder {
  const isWaiting = lookupOrderStatusValue(order.orderStatus) !== 'expired';
  const isSameTime =
    keyOfPeriod(request.period) === keyOfPeriod(periodOfOrder(order)) && request.quantity === order.quantity;
  const isSameDelivery =
    request.borrowerPickup === (order.borrowerPickupFlag ?? false) &&
    request.deliveryMethod === order.deliveryMethod &&
    isSameAddress(request.deliveryAddress, addressOfOrder(order));
  const timed = isWaiting && isSameTime ? order : withNewTime(order, request);
  return isWaiting && isSameDelivery ? timed : withDelivery(timed, request);
}

/** The order as it costs for other days or hours, or for more of the item. */
function withNewTime(order: RentalOrder, { item, period, quantity }: RentalRequest): RentalOrder {
  if (!period) return order;
  const time = period.rentForDays
    ? { fromDate: period.fromDate, toDate: period.toDate }
    : { day: period.rentalDay, rentalHours: [...period.rentalHours] };
  const rental = computeRentalPrice(item, lengthOf(period)) * quantity;
  const total = rental - savingOnRental(order, rental) + order.deliveryFees;
  const securityDepositAmount = item.securityDeposit;
  return { ...order, ...time, rentForDaysFlag: period.rentForDays, quantity, total, securityDepositAmount };
}
