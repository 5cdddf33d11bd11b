import type { CityEntry } from '#backend/models/configuration.ts';
import type { Address } from '#backend/models/member.ts';
import type { GeocodingResult } from '#backend/models/places.ts';
import type { Part } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';

import { type MapPoint, writeDegrees } from '../point.ts';

/** What an `AddressForm` holds. */
export interface TypedAddress {
  readonly countryName: string;
  readonly cityName: string;
  readonly region: string;
  readonly street: string;
  readonly buildingAndFloor: string;
  readonly zipCode: string;
}

/** The address as the place search knows it; the member adds the rest. What it doesn't know stays empty. */
export function fillAddressFromGeocode(results: readonly GeocodingResult[]): TypedAddress {
  const named = (kind: string): string =>
    results[0]?.address_components.findLast(({ types }) => types.includes(kind))?.long_name ?? '';
  const cityName = named('locality');
  const district = named('sublocality');
  const isRegion = regionsOf(cityName).includes(district);
  return {
    countryName: named('country'),
    cityName,
    region: isRegion ? district : '',
    street: district,
    buildingAndFloor: '',
    zipCode: named('postal_code'),
  };
}

/** The configured city of this name, in either language. */
function findConfiguredCity(name: string): CityEntry | undefined {
  const wanted = name.trim().toLowerCase();
  return appValues.configuredCountries
    .flatMap(({ cities }) => cities ?? [])
    .find(({ cityname, arabicCityName }) =>
      [cityname, arabicCityName].some((each) => each && each.toLowerCase() === wanted),
    );
}

/** The regions to choose from, in the language of the city's name. Without any, the member types one. */
export function regionsOf(cityName: string): string[] {
  const city = findConfiguredCity(cityName);
  const isArabic = city?.cityname?.toLowerCase() !== cityName.trim().toLowerCase();
  return (city?.regions ?? []).flatMap(({ name, arabicName }) => (isArabic && arabicName) || name || []);
}

/** The names of its city and region, the same in whichever language they were chosen. */
export function cityAndRegionOf({ cityName, region }: TypedAddress): string[] {
  const city = findConfiguredCity(cityName);
  const known = city?.regions?.find(({ name, arabicName }) => [name, arabicName].includes(region));
  return [city?.cityname ?? cityName, known?.name ?? region];
}

/** The address with another city, which has regions of its own. */
export function inCity(address: TypedAddress, cityName: string): TypedAddress {
  const regions = regionsOf(cityName);
  const keepsRegion = regions.length === 0 || regions.includes(address.region);
  return { ...address, cityName, region: keepsRegion ? address.region : '' };
}

/** What was typed for a place before. Where the map names a city, that one counts: nobody can type another one. */
export function inCityOfPin(address: TypedAddress, results: readonly GeocodingResult[]): TypedAddress {
  const { cityName } = fillAddressFromGeocode(results);
  const [before, now] = [address, { ...address, cityName }].map((each) => cityAndRegionOf(each)[0]);
  return now === '' || now === before ? address : inCity(address, cityName);
}

/** Nobody can be found without these. */
export function isCompleteAddress({ cityName, street, buildingAndFloor, zipCode }: TypedAddress): boolean {
  return [cityName, street, buildingAndFloor, zipCode].every((text) => text.trim() !== '');
}

/** An address that is known already, to be changed. */
export function typedAddressOf({
  countryName,
  cityName,
  region,
  street,
  building,
  floor,
  zipCode,
}: Address): TypedAddress {
  return {
    countryName: countryName ?? '',
    cityName: cityName ?? '',
    region: region ?? '',
    street: street ?? '',
    buildingAndFloor: [building, floor !== building && floor].filter(Boolean).join(', '),
    zipCode: zipCode ?? '',
  };
}

/** The record that the back end keeps, without stray blanks, and with the point that the pin stood on. */
export function addressRecord(typed: TypedAddress, point: MapPoint): Part<Address> {
  const region = typed.region.trim();
  const building = typed.buildingAndFloor.trim();
  return {
    isDefault: false,
    countryName: typed.countryName,
    cityName: typed.cityName.trim(),
    zipCode: typed.zipCode.trim(),
    building,
    floor: building,
    street: typed.street.trim(),
    state: region,
    region,
    latitude: writeDegrees(point.latitude),
    longitude: writeDegrees(point.longitude),
  };
}
