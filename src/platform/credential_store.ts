import { browserStorage, onStoredByOtherTab } from './browser_storage.ts';
import { runsOnPhone } from './device_answers.ts';
import { openPreferences } from './preferences.ts';

export const secretKeys = ['token', 'pass'] as const;

const forgotten = (key: string): string => `forgotten ${key}`;

/** Preferences that say which secrets count as gone. Without them, what the phone has kept would be back. */
export const notesOfForgotten = secretKeys.map(forgotten);

/** Secrets that stay on the device between runs: in the phone's keychain or keystore. Never fails. */
interface CredentialStore {
  read(key: string): Promise<string | null>;
  store(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

/** A browser has no protected store. It may keep a token, which the back end can withdraw, never a password. */
export const keepsPasswords = runsOnPhone;

const prefix = 'zumbal.credential.';

const browserCredentials: CredentialStore = {
  read: async (key) => browserStorage.getItem(prefix + key),
  store: async (key, value) => browserStorage.setItem(prefix + key, value),
  remove: async (key) => browserStorage.removeItem(prefix + key),
};

async function openPhoneCredentials(): Promise<CredentialStore> {
  const { SecureStorage: phone } = await import('@aparajita/capacitor-secure-storage');
  const preferences = await openPreferences();
  const store: CredentialStore = {
    async read(key) {
      if (await preferences.read(forgotten(key))) return null;
      // What can't be decrypted, for instance after a backup was moved to another phone, is as good as absent.
      return phone.getItem(key).catch(() => null);
    },
    async store(key, value) {
      await phone.setItem(key, value).then(
        () => preferences.remove(forgotten(key)),
        () => {},
      );
    },
    /** What the phone doesn't let go of counts as gone all the same. */
    remove: (key) => phone.removeItem(key).catch(() => preferences.store(forgotten(key), 'true')),
  };
  // An iPhone's keychain outlives the app: without preferences this is a new installation, which starts signed out.
  if ((await preferences.keys()).length === 0) await Promise.all(secretKeys.map(store.remove));
  return store;
}

let opened: Promise<CredentialStore> | undefined;

export function openCredentialStore(): Promise<CredentialStore> {
  opened ??= runsOnPhone ? openPhoneCredentials() : Promise.resolve(browserCredentials);
  return opened;
}

export const onCredentialChangedElsewhere = (
  key: string,
  listener: (value: string | null) => void,
): (() => void) => onStoredByOtherTab(prefix + key, listener);
