import { convertArabicDigits } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { monthsUntilExpiry, splitExpiryDate } from '#orders/payment/card_expiry.ts';

export type CardType =
  | 'Master'
  | 'Visa'
  | 'AmericanExpress'
  | 'Discover'
  | 'DinersClub'
  | 'Jcb'
  /** Too few digits to tell, or a house that isn't known here. */
  | 'Others'
  | 'Invalid';

/** The first that matches the number's beginning decides. */
const beginnings: readonly (readonly [RegExp, CardType])[] = [
  [/^(5[1-5]|222[1-9]|22[3-9]\d|2[3-6]\d{2}|27[01]\d|2720)/, 'Master'],
  [/^4/, 'Visa'],
  [/^3[47]/, 'AmericanExpress'],
  [/^(6[45]|6011)/, 'Discover'],
  [/^(30[0-5]|3[89]|36|3095)/, 'DinersClub'],
  [/^(352[89]|35[3-8]\d)/, 'Jcb'],
];

export function detectCardBrand(digits: string): CardType {
  const known = beginnings.find(([beginning]) => beginning.test(digits));
  return known?.[1] ?? (digits.length > 8 ? 'Invalid' : 'Others');
}

export function digitsOnly(text: string): string {
  return convertArabicDigits(text).replaceAll(/[^0-9]/g, '');
}

const longestNumber = 19;
const longestCvv = 4;

/** In groups of four, as on the card. */
export function formatCardNumber(typed: string): string {
  return digitsOnly(typed)
    .slice(0, longestNumber)
    .replaceAll(/(\d{4})(?=\d)/g, '$1 ');
}

/** "1227" gives "12/27", and so do "12/2027" and what a device fills in; "3/27" gives "03/27". */
export function formatExpiryInput(typed: string): string {
  const digits = digitsOnly(typed);
  const isShortMonth = /^\D*\d\D/.test(convertArabicDigits(typed)) || /^[2-9]\d/.test(digits);
  const [, month = '', year = ''] = /^(\d{0,2})(\d*)$/.exec(isShortMonth ? `0${digits}` : digits) ?? [];
  if (year === '') return month;
  // "12/2027" becomes "12/27" with its last digit. Until then "12/202" stays.
  if (/^20\d$/.test(year)) return `${month}/${year}`;
  return `${month}/${year.replace(/^20(?=\d\d)/, '').slice(0, 2)}`;
}

export function formatCvv(typed: string): string {
  return digitsOnly(typed).slice(0, longestCvv);
}

// The message to show under a field, or null when its text is valid.

export function validateRequired(text: string): string | null {
  return text === '' ? pair('This field is required', 'هذا الحقل مطلوب') : null;
}

export function validateCardNumber(text: string): string | null {
  if (text === '') return validateRequired(text);
  return digitsOnly(text).length === 16 ? null : pair('Card is invalid', 'رقم البطاقة غير صالح');
}

export function validateCvv(text: string): string | null {
  if (text === '') return validateRequired(text);
  return text.length === 3 || text.length === 4 ? null : pair('CVV is invalid', 'رمز CVV غير صالح');
}

/** A card that expires this month is refused: it would be gone before most rentals end. */
export function validateExpiryDate(text: string, now = marketTime()): string | null {
  if (text === '') return validateRequired(text);
  const { month, year } = splitExpiryDate(text);
  if (!(month >= 1 && month <= 12)) return pair('Expiry month is invalid', 'شهر الانتهاء غير صالح');
  if (Number.isNaN(year)) return pair('Expiry year is invalid', 'سنة الانتهاء غير صالحة');
  return monthsUntilExpiry(text, now) > 0 ? null : pair('Card has expired', 'انتهت صلاحية البطاقة');
}
