/*
 * Tests how changes reach listeners and when a question is asked again. The counts, the listeners
 * and the burst are module state shared by these tests, so a listener has to be stopped before the
 * next one.
 */
import { expect, test, vi } from 'vitest';

import { noteAbsence, noteChange, noteNews, onChange, untilUpToDate } from './changes.ts';

test('what shows several things that may have changed in an absence is asked for once', async () => {
  const ask = vi.fn(async () => 'member');
  const answers: Promise<string>[] = [];
  const stop = onChange(() => answers.push(untilUpToDate(['orders', 'messages'], ask)));
  noteAbsence();
  stop();
  await Promise.all(answers);
  expect(ask).toHaveBeenCalledOnce();
});

test('what changes all the time is told all the same', async () => {
  // Each answer raises the count for `orders` while it is on its way, so the limit of four
  // attempts ends the loop.
  const ask = vi.fn(async () => noteChange('orders'));
  await untilUpToDate(['orders'], ask);
  expect(ask).toHaveBeenCalledTimes(4);
});

test('news that come in a burst are told at the first of them, and once more after the others', () => {
  vi.useFakeTimers();
  const told: string[] = [];
  const stop = onChange((changed) => told.push(changed.join(' and ')));
  // The first is told at once; the other three land in one set, which keeps `messages` before
  // `orders`.
  for (const subject of ['orders', 'messages', 'orders', 'messages'] as const) noteNews(subject);
  expect(told).toEqual(['orders']);
  vi.runAllTimers();
  expect(told).toEqual(['orders', 'messages and orders']);
  noteNews('orders');
  vi.runAllTimers();
  expect(told).toHaveLength(3);
  stop();
});
