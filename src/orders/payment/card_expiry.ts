import type { SavedCard } from '#backend/models/cards.ts';
import { marketTime } from '#core/market_time.ts';

/** "08/28" is good until the end of August 2028. Of a date that can't be read only the back end can tell. */
export function hasExpired({ expiryDate }: Pick<SavedCard, 'expiryDate'>, { today } = marketTime()): boolean {
  const [month = NaN, year = NaN] = (expiryDate ?? '').split('/').map(Number);
  return year * 12 + month < (today.year % 100) * 12 + today.month;
}
