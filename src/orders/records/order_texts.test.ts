/*
 * Checks the texts that an order shows about delivery, payment and address, and when the lender
 * gets to know the house. The statuses come from the local back end's configuration and are loaded
 * into appValues before the first test.
 */
import { beforeAll, expect, test } from 'vitest';

import { DeliveryMethodOption, OrderStatusItem } from '#backend/models/configuration.ts';
import { Address } from '#backend/models/member.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';

import { orderStatuses } from '../../../local_backend/market/configuration/statuses.ts';
import {
  deliveryMethodSideText,
  formatFullAddress,
  knowsDeliveryHouse,
  orderPaymentMethodText,
} from './order_texts.ts';

beforeAll(() => {
  appValues.configuredOrderStatuses = orderStatuses.map((status) => OrderStatusItem.read(status));
  appValues.configuredDeliveryMethods = ['Lender', 'Zumbal'].map((type) =>
    DeliveryMethodOption.of({ id: type, type }),
  );
});

// One order is made for each configured status. The expected words have to follow the order of
// orderStatuses, since filter keeps it. A method that isn't configured, such as "Drone", gets the
// plain word and never reveals the house.
test.each([
  ['Lender', 'I will deliver', ['scheduledforrent', 'onrent', 'pendingreturn', 'extendrequest', 'ondispute']],
  ['Zumbal', 'Zumbal will deliver', []],
  ['Drone', 'Delivery', []],
])('delivery by %s: "%s", and the lender learns the house while %o', (deliveryMethod, told, expected) => {
  const orders = orderStatuses.map(({ id }) =>
    RentalOrder.of({ orderStatus: id, deliveryMethod, isLender: true }),
  );
  const known = orders.filter(knowsDeliveryHouse).map(({ orderStatus }) => orderStatus);
  expect(known).toEqual(expected.map((word) => `status-${word}`));
  // A set with a single text proves that the wording doesn't change with the status.
  expect(new Set(orders.map(deliveryMethodSideText))).toEqual(new Set([told]));
});

test.each([
  ['Lender', 'I will deliver', 'Lender will deliver'],
  ['Zumbal', 'Zumbal will deliver', 'Zumbal will deliver'],
  ['', 'Borrower will pickup & return', 'I will pick up the item'],
])('delivery by "%s" in the words of each side', (deliveryMethod, ...told) => {
  // An empty method turns the pickup flag on, so the last case is one of pickup, not of an unknown
  // delivery.
  const words = [true, false].map((isLender) =>
    deliveryMethodSideText(RentalOrder.of({ deliveryMethod, borrowerPickupFlag: !deliveryMethod, isLender })),
  );
  expect(words).toEqual(told);
});

// An extension adds its line only when its total is above zero: 95 does, 0 does not. Without
// online payment or a method there is nothing to tell, hence null.
test.each([
  [{ isPaymentOnline: true }, 'Online Payment'],
  [{ isPaymentOnline: false, paymentMethodId: 'cash' }, 'Cash On Delivery'],
  [
    { paymentMethodId: 'cash', extensionHistoryList: [{ total: 95 }] },
    'Cash On Delivery\nThe extension was paid online.',
  ],
  [{ paymentMethodId: 'cash', extensionHistoryList: [{ total: 0 }] }, 'Cash On Delivery'],
  [{ isPaymentOnline: false }, null],
])('an order with %o is paid by %s', (payment, told) => {
  expect(orderPaymentMethodText(RentalOrder.of(payment))).toBe(told);
});

// A floor equal to the building is not repeated, so "12" appears once, and an empty region gives
// way to the state.
test.each([
  [{ floor: '2' }, '12 & 2, Olaya St\n12345, Al Olaya, Riyadh\nSaudi\u00A0Arabia'],
  [
    { floor: '12', region: '', state: 'Al Malqa' },
    '12, Olaya St\n12345, Al Malqa, Riyadh\nSaudi\u00A0Arabia',
  ],
])('who has to find a house with %o reads its street too', (changes, told) => {
  const address = Address.of({
    building: '12',
    street: 'Olaya St',
    zipCode: '12345',
    region: 'Al Olaya',
    cityName: 'Riyadh',
    countryName: 'Saudi Arabia',
    ...changes,
  });
  // The invisible marks that isolate text direction are removed, so that the expected text can be
  // written without them.
  expect(formatFullAddress(address).replaceAll(/[\u2068\u2069]/g, '')).toBe(told);
});
