import type { OrderExtension, RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { readHour, readPlainDate } from '#core/plain_date.ts';

import { lookupOrderStatusValue } from '../order_statuses.ts';
import { lengthText, type RentalLength, type RentalPeriod, wholeHour } from '../period/rental_period.ts';

type Extensions = Pick<RentalOrder, 'orderStatus' | 'ExtensionFlag' | 'extensionHistoryList'>;

/** The renter waits for an answer to their wish for more time. */
export function isExtensionAsked({ orderStatus, ExtensionFlag }: Omit<Extensions, 'extensionHistoryList'>) {
  const status = lookupOrderStatusValue(orderStatus);
  // Of a status that the app doesn't know, the order itself has to tell.
  return status === '' ? ExtensionFlag : status === 'extendrequest';
}

/** What was asked for. Period and amounts of the order are without it. */
export function askedExtensionOf(order: Extensions): OrderExtension | undefined {
  return isExtensionAsked(order) ? order.extensionHistoryList?.at(-1) : undefined;
}

/** The extensions that the lender has agreed to. */
export function agreedExtensionsOf(order: Extensions): OrderExtension[] {
  const asked = askedExtensionOf(order);
  return (order.extensionHistoryList ?? []).filter((each) => each !== asked);
}

type End = Pick<OrderExtension, 'toDay' | 'toHour'>;

/** Whether the order has this extension, agreed or asked for. */
export function isExtendedBy(extension: End, { extensionHistoryList }: Extensions): boolean {
  // Each side may write dates and hours in its own way.
  const written = (end: End) => JSON.stringify([readPlainDate(end.toDay), lastHourOf(end)]);
  return (extensionHistoryList ?? []).some((each) => written(each) === written(extension));
}

/** "21:00" of more hours; empty for more days, also where their hour is written as 0. */
export function lastHourOf({ toHour }: Pick<End, 'toHour'>): string {
  return readHour(toHour) ? wholeHour(toHour) : '';
}

export function endOfPeriod(period: RentalPeriod): End {
  return period.rentForDays
    ? { toDay: period.toDate, toHour: null }
    : { toDay: period.rentalDay, toHour: period.rentalHours.at(-1)?.toHour ?? null };
}

export function lengthOfExtension({ extensionDays, extensionHours }: OrderExtension): RentalLength {
  return extensionHours ? { hours: extensionHours } : { days: extensionDays ?? 0 };
}

/** "Extension (2 Days)", or without them where only its price is known. */
export function extensionLabel(length: RentalLength): string {
  const isKnown = Object.values(length).some((count) => count > 0);
  return [pair('Extension', 'تمديد'), isKnown && `(${lengthText(length)})`].filter(Boolean).join(' ');
}
