import { randomUUID } from 'node:crypto';

import type { Address } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';
import { isSameAddress } from '#places/addresses/same_address.ts';
import { isInServiceBox } from '#places/service_area.ts';

import type { ApiRequest, MemberRequest } from './api_request.ts';
import { type City, countryId, findCity } from './market/cities.ts';
import { refuse } from './refusal.ts';
import { addresses } from './tables.ts';

type SomeAddress = Part<Address>;

/** A district or street that is known has its name in the reader's language. */
export function sayPlace<Name extends string | null | undefined>(
  { say }: ApiRequest,
  city: City | undefined,
  name: Name,
): Name | string {
  const places = [...(city?.districts ?? []), ...(city?.streets ?? [])];
  const place = places.find((each) => [each.name, each.arabicName].includes(name ?? ''));
  return place ? say(place.name, place.arabicName) : name;
}

/** A town that isn't among the market's cities keeps the name that was typed. */
export function sayCity({ say }: ApiRequest, { cityId, cityName = null }: SomeAddress): string | null {
  const city = findCity(cityId || cityName);
  return city ? say(city.name, city.arabicName) : cityName;
}

export function sayAddress(request: ApiRequest, address: SomeAddress): SomeAddress {
  const { say } = request;
  const city = findCity(address.cityId || (address.cityName ?? null));
  return {
    ...address,
    countryName: say('Saudi Arabia', 'المملكة العربية السعودية'),
    cityName: sayCity(request, address),
    region: sayPlace(request, city, address.region),
    state: sayPlace(request, city, address.state),
    street: sayPlace(request, city, address.street),
  };
}

/** In the order in which they were added, whichever is the primary one. */
export function addressesOf(request: ApiRequest, memberId: string): SomeAddress[] {
  return request.store
    .select(addresses, 'where memberId = ? order by addedDate, id', memberId)
    .map((each) => sayAddress(request, each));
}

/** Refuses a place outside Saudi Arabia, and what is no place at all. */
export function confirmServed(latitude: string, longitude: string): void {
  if (!isInServiceBox({ latitude: Number(latitude), longitude: Number(longitude) }))
    refuse('Zumbal serves Saudi Arabia only.', 'يخدم زمبال المملكة العربية السعودية فقط.');
}

/** One address may be written in English and the other in Arabic. */
export function isSamePlace(request: ApiRequest, one: SomeAddress, other: SomeAddress): boolean {
  return isSameAddress(sayAddress(request, one), sayAddress(request, other));
}

/** A member's first address is their primary one. One that they have already isn't kept twice. */
export function keepAddress(request: MemberRequest, address: SomeAddress): void {
  const { store, member } = request;
  const { id: _id, memberId: _memberId, ...given } = address;
  const texts = Object.fromEntries(Object.entries(given).filter(([, value]) => typeof value === 'string'));
  const own = store.select(addresses, 'where memberId = ?', member.id);
  if (own.some((each) => isSamePlace(request, each, address))) return;
  store.insert(addresses, {
    ...texts,
    id: randomUUID(),
    memberId: member.id,
    countryId,
    cityId: findCity(address.cityId || (address.cityName ?? null))?.id ?? null,
    isDefault: own.length === 0,
    addedDate: new Date().toISOString(),
  });
}
