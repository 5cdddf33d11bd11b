/*
 * Checks calendar arithmetic on plain dates across month ends, leap days, year ends and days
 * before 1970. Dates are written as text and read through a helper, which throws on a bad one so
 * that a mistyped case can't pass as null. The last cases call the readers directly, since there
 * null is the expected answer.
 */
import { expect, test } from 'vitest';

import { addDays, daysBetween, daysInMonth, daysOfRange, isInRange, weekdayOf } from './day_arithmetic.ts';
import { readDayOfMoment, readPlainDate, writePlainDate, type PlainDate } from './plain_date.ts';

function day(written: string): PlainDate {
  const date = readPlainDate(written);
  if (!date) throw new Error(`${written} is no day.`);
  return date;
}

test.each([
  ['2026-12-31', 1, '2027-01-01'],
  ['2028-02-28', 1, '2028-02-29'],
  ['2027-03-01', -1, '2027-02-28'],
  ['2026-12-03', 150, '2027-05-02'],
  // Clocks are changed in between in many countries.
  ['2026-03-01', 60, '2026-04-30'],
  ['1960-01-01', -1, '1959-12-31'],
])('%s and %i days is %s', (from, days, to) => {
  expect(writePlainDate(addDays(day(from), days))).toBe(to);
  expect(daysBetween(day(from), day(to))).toBe(days);
});

// Days before 1970 have negative numbers: 1959-12-26 is -3659, plus 4 leaves a remainder of -1 by
// 7, which is brought back to 6.
test.each([
  ['2026-12-31', 4],
  ['2027-01-03', 0],
  ['1959-12-26', 6],
])('%s is day %i of its week', (written, weekday) => {
  expect(weekdayOf(day(written))).toBe(weekday);
});

test('months are as long as they are', () => {
  // December is measured up to month 13, which Date.UTC carries over into January of the next
  // year.
  const lengths = Array.from({ length: 12 }, (_, index) => daysInMonth({ year: 2028, month: index + 1 }));
  expect(lengths).toEqual([31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31]);
});

test('a range has both its ends, and without an end one day', () => {
  const [first, last] = [day('2026-12-30'), day('2027-01-02')];
  expect(daysOfRange({ first, last }).map(writePlainDate)).toEqual([
    '2026-12-30',
    '2026-12-31',
    '2027-01-01',
    '2027-01-02',
  ]);
  // A missing last day counts as the first, so the length is 0 + 1.
  expect(daysOfRange({ first, last: null })).toEqual([first]);
  expect(isInRange(last, { first, last })).toBe(true);
  expect(isInRange(last, { first, last: null })).toBe(false);
});

test.each([null, '', '05.03.2024', '2027-02-30', '0001-01-01T00:00:00', '0001-01-01T00:00:00Z'])(
  'there is no day in %j',
  (text) => {
    expect(readPlainDate(text)).toBeNull();
    expect(readDayOfMoment(text)).toBeNull();
  },
);
