/*
 * Checks how a price typed for one period changes the longer ones, and that an existing discount
 * outlasts the change. Each case starts from a full set of prices and compares what comes out once
 * the returned changes are applied.
 */
import { expect, test } from 'vitest';

import { changeDayPrice, changeMonthPrice, changeWeekPrice } from './prices.ts';

const prices = (rentalPerDay: string, rentalPerWeek: string, rentalPerMonth: string) => ({
  rentalPerDay,
  rentalPerWeek,
  rentalPerMonth,
});

// An empty day counts as 0, so a week that followed it is emptied as well, while the month of
// 2000, cheaper than 28 × 100, stays.
test.each([
  ['that were never given', prices('', '', ''), '0120', prices('120', '840', '3360')],
  ['without a discount', prices('100', '700', '2800'), '120', prices('120', '840', '3360')],
  ['with a discount by the week', prices('100', '600', '2800'), '120', prices('120', '600', '3360')],
  ['with a discount by the month', prices('100', '700', '2000'), '120', prices('120', '840', '2000')],
  ['with two discounts', prices('100', '600', '2000'), '120', prices('120', '600', '2000')],
  ['whose day is emptied', prices('100', '700', '2000'), '', prices('', '', '2000')],
])('longer prices %s follow the day: %j and %s make %j', (_case, before, typed, after) => {
  expect({ ...before, ...changeDayPrice(typed, before) }).toEqual(after);
});

// The week falls from 700 to 600. A month of 2800 was 4 × 700 and becomes 2400, but 2500 was a
// discount and is left out of the changes.
test.each([
  ['', '2400'],
  ['2800', '2400'],
  ['2500', undefined],
])('a month of "%s" follows the week: %s', (month, after) => {
  expect(changeWeekPrice('600', prices('100', '700', month)).rentalPerMonth).toBe(after);
  expect(changeMonthPrice('2500')).toEqual({ rentalPerMonth: '2500' });
});
