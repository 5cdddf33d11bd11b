/*
 * Checks that an address survives writeAddress followed by readAddress without a change. The
 * country is typed by its Arabic name, so the test also covers the lookup of its id in the
 * configured countries, which must be set before the address is written.
 */
import { expect, test } from 'vitest';

import { CountryEntry } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';

import { readAddress, writeAddress } from './item_address.ts';

const typed = {
  ...{ countryName: 'السعودية', cityName: 'جدة', region: 'الحمراء' },
  ...{ street: 'Corniche', buildingAndFloor: '4, second floor', zipCode: '23411' },
};

test('an address that was typed for the pin is sent with its place, and read as it was typed', () => {
  appValues.configuredCountries = [
    CountryEntry.of({ id: 'kw', name: 'Kuwait', arabicName: 'الكويت' }),
    CountryEntry.of({ id: 'sa', name: 'Saudi Arabia', arabicName: 'السعودية' }),
  ];
  const written = writeAddress(typed, { point: { latitude: 21.5, longitude: 39.1 }, results: [] });
  expect(written).toMatchObject({ latitude: '21.5', longitude: '39.1', countryId: 'sa' });
  expect(readAddress(written)).toEqual(typed);
});
