/*
 * Checks which digits in Arabic text are set from left to right. For easy reading, < and > stand
 * for the bdo tags: phone numbers get them, while amounts, a 19-digit order number and clock times
 * stay bare.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';

import { MessageWords } from './MessageWords.tsx';

test.each([
  ['رقمي +966 50 123 4567 إن احتجت', 'رقمي <+966 50 123 4567> إن احتجت'],
  ['0501234567، أو 011 234 5678', '<0501234567>، أو <011 234 5678>'],
  ['جوالي ٠٥٠ ١٢٣ ٤٥٦٧ للتواصل', 'جوالي <٠٥٠ ١٢٣ ٤٥٦٧> للتواصل'],
  ['بين 100 200 300 و400 ريال', 'بين 100 200 300 و400 ريال'],
  ['الطلب 0012345678901234567', 'الطلب 0012345678901234567'],
  ['06:30 أو 07:30', '06:30 أو 07:30'],
])('of "%s" only phone numbers read from left to right', (message, parts) => {
  const markup = renderToStaticMarkup(<MessageWords>{message}</MessageWords>);
  expect(markup.replaceAll('<bdo dir="ltr">', '<').replaceAll('</bdo>', '>')).toBe(parts);
});
