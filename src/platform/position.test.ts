/*
 * Checks the browser's way of finding a position when the member is slow or silent, with a played
 * `navigator` and clock.
 */
import { expect, test, vi } from 'vitest';

import { findPosition } from './position.ts';

test('a question about the position that is never answered counts as refused', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: vi.fn() } });
  const position = findPosition();
  await vi.runAllTimersAsync();
  expect(await position).toBe('refused');
});

// The state 'prompt' holds back the limit of 30 seconds until 'change' is dispatched, so 100
// seconds of thinking don't count. Without `permissions`, as in the test above, it runs from the
// start.
test('who thinks for long about that question is found all the same, where the browser tells of the answer', async () => {
  vi.useFakeTimers();
  const getCurrentPosition = vi.fn<Geolocation['getCurrentPosition']>();
  const permission = Object.assign(new EventTarget(), { state: 'prompt' });
  vi.stubGlobal('navigator', {
    geolocation: { getCurrentPosition },
    permissions: { query: async () => permission },
  });
  const position = findPosition();
  await vi.advanceTimersByTimeAsync(100_000);
  permission.dispatchEvent(new Event('change'));
  getCurrentPosition.mock.calls[0]?.[0]({
    coords: { latitude: 24.7, longitude: 46.6, accuracy: 5 },
  } as never);
  expect(await position).toEqual({ latitude: 24.7, longitude: 46.6, accuracy: 5 });
});
