import type { SavedCard } from '#backend/models/cards.ts';
import { marketTime } from '#core/market_time.ts';

/** "08/28": both as numbers. The year has two digits, and is NaN while there are others. */
export function splitExpiryDate(text: string): { month: number; year: number } {
  const [month, year] = text.split('/');
  return { month: Number(month), year: year?.length === 2 ? Number(year) : Number.NaN };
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
