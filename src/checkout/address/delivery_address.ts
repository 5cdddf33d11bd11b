import { Address } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';
import { lenderDeliveryFeeTo } from '#orders/request/delivery.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { readPoint } from '#places/point.ts';

type Asked = Pick<RentalRequest, 'borrowerPickup' | 'deliveryMethod'> & { item: RentalItem };

/**
 * Where an item is brought to, and what the lender takes for going there. Whoever has chosen to fetch it since the
 * address was asked for, and comes back, has it brought after all.
 */
export function deliveredTo(
  address: Part<Address>,
  { item, borrowerPickup, deliveryMethod }: Asked,
  methodBefore: string,
): Partial<RentalRequest> {
  const deliveryAddress = Address.read({ ...address, isDefault: false, countryId: '', cityId: '' });
  return {
    borrowerPickup: false,
    deliveryMethod: borrowerPickup ? methodBefore : deliveryMethod,
    deliveryAddress,
    lenderDeliveryFee: lenderDeliveryFeeTo(readPoint(deliveryAddress), item),
  };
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
