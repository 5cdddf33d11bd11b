import { formatDateForLanguage, formatTimeOfDay } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

/** "05 Mar 2024, 2:07 PM". Without a date it is now. */
export function formatMessageTime(date: string | null): string {
  const time = date ? new Date(date) : new Date();
  const day = { year: time.getFullYear(), month: time.getMonth() + 1, day: time.getDate() };
  // The marks keep "PM" behind its hour in Arabic.
  const hour = `\u2066${formatTimeOfDay(time.getHours(), time.getMinutes())}\u2069`;
  return `${formatDateForLanguage(day)}${pair(', ', '، ')}${hour}`;
}
