import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';

import { NameText } from './NameText.tsx';

test.each([
  ['Noura O', '<Noura O>'],
  ['Noura Al-Otaibi', 'Noura <Al-Otaibi>'],
  [
    'camera: 11\u2009–\u200913 February, 17:00 – 20:00.',
    'camera: <11\u2009–\u200913> February, <17:00 – 20:00.>',
  ],
  ['28 January – 3 February', '28 January – 3 February'],
])('no line ends within the marked parts of "%s"', (words, parts) => {
  const markup = renderToStaticMarkup(<NameText>{words}</NameText>);
  expect(markup.replaceAll(/<span[^>]*>/g, '<').replaceAll('</span>', '>')).toBe(parts);
});
