/*
 * Checks how typed, pasted or filled-in phone text becomes the digits after the dial code, and
 * which lengths a country accepts. Raw text goes through readPhoneDigits, directly or inside
 * phoneNumberOf, and validatePhoneNumber then judges only the length of what is left. The refusal
 * test expects English before it switches to Arabic, so it depends on the language in force when
 * it starts.
 */
import { expect, test } from 'vitest';

import { applyLanguageCode } from '#core/language.ts';

import { phoneCountry, phoneNumberOf, readPhoneDigits, validatePhoneNumber } from './phone_number.ts';

test.each([
  ['SA', '55123456', false],
  ['SA', '551234567', true],
  ['SA', '5512345678', false],
  ['SA', '0551234567', true],
  ['SA', '966551234567', true],
  ['BH', '36001234', true],
  ['BH', '551234567', false],
  ['AT', '6641234', true],
  ['AT', '6641234567890', true],
  ['SA', '', false],
])('a number of %s that reads %s: valid is %s', (isoCode, number, isValid) => {
  // A home zero or dial code is gone before the length is judged: 0551234567 and 966551234567 both
  // leave nine digits and pass.
  expect(validatePhoneNumber(phoneNumberOf(isoCode, number)) === null).toBe(isValid);
});

test('a wrong number is refused in the language in force', () => {
  const short = phoneNumberOf('SA', '5');
  expect(validatePhoneNumber(short)).toBe('Invalid Mobile Number');
  // The text is picked at each call, so the same PhoneNumber object now gets the Arabic one.
  applyLanguageCode('ar');
  expect(validatePhoneNumber(short)).toBe('رقم الهاتف غير صالح');
});

test.each([
  ['typed on an Arabic keyboard', 'SA', '٥٥١٢٣٤٥٦٧', '551234567'],
  ['with blanks and dashes', 'SA', '55 123-4567', '551234567'],
  ['as dialled at home', 'SA', '0551234567', '551234567'],
  ['as dialled at home that lacks a digit', 'SA', '050123456', '50123456'],
  ['as dialled at home, in a country of longer numbers', 'ID', '0812345678', '812345678'],
  ['whose dial code is being typed', 'SA', '0096', '0096'],
  ['pasted with plus and dial code', 'SA', '+966 55 123 4567', '551234567'],
  ['with plus and dial code, in a country of numbers of any length', 'AT', '+43 664 1234567', '6641234567'],
  ['pasted with 00 and dial code', 'SA', '00966551234567', '551234567'],
  ['filled in with the dial code alone', 'SA', '966501234567', '501234567'],
  ['that begins like its dial code', 'IN', '9198765432', '9198765432'],
  ['pasted with dial code and home zero', 'SA', '+966 (0) 55 123 4567', '551234567'],
  ['pasted with dial code, in a country of longer numbers', 'DE', '+49 1512 3456789', '15123456789'],
  ['of a country whose numbers begin with a zero', 'CI', '0701234567', '0701234567'],
  ['too long stays as typed, to be refused', 'SA', '5512345678', '5512345678'],
  ['with another dial code stays whole', 'SA', '+20 100 123 4567', '201001234567'],
])('a number %s', (_, isoCode, typed, digits) => {
  const country = phoneCountry(isoCode);
  expect(readPhoneDigits(typed, country)).toBe(digits);
  // Typed by hand, the field has read what comes before each key.
  const read = typed.split('').reduce((before, key) => readPhoneDigits(before + key, country), '');
  // 966501234567 stays whole up to its eleventh key, since without 966 only eight digits would
  // remain; the twelfth leaves nine, and the dial code goes.
  expect(read).toBe(digits);
});

test('an unknown country counts as Saudi Arabia', () => {
  // A null number is read as empty text, so a new form starts without digits.
  expect(phoneNumberOf('', null)).toEqual({ isoCode: 'SA', dialCode: '+966', number: '' });
  expect(phoneNumberOf('ae', '501234567')).toMatchObject({ isoCode: 'AE', dialCode: '+971' });
});
