/*
 * Searches the source of the app and its local back end for slips in Arabic texts, then checks
 * which of two texts is told. Both searches share one list of files without tests, whose samples
 * would match.
 */
import { globSync, readFileSync } from 'node:fs';

import { afterEach, expect, test } from 'vitest';

import { applyLanguageCode, pairOrOther } from './language.ts';

const files = globSync('{src,local_backend}/**/*.{ts,tsx}', { exclude: ['**/*.test.*'] });
const findAll = (pattern: RegExp): string[] =>
  files.flatMap((file) => readFileSync(file, 'utf8').match(pattern) ?? []);

test('no line of an Arabic text can end with a lone "و": a no-break space keeps it with its word', () => {
  // With no files found, both searches would pass without having read anything.
  expect(files.length).toBeGreaterThan(500);
  expect(findAll(/(?<!\p{L})و .*/gu)).toEqual([]);
});

test('no text is without its Arabic', () => {
  // Empty, or the English again.
  const untranslated = /\bpair\(\s*(['"`])((?:\\.|(?!\1)[^\\])*)\1,\s*(['"`])(?:\2|\s*)\3/g;
  // Proves the pattern first: an empty Arabic text and a repeated English one match, a translation
  // doesn't.
  const two = `pair('Home', '') pair("Home", 'Home') pair('Home', 'الرئيسية')`;
  expect(two.match(untranslated)).toHaveLength(2);
  expect(findAll(untranslated)).toEqual([]);
});

afterEach(() => applyLanguageCode('en'));

test.each([
  ['en', 'Tent', 'خيمة', 'Tent'],
  ['ar', 'Tent', 'خيمة', 'خيمة'],
  ['ar', 'Tent', null, '\u2068Tent\u2069'],
  ['en', '', 'خيمة', '\u2068خيمة\u2069'],
  ['ar', null, '', ''],
] as const)('in "%s", "%s" and "%s" are told as "%s"', (language, english, arabic, told) => {
  applyLanguageCode(language);
  expect(pairOrOther(english, arabic)).toBe(told);
});
