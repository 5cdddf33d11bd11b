import { expect, test } from 'vitest';

import { formatMessageTime } from './message_time.ts';

test.each([
  [new Date(2026, 2, 5, 14, 7), '2026-03-05 2:07 PM'],
  [new Date(2026, 2, 5, 0, 30), '2026-03-05 12:30 AM'],
])('a message of %s', (written, time) => {
  expect(formatMessageTime(written.toISOString())).toBe(time);
});
