/*
 * Pins the exact texts that numbers, times and dates become in English and Arabic. The tests call
 * the formatters directly, and the month and date texts follow one shared language setting. A test
 * that needs Arabic switches to it after its English checks, so English must be in force when each
 * test or row begins.
 */
import { expect, test } from 'vitest';

import { amountText } from './amount_text.ts';
import {
  convertArabicDigits,
  formatArabicMonthDate,
  formatDateString,
  formatDisplayDate,
  formatProgressLabel,
  formatShortDate,
  formatThousands,
  formatTimeOfDay,
  monthName,
  toWholeAmount,
} from './formatting.ts';
import { applyLanguageCode } from './language.ts';

// The digit's value is the low four bits of its code: ٣ is U+0663 and gives 3. The decimal sign ٫
// lies outside both digit ranges and stays.
test('digits typed in Arabic or Persian become ASCII digits, all else stays', () => {
  expect(convertArabicDigits('٣٤٥ ۳۴۵ 12a ٫٠۰٩۹')).toBe('345 345 12a ٫0099');
});

test.each([
  [99.96, 1, 100],
  [99.94, 1, 99],
  [12.95, 1, 12], // as a double it lies just below
  [-0.96, 1, -1],
  [-0.2, 1, 0],
  [5, 2, 5],
  [Number.NaN, 1, 0],
])('the whole amount of %d with %d digits is %d', (number, digits, whole) => {
  // Rounding comes before cutting: 99.96 becomes 100.0 and then 100, 99.94 becomes 99.9 and then
  // 99. `toBe` tells -0 from 0, so -0.2 also needs the `+ 0`.
  expect(toWholeAmount(number, digits)).toBe(whole);
});

test('an amount of money loses no riyal to how computers add', () => {
  // On paper this is exactly 3600, but doubles end just below it, where plain cutting would show
  // 3,599.
  const sum = 319.4 + 433.9 + 801.4 + 246.4 + 407 + 613.8 + 773.6 + 4.5;
  expect([sum < 3600, amountText(sum), amountText(3599.99)]).toEqual([true, '3,600 SAR', '3,599 SAR']);
});

test('thousands are grouped from the right', () => {
  expect([0, 999, 1000, 100000.75, 1234567].map(formatThousands)).toEqual([
    '0',
    '999',
    '1,000',
    '100,000',
    '1,234,567',
  ]);
});

test('a progress label shows decimals only where there are any, unless it is told how many', () => {
  expect([formatProgressLabel(7), formatProgressLabel(12.5), formatProgressLabel(7, 1)]).toEqual([
    '7',
    '12.50',
    '7.0',
  ]);
});

test.each([
  [0, 5, '12:05 AM'],
  [11, 59, '11:59 AM'],
  [12, 0, '12:00 PM'],
  [23, 30, '11:30 PM'],
  // The end of a day.
  [24, 0, '12:00 AM'],
])('%i:%i is written %s', (hour, minute, written) => {
  expect(formatTimeOfDay(hour, minute)).toBe(written);
});

test('a month has its name in both languages', () => {
  const day = { year: 2026, month: 12, day: 1 };
  expect([monthName(1), monthName(12), formatDisplayDate(day)]).toEqual([
    'January',
    'December',
    '1 December 2026',
  ]);
  applyLanguageCode('ar');
  expect([monthName(1), monthName(12), formatDisplayDate(day)]).toEqual(['يناير', 'ديسمبر', '1 ديسمبر 2026']);
  expect(formatDisplayDate(null)).toBe('');
});

// In UTC the third text would fall on 31 August; the written day wins.
test.each([
  ['2024-03-05', '5 Mar 2024', '5 مارس 2024', '05.03.2024'],
  ['2023-12-31T23:59:59Z', '31 Dec 2023', '31 ديسمبر 2023', '31.12.2023'],
  ['2024-09-01T00:30:00+03:00', '1 Sep 2024', '1 سبتمبر 2024', '01.09.2024'],
  ['2024-02-30', '', '', ''],
  ['soon', '', '', ''],
  [null, '', '', ''],
])('the date %s keeps its own day in every form', (text, english, arabic, short) => {
  expect(formatDateString(text)).toBe(english);
  expect(formatArabicMonthDate(text)).toBe(arabic);
  expect(formatShortDate(text)).toBe(short);
  applyLanguageCode('ar');
  expect(formatDateString(text)).toBe(arabic);
});
