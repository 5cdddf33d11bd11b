interface TextStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  keys(): string[];
}

/** Lasts until the page is closed. For a private window, a full disk, and tests outside a browser. */
function memoryStorage(): TextStorage {
  const texts = new Map<string, string>();
  return {
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, value) => void texts.set(key, value),
    removeItem: (key) => void texts.delete(key),
    keys: () => [...texts.keys()],
  };
}

function openStorage(): TextStorage {
  if (typeof window === 'undefined') return memoryStorage();
  try {
    const storage = window.localStorage;
    storage.setItem('zumbal.probe', '');
    storage.removeItem('zumbal.probe');
    return {
      getItem: (key) => storage.getItem(key),
      setItem(key, value) {
        try {
          storage.setItem(key, value);
        } catch {
          // Full: the value is lost at the next start, which is no reason to fail what the member is doing.
        }
      },
      removeItem: (key) => storage.removeItem(key),
      keys: () => Object.keys(storage),
    };
  } catch {
    return memoryStorage();
  }
}

export const browserStorage = openStorage();
