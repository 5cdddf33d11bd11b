/*
 * Works out which years, months and days can be offered for a birth date, from 1900 up to a last
 * day counted back from today in market time. The lists take that last day as an argument, so a
 * caller should pass the same one to all of them. nearestBirthDate uses the lengths of the same
 * lists as its upper limits.
 */
import { addDays, daysInMonth } from '#core/day_arithmetic.ts';
import { marketTime } from '#core/market_time.ts';
import type { PlainDate } from '#core/plain_date.ts';

/** Where a member's choice begins who hasn't named a birthday yet. */
export const usualBirthDate: PlainDate = { year: 1980, month: 1, day: 1 };
export const firstBirthDate: PlainDate = { year: 1900, month: 1, day: 1 };

/** Members are twelve or older. */
export function lastBirthDate(): PlainDate {
  return addDays(marketTime().today, -12 * 365);
}

export function birthYears(last: PlainDate): number[] {
  // Cuts off the 1899 years before 1900: a last year of 2014 leaves 1900 to 2014, 115 entries.
  return numbersUpTo(last.year).slice(firstBirthDate.year - 1);
}

export function monthsOf(year: number, last: PlainDate): number[] {
  // With a last day in June 2014, the year 2014 offers 1 to 6 and 2013 all twelve.
  return numbersUpTo(year === last.year ? last.month : 12);
}

export function daysOf(year: number, month: number, last: PlainDate): number[] {
  // Both must match: June 2013 keeps its 30 days even if the last day is 2014-06-18.
  const isLastMonth = year === last.year && month === last.month;
  return numbersUpTo(isLastMonth ? last.day : daysInMonth({ year, month }));
}

/**
 * Counts from 1 to last inclusive, so a list's length equals its highest number; nearestBirthDate
 * relies on that.
 */
function numbersUpTo(last: number): number[] {
  return Array.from({ length: last }, (_, index) => index + 1);
}

/** The nearest day that exists and may be chosen. */
export function nearestBirthDate({ year, month, day }: PlainDate, last: PlainDate): PlainDate {
  // The month comes first because the number of days depends on it. For 2001-02-31 the month stays
  // 2 and the day becomes min(31, 28) = 28. The year is passed through unchanged, so it has to be
  // one from birthYears.
  const nearestMonth = Math.min(month, monthsOf(year, last).length);
  return { year, month: nearestMonth, day: Math.min(day, daysOf(year, nearestMonth, last).length) };
}
