/*
 * These tests compare an order as it was shown with the same order now, and check which terms
 * changedTerms reports and how termsToName words them. Each case lays a few fields over threeDays,
 * so a row holds only what matters to it. The terms found by the first function are passed to the
 * second, which marks them as changed.
 */
import { beforeEach, expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { type OrderExtension, RentalOrder } from '#backend/models/order.ts';
import type { Part } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import type { Term } from '#core/enumerations.ts';
import { propertyCategoryId } from '#items/property_category.ts';

import { changedTerms, termsToName } from './terms.ts';

beforeEach(() => {
  // Id and word are the same here, so the orders below can name their status by its word.
  appValues.configuredOrderStatuses = ['PendingApproval', 'ExtendRequest'].map((value) =>
    OrderStatusItem.of({ id: value, value }),
  );
});

/**
 * Both ends count: from 7 to 9 January makes 3 days.
 */
const threeDays = {
  orderStatus: 'PendingApproval',
  rentForDaysFlag: true,
  fromDate: '2027-01-07',
  toDate: '2027-01-09',
  quantity: 1,
  borrowerPickupFlag: true,
  flexibleFlag: true,
  total: 190,
};
const morning = [{ fromHour: '09:00', toHour: '12:00' }];
const evening = [{ fromHour: '18:00', toHour: '23:00' }];
/**
 * Three adjoining hours are read as one stretch, from 17:00 to 20:00.
 */
const byHours: Part<RentalOrder> = {
  rentForDaysFlag: false,
  day: '2027-01-07',
  rentalHours: [17, 18, 19].map((hour) => ({ fromHour: `${hour}:00`, toHour: `${hour + 1}:00` })),
};
const wish: Part<RentalOrder> = {
  orderStatus: 'ExtendRequest',
  extensionHistoryList: [{ toDay: '2027-01-12', total: 100 }],
};
/**
 * The renter pays 200 more, of which the lender gets 180. The extension is therefore named with
 * 200, but the total with 190 + 180 = 370.
 */
const longerWish: Part<OrderExtension> = { toDay: '2027-01-14', total: 200, lenderEarnings: 180 };

/**
 * Writes each term as one line, with line breaks turned into spaces and "! " before whatever has
 * changed.
 */
const shown = (order: Part<RentalOrder>, changed: Term[] = []) =>
  termsToName(RentalOrder.of({ ...threeDays, ...order }), changed).map(
    ({ label, value, isChanged }) => `${isChanged ? '! ' : ''}${label}: ${value.replaceAll('\n', ' ')}`,
  );

test.each<[string, before: Part<RentalOrder>, now: Part<RentalOrder>, changed: Term[], named: string[]]>([
  ['nothing', {}, {}, [], []],
  [
    'the days',
    {},
    { toDate: '2027-02-01', total: 1240 },
    ['period'],
    ['! Rental Period: 7 January 2027 – 1 February 2027 26 Days', 'Total: 1,240 SAR'],
  ],
  ['days into hours', {}, byHours, ['period'], ['! Rental Period: 7 January 2027 17:00 – 20:00 3 Hours']],
  ['how many', {}, { quantity: 3 }, ['quantity'], ['! Quantity: 3']],
  [
    'a preferred time',
    { flexibleFlag: false, preferredRecieveProductTime: morning, preferredReturnProductTime: evening },
    { flexibleFlag: false, preferredRecieveProductTime: evening, preferredReturnProductTime: evening },
    ['receiving'],
    ['! Receiving Time: 6:00 PM - 11:00 PM'],
  ],
  [
    'preferred times into any',
    { flexibleFlag: false, preferredRecieveProductTime: morning, preferredReturnProductTime: evening },
    {},
    ['receiving', 'returning'],
    ['! Receiving Time: Flexible', '! Return Time: Flexible'],
  ],
  [
    'the address',
    { deliveryMethod: 'x', deliveryAddress: { cityName: 'Riyadh' } },
    { deliveryMethod: 'x', deliveryAddress: { cityName: 'Jeddah' } },
    ['delivery'],
    ['! Delivery Method: Delivery Jeddah'],
  ],
  [
    'a wish for more time',
    wish,
    { ...wish, extensionHistoryList: [longerWish] },
    ['extension'],
    ['! Extension: until 14 January 2027 200 SAR', 'Total: 370 SAR'],
  ],
  [
    'a price that is a hair short of the one on the order’s page',
    wish,
    { ...wish, extensionHistoryList: [{ ...longerWish, total: 199.96 }] },
    ['extension'],
    ['! Extension: until 14 January 2027 200 SAR'],
  ],
  ['what a lender gets', { isLender: true }, { isLender: true, total: 250 }, ['total'], ['! Total: 250 SAR']],
  ['a total that a code has rounded', { isLender: false }, { isLender: false, total: 191 }, [], []],
  // The refusal that follows tells how the order stands.
  ['the status', {}, { orderStatus: 'cancelled', toDate: '2027-02-01' }, [], []],
])('who looks again sees that %s has changed', (_case, before, now, changed, named) => {
  const [then, later] = [before, now].map((order) => RentalOrder.of({ ...threeDays, ...order }));
  // The checks for then and later only satisfy the types, as two orders go in and two come out.
  expect(then && later && changedTerms(then, later)).toEqual(changed);
  // Only the named lines have to be among the result; the other terms of the order may stand
  // beside them.
  expect(shown(now, changed)).toEqual(expect.arrayContaining(named));
});

test('a yes is given to period, quantity and total, and to nothing that nobody has asked for', () => {
  // The whole list is compared, in the order of the rules. Times and delivery are details and stay
  // out, and the extension has an empty text and is dropped.
  expect(shown({})).toEqual([
    'Rental Period: 7 January 2027 – 9 January 2027 3 Days',
    'Quantity: 1',
    'Total: 190 SAR',
  ]);
});

test.each<[string, Part<RentalOrder>, left: string[]]>([
  ['by the day', {}, []],
  ['by the hour, which says by itself when it begins', byHours, ['Receiving Time', 'Return Time']],
  [
    'of a chalet, which nobody carries away',
    { productCategories: [{ id: propertyCategoryId }] },
    ['Delivery Method'],
  ],
])('whoever hasn’t seen the order’s page reads all that counts for a rental %s', (_case, order, left) => {
  // The third argument brings in the details though nothing has changed.
  const labels = termsToName(RentalOrder.of({ ...threeDays, ...order }), [], true).map(({ label }) => label);
  const all = ['Rental Period', 'Quantity', 'Receiving Time', 'Return Time', 'Delivery Method', 'Total'];
  // Extension isn't in the full list, since none of these orders asks for one.
  expect(labels).toEqual(all.filter((label) => !left.includes(label)));
});
