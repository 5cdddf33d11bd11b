import { MemberInfo } from '#backend/models/member.ts';
import {
  keepsPasswords,
  notesOfForgotten,
  onCredentialChangedElsewhere,
  openCredentialStore,
  type secretKeys,
} from '#platform/credential_store.ts';
import { openPreferences } from '#platform/preferences.ts';
import { forgetEverythingPrivate } from '#platform/private_store.ts';

import { appValues } from './app_values.ts';
import { currentMember, currentMemberId } from './current_member.ts';
import { supportedLanguages } from './language.ts';
import { fromBase64, toBase64 } from './password_encoding.ts';

/** What the app keeps on the device between two runs. A value that is damaged counts as one that is absent. */

type TextKey =
  | 'user'
  | 'memberID'
  | 'emailCodeSent'
  | 'leavingAddress'
  | 'email'
  | 'cityId'
  | 'city'
  | 'country'
  | 'lanCode'
  | 'accountType';

type FlagKey =
  | 'rememberMe'
  | 'notification'
  | 'notificationPopupShowed'
  | 'attShowed'
  | 'showOnboarding'
  | 'showSetup'
  | 'tipsCoachMarks'
  | 'availabilityCoachMarks'
  | 'showHomeCoachMarks';

type SecretKey = (typeof secretKeys)[number];

/** The choices made for this device, and who signed in last. All else goes when the member signs out. */
const keptAtSignOut: ReadonlySet<string> = new Set<TextKey | FlagKey>([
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
]);

async function readText(key: TextKey): Promise<string | null> {
  return (await openPreferences()).read(key);
}

async function storeText(key: TextKey, value: string): Promise<void> {
  await (await openPreferences()).store(key, value);
}

async function readFlag(key: FlagKey): Promise<boolean | null> {
  const text = await (await openPreferences()).read(key);
  return text === 'true' ? true : text === 'false' ? false : null;
}

async function storeFlag(key: FlagKey, value: boolean): Promise<void> {
  await (await openPreferences()).store(key, String(value));
}

async function readSecret(key: SecretKey): Promise<string | null> {
  return (await openCredentialStore()).read(key);
}

async function storeSecret(key: SecretKey, value: string): Promise<void> {
  await (await openCredentialStore()).store(key, value);
}

async function removeSecret(key: SecretKey): Promise<void> {
  await (await openCredentialStore()).remove(key);
}

// The signed-in member

export async function saveSignedInUser(member: MemberInfo | null): Promise<void> {
  if (!member) return;
  currentMember.publish({ ...member });
  // A photo that was just picked can't be written down; its address comes with the next load.
  await storeText('user', JSON.stringify(MemberInfo.write({ ...member, userImage: null })));
}

export async function readSavedUser(): Promise<MemberInfo | null> {
  const text = await readText('user');
  if (text === null) return null;
  try {
    return MemberInfo.read(JSON.parse(text));
  } catch {
    return null;
  }
}

/** Shows the member of the last run until the back end has sent today's record. */
export async function loadSavedMember(): Promise<void> {
  currentMember.publish(await readSavedUser());
}

export async function saveMemberId(memberId: string | null): Promise<void> {
  currentMemberId.publish(memberId ?? '');
  await storeText('memberID', memberId ?? '');
}

/** Without a token, as on a phone that was set up from a backup, nobody is signed in, whoever it was before. */
export async function readMemberId(): Promise<string | null> {
  const isMember = await hasSavedToken();
  const memberId = isMember ? await readText('memberID') : null;
  currentMemberId.publish(memberId ?? '');
  if (!isMember) currentMember.publish(null);
  return memberId;
}

/** What the device still has of somebody else, who has lost their token. What was typed since, as a guest, stays. */
export async function forgetSettingsOfOthers(memberId: string | null): Promise<void> {
  const last = await readText('memberID');
  if (last && last !== memberId) await resetSavedSettings({ keepsUnsent: true });
}

export async function saveToken(token: string): Promise<void> {
  await storeSecret('token', token);
}

export async function readToken(): Promise<string | null> {
  return readSecret('token');
}

export async function hasSavedToken(): Promise<boolean> {
  return Boolean(await readToken());
}

/** Another tab of the browser has signed in or out. */
export function onTokenChangedElsewhere(listener: (token: string | null) => void): () => void {
  return onCredentialChangedElsewhere('token', listener);
}

/** Forgets the sign-in and everything stored for the member; the device's own choices stay. */
export async function resetSavedSettings({ keepsUnsent = false } = {}): Promise<void> {
  const preferences = await openPreferences();
  const forgotten = (await preferences.keys()).filter(
    (key) => !keptAtSignOut.has(key) && !notesOfForgotten.includes(key),
  );
  await Promise.all([
    ...forgotten.map((key) => preferences.remove(key)),
    removeSecret('token'),
    !keepsUnsent && forgetEverythingPrivate(),
  ]);
}

