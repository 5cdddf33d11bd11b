/*
 * Runs one table of field types, texts and expected messages through `validateField`, then checks
 * the language of the messages. The rows expect English, so the test that switches to Arabic comes
 * after them.
 */
import { expect, test } from 'vitest';

import { applyLanguageCode } from './language.ts';
import { validateField, type ValidatorType } from './validators.ts';

const shortPassword = 'Please enter a password of minimum 8 characters long';
const wrongMail = 'Please enter a valid email address';

/**
 * Many rows stand on both sides of a limit. The long addresses have 2 + 250 + 2 = 254 characters,
 * which pass, and 255, which don't; the part before the "@" may have 64. "   tents   " has 11
 * characters but 5 once trimmed, too few for a description, while "ten chairs" has exactly the 10
 * it needs.
 */
const cases: [ValidatorType | undefined, string | undefined, string | null][] = [
  [undefined, '', null],
  ['email', undefined, 'Please enter your email address'],
  ['email', 'sara@example.com', null],
  ['email', 'sara.al-harbi+rent@mail.example.co', null],
  ['email', 'سارة@مثال.السعودية', null],
  ['email', '"sara harbi"@example.com', null],
  ['email', 'sara@[192.168.0.1]', null],
  ['email', ' sara@example.com', wrongMail],
  ['email', 'sara..h@example.com', wrongMail],
  ['email', 'sara@example', wrongMail],
  ['email', 'sara@example.123', wrongMail],
  ['email', 'sara@-example.com', wrongMail],
  ['email', 'sara.example.com', wrongMail],
  ['email', `${'s'.repeat(64)}@example.com`, null],
  ['email', `${'s'.repeat(65)}@example.com`, wrongMail],
  ['email', `s@${'a.'.repeat(125)}co`, null],
  ['email', `s@${'a.'.repeat(125)}com`, wrongMail],
  ['password', '', 'Please enter a password'],
  ['password', '1234567', shortPassword],
  ['password', '12345678', null],
  ['password2', '12345', shortPassword],
  ['password2', '123456', null],
  ['name', '   ', 'Please enter a name'],
  ['name', 'Y', null],
  ['name', 'طه', null],
  ['companyName', '', 'Please enter a name'],
  ['companyName', ' A ', 'The name is too short'],
  ['companyName', '3M', null],
  ['vat', '', 'Please enter a VAT number'],
  ['vat', '12', 'The number is too short'],
  ['vat', '123', null],
  ['itemName', '', 'Please give your item a name'],
  ['itemName', '   ', 'Title is too short'],
  ['itemName', 'Pan', null],
  ['itemDesc', '', 'Please enter the item description'],
  ['itemDesc', '   tents   ', 'Description is too short'],
  ['itemDesc', 'ten chairs', null],
  ['validNumber', '', 'Please enter a valid number'],
  ['validNumber', '0.5', 'Please enter a valid number'],
  ['validNumber', '0x10', 'Please enter a valid number'],
  ['validNumber', ' 1.5 ', null],
  ['rangeFee', '', 'Please enter a fee'],
  ['rangeFee', '0.0', 'Please enter a fee that is not 0'],
  ['rangeFee', '0.00', null],
  ['securityDeposit', '', 'Please enter a number'],
  ['securityDeposit', '0000000', 'Please enter a valid number'],
  ['securityDeposit', '12a', 'Please enter a valid number'],
  ['securityDeposit', '1234567', 'Maximum allowed digits is 6'],
  ['securityDeposit', '123456', null],
];

test.each(cases)('%s field with "%s": %s', (type, text, message) => {
  expect(validateField(type, text)).toBe(message);
});

test('every message but the one for fees follows the language', () => {
  applyLanguageCode('ar');
  // The types come from the table, so a new one is checked here as soon as it has a row.
  const types = new Set(cases.map(([type]) => type));
  for (const type of types) {
    // An empty text gets a message from every type. Without a type there is null, which counts as
    // not Arabic.
    const isArabic = /[\u0600-\u06FF]/.test(validateField(type, '') ?? '');
    expect(isArabic, type).toBe(type !== undefined && type !== 'rangeFee');
  }
});
