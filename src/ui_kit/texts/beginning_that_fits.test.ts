/*
 * Checks where beginningThatFits cuts, with a limit on the string's length in place of a measured
 * height.
 */
import { expect, test } from 'vitest';

import { beginningThatFits } from './beginning_that_fits.ts';

const atMost =
  (length: number) =>
  (beginning: string): boolean =>
    beginning.length <= length;

// A limit of 16 falls within "and", so the cut goes back to the blank before it; at 17 the word is
// complete. One family emoji has a length of 8, so a limit of 10 keeps just one.
test.each([
  ['a text that fits stays whole', 'Two lenses.', 11, 'Two lenses.'],
  ['between words', 'Two batteries and a charger', 16, 'Two batteries'],
  ['not shorter than it must be', 'Two batteries and a charger', 17, 'Two batteries and'],
  ['without the comma at the end', 'Two batteries, a charger', 15, 'Two batteries'],
  ['Arabic, without its comma', 'بطاريتان، وشاحن', 10, 'بطاريتان'],
  ['inside a word that has no end', `${'x'.repeat(40)} end`, 30, 'x'.repeat(30)],
  ['never inside a character', '👩‍👩‍👧👩‍👩‍👧', 10, '👩‍👩‍👧'],
  ['nothing fits', 'Tent', 0, ''],
])('%s', (_, text, length, cut) => {
  expect(beginningThatFits(text, atMost(length))).toBe(cut);
});
