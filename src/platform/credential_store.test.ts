/*
 * Checks that a secret counts as gone after a sign-out or in a new installation, even where the
 * keychain refuses to delete it. The keychain is a map, and the preferences lie in
 * `browserStorage`, so both outlive a reset of the modules. A test therefore plays the next run of
 * the app by importing the store afresh over the same data.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { browserStorage } from './browser_storage.ts';

/** What lies in the phone's keychain, which may refuse to let go of it. */
const keychain = vi.hoisted(() => ({ items: new Map<string, string>(), isStuck: false }));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true }));
vi.mock('@aparajita/capacitor-secure-storage', () => {
  const letGo = async (change: () => void): Promise<void> => {
    // Only removal is refused: a stuck keychain still reads and writes.
    if (keychain.isStuck) throw new Error('The keychain is locked.');
    change();
  };
  return {
    SecureStorage: {
      getItem: async (key: string) => keychain.items.get(key) ?? null,
      setItem: async (key: string, value: string) => void keychain.items.set(key, value),
      removeItem: (key: string) => letGo(() => keychain.items.delete(key)),
    },
  };
});
vi.mock('@capacitor/preferences', () => ({
  Preferences: {
    get: async ({ key }: { key: string }) => ({ value: browserStorage.getItem(key) }),
    set: async ({ key, value }: { key: string; value: string }) => browserStorage.setItem(key, value),
    remove: async ({ key }: { key: string }) => browserStorage.removeItem(key),
    keys: async () => ({ keys: browserStorage.keys() }),
  },
}));

// `isStuck` isn't reset here, so each test sets it before it opens a store. The preferences have
// to be emptied, since having no keys is what marks a new installation.
beforeEach(() => {
  vi.resetModules();
  keychain.items.clear();
  for (const key of browserStorage.keys()) browserStorage.removeItem(key);
});

/** The app begins anew. */
async function start() {
  vi.resetModules();
  const { openCredentialStore } = await import('./credential_store.ts');
  return openCredentialStore();
}

test.each([
  ['empties the keychain', false],
  ['starts signed out though the keychain can’t be emptied', true],
])('a new installation %s', async (_case, isStuck) => {
  keychain.items.set('token', 'of an earlier installation');
  keychain.isStuck = isStuck;
  // When removal is refused, opening the store notes 'forgotten token' instead, and `read` answers
  // null before it asks the keychain.
  expect(await (await start()).read('token')).toBeNull();
});

test('a sign-out lasts though the keychain keeps the token, until the next sign-in', async () => {
  keychain.isStuck = true;
  const store = await start();
  await store.store('token', 't1');
  expect(await store.read('token')).toBe('t1');
  await store.remove('token');
  const later = await start();
  expect(await later.read('token')).toBeNull();
  await later.store('token', 't2');
  // Storing t2 has removed the note of the sign-out; otherwise this run would still read null.
  expect(await (await start()).read('token')).toBe('t2');
});

test('a password that the keychain keeps stays forgotten after the next sign-out', async () => {
  keychain.isStuck = true;
  const device = () => import('#core/member_store.ts');
  const { rememberSignIn, resetSavedSettings } = await device();
  await rememberSignIn({ email: 'sara@mail.example', password: 'desert hopper' });
  expect(await (await device()).readSavedPassword()).toBe('desert hopper');
  await rememberSignIn(null);
  await resetSavedSettings();
  // The refused removal leaves the password in the keychain, so the next run has to learn from the
  // preferences that it is forgotten.
  vi.resetModules();
  expect(await (await device()).readSavedPassword()).toBeNull();
});
