import type { DaySpan } from '../frozen_days.ts';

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

/** Lets a range of numbers begin with its first one, as everywhere in the app; Arabic letters before it would turn it. */
export const inOrder = (language: Language, range: string): string =>
  language === 'ar' ? `\u200E${range}` : range;
