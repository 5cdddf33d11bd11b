import { useState } from 'react';

import { endpoints } from '#backend/endpoints.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { useLoading, type Loading, type Outcome } from '#core/loading.ts';

import type { Interval } from './earning_bars.ts';

interface ByInterval<Value> {
  interval: Interval;
  /** The page, with what came last for the chosen interval: until the first answer to a choice it stays as it was. */
  page: Loading<Value>;
  /** What holds the numbers of the chosen interval. */
  chosen: Loading<Value>;
  choose: (interval: Interval) => void;
}

/** Earnings by month, and by year once the member has asked for them. */
export function useByInterval<Value>(
  ask: (interval: Interval) => Promise<Outcome<Value>>,
): ByInterval<Value> {
  const [interval, setInterval] = useState<Interval>('month');
  const months = useLoading(() => ask('month'));
  const years = useLoading(() => ask('year'), interval === 'year' ? '' : null);
  const chosen = interval === 'year' ? years : months;
  useChangesInSight(endpoints.getUserInsights.shows, () => Promise.all([months.load(), years.load()]));

  function choose(next: Interval): void {
    if (next === interval) void chosen.load();
    else setInterval(next);
  }

  return { interval, page: chosen.value === undefined ? months : chosen, chosen, choose };
}
