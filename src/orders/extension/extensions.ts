import type { OrderExtension, RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';

import { lookupOrderStatusValue } from '../order_statuses.ts';
import { lengthText, type RentalLength } from '../period/rental_period.ts';

type Extensions = Pick<RentalOrder, 'orderStatus' | 'extensionHistoryList'>;

/** What the renter has asked for and the lender hasn't answered. Period and amounts of the order are without it. */
export function askedExtensionOf({
  orderStatus,
  extensionHistoryList,
}: Extensions): OrderExtension | undefined {
  const isWaiting = lookupOrderStatusValue(orderStatus) === 'extendrequest';
  return isWaiting ? extensionHistoryList?.at(-1) : undefined;
}

/** Those that belong to the rental. */
export function agreedExtensionsOf(order: Extensions): OrderExtension[] {
  const asked = askedExtensionOf(order);
  return (order.extensionHistoryList ?? []).filter((each) => each !== asked);
}

export function isExtendedBy(
  { toDay, toHour }: OrderExtension,
  { extensionHistoryList }: Extensions,
): boolean {
  return (extensionHistoryList ?? []).some((each) => each.toDay === toDay && each.toHour === toHour);
}

export function lengthOfExtension({ extensionDays, extensionHours }: OrderExtension): RentalLength {
  return extensionHours ? { hours: extensionHours } : { days: extensionDays ?? 0 };
}

/** "Extension (2 days)". */
export function extensionLabel(length: RentalLength): string {
  return `${pair('Extension', 'تمديد')} (${lengthText(length)})`;
}
