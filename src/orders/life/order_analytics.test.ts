/*
 * Checks the two order events as they leave for the back end. A faked back end captures the body
 * of the request, which is compared with the expected keys and values; properties that aren't
 * listed are not checked.
 */
import { beforeAll, expect, test } from 'vitest';

import { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';

import { trackBorrowerCancelledRequest, trackOrderEvent } from './order_analytics.ts';

// The order below names its delivery method by this id, and its wording is looked up from the
// kind.
beforeAll(() => {
  appValues.configuredDeliveryMethods = [DeliveryMethodOption.of({ id: 'Lender', type: 'Lender' })];
});

/**
 * The rental fees of 299.6 show the rounding: they are expected as '300 SAR'.
 */
const order = RentalOrder.of({
  orderId: 'order-1',
  productId: 'lens',
  productName: 'Lens',
  productCategories: [{ id: 'cameras', analyticsName: 'Cameras' }],
  rentForDaysFlag: true,
  fromDate: '2027-03-05',
  toDate: '2027-03-07',
  quantity: 2,
  subTotal: 300,
  rentalFees: 299.6,
  total: 320,
  deliveryFees: 20,
  deliveryMethod: 'Lender',
  deliveryAddress: { cityName: 'Riyadh', region: 'Al Olaya' },
  flexibleFlag: true,
  borrowerId: 'faisal',
  lenderId: 'noura',
});

/**
 * Resolves with the parsed body of the first request that `track` causes. If nothing is sent, the
 * promise never settles and the test times out.
 */
async function eventOf(track: () => void): Promise<unknown> {
  const sent = new Promise((resolve) => {
    backendSays(({ body }) => {
      resolve(JSON.parse(body ?? ''));
      return {};
    });
  });
  // The fake has to be in place before this call, or the request would miss it.
  track();
  return sent;
}

/**
 * Properties that both events write alike.
 */
const both = {
  category_id: ['cameras'],
  category_name: ['Cameras'],
  rent_dates: '2027-03-05 - 2027-03-07',
  delivery_method: 'Lender delivery',
  my_address: 'Riyadh,Al Olaya',
  purchase_amount: '320 SAR',
  coupon_code_applied: false,
  coupon_code_applied_value: null,
};

test('analytics hear what became of a request, in the keys of each event', async () => {
  expect(await eventOf(() => trackOrderEvent('Request Accepted', order))).toMatchObject({
    event: 'Request Accepted',
    properties: {
      ...both,
      user_id: 'Borrower: faisal - Lender: noura',
      price: '300 SAR',
      order_amount: '300 SAR',
      delivery_fees: '20 SAR',
      pickup_time: 'Flexible',
    },
  });
  // Here the subtotal and delivery fee are plain numbers, and the pickup key is spelled
  // `pick_up_time`.
  expect(await eventOf(() => trackBorrowerCancelledRequest(order))).toMatchObject({
    event: 'Borrower Cancelled Request',
    properties: { ...both, selling_price: 300, delivery_fees: 20, pick_up_time: 'Flexible' },
  });
});
