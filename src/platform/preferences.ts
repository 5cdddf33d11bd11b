import { browserStorage } from './browser_storage.ts';
import { runsOnPhone } from './device_answers.ts';

/** Small texts that stay on the device between runs. Nothing secret: see the credential store. Never fails. */
interface Preferences {
  read(key: string): Promise<string | null>;
  store(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
}

const prefix = 'zumbal.preference.';

const browserPreferences: Preferences = {
  read: async (key) => browserStorage.getItem(prefix + key),
  store: async (key, value) => browserStorage.setItem(prefix + key, value),
  remove: async (key) => browserStorage.removeItem(prefix + key),
  keys: async () =>
    browserStorage
      .keys()
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length)),
};

async function openPhonePreferences(): Promise<Preferences> {
  const { Preferences: phone } = await import('@capacitor/preferences');
  return {
    read: async (key) => (await phone.get({ key }).catch(() => ({ value: null }))).value,
    // A full phone loses a preference, never the action that stored it.
    store: (key, value) => phone.set({ key, value }).catch(() => {}),
    remove: (key) => phone.remove({ key }),
    keys: async () => (await phone.keys()).keys,
  };
}

let opened: Promise<Preferences> | undefined;

export function openPreferences(): Promise<Preferences> {
  opened ??= runsOnPhone ? openPhonePreferences() : Promise.resolve(browserPreferences);
  return opened;
}
