/*
 * Checks the limits of the birth date with the clock held still, and the correction of impossible
 * or too late dates against a fixed last day, so those cases don't depend on today.
 */
import { expect, test, vi } from 'vitest';

import { readPlainDate, writePlainDate } from '#core/plain_date.ts';

import { birthYears, lastBirthDate, nearestBirthDate } from './birth_days.ts';

test('nobody under twelve joins', () => {
  vi.useFakeTimers({ now: Date.parse('2026-06-15T09:00:00Z') });
  const last = lastBirthDate();
  // Three leap days lie between.
  expect(writePlainDate(last)).toBe('2014-06-18');
  expect([birthYears(last)[0], birthYears(last).at(-1)]).toEqual([1900, 2014]);
});

// The fourth row shows the order of the correction: November 2014 falls back to June, and day 5
// stays because it is below 18. The last row is an earlier year, where the limit doesn't apply.
test.each([
  ['2001-02-31', '2001-02-28'],
  ['2000-02-31', '2000-02-29'],
  ['2014-06-30', '2014-06-18'],
  ['2014-11-05', '2014-06-05'],
  ['2013-11-30', '2013-11-30'],
])('wheels that stand at %s mean %s', (turned, meant) => {
  const [year = 0, month = 0, day = 0] = turned.split('-').map(Number);
  const last = readPlainDate('2014-06-18') ?? { year: 0, month: 0, day: 0 };
  expect(writePlainDate(nearestBirthDate({ year, month, day }, last))).toBe(meant);
});
