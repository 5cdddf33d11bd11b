import { expect, test } from 'vitest';

import type { Period } from './period.ts';
import { addDays } from './period.ts';
import { deliveryFee, extensionFees, rentalFees } from './prices.ts';
import { redeem } from './promo_codes.ts';

const prices = { pricePerHour: 10.5, pricePerDay: 49.2, pricePerWeek: 300.01, pricePerMonth: 1000 };
const first = '2026-11-01';
const days = (count: number): Period => ({
  fromDate: first,
  toDate: addDays(first, count - 1),
  fromHour: null,
  toHour: null,
});
const hours = (count: number): Period => ({ fromDate: first, toDate: first, fromHour: 9, toHour: 9 + count });

test.each([
  ['a day', days(1), 50],
  ['six days', days(6), 300],
  ['a week', days(7), 301],
  ['eight days', days(8), 351],
  ['27 days', days(27), 3 * 301 + 6 * 50],
  ['a month of 28 days', days(28), 1000],
  ['35 days', days(35), 1301],
  ['three hours', hours(3), 33],
])('%s costs what its months, weeks and days cost', (_case, period, expected) => {
  expect(rentalFees(prices, period, 1, 0)).toMatchObject({ rental: expected, lenderRental: expected });
  expect(rentalFees(prices, period, 3, 0).rental).toBe(3 * expected);
});

test('without a price of its own, a week costs its days and a month its weeks', () => {
  const perDay = { ...prices, pricePerWeek: null, pricePerMonth: 0 };
  expect(rentalFees(perDay, days(36), 1, 10)).toMatchObject({ rental: 36 * 55, lenderRental: 36 * 50 });
});

test('the markup is the renter’s, the service fee the lender’s', () => {
  const fees = rentalFees({ ...prices, pricePerDay: 100 }, days(3), 1, 10);
  expect(fees).toEqual({ rental: 330, lenderRental: 300, service: 30 });
});

test('an extension costs what the longer rental costs more, and never gives money back', () => {
  const present = { ...days(5), quantity: 3 };
  expect(extensionFees({ prices, markup: 10 }, present, days(8))).toEqual({
    lenderRental: 3 * (351 - 250),
    rental: 3 * (332 + 55 - 5 * 55),
    service: 30,
  });
  const dearDays = { ...prices, pricePerDay: 90 };
  expect(extensionFees({ prices: dearDays, markup: 10 }, present, days(8))).toMatchObject({ rental: 0 });
});

const item = {
  latitude: '24.7136',
  longitude: '46.6753',
  freeDelivery: false,
  deliveryFeeUnder25: 20,
  deliveryFeeFrom25: 35,
};
const near = { latitude: '24.80', longitude: '46.70' };
const far = { latitude: '25.10', longitude: '46.70' };

test.each([
  ['fetched by the renter', undefined, near, 0],
  ['brought by a lender nearby', 'Lender', near, 20],
  ['brought by a lender from far away', 'Lender', far, 35],
  ['brought to an unknown place', 'Lender', { latitude: null, longitude: null }, 35],
  ['brought by Zumbal nearby', 'Zumbal', near, 45],
  ['brought by Zumbal from far away', 'Zumbal', far, 45],
])('an item that is %s', (_case, type, address, expected) => {
  expect(deliveryFee(type, item, address)).toBe(expected);
  const feeOfGenerousLender = type === 'Zumbal' ? expected : 0;
  expect(deliveryFee(type, { ...item, freeDelivery: true }, address)).toBe(feeOfGenerousLender);
});

const order = { rental: 400, zumbalDelivery: 45, categoryIds: ['parties'] };

test.each([
  [' welcome10 ', order, { percent: 10, rental: 40, delivery: 0 }],
  ['PARTY20', order, { rental: 80 }],
  ['PARTY20', { ...order, categoryIds: ['camping'] }, { status: 404 }],
  ['DESERT50', order, { rental: 50 }],
  ['DESERT50', { ...order, rental: 299 }, { status: 404 }],
  ['FREERIDE', order, { rental: 0, delivery: 45 }],
  ['FREERIDE', { ...order, zumbalDelivery: 0 }, { status: 404 }],
  ['SUMMER15', order, { status: 404 }],
  ['FREEALL', order, { status: 404 }],
])('the promo code "%s" for %o', (code, discounted, expected) => {
  expect(redeem(code, discounted)).toMatchObject(expected);
});
