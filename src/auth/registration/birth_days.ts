import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';

/** Where a member's choice begins who hasn't named a birthday yet. */
export const usualBirthDate: PlainDate = { year: 1980, month: 1, day: 1 };
export const firstBirthYear = 1900;

/** Members are twelve or older. */
export function lastBirthDate(today = new Date()): PlainDate {
  const last = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 12 * 365);
  return { year: last.getFullYear(), month: last.getMonth() + 1, day: last.getDate() };
}

export function birthYears(last: PlainDate): number[] {
  return numbersUpTo(last.year).slice(firstBirthYear - 1);
}

export function monthsOf(year: number, last: PlainDate): number[] {
  return numbersUpTo(year === last.year ? last.month : 12);
}

export function daysOf(year: number, month: number, last: PlainDate): number[] {
  const isLastMonth = year === last.year && month === last.month;
  return numbersUpTo(isLastMonth ? last.day : new Date(year, month, 0).getDate());
}

function numbersUpTo(last: number): number[] {
  return Array.from({ length: last }, (_, index) => index + 1);
}

/** The nearest day that exists and may be chosen. */
export function nearestBirthDate({ year, month, day }: PlainDate, last: PlainDate): PlainDate {
  const nearestMonth = Math.min(month, monthsOf(year, last).length);
  return { year, month: nearestMonth, day: Math.min(day, daysOf(year, nearestMonth, last).length) };
}

export function monthName(month: number): string {
  // The Arabic of the Emirates counts in Gregorian months, whatever the device is set to.
  const format = new Intl.DateTimeFormat(pair('en', 'ar-AE'), { month: 'long' });
  return format.format(new Date(2000, month - 1, 1));
}
