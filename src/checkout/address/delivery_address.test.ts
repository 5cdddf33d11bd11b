/*
 * Checks that an address from the member's list becomes a delivery address with the fee for its
 * distance.
 */
import { expect, test } from 'vitest';

import { Address } from '#backend/models/member.ts';
import { ProductDetails } from '#backend/models/product.ts';
import { rentalItemOf } from '#orders/request/rental_item.ts';

import { copyOf, deliveredTo } from './delivery_address.ts';

/**
 * The lender's place, from which the distance counts, and two fees that differ so that a mix-up
 * shows.
 */
const item = rentalItemOf(
  ProductDetails.of({
    details: { deliveryFeesLessThen25: 20, deliveryFeesMoreThen25: 35 },
    address: { latitude: '24.7', longitude: '46.7' },
  }),
);

// With the longitude unchanged, 0.01 degrees of latitude is about 1 km, and 3.2 degrees are about
// 355 km.
test.each([
  ['around the corner', '24.71', 20],
  ['in another city', '21.5', 35],
])('delivery to a member’s own address %s brings the lender’s fee along', (_where, latitude, fee) => {
  const own = Address.of({
    id: 'home',
    isDefault: true,
    cityId: 'riyadh',
    region: 'Al Olaya',
    street: 'Olaya St',
    building: '12',
    floor: '2',
    latitude,
    longitude: '46.7',
  });
  // `copyOf` drops the id, and `deliveredTo` blanks the city's id.
  expect(deliveredTo(copyOf(own), item)).toMatchObject({
    lenderDeliveryFee: fee,
    deliveryAddress: {
      id: null,
      isDefault: false,
      cityId: '',
      region: 'Al Olaya',
      street: 'Olaya St',
      building: '12',
      floor: '2',
      latitude,
    },
  });
});
