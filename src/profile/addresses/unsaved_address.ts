import { unsentValue } from '#core/unsent.ts';
import type { TypedAddress } from '#places/addresses/typed_address.ts';
import type { MapPoint } from '#places/point.ts';

/** What was typed for a new address, and where it lies: the map and the form begin with it until it is saved. */
export const unsavedAddress = unsentValue<{ point: MapPoint; address: TypedAddress } | null>('address', null);
