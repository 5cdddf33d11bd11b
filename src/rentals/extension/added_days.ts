import { unitOf } from '#core/counted_words.ts';
import { isBefore, isSameDay } from '#core/day_arithmetic.ts';
import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';
import type { Availability } from '#orders/period/availability.ts';
import { daysPeriod, hasExcludedDays, type LengthLimits, limitsText } from '#orders/period/rental_period.ts';

/**
 * Whether a tap on a day makes it the last one. "first" is the day after the rental: the first tap begins there, and each
 * further one moves the end. No day between may be taken.
 */
export function mayBecomeLast(
  day: PlainDate,
  { first, last }: { first: PlainDate; last: PlainDate | null },
  availability: Availability,
): boolean {
  const goesOn = last ? !isBefore(day, first) : isSameDay(day, first);
  return goesOn && !hasExcludedDays(daysPeriod(first, day), availability);
}

/** Why the whole rental can't last so long, ready to show; null when it can. */
export function wholeLengthProblem(days: number, limits: LengthLimits): string | null {
  const { minRentalDays, maxRentalDays } = limits;
  if (days >= minRentalDays && days <= maxRentalDays) return null;
  if (maxRentalDays === Infinity) return limitsText(limits);
  const [english, arabic] = unitOf(maxRentalDays, 'Day');
  return pair(
    `Please choose a date range between ${minRentalDays} and ${maxRentalDays} ${english}`,
    `الرجاء اختيار فترة بين ${minRentalDays} و${maxRentalDays} ${arabic}`,
  );
}
