import { formatShortDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { readDayOfMoment } from '#core/plain_date.ts';

/** "Zumbaler Since 05.03.2024"; empty when nobody knows since when. */
export function memberSinceText(joinedDate: string | null): string {
  const day = formatShortDate(readDayOfMoment(joinedDate));
  return day && `${pair('Zumbaler Since', 'عضو منذ')} ${day}`;
}
