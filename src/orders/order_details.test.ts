/*
 * Checks how an order is completed from its own fields and how its address is read when the back
 * end sends odd types. `withoutGaps` depends on two shared values, the configured statuses and the
 * id of the current member, so both are set before it runs.
 */
import { afterEach, beforeAll, expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { currentMemberId } from '#core/current_member.ts';

import { withoutGaps } from './order_details.ts';
import { addressOfOrder } from './request/rental_request.ts';

// Orders carry the ids, while the app goes by the values in small letters: "waits" leads to
// `pendingapproval`. The second status must be configured as well, or an order that asks for an
// extension would get the id for an unknown one.
beforeAll(() => {
  appValues.configuredOrderStatuses = [
    { id: 'waits', value: 'PendingApproval' },
    { id: 'wants-more-time', value: 'ExtendRequest' },
  ].map((status) => OrderStatusItem.of(status));
});
afterEach(() => currentMemberId.clear());

// Each row holds what is sent and the fields expected from it; `toMatchObject` ignores others. The
// slot from 9 to 11 becomes 9 and 10, while the one from 11 to 12 is a single hour and keeps its
// spelling, which makes three. With code "ALL" the discounted fees are 0 and 45: their sum is
// above zero and both totals are 45, so they replace 300 and 45. With "TEN" no discounted fee is
// told and the total isn't zero, so 270 stays.
test.each([
  [
    { lenderId: 'me', fromDate: '2027-01-05' },
    { isLender: true, rentForDaysFlag: true },
  ],
  [
    // Some back ends write "none" as the first day of all.
    { lenderId: 'other', day: '2027-01-05', fromDate: '0001-01-01T00:00:00' },
    { isLender: false, rentForDaysFlag: false },
  ],
  [{}, { isLender: null, quantity: 1 }],
  [{ deliveryMethod: '0000-0000', borrowerPickupFlag: true }, { deliveryMethod: '' }],
  [{ deliveryMethod: 'drone', borrowerPickupFlag: false }, { deliveryMethod: 'drone' }],
  [
    {
      rentalHours: [
        { fromHour: '09:00', toHour: '11:00' },
        { fromHour: '11:00:00', toHour: '12:00:00' },
      ],
    },
    {
      rentalHoursCount: 3,
      rentalHours: [{ fromHour: '9:00', toHour: '10:00' }, { fromHour: '10:00' }, { fromHour: '11:00:00' }],
    },
  ],
  [
    { lenderId: 'me', isLender: false, fromDate: '2027-01-05', rentForDaysFlag: false, quantity: 2 },
    { isLender: false, rentForDaysFlag: false, quantity: 2 },
  ],
  [
    { isLender: true, serviceFees: 18 },
    { isLender: true, serviceFees: 18 },
  ],
  [
    { isLender: false, serviceFees: 18 },
    { isLender: false, serviceFees: 0 },
  ],
  [
    { markedUpPerDay: 80.5, totalWithoutCoupon: 0 },
    { markedUpPerDay: 81, markedUpPerWeek: 567, markedUpPerMonth: 2268, totalWithoutCoupon: null },
  ],
  [
    // A code that makes the rental free, told in pairs.
    {
      promoCode: 'ALL',
      rentalFees: 300,
      deliveryFees: 45,
      discountedDeliveryFee: 45,
      discountedTotal: 45,
      total: 45,
    },
    { rentalFees: 0, deliveryFees: 45 },
  ],
  [
    { promoCode: 'TEN', rentalFees: 270, discountedTotal: 270, total: 270 },
    { rentalFees: 270, deliveryFees: 0 },
  ],
  [
    { promoCode: 'A', total: 90, discountedTotal: 90, rentalFees: 100, discountedRentalFee: 90 },
    { rentalFees: 90 },
  ],
  [
    { promoCode: 'A', total: 100, discountedTotal: 90, rentalFees: 100, discountedRentalFee: 90 },
    { rentalFees: 100 },
  ],
  [{ orderStatus: 'waits', ExtensionFlag: true }, { orderStatus: 'wants-more-time' }],
  [{ orderStatus: 'waits' }, { orderStatus: 'waits' }],
])('an order with %o tells the rest by itself', (sent, known) => {
  // Has to come before `withoutGaps`, which compares `lenderId` with this id. An `isLender` that
  // was sent wins over the comparison.
  currentMemberId.publish('me');
  expect(withoutGaps(RentalOrder.of(sent))).toMatchObject(known);
});

test('an address is read as far as it can be, whatever a back end has kept', () => {
  const deliveryAddress = {
    latitude: 24.7,
    zipCode: 12345,
    isDefault: 'yes',
    street: { name: 'Olaya St' },
    cityName: 'Riyadh',
  };
  // Numbers become text, but a value of the wrong kind, such as an object for a street, becomes
  // null without spoiling the fields beside it.
  expect(addressOfOrder(RentalOrder.of({ deliveryAddress }))).toMatchObject({
    latitude: '24.7',
    zipCode: '12345',
    isDefault: null,
    street: null,
    cityName: 'Riyadh',
  });
  // An address with nothing in it counts as none.
  expect(addressOfOrder(RentalOrder.of({ deliveryAddress: {} }))).toBeNull();
});
