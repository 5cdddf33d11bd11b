import { formatTimeOfDay } from '#core/formatting.ts';
import { twoDigits } from '#core/plain_date.ts';

/** "2024-03-05 2:07 PM". Without a date it is now. */
export function formatMessageTime(date: string | null, between = ' '): string {
  const time = date ? new Date(date) : new Date();
  const day = [time.getFullYear(), twoDigits(time.getMonth() + 1), twoDigits(time.getDate())].join('-');
  return `${day}${between}${formatTimeOfDay(time.getHours(), time.getMinutes())}`;
}
