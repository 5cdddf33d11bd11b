import { afterEach, expect, test } from 'vitest';

import { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { PromoCodeResult } from '#backend/models/rentals.ts';
import { appValues } from '#core/app_values.ts';

import { feesOf, withPromoCode } from './order_fees.ts';

afterEach(() => {
  appValues.configuredDeliveryMethods = [];
});

test('amounts that lose their halves still add up to the total', () => {
  const fees = feesOf({ rentalFees: 100.5, deliveryFees: 20.5, total: 121 });
  expect(fees).toEqual({ rentalFee: 101, deliveryFee: 20, totalAmount: 121 });
});

test.each([
  ['Zumbal', 0],
  ['Lender', 35],
])('a code for free delivery by Zumbal, when %s delivers', (type, deliveryFees) => {
  appValues.configuredDeliveryMethods = [DeliveryMethodOption.read({ id: 'chosen', type })];
  const order = RentalOrder.read({ deliveryMethod: 'chosen', rentalFees: 90, deliveryFees: 35, total: 125 });
  const result = PromoCodeResult.read({ rentalFee: 80.9, zumbalDeliveryFee: 0, total: 80.9 + deliveryFees });
  const discounted = withPromoCode(order, result, 'FREERIDE');
  expect(discounted).toMatchObject({ rentalFees: 80, deliveryFees, total: 80 + deliveryFees });
});
