/*
 * Checks which settings are reported as missing to members, and how a mistake in a settings file
 * is told. Each row of the table gives an installation's own entries; completeSettings fills in
 * the rest from local.json, and missingSettings picks what is still lacking. Names are compared in
 * sorted order, so the order of the report doesn't matter.
 */
import { expect, test } from 'vitest';

import { completeSettings, missingSettings, readSettings } from './settings.mjs';

/**
 * With a back end at "http:", the values of local.json are enough for these; with one at "https:",
 * the same values count as missing.
 */
const services = {
  cardGatewayAddress: 'https://cards.test',
  mapsAddress: 'https://maps.test',
  mapStyleAddress: 'https://map.test/style.json',
  translationAddress: 'https://translation.test',
  serviceKeys: { checkout_public: 'pk' },
};
const pages = {
  supportChatAddress: 'https://wa.me/966500000000',
  instagramAddress: 'https://www.instagram.com/zumbal',
  tiktokAddress: 'https://www.tiktok.com/@zumbal',
};
const ofPhones = { pushAppId: 'push-app', identityProviders: { onPhone: true } };
const backendAddress = 'https://back-end.test';

// The second row swaps serviceKeys for its dotted name, since a nested setting is reported by its
// path.
test.each<[string, Record<string, unknown>, string[]]>([
  [
    'a first look with the local back end',
    { backendAddress: 'http://localhost:4600' },
    ['pushAppId', 'identityProviders.onPhone'],
  ],
  [
    'a real back end alone',
    { backendAddress },
    [
      ...Object.keys(services).filter((name) => name !== 'serviceKeys'),
      'serviceKeys.checkout_public',
      ...Object.keys(pages),
      'pushAppId',
      'identityProviders.onPhone',
    ],
  ],
  ['a forgotten back end', { ...services, ...pages, ...ofPhones }, ['backendAddress']],
  ['all of it', { backendAddress, ...services, ...pages, ...ofPhones }, []],
])('members would miss, with %s', (_what, own, missing) => {
  expect(
    missingSettings(completeSettings(own, 'own.json'))
      .map(([name]) => name)
      .toSorted(),
  ).toEqual(missing.toSorted());
});

test('what is wrong with a file is told with its name', () => {
  expect(() => readSettings('settings/none.json')).toThrow(/^settings\/none\.json can't be read\./);
  expect(() => readSettings('README.md')).toThrow(/^README\.md can't be read\./);
  // A string differs in kind from the entry in local.json. The check goes down one level at a time
  // and adds each name to the place, which gives the path expected here.
  const own = { identityProviders: { onPhone: 'yes' } };
  expect(() => completeSettings(own, 'own.json')).toThrow(/^own\.json, "identityProviders", "onPhone":/);
});
