/*
 * Runs the phone's side of the sign-in against a plugin that is played here. A test sets the
 * system, the refusal or the changed answer on one shared object; the played plugin reads them
 * when it is called and notes its steps there. What comes back is then compared with the account
 * or problem that the app should see. The shared object is reset before each test, so their order
 * doesn't matter.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { signOutOfProviders } from './identity_plugin.ts';
import { askProvider, offeredProviders } from './social_sign_in.ts';

const user = {
  uid: 'firebase-1',
  email: 'reem@zumbal.example',
  displayName: 'Reem bint Saad Al Dossari',
  photoUrl: 'https://photos.example/reem.jpg',
  providerData: [
    { providerId: 'google.com', uid: 'google-1' },
    { providerId: 'apple.com', uid: 'apple-1' },
  ],
};

/**
 * Vitest moves the mocks above the imports, so what they use must be hoisted with them.
 */
const phone = vi.hoisted(() => ({
  system: 'ios',
  refusal: null as object | null,
  /** What the identity service tells in another way than usual. */
  told: {},
  steps: [] as string[],
}));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true, deviceAnswers: {} }));
vi.mock('./platform_name.ts', () => ({ isIos: () => phone.system === 'ios' }));
vi.mock('@capacitor/core', () => {
  const ask = (step: string) => async (options?: { useLimitedLogin?: boolean }) => {
    // Noted before the refusal is thrown, so a refused request counts as a step too. Signing out
    // is never refused here.
    phone.steps.push(step);
    if (phone.refusal) throw phone.refusal;
    // This member hasn't allowed tracking: what Facebook's full sign-in then gives, the identity service refuses.
    if (step === 'facebook' && phone.system === 'ios' && !options?.useLimitedLogin) {
      throw Object.assign(new Error('Malformed'), { code: 'auth/invalid-credential' });
    }
    return { user: { ...user, ...phone.told } };
  };
  return {
    registerPlugin: () => ({
      signOut: async () => void phone.steps.push('sign out'),
      signInWithGoogle: ask('google'),
      signInWithFacebook: ask('facebook'),
      signInWithApple: ask('apple'),
    }),
  };
});

beforeEach(() => {
  vi.stubGlobal('navigator', { onLine: true });
  Object.assign(phone, { system: 'ios', refusal: null, told: {}, steps: [] });
});

const ask = (provider: 'google' | 'facebook' | 'apple') =>
  askProvider(provider, { browserPage: '', onPhone: true }, new AbortController().signal);

// Of "Reem bint Saad Al Dossari", Google and Facebook leave the last word as the last name, Apple
// everything after "Reem".
test.each([
  ['google', 'firebase-1', 'Dossari'],
  ['facebook', 'firebase-1', 'Dossari'],
  // The back end knows Apple's accounts by Apple's own id.
  ['apple', 'apple-1', 'bint Saad Al Dossari'],
] as const)('%s is asked anew who someone is', async (provider, userId, lastName) => {
  expect(await ask(provider)).toEqual({
    account: { userId, email: user.email, firstName: 'Reem', lastName, photoAddress: user.photoUrl },
  });
  // Signing out must come first, or the account used before could be taken again.
  expect(phone.steps).toEqual(['sign out', provider]);
});

test('an address that only the provider’s own data has counts, too', async () => {
  phone.told = {
    email: null,
    providerData: [{ providerId: 'facebook.com', uid: 'facebook-1', email: user.email }],
  };
  expect(await ask('facebook')).toMatchObject({ account: { email: user.email } });
});

/**
 * Nothing here says "cancel": only the error's name and its number, in Arabic digits, can be
 * recognised.
 */
const appleRefusal = 'تعذر إكمال العملية. (com.apple.AuthenticationServices.AuthorizationError خطأ ١٠٠١.)';

// A cancelled sign-in is looked for first. After that a code decides if there is one, and only
// without a code do the message's words tell of a lost connection. An empty message counts as
// cancelled for Facebook on iOS alone.
test.each([
  ['ios', 'google', { message: 'The user canceled the sign-in flow.' }, 'cancelled'],
  ['ios', 'apple', { message: appleRefusal }, 'cancelled'],
  // Who closes Facebook's page on an iPhone.
  ['ios', 'facebook', { message: '' }, 'cancelled'],
  ['ios', 'google', { message: '' }, 'failed'],
  ['android', 'facebook', { message: '' }, 'failed'],
  [
    'ios',
    'apple',
    { message: 'Used before', code: 'auth/account-exists-with-different-credential' },
    'otherCredentials',
  ],
  ['ios', 'apple', { message: 'No line', code: 'auth/network-request-failed' }, 'noConnection'],
  [
    'android',
    'google',
    {
      message: 'A network error (such as timeout, interrupted connection or unreachable host) has occurred.',
    },
    'noConnection',
  ],
  ['android', 'facebook', { message: 'net::ERR_INTERNET_DISCONNECTED' }, 'noConnection'],
  ['android', 'google', { message: 'Something else' }, 'failed'],
] as const)('on %s, %s refusing with %o means "%s"', async (system, provider, refusal, problem) => {
  Object.assign(phone, { system, refusal });
  expect(await ask(provider)).toEqual({ problem });
});

// The message has no English word to match and no code, so only the browser's own "onLine" can
// decide.
test('without a network, an error in the phone’s own language tells of that', async () => {
  vi.stubGlobal('navigator', { onLine: false });
  phone.refusal = { message: 'يبدو أن اتصال الإنترنت مقطوع.' };
  expect(await ask('google')).toEqual({ problem: 'noConnection' });
});

test('a phone whose project isn’t ready for the providers neither offers nor asks them', async () => {
  // The browser page is set on purpose: on a phone it must not make up for the missing setup.
  const setup = { browserPage: 'https://provider.test/', onPhone: false };
  expect(offeredProviders(setup)).toEqual([]);
  expect(await askProvider('google', setup, new AbortController().signal)).toEqual({
    problem: 'unavailable',
  });
  await signOutOfProviders(setup);
  expect(phone.steps).toEqual([]);
  await signOutOfProviders({ ...setup, onPhone: true });
  expect(phone.steps).toEqual(['sign out']);
});
