import { expect, test, vi } from 'vitest';

import { isKeptPrivately, keepPrivately } from './private_store.ts';

test('nobody waits for a store that says nothing', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('indexedDB', { open: () => new EventTarget() });
  const kept = keepPrivately('listing', {});
  await vi.runAllTimersAsync();
  await kept;
  expect(await isKeptPrivately('listing')).toBe(false);
});
