/*
 * Checks that searching overlooks capitals, outer spaces, hamza, variants of last letters, the
 * stretching stroke and the kind of digits.
 */
import { expect, test } from 'vitest';

import { holdsText } from './plain_letters.ts';

test.each([
  ['Camping', 'camp'],
  ['Camping', 'Camp '],
  ['ألعاب', 'العاب'],
  ['أزياء', 'ازياء'],
  ['إلكترونيات', 'الكترونيات'],
  ['خيمة عائلية', 'خيمه'],
  ['مقهى', 'مقهي'],
  ['آلات', 'الات'],
  ['خيمة لـ 20', 'ل ٢٠'],
])('"%s" is found by "%s"', (text, typed) => {
  expect(holdsText(text, typed)).toBe(true);
});
