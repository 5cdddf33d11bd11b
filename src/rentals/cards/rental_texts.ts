/*
 * Derives from a list entry the period and the action label shown for it.
 */
import type { RentalListItem } from '#backend/models/rentals.ts';
import { pair } from '#core/language.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { isTurnIn, type RentalsList } from '#orders/order_statuses.ts';
import type { RentalPeriod } from '#orders/period/rental_period.ts';

export function periodOf({ from, to, rentDay, fromHour, toHour }: RentalListItem): RentalPeriod {
  // A readable rentDay decides for a rental by the hour, and from and to are then ignored.
  // Otherwise the entry is a rental for days, even if hours are filled in.
  return readPlainDate(rentDay)
    ? { rentForDays: false, rentalDay: rentDay, rentalHours: [{ fromHour, toHour }] }
    : { rentForDays: true, fromDate: from, toDate: to };
}

export function statusActionLabel(
  rental: Pick<RentalListItem, 'orderStatus' | 'confirmReturnItem'>,
  list: RentalsList,
): string {
  // Only an explicit false means that the renter has done their part. Null or a missing value
  // keeps the call to action.
  const hasBroughtBack = list === 'renting' && rental.confirmReturnItem === false;
  return isTurnIn(list, rental) && !hasBroughtBack ? pair('Take Action', 'تحقق') : viewDetailsLabel();
}

export function viewDetailsLabel(): string {
  return pair('View Details', 'عرض التفاصيل');
}