/** When the member was last mailed a code to verify their address. */
export async function saveEmailCodeSent(moment: number): Promise<void> {
  await storeText('emailCodeSent', String(moment));
}

/** 0: never, as far as this device knows. */
export async function readEmailCodeSent(): Promise<number> {
  return Number(await readText('emailCodeSent')) || 0;
}

/** Of a member who has asked for their account to be deleted, as long as the back end hasn't refused that. */
export const [saveLeavingAddress, readLeavingAddress] = keptText('leavingAddress');

// Signing in again

/** With null nothing stays that the next visitor could see, also nothing of an earlier sign-in. */
export async function rememberSignIn(remembered: { email: string; password: string } | null): Promise<void> {
  await saveRememberedPassword(remembered?.password ?? null);
  await saveRememberMe(remembered !== null);
  await saveRememberedEmail(remembered?.email ?? '');
}

/** Keeps the password for the next sign-in, where the device can protect it; null forgets it. */
async function saveRememberedPassword(password: string | null): Promise<void> {
  if (password !== null && keepsPasswords) await storeSecret('pass', toBase64(password));
  else await removeSecret('pass');
}

/** After a new password: otherwise the sign-in page would fill in the old one. */
export async function replaceRememberedPassword(email: string, password: string): Promise<void> {
  if (appValues.savedEmail?.toLowerCase() === email.toLowerCase()) await saveRememberedPassword(password);
}

/** Read it when the sign-in page opens: it doesn't stay in memory. */
export async function readSavedPassword(): Promise<string | null> {
  const saved = await readSecret('pass');
  return saved === null ? null : fromBase64(saved);
}

async function saveRememberedEmail(email: string): Promise<void> {
  appValues.savedEmail = email;
  await storeText('email', email);
}

export async function readSavedEmail(): Promise<string | null> {
  appValues.savedEmail = await readText('email');
  return appValues.savedEmail;
}

async function saveRememberMe(remember: boolean): Promise<void> {
  appValues.rememberMeFlag = remember;
  await storeFlag('rememberMe', remember);
}

export async function readRememberMe(): Promise<boolean> {
  appValues.rememberMeFlag = (await readFlag('rememberMe')) ?? false;
  return appValues.rememberMeFlag;
}

export async function saveAccountType(accountType: string): Promise<void> {
  await storeText('accountType', accountType);
}

// Language and place

export async function saveLanguageCode(code: string): Promise<void> {
  appValues.savedLanguageCode = code;
  await storeText('lanCode', code);
}

export async function readLanguageCode(): Promise<string> {
  const code = await readText('lanCode');
  appValues.savedLanguageCode = supportedLanguages.find(({ value }) => value === code)?.value ?? 'en';
  return appValues.savedLanguageCode;
}

/** Saves a text, and reads it. */
function keptText(key: TextKey) {
  return [(text: string) => storeText(key, text), () => readText(key)] as const;
}

export const [saveCityId, readCityId] = keptText('cityId');
export const [saveCityName, readCity] = keptText('city');
export const [saveCountryName, readCountry] = keptText('country');

// What was shown, asked or answered before

/** For what comes once: notes that it has come, and reads the flag, which is as given until then. */
function onceOnly(key: FlagKey, before: boolean) {
  return [() => storeFlag(key, !before), async () => (await readFlag(key)) ?? before] as const;
}

export const [markSetupDone, readShowSetup] = onceOnly('showSetup', true);
export const [markOnboardingShown, readShowOnboarding] = onceOnly('showOnboarding', true);
export const [markTrackingPromptShown, readTrackingPromptShown] = onceOnly('attShowed', false);
export const [markNotificationPopupShown, readNotificationPopupShown] = onceOnly(
  'notificationPopupShowed',
  false,
);
export const [markHomeCoachMarksShown, readHomeCoachMarks] = onceOnly('showHomeCoachMarks', true);
export const [markAvailabilityCoachMarksShown, readAvailabilityCoachMarks] = onceOnly(
  'availabilityCoachMarks',
  true,
);
export const [markTipsCoachMarksShown, readTipsCoachMarks] = onceOnly('tipsCoachMarks', true);

export async function savePushEnabled(enabled: boolean): Promise<void> {
  await storeFlag('notification', enabled);
}

/** Null: never chosen, which counts as wanted. */
export async function readPushEnabled(): Promise<boolean | null> {
  return readFlag('notification');
}
