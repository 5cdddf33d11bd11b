/*
 * Checks the English and Arabic wording of counts, both with the number and for the unit alone.
 */
import { expect, test } from 'vitest';

import { counted, unitOf } from './counted_words.ts';

// Arabic goes by the last two digits: 1103 ends in 03 and takes the form for three to ten. For 100
// the word lists no form, so it falls back to the singular.
test.for([
  [0, '0 days', '0 يوم'],
  [1, '1 day', 'يوم واحد'],
  [2, '2 days', 'يومان'],
  [3, '3 days', '3 أيام'],
  [10, '10 days', '10 أيام'],
  [10.75, '10 days', '10 أيام'],
  [11, '11 days', '11 يوماً'],
  [100, '100 days', '100 يوم'],
  [1103, '1,103 days', '1,103 أيام'],
] as const)('%i is written "%s"', ([count, ...texts]) => {
  expect(counted(count, 'day')).toEqual(texts);
});

test('feminine words are one in their own way, and a capital is kept', () => {
  expect(counted(1, 'Hour')).toEqual(['1 Hour', 'ساعة واحدة']);
  expect(counted(34, 'Time')).toEqual(['34 Times', '34 مرة']);
});

// This word has no form for eleven on, so 11 takes the singular.
test('two days of work are two of a kind', () => {
  expect([1, 2, 3, 11].map((count) => counted(count, 'business day')[1])).toEqual([
    'يوم عمل واحد',
    'يومي عمل',
    '3 أيام عمل',
    '11 يوم عمل',
  ]);
});

test('a unit stands beside its number', () => {
  expect([1.5, 2, 5, 14].map((count) => unitOf(count, 'Day').join(' '))).toEqual([
    'Day يوم',
    'Days يوم',
    'Days أيام',
    'Days يوماً',
  ]);
});
