/*
 * Checks the line that tells since when somebody is a member: a date is written day first, while
 * year 1 and null give an empty text.
 */
import { expect, test } from 'vitest';

import { memberSinceText } from './member_since.ts';

test.each([
  ['2024-03-05T12:00:00', 'Zumbaler Since 05.03.2024'],
  ['0001-01-01T00:00:00', ''],
  [null, ''],
])('a member who joined at %s: "%s"', (joinedDate, told) => {
  expect(memberSinceText(joinedDate)).toBe(told);
});
