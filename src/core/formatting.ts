import { pair } from './language.ts';
import { readPlainDate, twoDigits, type PlainDate } from './plain_date.ts';

const arabicDigits = /[\u0660-\u0669\u06F0-\u06F9]/g;

/** Arabic-Indic and Persian digits become ASCII digits; the length of the text stays. */
export function convertArabicDigits(text: string): string {
  // Both blocks start at a code that ends in 0.
  return text.replace(arabicDigits, (digit) => String(digit.charCodeAt(0) & 0xf));
}

/** Drops the fraction, except where the number rounded to this many digits is already the next whole one. */
export function toWholeAmount(number: number, digits: number): number {
  const rounded = Number(number.toFixed(digits));
  return Number.isFinite(rounded) ? Math.trunc(rounded) + 0 : 0;
}

/** 1234567.8 gives "1,234,567". */
export function formatThousands(number: number): string {
  return String(Math.trunc(number)).replace(/\B(?=(\d{3})+$)/g, ',');
}

/** For ratings: 4 gives "4.0" and 4.25 gives "4.3". */
export function roundToOneDecimal(number: number): string {
  return number.toFixed(1);
}

/** Without a count of digits a whole number has none and any other has two. */
export function formatProgressLabel(number: number, digits?: number): string {
  return number.toFixed(digits ?? (Number.isInteger(number) ? 0 : 2));
}

// Own names: the browser's English calendar shortens to "Sept", its Arabic one writes Arabic digits.
const englishMonths =
  'January February March April May June July August September October November December'.split(' ');
const arabicMonths = 'يناير فبراير مارس أبريل مايو يونيو يوليو أغسطس سبتمبر أكتوبر نوفمبر ديسمبر'.split(' ');

/** January is 1. */
export function monthName(month: number): string {
  return pair(englishMonths[month - 1] ?? '', arabicMonths[month - 1] ?? '');
}

/** "5 Mar 2024", in Arabic "5 مارس 2024". */
export function formatDateForLanguage(date: PlainDate): string {
  const { year, month, day } = date;
  return pair(`${day} ${englishMonths[month - 1]?.slice(0, 3)} ${year}`, arabicDate(date));
}

/**
 * A day, or an ISO 8601 text that keeps the day that is written there: `readDayOfMoment` turns a moment into the
 * member's own day first.
 */
type GivenDate = PlainDate | string | null | undefined;

function dateOf(given: GivenDate): PlainDate | null | undefined {
  return typeof given === 'string' ? readPlainDate(given) : given;
}

/** A date as the app's language writes it; empty when there is none. */
export function formatDateString(given: GivenDate): string {
  const date = dateOf(given);
  return date ? formatDateForLanguage(date) : '';
}

/** "5 March 2024", in Arabic "5 مارس 2024"; empty when there is no date. */
export function formatDisplayDate(given: GivenDate): string {
  const date = dateOf(given);
  if (!date) return '';
  return pair(`${date.day} ${englishMonths[date.month - 1]} ${date.year}`, arabicDate(date));
}

/** "9:00 AM", in both languages. */
export function formatTimeOfDay(hour: number, minute: number): string {
  const halfOfDay = hour % 24 < 12 ? 'AM' : 'PM';
  return `${hour % 12 || 12}:${twoDigits(minute)} ${halfOfDay}`;
}

/** "5 مارس 2024" in either language; empty when the text holds no date. */
export function formatArabicMonthDate(text: string | null | undefined): string {
  const date = readPlainDate(text);
  return date ? arabicDate(date) : '';
}

function arabicDate({ year, month, day }: PlainDate): string {
  return `${day} ${arabicMonths[month - 1]} ${year}`;
}

/** "05.03.2024"; empty when there is no date. */
export function formatShortDate(given: GivenDate): string {
  const date = dateOf(given);
  return date ? `${twoDigits(date.day)}.${twoDigits(date.month)}.${date.year}` : '';
}

/** No line ends between a number and its unit: "3 days, 276 SAR". */
export const withUnits = (text: string): string => text.replaceAll(/(\d) /g, '$1\u00A0');
