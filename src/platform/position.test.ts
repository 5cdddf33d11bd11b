import { expect, test, vi } from 'vitest';

import { findPosition } from './position.ts';

test('a question about the position that is never answered counts as refused', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: vi.fn() } });
  const position = findPosition();
  await vi.runAllTimersAsync();
  expect(await position).toBe('refused');
});
