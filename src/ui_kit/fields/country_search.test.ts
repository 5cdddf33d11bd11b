/*
 * Runs `searchCountries` on the app's own country table and compares the names that `countryName`
 * gives for its results. These depend on the language in force, so the ordering test asks for the
 * English order before it switches to Arabic.
 */
import { expect, test } from 'vitest';

import { applyLanguageCode } from '#core/language.ts';

import { countryName, searchCountries } from './country_search.ts';

function namesOf(typed: string): string[] {
  return searchCountries(typed).map(countryName);
}

test.each([
  ['part of a name', 'emirates', 'United Arab Emirates'],
  ['without the accents', 'turkiye', 'Türkiye'],
  ['in the other language, without hamza', 'الامارات', 'United Arab Emirates'],
  ['by dial code', '+973', 'Bahrain'],
  ['by dial code on an Arabic keyboard', '٩٧٣', 'Bahrain'],
  ['by dial code as it is dialled', '00966', 'Saudi Arabia'],
  ['by ISO code', 'qa', 'Qatar'],
  ['by its short name', 'UK', 'United Kingdom'],
  ['by its short name', 'uae', 'United Arab Emirates'],
  ['by its short name', 'USA', 'United States'],
  ['by its short name', 'KSA', 'Saudi Arabia'],
  ['by its earlier name', 'Turkey', 'Türkiye'],
  ['by its usual name', 'Ivory Coast', "Côte d'Ivoire"],
  ['by its usual name in Arabic', 'اميركا', 'United States'],
  ['by its usual name in Arabic', 'بريطانيا', 'United Kingdom'],
  ['by its own name in Arabic', 'سورية', 'Syria'],
  ['by its other spelling in Arabic', 'بنجلاديش', 'Bangladesh'],
])('a country is found %s', (_, typed, name) => {
  // Others may be found too: the letters of "UK" also begin "Ukraine". So the name only has to be
  // among the results.
  expect(namesOf(typed)).toContain(name);
});

test('Saudi Arabia leads the list, the others follow by their name in the language in force', () => {
  // Empty text is contained in any name, so the whole list comes back and only its order is
  // judged. Åland stands among the A's because the collator sorts by language, not by character
  // code.
  expect(namesOf('').slice(0, 3)).toEqual(['Saudi Arabia', 'Afghanistan', 'Åland Islands']);
  applyLanguageCode('ar');
  const [first, ...others] = namesOf('');
  expect(first).toBe('المملكة العربية السعودية');
  expect(others).toEqual(others.toSorted(new Intl.Collator('ar').compare));
});

test('a name that no country has finds none', () => {
  expect(searchCountries('Zumbalia')).toEqual([]);
});
