import type { DaySpan } from '../frozen_days.ts';
import { hourText, type Period } from './period.ts';

type Language = 'en' | 'ar';

function dayFormat(language: Language): Intl.DateTimeFormat {
  const locale = language === 'ar' ? 'ar-EG-u-nu-latn' : 'en-GB';
  return new Intl.DateTimeFormat(locale, { day: 'numeric', month: 'long', timeZone: 'UTC' });
}

/** "12 January". */
export const dayText = (language: Language, date: string): string =>
  dayFormat(language).format(new Date(date));

/** "8 – 10 January". */
export function daysText(language: Language, { fromDate, toDate }: DaySpan): string {
  return inOrder(language, dayFormat(language).formatRange(new Date(fromDate), new Date(toDate)));
}

/** "8 – 10 January", or "8 January, 17:00 – 20:00". */
export function periodText(language: Language, { fromDate, toDate, fromHour, toHour }: Period): string {
  const days = daysText(language, { fromDate, toDate });
  if (fromHour === null || toHour === null) return days;
  return `${days}${comma(language)}${inOrder(language, `${hourText(fromHour)} – ${hourText(toHour)}`)}`;
}

export const comma = (language: Language): string => (language === 'ar' ? '، ' : ', ');

/**
 * Lets a range of numbers begin with its first one, as everywhere in the app; Arabic letters before it would turn it. It
 * ends there: a number that follows isn't a part of it.
 */
const inOrder = (language: Language, range: string): string =>
  language === 'ar' ? `\u200E${range}\u200F` : range;
