/*
 * Runs whole loads of the configuration against a faked back end and private store, then checks
 * what they leave behind: app values, session, hint flags and the event that the load resolves to.
 * answerWith sets the replies and load sends the one event that starts it all. What a test saves
 * before a load stands for an earlier run of the app.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { availabilityCoachMarksFlag, homeCoachMarksFlag, tipsCoachMarksFlag } from '#core/hints.ts';
import { currentLanguageCode } from '#core/language.ts';
import {
  markAvailabilityCoachMarksShown,
  markHomeCoachMarksShown,
  markTipsCoachMarksShown,
  saveCityId,
  saveCityName,
  saveLanguageCode,
  saveToken,
} from '#core/member_store.ts';
import { currentSession } from '#core/session.ts';
import { unsentValue } from '#core/unsent.ts';
import { answerRequestsWith, HttpFailure } from '#platform/http.ts';

import { configurationController } from './configuration_controller.ts';

// Vitest lifts this call above the imports, so the controller already gets the fake store. The
// saved text arrives after 50 milliseconds, and a load that didn't wait for it would end without
// the text.
vi.mock('#platform/private_store.ts', async () => ({
  ...(await import('#platform/testing.ts')),
  // It is slower than all the rest.
  readAllPrivately: () => new Promise((resolve) => setTimeout(resolve, 50, [['unsent : question', 'How?']])),
}));

const riyadh = { id: 'riyadh', cityname: 'Riyadh', arabicCityName: 'الرياض', isAvailable: true };
const farasan = { ...riyadh, id: 'farasan', cityname: 'Farasan', isAvailable: false };
/**
 * The closed city stands first, so a load that simply took the first one would be found out.
 */
const saudiArabia = { id: 'sa', name: 'Saudi Arabia', cities: [farasan, riyadh] };

const configurations = {
  countries: [saudiArabia],
  settings: [{ key: 'markuprate', value: '12' }],
  orderStatuses: [{ title: 'On rent', value: 'OnRent' }],
};

/**
 * The defaults make a load succeed. The version check has a status of its own, where 1 lets the
 * load go on. What is passed as data replaces whole keys: an empty list of countries leaves the
 * settings and order statuses as they are.
 */
function answerWith({ data = {}, status = 200, updateStatus = 1 } = {}): void {
  backendSays(({ address }) => {
    const reply = address.includes('/Update?')
      ? { status: updateStatus, data: null }
      : { status, data: { ...configurations, ...data }, message: 'Ask the office' };
    return reply;
  });
}

const load = () => configurationController.add({ type: 'ConfigurationRequested' });

// A test that needs other replies calls answerWith again, which takes the place of this one.
beforeEach(() => answerWith());

test('a new installation starts in English, in the first city that is open', async () => {
  await expect(load()).resolves.toEqual({ type: 'ConfigurationLoaded', update: null });
  expect(currentLanguageCode()).toBe('en');
  expect(homeCoachMarksFlag.value).toBe(true);
  // The country names no currency here and the code is SAR. Of the two markup settings only one is
  // sent, and the other reads '0'.
  expect(appValues).toMatchObject({
    currentCountryName: 'Saudi Arabia',
    currentCityName: '',
    currentCityId: 'riyadh',
    currencyCode: 'SAR',
    markupRateSetting: '12',
    zumbalDeliveryMarkupRateSetting: '0',
  });
  // The back end sends only 'On rent'; the load itself puts 'All' in front.
  expect(appValues.configuredOrderStatuses.map(({ title }) => title)).toEqual(['All', 'On rent']);
});

test('prices are in the money of the country, and a city has its Arabic name', async () => {
  await saveCityName('Riyadh');
  // The currency comes in small letters and must end up as KWD.
  answerWith({ data: { countries: [{ ...saudiArabia, currenciesList: [{ currency: 'kwd' }] }] } });
  await load();
  expect(appValues).toMatchObject({ currencyCode: 'KWD', currentCityArabicName: 'الرياض' });
});

test('hints that were seen once aren’t shown again after a start', async () => {
  const hints = () =>
    [homeCoachMarksFlag, availabilityCoachMarksFlag, tipsCoachMarksFlag].map(({ value }) => value);
  await load();
  // This shows that the flags were on after the first load, so the false values below must come
  // from the marks.
  expect(hints()).toEqual([true, true, true]);
  await markHomeCoachMarksShown();
  await markAvailabilityCoachMarksShown();
  await markTipsCoachMarksShown();
  await load();
  expect(hints()).toEqual([false, false, false]);
});

test('the city chosen before a sign-out keeps its id', async () => {
  await saveCityName('Farasan');
  await load();
  // Only the name was saved, so the id has to be found through it. Farasan is closed, yet it is
  // kept and not replaced by Riyadh, which is open.
  expect(appValues.currentCityId).toBe('farasan');
});

test('the chosen language and city are in force again', async () => {
  await saveLanguageCode('ar');
  await saveCityId('jeddah');
  await load();
  // The saved id stays in force although the configuration lists no such city.
  expect(appValues).toMatchObject({ currentCityId: 'jeddah' });
  expect(currentSession().language).toBe('ar');
  // The added entry is in Arabic, so the language must be set before the statuses are built.
  expect(appValues.configuredOrderStatuses[0]?.title).toBe('الكل');
});

test('where no city is open yet, the app starts all the same', async () => {
  answerWith({ data: { countries: [{ ...saudiArabia, cities: [farasan] }] } });
  await expect(load()).resolves.toMatchObject({ type: 'ConfigurationLoaded' });
  expect(appValues.currentCityId).toBeNull();
});

test('what was being written when the phone ended the app is there from the first page on', async () => {
  await load();
  // The store holds the text under 'unsent : question', and here it is found by 'question' alone.
  expect(unsentValue('question', '').value).toBe('How?');
});

test('the token goes out only after a load that succeeded', async () => {
  await saveToken('t1');
  answerWith({ status: 500 });
  await load();
  // The failed load leaves the token in the store but out of the session. The next load picks it
  // up without another saveToken.
  expect(currentSession().token).toBe('');
  answerWith();
  await load();
  expect(currentSession().token).toBe('t1');
});

// A refusal passes on the back end's own message, a reply that doesn't fit gives the general one,
// and a request that fails outright gives the one about the connection. In each case the promise
// still resolves, so a caller must look at the event's type and can't rely on a catch.
test.each([
  ['a refused configuration', () => answerWith({ status: 400 }), 'Ask the office'],
  [
    'a version check that answers like everything else',
    () => answerWith({ updateStatus: 200 }),
    'Unexpected error. Please try again later.',
  ],
  [
    'a configuration without countries',
    () => answerWith({ data: { countries: [] } }),
    'Unexpected error. Please try again later.',
  ],
  [
    'no connection',
    () => answerRequestsWith(() => Promise.reject(new HttpFailure('no connection'))),
    'Please check your internet connection & try again.',
  ],
])('%s fails the load', async (_case, prepare, message) => {
  prepare();
  await expect(load()).resolves.toEqual({ type: 'ConfigurationFailed', message });
});
