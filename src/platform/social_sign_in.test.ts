import { expect, test, vi } from 'vitest';

import { askProvider, offeredProviders, signOutOfProviders } from './social_sign_in.ts';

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

const phone = vi.hoisted(() => ({ refusal: null as object | null, steps: [] as string[] }));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true, deviceAnswers: {} }));
vi.mock('@capacitor/core', () => {
  const ask = (step: string) => async () => {
    phone.steps.push(step);
    if (phone.refusal) throw phone.refusal;
    return { user };
  };
  return {
    Capacitor: { getPlatform: () => 'ios' },
    registerPlugin: () => ({
      signOut: async () => void phone.steps.push('sign out'),
      signInWithGoogle: ask('google'),
      signInWithFacebook: ask('facebook'),
      signInWithApple: ask('apple'),
    }),
  };
});

const ask = (provider: 'google' | 'facebook' | 'apple') =>
  askProvider(provider, { browserPage: '', onPhone: true }, new AbortController().signal);

test.each([
  ['google', 'firebase-1', 'Dossari'],
  ['facebook', 'firebase-1', 'Dossari'],
  // The back end knows Apple's accounts by Apple's own id.
  ['apple', 'apple-1', 'bint Saad Al Dossari'],
] as const)('%s is asked anew who someone is', async (provider, userId, lastName) => {
  phone.steps = [];
  expect(await ask(provider)).toEqual({
    account: { userId, email: user.email, firstName: 'Reem', lastName, photoAddress: user.photoUrl },
  });
  expect(phone.steps).toEqual(['sign out', provider]);
});

test.each([
  [{ message: 'The user canceled the sign-in flow.' }, 'cancelled'],
  [
    { message: 'تعذر إكمال العملية. (com.apple.AuthenticationServices.AuthorizationError خطأ ١٠٠١.)' },
    'cancelled',
  ],
  [{ message: 'Used before', code: 'auth/account-exists-with-different-credential' }, 'otherCredentials'],
  [{ message: 'No line', code: 'auth/network-request-failed' }, 'noConnection'],
  [{ message: 'Something else' }, 'failed'],
])('%o means "%s"', async (refusal, problem) => {
  phone.refusal = refusal;
  expect(await ask('apple')).toEqual({ problem });
  phone.refusal = null;
});

test('a phone whose project isn’t ready for the providers neither offers nor asks them', async () => {
  phone.steps = [];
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
