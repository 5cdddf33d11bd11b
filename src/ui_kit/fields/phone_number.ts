import { findCountry, type Country } from '#core/country_table.ts';
import { convertArabicDigits } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

/** A typed phone number with the country that it was typed for. */
export interface PhoneNumber {
  isoCode: string;
  /** With its plus sign. */
  dialCode: string;
  /** The digits after the dial code. */
  number: string;
}

/** For the start of a form: the member's own country and number, or Saudi Arabia and none. */
export function phoneNumberOf(isoCode?: string | null, number?: string | null): PhoneNumber {
  return phoneNumberIn(phoneCountry(isoCode), number ?? '');
}

export function phoneNumberIn(country: Country, number: string): PhoneNumber {
  return { isoCode: country.isoCode, dialCode: country.dialCode, number };
}

export function phoneCountry(isoCode: string | null | undefined): Country {
  const country = findCountry(isoCode) ?? findCountry('SA');
  if (!country) throw new Error('The country table has lost Saudi Arabia.');
  return country;
}

export function validatePhoneNumber({ isoCode, number }: PhoneNumber): string | null {
  const { leastDigits, mostDigits } = phoneCountry(isoCode);
  if (number.length >= leastDigits && number.length <= mostDigits) return null;
  return pair('Invalid Mobile Number', 'رقم الهاتف غير صالح');
}

/** Here the 0 at the beginning belongs to the number. Everywhere else it is only dialled at home. */
const countriesWithFirstZero = ['BJ', 'CG', 'CI'];

/**
 * The digits that follow the dial code. A number that was pasted or filled in by the phone may bring the dial code
 * along, and many members begin with the 0 that is dialled at home: both go.
 */
export function readPhoneDigits(typed: string, country: Country): string {
  const { isoCode, dialCode, leastDigits, mostDigits } = country;
  const text = convertArabicDigits(typed);
  const digits = text.replace(/\D/g, '');
  // The plus sign of a dial code that is being typed stays until the code is whole.
  const begun = `+${digits}`;
  if (/^\D*\+/.test(text) && begun !== dialCode && dialCode.startsWith(begun)) return begun;
  const withoutHomeZero = (number: string): string =>
    countriesWithFirstZero.includes(isoCode) ? number : number.replace(/^0(?=[1-9])/, '');
  const afterDialCode = withoutHomeZero(digits.replace(new RegExp(`^(00)?${dialCode.slice(1)}`), ''));
  if (/^\D*(\+|00)/.test(text)) return afterDialCode;
  // Without its plus sign it counts as one where the digits are no number else.
  const isPartOfNumber = digits.length <= mostDigits || afterDialCode.length < leastDigits;
  return isPartOfNumber ? withoutHomeZero(digits) : afterDialCode;
}
