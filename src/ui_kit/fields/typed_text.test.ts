/*
 * Checks what typed email addresses and amounts become: addresses lose invisible characters and
 * get Latin digits, amounts end as whole numbers.
 */
import { expect, test } from 'vitest';

import { formatAddressText, formatAmountText, readWholeNumber } from './typed_text.ts';

test.each([
  ['with the blank that a keyboard adds', 'sara@mail.example '],
  ['copied out of Arabic text', '\u200f\u202asara@mail.example\u202c'],
])('an email address %s is taken', (_, typed) => {
  expect(formatAddressText(typed)).toBe('sara@mail.example');
});

test('an email address has the digits that mails are sent to', () => {
  expect(formatAddressText('sara٢٠@mail.example')).toBe('sara20@mail.example');
});

test.each([
  ['1200', '1200'],
  ['12.50', '12'],
  ['12,50', '12'],
  ['12,5', '12'],
  ['.50', ''],
  ['0.50', '0'],
  ['1,200', '1200'],
  ['1,200.50', '1200'],
  ['1,200,000', '1200000'],
  ['١٢٫٥٠', '12'],
  ['١٬٢٠٠', '1200'],
  ['١٢،٥٠', '12'],
  ['', ''],
  ['00', '0'],
  ['0120', '120'],
  ['12345678', '1234567'],
])('"%s" is the amount %s', (typed, amount) => {
  // Formatting keeps the separators, because reading needs them: the comma in 1,200 stands before
  // exactly three digits and goes, while the one in 12,50 ends the number.
  expect(readWholeNumber(formatAmountText(typed), 7)).toBe(amount);
});
