/*
 * Checks how the moment of a message is written. Dates built from local parts give the same text
 * in whatever time zone this runs.
 */
import { expect, test } from 'vitest';

import { formatMessageTime } from './message_time.ts';

test.each([
  [new Date(2026, 2, 5, 14, 7), '5 Mar 2026, 2:07 PM'],
  [new Date(2026, 2, 5, 0, 30), '5 Mar 2026, 12:30 AM'],
])('a message of %s', (written, time) => {
  expect(formatMessageTime(written.toISOString()).replaceAll(/[\u2066\u2069]/g, '')).toBe(time);
});

test.each([null, 'yesterday', '0001-01-01T00:00:00'])('%s is no time', (written) => {
  expect(formatMessageTime(written)).toBe('');
});
