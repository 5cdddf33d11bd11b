import { Address } from '#backend/models/member.ts';
import { orNull } from '#core/blank_form.ts';
import { unsentValue } from '#core/unsent.ts';

import type { PinnedPlace } from '../pinned_place.ts';
import { defaultMapPoint, isOnePlace, type MapPoint, readPoint } from '../point.ts';
import { fillAddressFromGeocode, inCityOfPin, type TypedAddress, typedAddressOf } from './typed_address.ts';

/** What was typed for a new address, and where it lies: it is there again until an address is saved or chosen. */
export const unsavedAddress = unsentValue<{ point: MapPoint; address: TypedAddress } | null>(
  'address',
  orNull({ point: defaultMapPoint, address: typedAddressOf(Address.of({})) }),
);

/** What the form for a place begins with. "chosen" is the address that was chosen before, perhaps at the same place. */
export function firstAddress({ point, results }: PinnedPlace, chosen: Address | null = null): TypedAddress {
  const unsaved = unsavedAddress.value;
  if (unsaved && isOnePlace(unsaved.point, point)) return inCityOfPin(unsaved.address, results);
  const chosenPoint = readPoint(chosen);
  if (chosen && chosenPoint && isOnePlace(chosenPoint, point)) {
    return inCityOfPin(typedAddressOf(chosen), results);
  }
  return fillAddressFromGeocode(results);
}
