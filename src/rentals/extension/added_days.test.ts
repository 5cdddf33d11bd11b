/*
 * Checks the two rules for adding days to a rental: which tap may set the new last day, and how
 * long the whole may become. Both functions depend on their arguments alone, so plain dates and a
 * hand-made availability are enough.
 */
import { expect, test } from 'vitest';

import type { Availability } from '#orders/period/availability.ts';

import { mayBecomeLast, wholeLengthProblem } from './added_days.ts';

const may = (day: number) => ({ year: 2027, month: 5, day });
const takenOnTenth: Availability = {
  excludedDays: new Set(['2027-05-10']),
  excludedHours: new Map(),
  weekdaySchedules: [],
};

test.each([
  ['begins on the next day', null, 6, true],
  ['leaves no gap', null, 7, false],
  ['doesn’t change the rental itself', null, 5, false],
  ['moves the end on', 6, 8, true],
  ['moves the end back', 8, 6, true],
  ['doesn’t move it into the rental', 8, 5, false],
  ['reaches no day that is taken', 8, 10, false],
  ['passes over none', 8, 11, false],
])('an extension of a rental until 5 May %s', (_rule, last, day, expected) => {
  // The rental ends on 5 May, so adding begins on the 6th; a null end means that nothing has been
  // added yet.
  const range = { first: may(6), last: last === null ? null : may(last) };
  expect(mayBecomeLast(may(day), range, takenOnTenth)).toBe(expected);
});

test('the limits are those of the whole rental, however few days are added', () => {
  const limits = { minRentalDays: 3, maxRentalDays: 7 };
  expect([3, 7].map((days) => wholeLengthProblem(days, limits))).toEqual([null, null]);
  expect(wholeLengthProblem(8, limits)).toBe('Please choose a date range between 3 and 7 Days');
  // Without an upper limit the message names the minimum alone, not a range.
  expect(wholeLengthProblem(2, { ...limits, maxRentalDays: Infinity })).toBe('Minimum rent period: 3 days.');
});
