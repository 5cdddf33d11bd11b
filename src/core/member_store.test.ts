/*
 * Checks what member_store keeps on the device, by saving through its functions and reading back,
 * or by planting raw text in the preferences and looking at what the functions make of it. The
 * stores opened here have to share their storage with those that member_store opens for itself.
 * That storage must be empty when a test begins, since two tests compare the complete list of keys
 * and one expects the values of a new installation.
 */
import { expect, test } from 'vitest';

import { memberRecord } from '#backend/models/testing.ts';
import { openCredentialStore } from '#platform/credential_store.ts';
import { openPreferences } from '#platform/preferences.ts';

import { currentMember, currentMemberId } from './current_member.ts';
import { resetMember } from './member_reset.ts';
import {
  hasSavedToken,
  loadSavedMember,
  markAvailabilityCoachMarksShown,
  markHomeCoachMarksShown,
  markNotificationPopupShown,
  markOnboardingShown,
  markSetupDone,
  markTipsCoachMarksShown,
  markTrackingPromptShown,
  readAvailabilityCoachMarks,
  readCity,
  readCityId,
  readCountry,
  readEmailCodeSent,
  readHomeCoachMarks,
  readLanguageCode,
  readMemberId,
  readNotificationPopupShown,
  readPushEnabled,
  readShowOnboarding,
  readShowSetup,
  readTipsCoachMarks,
  readToken,
  readTrackingPromptShown,
  rememberSignIn,
  resetSavedSettings,
  saveCityId,
  saveCityName,
  saveCountryName,
  saveEmailCodeSent,
  saveLanguageCode,
  saveMemberId,
  savePushEnabled,
  saveSignedInUser,
  saveToken,
} from './member_store.ts';
import { currentSession } from './session.ts';

const sara = memberRecord({ memberId: 'm1', firstName: 'Sara' });

const preferences = await openPreferences();
const credentials = await openCredentialStore();

async function readStartValues() {
  return {
    showSetup: await readShowSetup(),
    showOnboarding: await readShowOnboarding(),
    homeCoachMarks: await readHomeCoachMarks(),
    trackingPromptShown: await readTrackingPromptShown(),
    pushEnabled: await readPushEnabled(),
    languageCode: await readLanguageCode(),
    signedIn: await hasSavedToken(),
  };
}

test('damaged values count as absent, as on a new installation', async () => {
  const newInstallation = {
    showSetup: true,
    showOnboarding: true,
    homeCoachMarks: true,
    trackingPromptShown: false,
    pushEnabled: null,
    languageCode: 'en',
    signedIn: false,
  };
  expect(await readStartValues()).toEqual(newInstallation);

  const keys = ['showSetup', 'showOnboarding', 'showHomeCoachMarks', 'attShowed', 'notification', 'lanCode'];
  // This text is neither 'true' nor 'false', so readFlag gives null: showSetup falls back to true,
  // attShowed to false, and notification stays null. As lanCode it matches no supported language
  // and becomes 'en'.
  for (const key of keys) await preferences.store(key, '{"damaged');
  expect(await readStartValues()).toEqual(newInstallation);
});

test('what was chosen, shown and answered is known at the next start', async () => {
  // Each call writes a key of its own, so they can run side by side. The mark functions store the
  // opposite of the start value: 'false' for showSetup, 'true' for attShowed.
  await Promise.all([
    markSetupDone(),
    markOnboardingShown(),
    markTrackingPromptShown(),
    markNotificationPopupShown(),
    markHomeCoachMarksShown(),
    markAvailabilityCoachMarksShown(),
    markTipsCoachMarksShown(),
    savePushEnabled(false),
    saveLanguageCode('ar'),
    saveToken('secret'),
    saveCityId('riyadh'),
    saveCityName('Riyadh'),
    saveCountryName('Saudi Arabia'),
    saveEmailCodeSent(1_700_000_000_000),
  ]);
  expect(await readStartValues()).toEqual({
    showSetup: false,
    showOnboarding: false,
    homeCoachMarks: false,
    trackingPromptShown: true,
    pushEnabled: false,
    languageCode: 'ar',
    signedIn: true,
  });
  expect(await readToken()).toBe('secret');
  expect(await readNotificationPopupShown()).toBe(true);
  expect([await readAvailabilityCoachMarks(), await readTipsCoachMarks()]).toEqual([false, false]);
  expect([await readCityId(), await readCity(), await readCountry()]).toEqual([
    'riyadh',
    'Riyadh',
    'Saudi Arabia',
  ]);
  expect(await readEmailCodeSent()).toBe(1_700_000_000_000);
});

test('the signed-in member is back at the next start', async () => {
  // The photo is published in currentMember but written down as null, so the record loaded below
  // equals sara without it.
  await saveSignedInUser({ ...sara, userImage: new Blob(['a picked photo']) });
  await Promise.all([saveMemberId('m1'), saveToken('t1')]);
  expect([currentMember.value?.firstName, currentMemberId.value]).toEqual(['Sara', 'm1']);
  // Runs the registered reset actions, as if memory were empty after a restart; the stored record,
  // id and token have to survive this.
  resetMember();
  await loadSavedMember();
  expect(currentMember.value).toEqual(sara);
  // Without the saved token the id would read as null. Reading it also publishes currentMemberId,
  // so it has to come first in the array.
  expect([await readMemberId(), currentMemberId.value]).toEqual(['m1', 'm1']);
});

// The first text fails in JSON.parse; the others are valid JSON that MemberInfo.read has to
// refuse.
test.each(['{"memberId":', '[]', '{"memberId":7}', '{}'])(
  'the damaged member record %s is none',
  async (text) => {
    await preferences.store('user', text);
    await loadSavedMember();
    expect(currentMember.value).toBeNull();
  },
);

test("sign-out keeps the device's own choices and nothing of the member", async () => {
  const kept = [
    'showSetup',
    'showOnboarding',
    'country',
    'city',
    'lanCode',
    'rememberMe',
    'email',
    'showHomeCoachMarks',
    'availabilityCoachMarks',
    'tipsCoachMarks',
    'notificationPopupShowed',
    'attShowed',
  ];
  // The last four have to go. The reset looks only at the names of keys, so 'x' will do as a
  // value.
  for (const key of [...kept, 'idProof', 'cityId', 'notification', 'accountType'])
    await preferences.store(key, 'x');
  await saveSignedInUser(sara);
  await saveMemberId('m1');
  await saveToken('secret');

  await resetSavedSettings();

  expect((await preferences.keys()).toSorted()).toEqual(kept.toSorted());
  expect(currentSession().token).toBe('');
  expect(await credentials.read('token')).toBeNull();
});

test('no secret lies in the preferences, and a browser keeps no password at all', async () => {
  await saveToken('secret');
  await rememberSignIn({ email: 'sara@mail.example', password: 'password' });
  expect((await preferences.keys()).toSorted()).toEqual(['email', 'rememberMe']);
  // A password is stored only where keepsPasswords is true; otherwise rememberSignIn removes
  // 'pass'.
  expect(await credentials.read('pass')).toBeNull();
});
