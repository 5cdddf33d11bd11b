import { type DataAnswer, fetchData } from '#backend/client.ts';
import type { HourSlot, RentalOrder } from '#backend/models/order.ts';
import { currentMemberId } from '#core/current_member.ts';
import { readHour, readPlainDate } from '#core/plain_date.ts';
import { findDeliveryMethod, kindOfOption } from '#items/delivery_kinds.ts';
import { rentersPricesOf } from '#items/renters_prices.ts';

import { lookupOrderStatusValue, orderStatusIdOf } from './order_statuses.ts';

/** The order as it is now. Whoever wants to know asks here, since a back end may leave out what follows from the rest. */
export async function fetchOrder(
  orderId: string | null,
  asked: Promise<DataAnswer<'getOrderDetails'>> | null = null,
): Promise<DataAnswer<'getOrderDetails'>> {
  const answer = await (asked ?? fetchData('getOrderDetails', { body: { OrderId: orderId } }));
  return answer.kind === 'done' ? { ...answer, data: withoutGaps(answer.data) } : answer;
}

/**
 * Fills in what some back ends leave out since the rest of the order tells it: on which side the member is, whether the
 * rental is by days, how many hours it has.
 */
export function withoutGaps(order: RentalOrder): RentalOrder {
  const { lenderId, rentForDaysFlag, fromDate, quantity, deliveryMethod } = order;
  const isLender = order.isLender ?? (lenderId ? lenderId === currentMemberId.value : null);
  const rentalHours = order.rentalHours?.flatMap(singleHours) ?? null;
  const { pricePerDay, pricePerWeek, pricePerMonth } = rentersPricesOf(order);
  const isExtensionAsked =
    order.ExtensionFlag && lookupOrderStatusValue(order.orderStatus) === 'pendingapproval';
  return {
    ...order,
    ...(isLender ? lendersFees(order) : rentersFees(order)),
    isLender,
    orderStatus: isExtensionAsked ? orderStatusIdOf('extendrequest') : order.orderStatus,
    markedUpPerDay: pricePerDay,
    markedUpPerWeek: pricePerWeek,
    markedUpPerMonth: pricePerMonth,
    rentForDaysFlag: rentForDaysFlag ?? readPlainDate(fromDate) !== null,
    quantity: Math.max(1, quantity),
    // Some back ends write "none" as an id.
    deliveryMethod: order.borrowerPickupFlag && !findDeliveryMethod(deliveryMethod) ? '' : deliveryMethod,
    rentalHours,
    rentalHoursCount: rentalHours?.length ?? order.rentalHoursCount,
  };
}

/** Some back ends give both sides the same record. The platform's delivery is the renter's alone, and what a code saves. */
function lendersFees({ deliveryMethod, deliveryFees }: RentalOrder): Partial<RentalOrder> {
  const isPlatforms = kindOfOption(findDeliveryMethod(deliveryMethod)) === 'zumbal';
  return { deliveryFees: isPlatforms ? 0 : deliveryFees, totalWithoutCoupon: null };
}

/** Only lenders pay for the service. Fees may come before a code and after it: those count that make up the total. */
function rentersFees(order: RentalOrder): Partial<RentalOrder> {
  const { promoCode, total, discountedTotal, discountedRentalFee, discountedDeliveryFee } = order;
  // A code may take off all of one fee, but a pair of zeros tells nothing.
  const areTold = discountedRentalFee + discountedDeliveryFee > 0 || total === 0;
  const isAfterCode = promoCode !== '' && areTold && discountedTotal === total;
  return {
    serviceFees: 0,
    // Some back ends write "none" as 0.
    totalWithoutCoupon: order.totalWithoutCoupon || null,
    ...(isAfterCode && { rentalFees: discountedRentalFee, deliveryFees: discountedDeliveryFee }),
  };
}

/** The app sends each hour on its own; a back end may keep 9 to 12 o'clock as one. */
function singleHours(slot: HourSlot): HourSlot[] {
  const [from, to] = [readHour(slot.fromHour), readHour(slot.toHour)];
  if (from === null || to === null || to <= from + 1) return [slot];
  return Array.from({ length: to - from }, (_, index) => ({
    fromHour: `${from + index}:00`,
    toHour: `${from + index + 1}:00`,
  }));
}
