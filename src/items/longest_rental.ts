import type { ProductDetails, WeekdaySchedule } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';

/**
 * The most days in a row that fall on these days of the week: 5 from Sunday to Thursday, Infinity on all seven, and where
 * none was chosen.
 */
export function longestRunOf(dayNumbers: readonly (number | null)[]): number {
  const offered = new Set(dayNumbers);
  if (offered.size === 0 || offered.size === 7) return Infinity;
  const runFrom = (day: number): number => (offered.has(day % 7) ? 1 + runFrom(day + 1) : 0);
  return Math.max(...[0, 1, 2, 3, 4, 5, 6].map(runFrom));
}

/** The days of an item's schedule. The back end may name the whole week, and those that aren't offered without hours. */
export function offeredDaysOf({ Days }: ProductDetails): WeekdaySchedule[] {
  return present(Days).filter(({ hours }) => present(hours).length > 0);
}

/** Whoever lends an item by the hour, too, offers it on the days of its schedule alone. */
export function longestRentalOf(item: ProductDetails | null): number {
  const days = item?.details?.rentalPerHourFlag ? offeredDaysOf(item) : [];
  return longestRunOf(days.map(({ dayNumber }) => dayNumber));
}
