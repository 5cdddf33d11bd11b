import type { HourCell } from '#orders/period/availability.ts';
import type { ChosenHours } from '#orders/period/hour_choice.ts';

/**
 * After a tap on an hour: adds it when it goes on where the rental ends so far, or takes it away with all that follow
 * it. Null when there would be a gap. "kept" are the hours that the order has already.
 */
export function toggleAddedHour(kept: ChosenHours, added: ChosenHours, hour: number): ChosenHours | null {
  if (added.includes(hour)) return added.filter((each) => each < hour);
  return hour === Math.max(...kept, ...added) + 1 ? [...added, hour] : null;
}

/** Whether the item can still be had when the rental ends. */
export function canGoOn(kept: ChosenHours, cells: readonly HourCell[]): boolean {
  return cells.some(({ hour, available }) => available && hour === Math.max(...kept) + 1);
}
