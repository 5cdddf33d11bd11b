import { Address } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';
import { lenderDeliveryFeeTo } from '#orders/request/delivery.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { readPoint } from '#places/point.ts';

/** Where an item is brought to, and what the lender takes for going there. */
export function deliveredTo(address: Part<Address>, item: RentalItem): Partial<RentalRequest> {
  const deliveryAddress = Address.of({ ...address, isDefault: false, countryId: '', cityId: '' });
  return { deliveryAddress, lenderDeliveryFee: lenderDeliveryFeeTo(readPoint(deliveryAddress), item) };
}

/** What an order needs of an address in the member's own list. */
export function copyOf({
  countryName,
  cityName,
  region,
  state,
  zipCode,
  building,
  street,
  floor,
  latitude,
  longitude,
}: Address): Part<Address> {
  return { countryName, cityName, region, state, zipCode, building, street, floor, latitude, longitude };
}
