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

/** For the start of a form: the member's own country and number, however it was kept, or Saudi Arabia and none. */
export function phoneNumberOf(isoCode?: string | null, number?: string | null): PhoneNumber {
  const country = phoneCountry(isoCode);
  return phoneNumberIn(country, readPhoneDigits(number ?? '', country));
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

/** Where the 0 at the beginning belongs to the number. Everywhere else it is only dialled at home. */
const countriesWithFirstZero = ['BJ', 'CG', 'CI'];

/**
 * The digits that follow the dial code. A number that was pasted or filled in by the phone may bring the dial code
 * along, and many members begin with the 0 that is dialled at home: both go.
 */
export function readPhoneDigits(typed: string, country: Country): string {
  const { isoCode, dialCode, leastDigits, mostDigits } = country;
  const text = convertArabicDigits(typed).replace(/[^\d+]/g, '');
  // The plus sign stays until the dial code after it is whole.
  if (text.startsWith('+') && text !== dialCode && dialCode.startsWith(text)) return text;

  const digits = text.replaceAll('+', '');
  const afterDialCode = digits.replace(new RegExp(`^(00)?${dialCode.slice(1)}`), '');
  // Without its plus sign it counts as one where the digits are no number else.
  const isNoNumberElse = digits.length > mostDigits && afterDialCode.length >= leastDigits;
  const number = /^(\+|00)/.test(text) || isNoNumberElse ? afterDialCode : digits;
  return countriesWithFirstZero.includes(isoCode) ? number : number.replace(/^0(?=[1-9])/, '');
}
