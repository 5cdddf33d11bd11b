import { useMemo } from 'react';

import { useMarketTime } from '#core/market_time.ts';

import type { RentalRequest } from '../request/rental_request.ts';
import { availabilityOf, calendarDaysOf } from './availability.ts';

/** When an item can be had in the wanted quantity, and what a calendar offers of it today. */
export function useAvailability(
  { item, blocked }: Pick<RentalRequest, 'item' | 'blocked'>,
  unit: 'days' | 'hours',
) {
  const now = useMarketTime();
  const availability = useMemo(() => availabilityOf(item, unit, blocked), [item, unit, blocked]);
  const calendarDays = useMemo(() => calendarDaysOf(availability, now), [availability, now]);
  return { now, availability, calendarDays };
}
