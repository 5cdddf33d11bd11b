/*
 * Checks which calendar day a text yields: the local clock's day when it names a time zone,
 * otherwise the day as written.
 */
import { expect, test } from 'vitest';

import { readDayOfMoment } from './plain_date.ts';

const newYearsEve = { year: 2026, month: 12, day: 31 };

test('what happened after midnight is of that day, though it was still the day before where it was written', () => {
  const justAfterMidnight = new Date(2026, 11, 31, 0, 30);
  // Both shifts cancel out: on a UTC clock this is 12:30 on the 30th, which at -12:00 is 00:30 on
  // the 31st.
  const twelveHoursBehind = new Date(justAfterMidnight.getTime() - 12 * 3_600_000).toISOString();
  expect(readDayOfMoment(twelveHoursBehind.replace('Z', '-12:00'))).toEqual(newYearsEve);
  expect(readDayOfMoment(justAfterMidnight.toISOString())).toEqual(newYearsEve);
});

test.each([
  ['2026-12-31', newYearsEve],
  ['2026-12-31T00:00:00', newYearsEve],
  ['2026-12-31T23:59:59.999', newYearsEve],
  ['2026-12-31T25:00:00Z', null],
  ['soon', null],
  [null, null],
])('without a time zone a text keeps its own day: %s', (text, day) => {
  expect(readDayOfMoment(text)).toEqual(day);
});
