import { convertArabicDigits } from '#core/formatting.ts';

const longestIban = 34;
const longestSwift = 11;

function lettersAndDigits(typed: string): string {
  return convertArabicDigits(typed)
    .replaceAll(/[^a-z0-9]/gi, '')
    .toUpperCase();
}

/** In groups of four, as banks write it. */
export function formatIban(typed: string): string {
  return lettersAndDigits(typed)
    .slice(0, longestIban)
    .replaceAll(/(.{4})(?=.)/g, '$1 ');
}

export function formatSwift(typed: string): string {
  return lettersAndDigits(typed).slice(0, longestSwift);
}

/** Four letters for the bank, two for its country, then its place and perhaps its branch. */
export function isSwift(text: string): boolean {
  return /^[A-Z]{6}[A-Z0-9]{2}([A-Z0-9]{3})?$/.test(lettersAndDigits(text));
}

/** Check digits find nearly every slip: with them at the end and letters as 10 to 35, the number leaves 1 over 97. */
export function isIban(text: string): boolean {
  const iban = lettersAndDigits(text);
  if (!/^[A-Z]{2}\d{2}[A-Z0-9]{11,30}$/.test(iban)) return false;
  const digits = `${iban.slice(4)}${iban.slice(0, 4)}`.replaceAll(/[A-Z]/g, (letter) =>
    String(Number.parseInt(letter, 36)),
  );
  return BigInt(digits) % 97n === 1n;
}
