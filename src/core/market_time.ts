import { useSyncExternalStore } from 'react';

import { addDays } from './day_arithmetic.ts';
import type { PlainDate } from './plain_date.ts';

/** What the clocks of the market show. Rental days and hours go by them, wherever the phone is. */
export interface MarketTime {
  readonly today: PlainDate;
  /** The hour that has begun, 0 to 23. */
  readonly hour: number;
}

const hourLength = 3_600_000;
/** Saudi Arabia is three hours ahead the whole year. */
const hoursAhead = 3;

/** Milliseconds that the phone's own clock is behind. */
let phoneIsBehind = 0;
let latest = timeAt(0);

function timeAt(hours: number): MarketTime & { hours: number } {
  const today = addDays({ year: 1970, month: 1, day: 1 }, Math.floor(hours / 24));
  return { hours, today, hour: hours % 24 };
}

/** What `Date.now()` tells where the clock is right. For moments that the back end knows, too. */
export function currentMoment(): number {
  return Date.now() + phoneIsBehind;
}

/** What the clocks in Riyadh show: one and the same object for a whole hour. */
export function marketTime(): MarketTime {
  const hours = Math.floor(currentMoment() / hourLength) + hoursAhead;
  if (latest.hours !== hours) latest = timeAt(hours);
  return latest;
}

/** No answer is that long on its way: the phone has slept meanwhile. */
const longestWay = 60_000;

/** Corrects the phone's clock by the "Date" of a reply that has just come. */
export function setMarketClock(date: string | undefined, askedAt = Date.now()): void {
  const told = Date.parse(date ?? '');
  const now = Date.now();
  if (!Number.isNaN(told) && now - askedAt < longestWay) phoneIsBehind = told - now;
}

/** Draws the view again when the next hour begins, and so at midnight. */
export function useMarketTime(): MarketTime {
  return useSyncExternalStore(followClock, marketTime, marketTime);
}

function followClock(check: () => void): () => void {
  // Not one timer to the next hour: it would be late by as long as the phone has slept.
  const timer = setInterval(check, 10_000);
  return () => clearInterval(timer);
}
