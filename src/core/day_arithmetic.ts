import type { PlainDate } from './plain_date.ts';

/** Some days in a row. `last` is missing while only the first one has been chosen. */
export interface DayRange {
  readonly first: PlainDate;
  readonly last: PlainDate | null;
}

const millisecondsOfDay = 86_400_000;

/** Counts the days from a fixed one on, so that two days are compared and subtracted as numbers. */
export function dayNumber({ year, month, day }: PlainDate): number {
  return Date.UTC(year, month - 1, day) / millisecondsOfDay;
}

export function addDays(date: PlainDate, days: number): PlainDate {
  const moved = new Date((dayNumber(date) + days) * millisecondsOfDay);
  return { year: moved.getUTCFullYear(), month: moved.getUTCMonth() + 1, day: moved.getUTCDate() };
}

/** From one day to a later one: 1 from a day to the next, less than 0 when the other comes first. */
export function daysBetween(from: PlainDate, to: PlainDate): number {
  return dayNumber(to) - dayNumber(from);
}

export function isSameDay(one: PlainDate, other: PlainDate): boolean {
  return dayNumber(one) === dayNumber(other);
}

export function isBefore(one: PlainDate, other: PlainDate): boolean {
  return dayNumber(one) < dayNumber(other);
}

/** Sunday is 0. */
export function weekdayOf(date: PlainDate): number {
  // The day with the number 0 was a Thursday.
  return (((dayNumber(date) + 4) % 7) + 7) % 7;
}

export function daysInMonth({ year, month }: Pick<PlainDate, 'year' | 'month'>): number {
  return daysBetween({ year, month, day: 1 }, { year, month: month + 1, day: 1 });
}

/** The days of a range from the first to the last; one without an end has one. */
export function daysOfRange({ first, last }: DayRange): PlainDate[] {
  return Array.from({ length: daysBetween(first, last ?? first) + 1 }, (_, index) => addDays(first, index));
}

export function isInRange(date: PlainDate, { first, last }: DayRange): boolean {
  return !isBefore(date, first) && !isBefore(last ?? first, date);
}
