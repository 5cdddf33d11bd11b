/*
 * Loads the storage module anew under a stubbed window for each test, because it looks for the
 * browser's store while it loads; the stub and the reset must therefore come before the import.
 */
import { expect, test, vi } from 'vitest';

test('a browser without a store keeps everything as long as the page', async () => {
  vi.stubGlobal('window', { localStorage: null });
  vi.resetModules();
  const { browserStorage } = await import('./browser_storage.ts');
  browserStorage.setItem('language', 'ar');
  expect([browserStorage.getItem('language'), browserStorage.keys()]).toEqual(['ar', ['language']]);
});

test('a full store still tells what it has, and newer values last as long as the page', async () => {
  const kept = new Map([
    ['token', 't1'],
    ['language', 'en'],
  ]);
  vi.stubGlobal('window', {
    localStorage: {
      getItem: (key: string) => kept.get(key) ?? null,
      // Every write fails, as in a store that has no room left.
      setItem() {
        throw new DOMException('Full', 'QuotaExceededError');
      },
      removeItem: (key: string) => void kept.delete(key),
    },
  });
  vi.resetModules();
  const { browserStorage } = await import('./browser_storage.ts');
  browserStorage.setItem('language', 'ar');
  // The token comes from the store, the language from memory, which is asked first.
  expect(['token', 'language'].map(browserStorage.getItem)).toEqual(['t1', 'ar']);
  // The old "en" must go, or the next start would read it.
  expect(kept.has('language')).toBe(false);
  browserStorage.removeItem('language');
  expect(browserStorage.getItem('language')).toBe(null);
});
