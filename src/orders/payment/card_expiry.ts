import type { SavedCard } from '#backend/models/cards.ts';
import { marketTime } from '#core/market_time.ts';

/**
 * "08/28", or "8/2028" as some back ends write it: both as numbers, the year without its century. It is NaN as long as the
 * member is still typing it.
 */
export function splitExpiryDate(text: string): { month: number; year: number } {
  const [month, year = ''] = text.split('/');
  return { month: Number(month), year: /^(\d\d){1,2}$/.test(year) ? Number(year.slice(-2)) : Number.NaN };
}

/** 0 in the last month in which the card can be charged, and less after it; NaN for a date that can't be read. */
export function monthsUntilExpiry(expiryDate: string, { today } = marketTime()): number {
  const { month, year } = splitExpiryDate(expiryDate);
  return (year - (today.year % 100)) * 12 + month - today.month;
}

/** Of a date that can't be read only the back end can tell. */
export function hasExpired({ expiryDate }: Pick<SavedCard, 'expiryDate'>): boolean {
  return monthsUntilExpiry(expiryDate ?? '') < 0;
}
