/*
 * Pins down how an item's prices and facts read, as records go through Product.of or
 * ProductDetails.of into the functions of the page. Each result is joined into one line of text,
 * so a case fails on a wrong order or an extra entry as well as on a wrong number. The schedule
 * cases feed longestRentalOf into rentersPrices, since the two have to agree on what can be
 * rented.
 */
import { expect, test } from 'vitest';

import { Product, ProductDetails } from '#backend/models/product.ts';

import { longestRentalOf } from '../longest_rental.ts';
import { factsOf } from './item_facts.ts';
import { lendersPrices, rentersPrices } from './item_prices.ts';

// What renters pay goes up to a whole amount, 99.2 to 100, and a week without a price of its own
// comes to 7 × 100. A missing day price is written as a dash, but a missing hour is left out.
test.each([
  [{ rentalPerDay: 99.2, rentalPerMonth: 2400 }, '100 a day, 700 a week, 2,400 a month'],
  [{ rentalPerHourFlag: true, rentalPerHour: 0 }, '- a day, - a week, - a month'],
  [{ rentalPerHourFlag: true, rentalPerHour: 35 }, '35 an hour, - a day, - a week, - a month'],
  [{ rentalPerHourFlag: false, rentalPerHour: 35 }, '- a day, - a week, - a month'],
])('%j costs renters %s', (product, written) => {
  const prices = rentersPrices(Product.of(product)).map(({ price, period }) => `${price} ${period}`);
  expect(prices.join(', ')).toBe(written);
});

// Lenders see their original price cut to a whole amount, 1,099 and not the 1,300 that renters
// pay. The hour is hidden by a flag of false, not by a missing one.
test.each([
  [{ originalRentalPerDay: 1099.9, rentalPerDay: 1300 }, '1,099 a day, - a week, - a month'],
  [{ originalRentalPerHour: 0, originalRentalPerWeek: 600 }, '- a day, 600 a week, - a month'],
  [{ originalRentalPerHour: 35 }, '35 an hour, - a day, - a week, - a month'],
  [{ originalRentalPerHour: 35, rentalPerHourFlag: false }, '- a day, - a week, - a month'],
])('%j brings the lender %s', (product, written) => {
  const prices = lendersPrices(Product.of(product)).map(({ price, period }) => `${price} ${period}`);
  expect(prices.join(', ')).toBe(written);
});

// Runs go on past the end of the week: days 5, 6 and 0 make 3 in a row. A week's price needs 7
// days and a month's 28, so any limit below 7 leaves the day alone.
test.each([
  [[], Infinity, '50 a day, 300 a week, 1,000 a month'],
  [[0, 1, 2, 3, 4, 5, 6], Infinity, '50 a day, 300 a week, 1,000 a month'],
  [[0, 1, 2, 3, 4], 5, '50 a day'],
  [[5, 6], 2, '50 a day'],
  // Friday to Sunday, beside Tuesday.
  [[0, 2, 5, 6], 3, '50 a day'],
])(
  'a schedule of the days %j allows %d in a row, and only prices that can be paid',
  (days, longest, written) => {
    // The flag has to be on, or the schedule isn't looked at and the longest rental is Infinity.
    const details = { rentalPerHourFlag: true, rentalPerDay: 50, rentalPerWeek: 300, rentalPerMonth: 1000 };
    const hours = [{ from: '09:00:00', to: '17:59:00' }];
    // All seven days are named, those not offered with empty hours, which mustn't count as
    // offered.
    const Days = [0, 1, 2, 3, 4, 5, 6].map((dayNumber) => ({
      dayNumber,
      hours: days.includes(dayNumber) ? hours : [],
    }));
    const item = ProductDetails.of({ details, Days });
    expect(longestRentalOf(item)).toBe(longest);
    // The same days without the hourly flag set no limit.
    expect(longestRentalOf({ ...item, details: Product.of({}) })).toBe(Infinity);
    const prices = rentersPrices(item.details, longest).map(({ price, period }) => `${price} ${period}`);
    expect(prices.join(', ')).toBe(written);
  },
);

test('a longest rental that the schedule can’t hold isn’t told', () => {
  const facts = factsOf(Product.of({ maxRental: 14 }), 5).map(({ value, unit }) => `${value} ${unit}`);
  expect(facts).toEqual(['5 Days', '0 Times']);
});

// A limit of 0 is no fact, while a quantity of 0 is told as 1. A deposit needs both its flag and
// an amount above 0.
test.each([
  [{}, '0 Times'],
  [{ minRental: 0, maxRental: 0 }, '0 Times'],
  [{ securityDepositFlag: true, securityDepositValue: 0, quantity: 1, rentalsCount: 1 }, '1 Item, 1 Time'],
  [{ quantity: 1200, maxRental: 1000, rentalsCount: 1234.5 }, '1,200 Items, 1,000 Days, 1,234 Times'],
  [{ securityDepositFlag: false, securityDepositValue: 500, quantity: 0 }, '1 Item, 0 Times'],
  [
    {
      securityDepositFlag: true,
      securityDepositValue: 500,
      quantity: 3,
      minRental: 1,
      maxRental: 14,
      rentalsCount: 23,
    },
    '500 SAR, 3 Items, 1 Day, 14 Days, 23 Times',
  ],
])('%j is told as %s', (product, written) => {
  const facts = factsOf(Product.of(product)).map(({ value, unit }) => `${value} ${unit}`);
  expect(facts.join(', ')).toBe(written);
});
