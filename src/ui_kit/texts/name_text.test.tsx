/*
 * Renders NameText and TextWithNames to static markup and compares strings, to check which words
 * are kept together and which turn bold.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';

import { NameText } from './NameText.tsx';
import { TextWithNames } from './TextWithNames.tsx';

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
  // Each span becomes a pair of angle brackets, whatever its attributes, so an expected value
  // without them means that nothing was wrapped.
  expect(markup.replaceAll(/<span[^>]*>/g, '<').replaceAll('</span>', '>')).toBe(parts);
});

test('a name in a sentence stands bold, and keeps its own parentheses', () => {
  // The marks decide, not the parentheses: "(red)" stands within them and turns bold, "(almost)"
  // doesn't.
  const sentence = 'Your request for \u2068Tent (red)\u2069 is (almost) there.';
  expect(renderToStaticMarkup(<TextWithNames>{sentence}</TextWithNames>)).toBe(
    'Your request for <b dir="auto">\u2068Tent (red)\u2069</b> is (almost) there.',
  );
});
