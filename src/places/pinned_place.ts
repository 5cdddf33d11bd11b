import type { GeocodingResult } from '#backend/models/places.ts';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { addressController } from './addresses/address_controller.ts';
import type { MapPin } from './map_pin.ts';
import type { MapPoint } from './point.ts';

/** A point and what lies there, the address first. `fillAddressFromGeocode` makes an address of it. */
export interface PinnedPlace {
  readonly point: MapPoint;
  readonly results: readonly GeocodingResult[];
}

/** For "Confirm Location": asks what the pin stands on. None where nobody can be found; the member then knows why. */
export async function findPinnedPlace(pin: MapPin): Promise<PinnedPlace | null> {
  const point = await pin.confirm();
  if (!point) return null;
  const found = await whileLoading(addressController.add({ type: 'AddressLookupRequested', point }));
  if (found.type === 'AddressResolved') return { point, results: found.results };
  if (found.type === 'AddressFailed') void showFailure(found.message);
  return null;
}
