import { twoDigits } from '#core/plain_date.ts';

/** "2024-03-05 14:07 PM"; the hour after midnight is the 24th. Without a date it is now. */
export function formatMessageTime(date: string | null, between = ' '): string {
  const time = date ? new Date(date) : new Date();
  const day = [time.getFullYear(), twoDigits(time.getMonth() + 1), twoDigits(time.getDate())].join('-');
  const hour = time.getHours();
  return `${day}${between}${twoDigits(hour || 24)}:${twoDigits(time.getMinutes())} ${hour < 12 ? 'AM' : 'PM'}`;
}
