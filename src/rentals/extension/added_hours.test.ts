/*
 * Checks how taps extend or shorten the run of added hours, and when such a run can begin at all.
 * The kept hours 9 and 10 make a rental that ends at 11, so 11 is the first hour that can follow.
 */
import { expect, test } from 'vitest';

import { canGoOn, toggleAddedHour } from './added_hours.ts';

test.each([
  [[], 11, [11]],
  [[], 12, null],
  [[], 8, null],
  [[11], 12, [11, 12]],
  [[11], 13, null],
  [[11, 12, 13], 12, [11]],
  [[11], 11, []],
])('a rental from 9 to 11 with %j added, after a tap on %i', (added, hour, expected) => {
  expect(toggleAddedHour([9, 10], added, hour)).toEqual(expected);
});

test.each([
  ['goes on', [8, 9, 10, 11], [11], true],
  ['ends when the item closes', [8, 9, 10], [8], false],
  ['is followed by another one', [8, 9, 10, 11, 12], [8, 12], false],
  ['has filled the day', [], [], false],
])('a rental from 9 to 11 that %s', (_case, hours, free, expected) => {
  const cells = hours.map((hour) => ({ hour, available: free.includes(hour) }));
  expect(canGoOn([9, 10], cells)).toBe(expected);
});
