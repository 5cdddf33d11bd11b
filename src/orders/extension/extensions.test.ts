/*
 * Checks what the renter pays for more time, what is sent to ask for it, and how it shows up in
 * the breakdown of an order. The orders are built by hand from two samples, fiveDays and twoHours,
 * so the expected amounts can be worked out from the numbers given here. The answers of the
 * backend are stood in for by backendSays.
 */
import { expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { ProductDetails } from '#backend/models/product.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';

import { breakdownOfOrder } from '../fees/fee_breakdown.ts';
import { extendedOrders } from '../order_controller.ts';
import { daysPeriod } from '../period/rental_period.ts';
import { rentalItemOf } from '../request/rental_item.ts';
import { requestOfOrder } from '../request/rental_request.ts';
import { askForExtension } from './ask_for_extension.ts';
import { extensionPrice } from './extension_price.ts';

// The second case chooses no card: null falls through to the card of the order.
test.each([
  ['the one chosen for it', 'new card', 'new card'],
  ['that of the order', null, 'card of the order'],
])('more time is paid for with a card: %s', async (_case, chosenCardId, cardId) => {
  const asked = backendSays({ status: 200 });
  const day = { year: 2027, month: 3, day: 5 };
  const order = RentalOrder.of({ orderId: '7', quantity: 2, cardId: 'card of the order' });
  const request = requestOfOrder(order, rentalItemOf(ProductDetails.of({ details: {} })));
  // The price is for the renter's eyes; askForExtension sends only the request and the added
  // period.
  const chosen = { request, added: daysPeriod(day, day), price: 50 };
  const payment = { chosenPaymentMethodId: 'payment-online', chosenCardId };
  expect(await askForExtension(order, chosen, payment)).toBe(true);
  expect(extendedOrders.value).toContain('7');
  // Matching against an array of one also proves that one request was sent, not several.
  expect(asked.map(({ json }) => json)).toMatchObject([
    {
      orderId: '7',
      quantity: 2,
      paymentId: 'payment-online',
      cardId,
      fromDate: '2027-03-05',
      ExtensionFlag: true,
    },
  ]);
});

/**
 * Five days at 50 make the total of 250. A sixth would bring it to 300, more than the 275 of a
 * whole week.
 */
const fiveDays = {
  quantity: 1,
  rentForDaysFlag: true,
  fromDate: '2027-01-01',
  toDate: '2027-01-05',
  markedUpPerDay: 50,
  markedUpPerWeek: 275,
  markedUpPerMonth: 1000,
  total: 250,
};
/**
 * No price by the hour is given. It follows from the total: 240 for 3 items and 2 hours is 40 an
 * hour.
 */
const twoHours = {
  quantity: 3,
  rentForDaysFlag: false,
  day: '2027-01-01',
  rentalHours: [9, 10].map((hour) => ({ fromHour: `${hour}:00`, toHour: `${hour + 1}:00` })),
  rentalHoursCount: 2,
  total: 240,
};

// The length is that of the whole rental, not of the added part. Six days cost 300 and seven 275,
// so the seventh day would come to -25 and is held at 0. With a code the price still goes by the
// 240 before the saving.
test.each([
  ['a sixth day', fiveDays, { days: 6 }, 50],
  ['two days that make a week', fiveDays, { days: 7 }, 25],
  ['a seventh day, which makes the rental cheaper', { ...fiveDays, toDate: '2027-01-06' }, { days: 7 }, 0],
  ['ten days of three items', { ...fiveDays, quantity: 3 }, { days: 15 }, 3 * (2 * 275 + 50 - 250)],
  ['an hour of three items', twoHours, { hours: 3 }, 120],
  ['an hour after a code', { ...twoHours, total: 216, totalWithoutCoupon: 240 }, { hours: 3 }, 120],
])('the price of %s', (_case, order, longer, price) => {
  expect(extensionPrice(RentalOrder.of(order), longer)).toBe(price);
});

test('an extension of which only the price is known has no length', () => {
  const order = RentalOrder.of({ ...fiveDays, extensionHistoryList: [{ total: 25 }], total: 275 });
  expect(breakdownOfOrder(order).rows).toEqual([{ label: 'Extension', value: '25 SAR' }]);
});

test.each([
  ['ExtendRequest', []],
  ['OnRent', [{ label: 'Extension (2 Days)', value: '25 SAR' }]],
])('an extension is part of what an order costs once it is agreed: %s', (value, rows) => {
  // Has to be set before the breakdown is made, since the status decides whether the last
  // extension counts as asked for or as agreed.
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 'now', value })];
  // Spreading false adds nothing, so the order that still waits keeps its 250 and its fifth day as
  // the end.
  const agreed = rows.length > 0 && { toDate: '2027-01-07', total: 275 };
  const order = RentalOrder.of({
    ...fiveDays,
    ...agreed,
    orderStatus: 'now',
    extensionHistoryList: [{ extensionDays: 2, toDay: '2027-01-07', total: 25 }],
  });
  // The days in the head stay at 5 in both cases; the two days more are told by their own row.
  expect(breakdownOfOrder(order)).toMatchObject({ prices: [{ times: 5 }, {}, {}], rows });
});
