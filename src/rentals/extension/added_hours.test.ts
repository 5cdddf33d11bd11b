import { expect, test } from 'vitest';

import { toggleAddedHour } from './added_hours.ts';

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
