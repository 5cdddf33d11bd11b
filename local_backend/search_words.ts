import { plainLetters } from '#core/plain_letters.ts';

import { refuse } from './refusal.ts';

/** What Arabic writes together with a word: the article, and what stands before it. */
const beginning = /^[وف]?(?:ال(?=..)|(?:[بك]ال|لل)(?=...))/;

const wordsIn = (text: string): string[] => plainLetters(text).match(/[\p{L}\p{N}]+/gu) ?? [];

/** Each of the words with the one after it: some write "wheel chair" or "Al Otaibi" in one word. */
const joinedPairs = (words: readonly string[]): string[] =>
  words.slice(1).map((word, index) => `${words[index] ?? ''}${word}`);

const between = (words: readonly string[]): string => (words.length > 0 ? ` ${words.join(' ')} ` : ' ');

/** What a search looks through: plain letters, a blank around each word, Arabic words with and without their article. */
export function searchable(text: string): string {
  return between(
    wordsIn(text).flatMap((word) => {
      const bare = word.replace(beginning, '');
      return bare === word ? [word] : [word, bare];
    }),
  );
}

/** What a search looks through in a name, which is also found by two of its words in one. */
export function searchableName(name: string): string {
  return `${searchable(name)}${between(joinedPairs(wordsIn(name))).slice(1)}`;
}

const mostWords = 30;

/**
 * For each word of a keyword what it may look like in a searchable text, which has to hold one of them. "car" finds
 * "carpet" but not "scarf".
 */
export function keywordsIn(typed: string): string[][] {
  const keywords = formsOfWords(typed);
  if (keywords.length > mostWords) refuse('Please search for fewer words.', 'يرجى البحث بكلمات أقل.');
  return keywords;
}

/** `keywordsIn` for a text of any length, which isn't one that a member searches for. */
export function formsOfWords(text: string): string[][] {
  const words = wordsIn(text);
  const pairs = joinedPairs(words);
  return words.map((word, index) => [
    ...(/[a-z\d]/.test(word) ? latinForms(word) : arabicForms(word)),
    ...[pairs[index - 1], pairs[index]].flatMap((pair) => (pair ? [` ${pair}`] : [])),
  ]);
}

/** "drills" are called "drill", "lenses" "lens" and "batteries" "battery". */
function latinForms(word: string): string[] {
  if (word.length < 4 || !/[^s]s$/.test(word)) return [` ${word}`];
  const singulars = [word.replace(/s$/, ''), word.replace(/es$/, ' '), word.replace(/ies$/, 'y')];
  return [word, ...singulars.filter((each) => !each.endsWith('s'))].map((each) => ` ${each}`);
}

/** A word with its article is a whole one: "الرياض" is no beginning of "رياضة". Others may go on. */
function arabicForms(word: string): string[] {
  const bare = word.replace(beginning, '');
  const plural = /^(...+)ات$/.exec(bare)?.[1];
  if (plural) return [` ${plural}`];
  if (bare !== word) return [word, bare].flatMap((each) => ['', 'ت', 'ات'].map((end) => ` ${each}${end} `));
  return ['', 'و', 'ب', 'ل'].map((before) => ` ${before}${word}`);
}

/** Whether a searchable text has each word of the keyword. */
export function holdsWords(searched: string, keywords: readonly (readonly string[])[]): boolean {
  return keywords.every((forms) => forms.some((form) => searched.includes(form)));
}
