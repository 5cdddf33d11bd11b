import type { OrderExtension, RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { readPlainDate } from '#core/plain_date.ts';

import { lookupOrderStatusValue } from '../order_statuses.ts';
import { readHour } from '../period/availability.ts';
import { lengthText, type RentalLength, type RentalPeriod } from '../period/rental_period.ts';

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

type End = Pick<OrderExtension, 'toDay' | 'toHour'>;

/** Whether the order has this extension, agreed or asked for. */
export function isExtendedBy(extension: End, { extensionHistoryList }: Extensions): boolean {
  // Each side may write dates and hours in its own way.
  const written = ({ toDay, toHour }: End) => JSON.stringify([readPlainDate(toDay), readHour(toHour)]);
  return (extensionHistoryList ?? []).some((each) => written(each) === written(extension));
}

export function endOfPeriod(period: RentalPeriod): End {
  return period.rentForDays
    ? { toDay: period.toDate, toHour: null }
    : { toDay: period.rentalDay, toHour: period.rentalHours.at(-1)?.toHour ?? null };
}

export function lengthOfExtension({ extensionDays, extensionHours }: OrderExtension): RentalLength {
  return extensionHours ? { hours: extensionHours } : { days: extensionDays ?? 0 };
}

/** "Extension (2 days)". */
export function extensionLabel(length: RentalLength): string {
  return `${pair('Extension', 'تمديد')} (${lengthText(length)})`;
}
