/*
 * Turns a geocoded place into the address that a lender completes, and that address into the
 * fields that the back end takes. `addressAtPoint` leaves the building empty, so
 * `isAddressComplete` stays false until the lender has filled it in. Regions and country ids come
 * from the configured countries in `appValues`, and what isn't found there becomes an empty list
 * or an empty text, not an error.
 */
import type { GeocodingResult } from '#backend/models/places.ts';
import type { JsonObject } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import type { MapPoint } from '#places/point.ts';

/** What the lender sees and completes. */
export interface ItemAddress {
  /** The service's own words for all of it. */
  readonly name: string;
  readonly country: string;
  readonly city: string;
  readonly region: string;
  readonly street: string;
  readonly building: string;
  readonly zipCode: string;
}

/** As far as the place on the map tells. */
export function addressAtPoint(place: GeocodingResult | undefined): ItemAddress {
  const component = (type: string): string =>
    place?.address_components.find(({ types }) => types.includes(type))?.long_name ?? '';
  // The area serves twice: it is the first suggestion for the street, and it is the region too if
  // the city is configured with a region of exactly that name.
  const [city, area] = [component('locality'), component('sublocality')];
  return {
    name: place?.formatted_address ?? '',
    country: component('country'),
    city,
    region: regionsOf(city).includes(area) ? area : '',
    street: area,
    building: '',
    zipCode: component('postal_code'),
  };
}

/** The configured regions of a city; none for one that nobody has configured. */
export function regionsOf(city: string): string[] {
  const regions = findCity(city)?.regions ?? [];
  // A region without a name gives an empty array, which `flatMap` drops, so the result holds
  // nothing but texts.
  return regions.flatMap(({ name }) => name ?? []);
}

function findCity(name: string) {
  const cities = appValues.configuredCountries.flatMap((country) => country.cities ?? []);
  // Upper and lower case don't matter here: "RIYADH" finds "Riyadh". The first match in the order
  // of the configured countries wins.
  return cities.find(({ cityname }) => cityname?.toLowerCase() === name.toLowerCase());
}

/**
 * Name, city, region and country don't count here, so an address outside the configured cities can
 * be complete as well.
 */
export function isAddressComplete({ street, building, zipCode }: ItemAddress): boolean {
  return street !== '' && building !== '' && zipCode !== '';
}

function countryId({ country }: ItemAddress): string {
  // Unlike the city, the country has to match to the letter. Otherwise the id is sent as an empty
  // text.
  return appValues.configuredCountries.find(({ name }) => name === country)?.id ?? '';
}

export function writeAddress(address: ItemAddress, { latitude, longitude }: MapPoint): JsonObject {
  // Coordinates go out as text, so 24.5 becomes "24.5".
  return {
    addressName: address.name,
    zipCode: address.zipCode,
    building: address.building,
    street: address.street,
    countryId: countryId(address),
    state: ' ',
    cityName: address.city,
    countryName: address.country,
    floor: address.building,
    nearBy: ' ',
    latitude: String(latitude),
    longitude: String(longitude),
    region: address.region,
  };
}
