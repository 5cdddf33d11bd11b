const sameLetters: Readonly<Record<string, string>> = { أ: 'ا', إ: 'ا', آ: 'ا', ة: 'ه', ى: 'ي' };

/**
 * What a search looks through: small letters, one blank before each word, and Arabic as people type it, without marks
 * and with one letter for those that are mixed up.
 */
export function searchable(value: string): string {
  const words = value
    .toLowerCase()
    .replace(/[\u064b-\u0652\u0640]/g, '')
    .replace(/[أإآةى]/g, (letter) => sameLetters[letter] ?? letter)
    .match(/[\p{L}\p{N}]+/gu);
  return ` ${words?.join(' ') ?? ''}`;
}

/**
 * The words of a keyword, each to be found in a searchable text. "car" finds "carpet" but not "scarf"; an Arabic word is
 * found behind its article and other letters that are written together with it.
 */
export function keywordsIn(typed: string): string[] {
  const words = searchable(typed).split(' ').filter(Boolean);
  return words.map((word) => (/^[a-z\d]/.test(word) ? ` ${word}` : word.replace(/^ال(?=..)/, '')));
}
