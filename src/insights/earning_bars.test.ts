/*
 * These tests pin how earningBars turns the back end's numbers into labelled bars: months are
 * filled up to twelve and put in order, while years pass through unchanged.
 */
import { expect, test } from 'vitest';

import { applyLanguageCode } from '#core/language.ts';

import { earningBars } from './earning_bars.ts';

test('a year has twelve months, however many of them the back end tells', () => {
  // None of these names its month, so each takes its place in the list: 80 is second and becomes
  // FEB.
  const numbers = [null, 80, 100].map((amount) => ({ amount, entity: null }));
  const bars = earningBars(numbers, 'month');
  expect(bars).toHaveLength(12);
  expect(bars.slice(0, 4)).toEqual([
    { label: 'JAN', amount: 0 },
    { label: 'FEB', amount: 80 },
    { label: 'MAR', amount: 100 },
    { label: 'APR', amount: 0 },
  ]);
  applyLanguageCode('ar');
  expect(earningBars(numbers, 'month')[11]?.label).toBe('12');
});

test.each([0, 1])('the last twelve months end with the present one, counted from %i', (january) => {
  // Counted from 0, February comes as '1' and January as '0'; that '0' is what gives the counting
  // away.
  const numbers = [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 1].map((month) => ({
    amount: month * 10,
    entity: String(month - 1 + january),
  }));
  const bars = earningBars(numbers, 'month');
  expect(bars.map(({ label }) => label).join(' ')).toBe('FEB MAR APR MAY JUN JUL AUG SEP OCT NOV DEC JAN');
  expect(bars.at(-1)?.amount).toBe(10);
});

test('years stand as they come', () => {
  const numbers = [
    { amount: 5, entity: '2025' },
    { amount: null, entity: null },
  ];
  expect(earningBars(numbers, 'year')).toEqual([
    { label: '2025', amount: 5 },
    { label: '0', amount: 0 },
  ]);
});
