import { runsOnPhone } from './device_answers.ts';

interface TextStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  keys(): string[];
}

/** Lasts until the page is closed. */
function memoryStorage(): TextStorage {
  const texts = new Map<string, string>();
  return {
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, value) => void texts.set(key, value),
    removeItem: (key) => void texts.delete(key),
    keys: () => [...texts.keys()],
  };
}

/** A full store is still read, and what it has no room for lasts as long as the page. */
function openStorage(find: () => Storage | null): TextStorage {
  const inMemory = memoryStorage();
  try {
    // Some small browsers have none.
    const storage = find();
    if (!storage) return inMemory;
    return {
      getItem: (key) => inMemory.getItem(key) ?? storage.getItem(key),
      setItem(key, value) {
        inMemory.removeItem(key);
        try {
          storage.setItem(key, value);
        } catch {
          // The next start would take the value before this one for the latest.
          storage.removeItem(key);
          inMemory.setItem(key, value);
        }
      },
      removeItem(key) {
        inMemory.removeItem(key);
        storage.removeItem(key);
      },
      keys: () => [...new Set([...inMemory.keys(), ...Object.keys(storage)])],
    };
  } catch {
    // There is no window, or it doesn't let the page store anything.
    return inMemory;
  }
}

export const browserStorage = openStorage(() => window.localStorage);

/** What each tab of a browser has by itself, also after a reload. A phone has one tab, which may end at any time. */
export const tabStorage = openStorage(() => (runsOnPhone ? window.localStorage : window.sessionStorage));

/** Hears what another tab of the browser has stored, and null once it has removed that. */
export function onStoredByOtherTab(key: string, listener: (text: string | null) => void): () => void {
  if (runsOnPhone || typeof window === 'undefined') return () => {};
  const hear = (event: StorageEvent): void => {
    if (event.key === key) listener(event.newValue);
  };
  window.addEventListener('storage', hear);
  return () => window.removeEventListener('storage', hear);
}
