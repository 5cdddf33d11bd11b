/*
 * Translates between the address that a lender types and the JSON that a listing carries.
 * readAddress undoes what writeAddress does for the typed fields.
 */
import { Address } from '#backend/models/member.ts';
import type { JsonObject } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { type TypedAddress, typedAddressOf } from '#places/addresses/typed_address.ts';
import type { PinnedPlace } from '#places/pinned_place.ts';

/** What the lender has typed, whoever has written it down. */
export function readAddress(address: JsonObject): TypedAddress {
  return typedAddressOf(Address.read(address));
}

/** The form in which a listing carries its address. */
export function writeAddress(address: TypedAddress, { point, results }: PinnedPlace): JsonObject {
  const { countryName, cityName, region, street, buildingAndFloor, zipCode } = address;
  // Either name of a country matches, so both 'Saudi Arabia' and 'السعودية' can give 'sa'. A name
  // that is not configured leaves countryId empty.
  const country = appValues.configuredCountries.find(({ name, arabicName }) =>
    [name, arabicName].includes(countryName),
  );
  // The one typed line for building and floor fills both fields, and coordinates become text: 21.5
  // is sent as '21.5'.
  return {
    addressName: results[0]?.formatted_address ?? '',
    zipCode,
    building: buildingAndFloor,
    street,
    countryId: country?.id ?? '',
    state: ' ',
    cityName,
    countryName,
    floor: buildingAndFloor,
    nearBy: ' ',
    latitude: String(point.latitude),
    longitude: String(point.longitude),
    region,
  };
}
