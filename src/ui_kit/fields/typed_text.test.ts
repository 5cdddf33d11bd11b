import { expect, test } from 'vitest';

import { formatAddressText } from './typed_text.ts';

test.each([
  ['with the blank that a keyboard adds', 'sara@mail.example '],
  ['copied out of Arabic text', '\u200f\u202asara@mail.example\u202c'],
])('an e-mail address %s is taken', (_, typed) => {
  expect(formatAddressText(typed)).toBe('sara@mail.example');
});
