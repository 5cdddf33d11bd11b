/*
 * Checks marketTime under fake timers, first for moments around midnight in the market, then with
 * a correction from setMarketClock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { marketTime, setMarketClock } from './market_time.ts';

beforeEach(() => void vi.useFakeTimers());
// The correction outlives a test; the fake clock's own date, a whole second here, sets it back to
// 0.
afterEach(() => setMarketClock(new Date().toUTCString()));

test.each([
  ['2026-12-31T20:59:59Z', '2026-12-31', 23],
  ['2026-12-31T21:00:00Z', '2027-01-01', 0],
  // In Los Angeles it is still the day before.
  ['2027-01-01T07:30:00Z', '2027-01-01', 10],
])('at %s it is %s in the market, %i o’clock', (moment, day, hour) => {
  vi.setSystemTime(moment);
  const [year, month, dayOfMonth] = day.split('-').map(Number);
  expect(marketTime()).toMatchObject({ today: { year, month, day: dayOfMonth }, hour });
});

test('a phone whose clock is wrong learns the time, and keeps it while its clock goes on', () => {
  vi.setSystemTime('2020-01-01T00:00:00Z');
  setMarketClock('Thu, 31 Dec 2026 20:50:00 GMT');
  expect(marketTime()).toMatchObject({ today: { year: 2026, month: 12, day: 31 }, hour: 23 });
  // 20:50 GMT plus ten minutes is 21:00, which is midnight three hours ahead.
  vi.advanceTimersByTime(600_000);
  expect(marketTime()).toMatchObject({ today: { year: 2027, month: 1, day: 1 }, hour: 0 });
  // None of these parses as a date, so the correction stays.
  for (const unreadable of [undefined, '', 'soon']) setMarketClock(unreadable);
  expect(marketTime().hour).toBe(0);
});
