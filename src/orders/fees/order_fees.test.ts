/*
 * Checks the arithmetic of an order's fees with invented orders: whole riyals that still make up
 * the total, what a promo code changes, and the breakdown that renters and lenders read. Orders
 * are built from just the fields that matter to a case and go straight into the functions, without
 * a back end. The delivery methods live in the shared appValues and aren't put back afterwards, so
 * a test that depends on them has to configure its own before it calculates.
 */
import { expect, test } from 'vitest';

import { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { PromoCodeResult } from '#backend/models/rentals.ts';
import { appValues } from '#core/app_values.ts';

import { breakdownOfOrder } from './fee_breakdown.ts';
import { feesOf, savingOnRental, withPromoCode } from './order_fees.ts';

/**
 * Replaces all configured delivery methods by one of the platform's own, at the given fee. Orders
 * refer to it by the id "van". What a code saves on delivery is worked out from this configured
 * fee, not from the order alone.
 */
function configureVan(amount: number): void {
  const van = DeliveryMethodOption.of({ id: 'van', type: 'Zumbal', amount, deliveryFee: String(amount) });
  appValues.configuredDeliveryMethods = [van];
}

// In the second row 189 - 100 + 12 - 50 - 50 leaves 1, which goes to the rental fee: 101. In the
// last row 113 - 126 + 12 leaves -1, so the service fee rises from 12 to 13 and the rental fee
// stays at 126.
test.each([
  ['what a renter asks for', { rentalFees: 100.5, deliveryFees: 20.5, total: 121 }, 101],
  [
    'what a lender gets for a longer rental',
    {
      rentalFees: 100.5,
      serviceFees: 12.1,
      extensionHistoryList: [{ total: 50.5 }, { total: 50.7 }],
      total: 189.6,
    },
    101,
  ],
  ['one that costs little', { rentalFees: 10, serviceFees: 1, total: 9 }, 10],
  ['one with a service fee of 12.6', { rentalFees: 126, serviceFees: 12.6, total: 113.4 }, 126, 13],
])(
  'amounts that lose their decimals still add up to the total: %s',
  (_what, order, rentalFee, ...service) => {
    const fees = feesOf(RentalOrder.of(order));
    expect(fees).toMatchObject({ rentalFee, totalAmount: Math.trunc(order.total) });
    // Only the last row has a fourth value. For the others the list is empty and nothing is said
    // about the service fee.
    for (const serviceFee of service) expect(fees).toMatchObject({ serviceFee });
  },
);

// The result names a platform fee of 0 in both rows. It replaces the 35 only where the platform
// delivers; a lender's own fee stays as it was.
test.each([
  ['Zumbal', 0],
  ['Lender', 35],
])('a code for free delivery by Zumbal, when %s delivers', (type, deliveryFees) => {
  appValues.configuredDeliveryMethods = [DeliveryMethodOption.of({ id: 'chosen', type })];
  const order = RentalOrder.of({ deliveryMethod: 'chosen', rentalFees: 90, deliveryFees: 35, total: 125 });
  // 80.9 is cut to 80, not rounded to 81, and the total loses its decimals in the same way: 115.9
  // becomes 115, which is still 80 + 35.
  const result = PromoCodeResult.of({ rentalFee: 80.9, zumbalDeliveryFee: 0, total: 80.9 + deliveryFees });
  const discounted = withPromoCode(order, result, 'FREERIDE');
  expect(discounted).toMatchObject({ rentalFees: 80, deliveryFees, total: 80 + deliveryFees });
});

// Both end dates count, so the period has 7 days, 2 of them from the extension. The other 5 are
// priced by the day: 5 × 50 + 100 = 350. Splitting all 7 would give one week at 275 and no longer
// match what was agreed.
test('five days that became a week cost what was agreed, and the extension apart', () => {
  const order = RentalOrder.of({
    quantity: 1,
    rentForDaysFlag: true,
    fromDate: '2026-12-29',
    toDate: '2027-01-04',
    markedUpPerDay: 50,
    markedUpPerWeek: 275,
    extensionHistoryList: [{ extensionDays: 2, total: 100 }],
    total: 350,
  });
  const { count, prices, rows } = breakdownOfOrder(order);
  expect(count).toBe(7);
  expect(prices.map(({ times }) => times)).toEqual([5, 0, 0]);
  expect(rows).toEqual([{ label: 'Extension (2 Days)', value: '100 SAR' }]);
});

// The lender's fee for one item is (6304 + 700) / 2 = 3502, while the renter's prices make 2300 +
// 2 × 690 + 3 × 115 = 4025. Lowered by 3502 / 4025 and rounded they are 2001, 600 and 100,
// together 3501. The riyal left over goes to the month, the first unit whose count divides it.
test('a lender reads how 45 days add up to what they get', () => {
  const order = RentalOrder.of({
    isLender: true,
    quantity: 2,
    rentForDaysFlag: true,
    fromDate: '2027-01-05',
    toDate: '2027-02-18',
    productMaxRentalDays: 90,
    markedUpPerDay: 115,
    markedUpPerWeek: 690,
    markedUpPerMonth: 2300,
    serviceFees: 700,
    total: 6304,
  });
  expect(breakdownOfOrder(order)).toEqual({
    from: '5 Jan 2027',
    to: '18 Feb 2027',
    count: 45,
    unit: 'Days',
    split: '1 Month + 2 Weeks + 3 Days',
    share: 0.5,
    prices: [
      { price: 100, each: 'a day', times: 3, unit: 'days' },
      { price: 600, each: 'a week', times: 2, unit: 'weeks' },
      // What rounding has left over is here.
      { price: 2002, each: 'a month', times: 1, unit: 'month' },
    ],
    rows: [
      { label: 'Quantity', value: '2' },
      { label: 'Service Fees', value: '-700 SAR' },
    ],
    total: 6304,
  });
});

// The added hour is taken out of both the count and the money before the price is worked out: (210
// - 60) / (4 - 1) = 50. The length and its share of 24 hours still include it.
test('a renter reads what three hours cost, and the one that was added later', () => {
  const order = RentalOrder.of({
    quantity: 1,
    rentForDaysFlag: false,
    day: '2026-12-29',
    rentalHours: [9, 10, 11, 12].map((hour) => ({ fromHour: `${hour}:00`, toHour: `${hour + 1}:00` })),
    rentalHoursCount: 4,
    extensionHistoryList: [{ extensionHours: 1, total: 60 }],
    total: 210,
  });
  expect(breakdownOfOrder(order)).toEqual({
    from: '29 Dec 2026\n09:00',
    to: '29 Dec 2026\n13:00',
    count: 4,
    unit: 'Hours',
    split: '',
    share: 1 / 6,
    prices: [{ price: 50, each: 'an hour', times: 3, unit: 'hours' }],
    rows: [{ label: 'Extension (1 Hour)', value: '60 SAR' }],
    total: 210,
  });
});

// The service fee is added back before dividing: (270 + 30) / (3 hours × 2 items) = 50. It then
// comes off again in a row of its own.
test('a lender sees what each hour of each item brings, and what Zumbal keeps of it', () => {
  const order = RentalOrder.of({
    quantity: 2,
    rentForDaysFlag: false,
    day: '2026-12-29',
    rentalHours: [9, 10, 11].map((hour) => ({ fromHour: `${hour}:00`, toHour: `${hour + 1}:00` })),
    rentalHoursCount: 3,
    serviceFees: 30,
    total: 270,
  });
  const { prices, rows } = breakdownOfOrder(order);
  expect(prices).toMatchObject([{ price: 50, times: 3 }]);
  expect(rows).toEqual([
    { label: 'Quantity', value: '2' },
    { label: 'Service Fees', value: '-30 SAR' },
  ]);
});

// Both orders cost 145 without the code. The first saves the whole delivery fee of 45, the second
// pays it and saves 10 on the rental. Either way 145 - 45 leaves 100 for the hour.
test('an hour costs what it costs, whether a code made it cheaper or Zumbal’s delivery free', () => {
  configureVan(45);
  const drill = {
    quantity: 1,
    day: '2026-12-29',
    rentalHours: [{ fromHour: '9:00', toHour: '10:00' }],
    rentalHoursCount: 1,
    deliveryMethod: 'van',
    totalWithoutCoupon: 145,
  };
  const freeDelivery = RentalOrder.of({
    ...drill,
    deliveryFees: 0,
    total: 100,
    promoCode: 'FREERIDE',
    discountedAmount: 45,
  });
  const cheaperHour = RentalOrder.of({
    ...drill,
    deliveryFees: 45,
    total: 135,
    promoCode: 'WELCOME10',
    discountedAmount: 10,
  });
  for (const order of [freeDelivery, cheaperHour]) expect(breakdownOfOrder(order).prices[0]?.price).toBe(100);
});

// Each row has the fee configured now, what the order records, the rental after the code, and the
// delivery and coupon rows as shown. Where the fee has risen to 54, the difference of 9 is less
// than the discount of 50 and the agreed fee isn't 0, so the code counts for the rental alone. A
// delivery saving is never more than the discount: 30, not 45, where delivery cost less then.
test.each([
  ['is free for everybody', 0, { discountPercentage: 10, discountedAmount: 30, total: 270 }, 270, '-30 SAR'],
  [
    'is free with the code',
    45,
    { discountPercentage: 10, discountedAmount: 75, total: 270 },
    270,
    '45 SAR -75 SAR',
  ],
  [
    'has become dearer since',
    54,
    { discountedAmount: 50, deliveryFees: 45, total: 295 },
    250,
    '45 SAR -50 SAR',
  ],
  [
    'costs less with the code',
    45,
    { discountedAmount: 25, deliveryFees: 20, total: 320 },
    300,
    '45 SAR -25 SAR',
  ],
  [
    'is free with the code, and cost less then',
    45,
    { discountedAmount: 30, total: 300, totalWithoutCoupon: 330 },
    300,
    '30 SAR -30 SAR',
  ],
  [
    'is free with a code that says 100 %',
    45,
    { discountedAmount: 45, total: 300, discountPercentage: 100 },
    300,
    '45 SAR -45 SAR',
  ],
  [
    'costs more now than was agreed',
    45,
    { discountedAmount: 30, deliveryFees: 30, total: 300, totalWithoutCoupon: 330 },
    270,
    '30 SAR -30 SAR',
  ],
])('a code takes off what it does where the delivery %s', (_case, fee, known, rental, rows) => {
  configureVan(fee);
  // The known amounts are spread last, so a row with its own totalWithoutCoupon replaces the sum
  // calculated here.
  const order = RentalOrder.of({
    ...{ deliveryMethod: 'van', promoCode: 'CODE' },
    ...{ quantity: 1, rentForDaysFlag: true, fromDate: '2027-01-05', toDate: '2027-01-07' },
    ...{ markedUpPerDay: 100, totalWithoutCoupon: known.total + known.discountedAmount, ...known },
  });
  // Comparing all values also shows that no rounding row appears: the amounts add up without one.
  expect(
    breakdownOfOrder(order)
      .rows.map(({ value }) => value)
      .join(' '),
  ).toBe(rows);
  // Three days at 100 make 300. A code that was used up on the delivery takes nothing off it, even
  // one that says 100 %.
  expect(300 - savingOnRental(order, 300)).toBe(rental);
});

// Without a limit the share is 1. Dividing 0 days by 0 would give NaN.
test('a rental without days and without a limit still has a length to draw', () => {
  const order = RentalOrder.of({ rentForDaysFlag: true, productMaxRentalDays: 0 });
  expect(breakdownOfOrder(order)).toMatchObject({ count: 0, share: 1 });
});
