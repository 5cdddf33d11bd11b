import { formatDateForLanguage, formatTimeOfDay } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { readDayOfMoment } from '#core/plain_date.ts';

/** "5 Mar 2024, 2:07 PM"; nothing where no date can be read. */
export function formatMessageTime(date: string | null): string {
  const day = readDayOfMoment(date);
  if (!day) return '';
  const time = new Date(date ?? '');
  // The marks keep "PM" behind its hour in Arabic.
  const hour = `\u2066${formatTimeOfDay(time.getHours(), time.getMinutes())}\u2069`;
  return `${formatDateForLanguage(day)}${pair(', ', '، ')}${hour}`;
}
