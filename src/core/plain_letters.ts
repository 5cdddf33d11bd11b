import { convertArabicDigits } from './formatting.ts';

/**
 * A text as searches compare it: nobody types accents or capitals with care, and many leave out hamza, the dots of the
 * last letter and the marks over Arabic words. What only orders a line isn't seen.
 */
export function plainLetters(text: string): string {
  return convertArabicDigits(text)
    .normalize('NFKD')
    .replace(/[\p{M}\p{Cf}\u0640]/gu, '')
    .replaceAll('ة', 'ه')
    .replaceAll('ى', 'ي')
    .toLowerCase();
}

/** "العاب" is found in "الألعاب", and "camp" in "Camping". */
export function holdsText(text: string | null, typed: string): boolean {
  return plainLetters(text ?? '').includes(plainLetters(typed.trim()));
}
