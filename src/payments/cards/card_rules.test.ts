/*
 * Checks the rules for card fields with tables of inputs: which brand a number's beginning stands
 * for, how typed text is formatted, and which message a field gets. Most rows sit at a border,
 * where one more digit or month changes the result.
 */
import { expect, test } from 'vitest';

import {
  detectCardBrand,
  formatCardNumber,
  formatExpiryInput,
  validateCardNumber,
  validateCvv,
  validateExpiryDate,
  type CardType,
} from './card_rules.ts';

// The pairs 2221/2220 and 2720/2721 mark both ends of a Master range. An unknown beginning is
// 'Others' up to eight digits and 'Invalid' from the ninth.
test.each<[digits: string, brand: CardType]>([
  ['4', 'Visa'],
  ['5105105105105100', 'Master'],
  ['5610', 'Others'],
  ['2221', 'Master'],
  ['2220', 'Others'],
  ['2720', 'Master'],
  ['2721', 'Others'],
  ['27211234', 'Others'],
  ['272112345', 'Invalid'],
  ['341234567890123', 'AmericanExpress'],
  ['6011', 'Discover'],
  ['36', 'DinersClub'],
  ['3528', 'Jcb'],
  ['', 'Others'],
])('a card that begins with %j is of the brand %s', (digits, brand) => {
  expect(detectCardBrand(digits)).toBe(brand);
});

// "12/202" stays whole because its year may still become 2027, while "12/275" is cut to "12/27".
// In "٣٢٩" no month begins with 3 and goes on with 2, so a zero is put before it: "03/29".
test.each([
  [formatCardNumber, '4242-4242 42424242', '4242 4242 4242 4242'],
  [formatCardNumber, '٤٢٤٢٤', '4242 4'],
  [formatCardNumber, '42424242424242424242', '4242 4242 4242 4242 424'],
  [formatExpiryInput, '12', '12'],
  [formatExpiryInput, '123', '12/3'],
  [formatExpiryInput, '۱۲۲۷', '12/27'],
  [formatExpiryInput, '12/2027', '12/27'],
  [formatExpiryInput, '12/', '12'],
  [formatExpiryInput, '12/275', '12/27'],
  [formatExpiryInput, '12/202', '12/202'],
  [formatExpiryInput, '122029', '12/29'],
  [formatExpiryInput, '1/', '01'],
  [formatExpiryInput, '1/29', '01/29'],
  [formatExpiryInput, '3/2029', '03/29'],
  [formatExpiryInput, '٣٢٩', '03/29'],
])('%o makes of %j what is on the card: %j', (format, typed, formatted) => {
  expect(format(typed)).toBe(formatted);
});

/**
 * The last day of November: "11/26" is refused even so, as no month is left, and "12/26" has one.
 */
const now = { today: { year: 2026, month: 11, day: 30 }, hour: 9 };

test.each([
  [validateCardNumber, '4242 4242 4242 4242', null],
  [validateCardNumber, '341234567890123', 'Card is invalid'],
  [validateCardNumber, '', 'This field is required'],
  [validateCvv, '012', null],
  [validateCvv, '12', 'CVV is invalid'],
  [validateExpiryDate, '12/26', null],
  [validateExpiryDate, '01/27', null],
  [validateExpiryDate, '11/26', 'Card has expired'],
  [validateExpiryDate, '12/25', 'Card has expired'],
  [validateExpiryDate, '12', 'Expiry year is invalid'],
  [validateExpiryDate, '12/202', 'Expiry year is invalid'],
  [validateExpiryDate, '13/30', 'Expiry month is invalid'],
  [validateExpiryDate, '00/30', 'Expiry month is invalid'],
])('%o says to %j: %j', (validate, text, message) => {
  expect(validate(text, now)).toBe(message);
});
