/*
 * Checks the reckoning behind the calendars without drawing anything: weeks, months, ranges, and
 * the look of each day. Most examples lie in December 2026, which begins on a Tuesday. `shown`
 * writes the looks of several days as one word, so that a whole row can be compared at once.
 */
import { expect, test } from 'vitest';

import { addDays, type DayRange } from '#core/day_arithmetic.ts';

import {
  addMonths,
  looksOfDays,
  monthsBetween,
  pickInRange,
  weeksOf,
  type CalendarDays,
} from './month_days.ts';

const december = (day: number) => ({ year: 2026, month: 12, day });
/**
 * Any days in a row, not just seven: `week(3, 4)` is two days.
 */
const week = (first: number, last: number): DayRange => ({ first: december(first), last: december(last) });

test('weeks begin on Sunday, and each day stands in its own place once', () => {
  // Two empty places come before the Tuesday: (2 + 31) / 7, rounded up, makes five weeks, and the
  // last two places stay empty.
  const weeks = weeksOf({ year: 2026, month: 12 });
  expect(weeks[0]?.map((day) => day?.day ?? 0)).toEqual([0, 0, 1, 2, 3, 4, 5]);
  expect(weeks.at(-1)?.map((day) => day?.day ?? 0)).toEqual([27, 28, 29, 30, 31, 0, 0]);
  // February 2026 fills four weeks exactly.
  expect(weeksOf({ year: 2026, month: 2 })).toHaveLength(4);
});

test('months go on over the turn of the year', () => {
  // Months are counted through: 2026 * 12 + 11 + 1 = 24324, which is 2027 * 12 with rest 0, so
  // January.
  expect(addMonths({ year: 2026, month: 12 }, 1)).toEqual({ year: 2027, month: 1 });
  expect(addMonths({ year: 2026, month: 1 }, -1)).toEqual({ year: 2025, month: 12 });
  expect(monthsBetween({ year: 2026, month: 11 }, { year: 2027, month: 2 })).toBe(3);
});

test('two taps choose a range; a third, or one before the beginning, begins anew', () => {
  const begun = pickInRange(null, december(8));
  expect(begun).toEqual({ first: december(8), last: null });
  expect(pickInRange(begun, december(12))).toEqual(week(8, 12));
  // The same day twice isn't before the beginning, so it makes a range of one day.
  expect(pickInRange(begun, december(8))).toEqual(week(8, 8));
  expect(pickInRange(begun, december(7))).toEqual({ first: december(7), last: null });
  expect(pickInRange(week(8, 12), december(10))).toEqual({ first: december(10), last: null });
});

/** Each day's kind by its first letter, in capitals when it can be chosen. */
function shown(days: CalendarDays, from: number, to: number): string {
  const lookOf = looksOfDays(days);
  return Array.from({ length: to - from + 1 }, (_, index) => {
    const { kind, canBeChosen } = lookOf(addDays(december(from), index));
    // "c" stands for both chosen and current; each test uses just one of them.
    const letter = kind.charAt(0);
    return canBeChosen ? letter.toUpperCase() : letter;
  }).join('');
}

test('outside its first and last day a calendar offers nothing', () => {
  expect(shown({ first: december(3), last: december(5) }, 1, 7)).toBe('ooFFFoo');
});

test('a range marks its ends and what lies between, also across blocked days', () => {
  // The 5th is blocked but still lies between, hence the small "b".
  expect(shown({ chosen: week(3, 6), blocked: [december(5), december(8)] }, 2, 8)).toBe('FCBbCFf');
  expect(shown({ chosen: [december(3), december(4)] }, 2, 5)).toBe('FCCF');
});

test('the days that an order has already can be tapped, though the item is blocked by them', () => {
  expect(shown({ current: week(3, 4), blocked: [3, 4, 5].map(december) }, 2, 6)).toBe('FCCfF');
});

test('the band under a range is torn at the ends of weeks and months', () => {
  const lookOf = looksOfDays({ chosen: { first: december(11), last: { year: 2027, month: 1, day: 2 } } });
  const ends = (day: number) => lookOf(december(day)).band;
  expect(ends(11)).toEqual({ begins: true, ends: false });
  expect(ends(12)).toEqual({ begins: false, ends: true });
  expect(ends(13)).toEqual({ begins: true, ends: false });
  // The range goes on to 2 January, and the 31st is a Thursday: it's the month that ends the band
  // here.
  expect(ends(31)).toEqual({ begins: false, ends: true });
});
