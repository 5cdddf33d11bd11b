/*
 * Checks when `Prefetch` hands out an answer: once, for the id that was asked, and not after a
 * change, a new session or too long a wait.
 */
import { expect, test, vi } from 'vitest';

import { startSession } from '#core/session.ts';

import { noteChange } from './changes.ts';
import { Prefetch } from './prefetch.ts';

const order = new Prefetch('orders', async (id) => `order ${id}`);

test('what was asked for ahead is taken once', async () => {
  void order.ask('1');
  // A wrong id leaves the stored answer in place, so the next line still gets it.
  expect(order.take('2')).toBeNull();
  await expect(order.take('1')).resolves.toBe('order 1');
  expect(order.take('1')).toBeNull();
});

test.each([
  ['the member has changed something', () => noteChange('orders')],
  ['somebody else has signed in', () => startSession('t2')],
  ['it has become old', () => vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 10_000)],
])('it is asked for anew once %s', (_case, happen) => {
  void order.ask('1');
  happen();
  expect(order.take('1')).toBeNull();
});
