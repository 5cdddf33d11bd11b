/*
 * Checks which city set-up starts with, by filling the shared appValues and reading them back
 * after pickDefaultCity.
 */
import { beforeEach, expect, test } from 'vitest';

import { CountryEntry } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';

import { pickDefaultCity } from './setup_city.ts';

/**
 * Left out, isAvailable is undefined and counts as not opened: that is why Taif is passed over for
 * Jeddah.
 */
const city = (id: string, isAvailable?: boolean) => ({ id, cityname: id, arabicCityName: id, isAvailable });

// The values are shared and changed by each case, so they are set anew.
beforeEach(() => {
  Object.assign(appValues, {
    currentCountryName: 'Saudi Arabia',
    currentCityName: 'Abha',
    currentCityId: 'abha',
  });
});

test.each([
  [
    'the first city that has opened',
    'Saudi Arabia',
    [city('taif'), city('jeddah', true), city('riyadh', true)],
    'jeddah',
  ],
  ['the remembered city while none has opened', 'Saudi Arabia', [city('taif', false)], 'abha'],
  ['a city of a country that was renamed', 'Kingdom of Saudi Arabia', [city('riyadh', true)], 'riyadh'],
])('set-up starts with %s', (_title, name, cities, chosen) => {
  // In the third case the remembered name matches no country, so the first one configured is taken
  // and its name replaces the old.
  appValues.configuredCountries = [CountryEntry.of({ id: 'sa', name, cities })];
  pickDefaultCity();
  expect(appValues).toMatchObject({ currentCountryName: name, currentCityId: chosen });
});
