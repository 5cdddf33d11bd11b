import { beforeAll, beforeEach, describe, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { applyLanguageCode } from '#core/language.ts';

import { cityPlans } from '../../local_backend/outside/map/cities.ts';
import { isInKingdom } from '../../local_backend/outside/map/coasts.ts';
import { landmarks } from '../../local_backend/outside/map/landmarks.ts';
import { backendForTests } from '../../local_backend/testing.ts';
import { addressController } from './addresses/address_controller.ts';
import { addressLines } from './addresses/address_lines.ts';
import {
  addressRecord,
  cityAndRegionOf,
  fillAddressFromGeocode,
  inCity,
  isCompleteAddress,
  typedAddressOf,
} from './addresses/typed_address.ts';
import { firstAddress, unsavedAddress } from './addresses/unsaved_address.ts';
import { describeLocation } from './my_location.ts';
import { autocompletePlaces, findAddressAt, findPlacePoint } from './places_client.ts';
import { defaultMapPoint, type MapPoint, metresBetween, readPoint } from './point.ts';
import { isInServiceBox, serviceBox } from './service_area.ts';

const backend = backendForTests();

beforeAll(async () => {
  const configuration = await callBackend('getAllConfigurations');
  appValues.configuredCountries = configuration.reply?.data?.countries ?? [];
});

const alHamra: MapPoint = { latitude: 21.5254, longitude: 39.1603 };

describe('a place', () => {
  test.each([
    ['hamra, j', 'en', 'Al Hamra, Jeddah, Saudi Arabia'],
    ['hamra, j', 'ar', 'الحمراء، جدة، المملكة العربية السعودية'],
    ['الحمراء، ج', 'en', 'Al Hamra, Jeddah, Saudi Arabia'],
  ] as const)(
    'is found by a part of its name, and called as in the app: "%s", %s',
    async (typed, language, name) => {
      applyLanguageCode(language);
      const found = await autocompletePlaces(typed);
      const places = found.kind === 'done' ? found.data : [];
      expect(places.map((place) => place.name)).toEqual([name]);
      for (const place of places)
        expect(await findPlacePoint(place)).toEqual({ kind: 'done', data: alHamra });
      expect(await findPlacePoint({ name, placeId: null })).toEqual({ kind: 'done', data: alHamra });
    },
  );

  test.each([
    ['Makkah', 21.4, 'Makkah, Saudi Arabia'],
    ['Mecca', 21.4, 'Makkah, Saudi Arabia'],
    ['olaya riyadh ', 24.7, 'Al Olaya, Riyadh, Saudi Arabia'],
  ])('that was picked is the one that was shown: "%s"', async (typed, latitude, name) => {
    const found = await autocompletePlaces(typed);
    const place = found.kind === 'done' ? found.data.find((each) => each.name === name) : undefined;
    const point = await findPlacePoint(place ?? { name: '', placeId: null });
    expect(point).toMatchObject({ data: { latitude: expect.closeTo(latitude, 1) } });
  });

  test('has signs in its name that mean something in an address', async () => {
    expect(await autocompletePlaces('olaya & key=#1')).toEqual({ kind: 'done', data: [] });
    expect(await findPlacePoint({ name: 'Atlantis', placeId: null })).toMatchObject({ kind: 'refused' });
  });

  test('isn’t said to be unknown when the service refuses the app itself', async () => {
    backendSays({ status: 'REQUEST_DENIED', error_message: 'The key 123 is invalid.' });
    expect(await autocompletePlaces('olaya')).toEqual({
      kind: 'refused',
      message: expect.stringContaining('not available'),
    });
  });

  test('is described by what lies around it', () => {
    const results = [
      ['street_address', '7 Olaya St'],
      ['administrative_area_level_2', 'Riyadh'],
      ['administrative_area_level_1', 'Riyadh Province'],
      ['country', 'Saudi Arabia'],
    ].map(([type = '', formatted_address = '']) => ({
      types: [type, 'political'],
      formatted_address,
      address_components: [],
    }));
    expect(describeLocation(results)).toBe('Riyadh, Riyadh Province, Saudi Arabia');
  });
});

describe('the address of a point', () => {
  test.each([
    ['en', { cityName: 'Jeddah', region: 'Al Hamra', street: 'Al Hamra', countryName: 'Saudi Arabia' }],
    [
      'ar',
      { cityName: 'جدة', region: 'الحمراء', street: 'الحمراء', countryName: 'المملكة العربية السعودية' },
    ],
  ])('is filled in as far as it is known (%s)', async (language, known) => {
    applyLanguageCode(language);
    const found = await findAddressAt(alHamra);
    applyLanguageCode('en');
    const address = fillAddressFromGeocode(found.kind === 'done' ? found.data : []);
    expect(address).toMatchObject(known);
    expect(address.zipCode).toMatch(/^23\d{3}$/);
    expect(isCompleteAddress(address)).toBe(false);
    expect(isCompleteAddress({ ...address, buildingAndFloor: '7' })).toBe(true);
  });

  test.each([
    ['جدة', 'الحمراء'],
    ['Jeddah', 'Al Hamra'],
  ])('has the same city and region in each language: %s', (cityName, region) => {
    const address = { ...fillAddressFromGeocode([]), cityName, region };
    expect(cityAndRegionOf(address)).toEqual(['Jeddah', 'Al Hamra']);
    expect(cityAndRegionOf({ ...address, region: 'A village' })).toEqual(['Jeddah', 'A village']);
  });

  test('has a region of its own city', () => {
    const address = { ...fillAddressFromGeocode([]), cityName: 'Riyadh', region: 'Al Olaya' };
    expect(inCity(address, 'Jeddah').region).toBe('');
    expect(inCity(address, 'الرياض').region).toBe('');
    expect(inCity(address, 'A village').region).toBe('Al Olaya');
  });

  test('begins with what was typed for this very place, or chosen there', async () => {
    const found = await findAddressAt(alHamra);
    const place = { point: alHamra, results: found.kind === 'done' ? found.data : [] };
    const elsewhere = { ...place, point: { ...alHamra, latitude: alHamra.latitude + 0.001 } };
    const typed = { ...fillAddressFromGeocode(place.results), buildingAndFloor: '7' };
    const chosen = Address.of(addressRecord({ ...typed, buildingAndFloor: '12' }, alHamra));
    const houseAt = (where: typeof place) => firstAddress(where, chosen).buildingAndFloor;
    expect([houseAt(place), houseAt(elsewhere), firstAddress(place).cityName]).toEqual(['12', '', 'Jeddah']);
    unsavedAddress.publish({ point: alHamra, address: typed });
    expect([houseAt(place), houseAt(elsewhere)]).toEqual(['7', '']);
    // Nobody can type another city than that of the map.
    unsavedAddress.publish({ point: alHamra, address: { ...typed, cityName: '' } });
    expect(firstAddress(place)).toEqual(typed);
    unsavedAddress.clear();
  });

  test('has no city in the desert: the member names one', async () => {
    const found = await findAddressAt({ latitude: 22.5, longitude: 50 });
    expect(found.kind === 'done' && fillAddressFromGeocode(found.data)).toMatchObject({
      cityName: '',
      countryName: 'Saudi Arabia',
    });
  });

  test.each([
    ['the sea', { latitude: 21.55, longitude: 39 }, /no address/],
    ['another country', { latitude: 26.2235, longitude: 50.5876 }, /Saudi Arabia only/],
  ])('is refused in %s', async (_where, point, message) => {
    expect(await findAddressAt(point)).toEqual({ kind: 'refused', message: expect.stringMatching(message) });
  });
});

describe('the member’s addresses', () => {
  const typed = {
    countryName: 'Saudi Arabia',
    cityName: 'Jeddah',
    region: 'Al Hamra',
    street: 'Palestine St',
    buildingAndFloor: '7, 2nd floor',
    zipCode: '23225',
  };
  const shown = () =>
    (currentMember.value?.addresses ?? []).map((each) => [each?.street, each?.isDefault ?? false]);

  beforeEach(async () => {
    backend.callAs('faisal');
    const member = await callBackend('getUserInfo');
    currentMember.publish(member.reply?.data);
  });

  test('can be added, made the primary one and deleted; the record knows at once', async () => {
    const before = shown();
    const address = addressRecord(typed, alHamra);
    expect(await addressController.add({ type: 'AddressAdded', address })).toEqual({
      type: 'AddressesLoaded',
    });
    expect(shown()).toEqual([...before, ['Palestine St', false]]);

    const added = currentMember.value?.addresses?.at(-1);
    expect(added).toMatchObject({ latitude: '21.5254', longitude: '39.1603', floor: '7, 2nd floor' });
    const id = added?.id ?? '';
    // Whether the answer comes or gets lost.
    for (const type of ['AddressMadePrimary', 'AddressDeleted'] as const) {
      const path = { AddressMadePrimary: 'MakeAddressPrimary', AddressDeleted: 'DeleteAddress' }[type];
      backend.standIns.failNext({ path: `api/Account/${path}`, status: 503 });
      expect(await addressController.add({ type, id })).toMatchObject({ type: 'AddressFailed' });
      backend.standIns.failNext({ path: `api/Account/${path}`, lost: true });
      expect(await addressController.add({ type, id })).toEqual({ type: 'AddressesLoaded' });
      if (type === 'AddressMadePrimary') expect(shown()).toContainEqual(['Palestine St', true]);
    }
    expect(shown()).toEqual(before);
  });

  test.each([
    // Keyboards add a blank after a word that they propose.
    ['7, 2nd floor', addressRecord({ ...typed, buildingAndFloor: '7, 2nd floor ' }, alHamra)],
    ['12, 2', { building: '12', floor: '2' }],
  ])('keep house and floor for whoever changes them: "%s"', (buildingAndFloor, address) => {
    expect(typedAddressOf(Address.of(address))).toMatchObject({ buildingAndFloor });
  });

  test('can be changed from what they were', () => {
    const record = Address.of(addressRecord(typed, alHamra));
    expect([typedAddressOf(record), readPoint(record)]).toEqual([typed, alHamra]);
    expect(readPoint({ ...record, longitude: ' ' })).toBeNull();
    expect(readPoint({ ...record, latitude: '0', longitude: '0.0' })).toBeNull();
    expect(typedAddressOf(Address.of({}))).toEqual(fillAddressFromGeocode([]));
  });

  test('tell whether one was saved whose answer got lost', async () => {
    const path = 'api/Account/AddAddress';
    backend.standIns.failNext({ path, lost: true });
    const address = addressRecord({ ...typed, street: 'Sari St' }, alHamra);
    expect(await addressController.add({ type: 'AddressAdded', address })).toEqual({
      type: 'AddressesLoaded',
    });
    expect(shown()).toContainEqual(['Sari St', false]);

    // Another postcode makes another address.
    for (const changes of [{ street: 'Hira St' }, { street: 'Sari St', zipCode: '23218' }]) {
      backend.standIns.failNext({ path, status: 503 });
      const other = addressRecord({ ...typed, ...changes }, alHamra);
      expect(await addressController.add({ type: 'AddressAdded', address: other })).toMatchObject({
        type: 'AddressFailed',
        kind: 'unreachable',
      });
    }
  });

  test('are refused without a place', async () => {
    const address = { ...addressRecord(typed, alHamra), latitude: null };
    expect(await addressController.add({ type: 'AddressAdded', address })).toMatchObject({
      type: 'AddressFailed',
      message: expect.stringContaining('missing'),
    });
  });
});

test('Jeddah is 850 km from Riyadh, and Zumbal serves what lies between its borders', () => {
  expect(metresBetween(alHamra, defaultMapPoint) / 1000).toBeCloseTo(850, -1);
  const beyond = [
    { latitude: serviceBox.north + 1 },
    { latitude: serviceBox.south - 1 },
    { longitude: serviceBox.east + 1 },
    { longitude: serviceBox.west - 1 },
  ];
  expect(beyond.map((side) => isInServiceBox({ ...defaultMapPoint, ...side }))).not.toContain(true);
  expect(isInServiceBox(defaultMapPoint)).toBe(true);
});

test('whatever our map names lies on land', () => {
  const named = [...cityPlans.flatMap((city) => [city, ...city.districts, ...city.parks]), ...landmarks];
  const atSea = named.filter(({ latitude, longitude }) => !isInKingdom([latitude, longitude]));
  expect(atSea.map(({ name }) => name)).toEqual([]);
});

test('an address in lines has neither gaps nor empty lines', () => {
  const address = { building: '7', street: null, zipCode: '', region: 'Al Olaya', cityName: 'Riyadh' };
  const lines = (countryName: string | null) =>
    addressLines({ ...address, countryName }).map((line) => line.replaceAll(/[\u2068\u2069]/g, ''));
  expect(lines('Saudi Arabia')).toEqual(['7', 'Al Olaya, Riyadh', 'Saudi\u00A0Arabia']);
  expect(lines(' ')).toEqual(['7', 'Al Olaya, Riyadh']);
});
