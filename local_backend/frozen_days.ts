import { addDays, daysFrom, type Period, today } from './orders/period.ts';

export type DaySpan = Pick<Period, 'fromDate' | 'toDate'>;

/** The frozen days of an item that are still to come. To freeze more of them, add their periods. */
export function stillFrozen(periods: readonly DaySpan[]): DaySpan[] {
  return periodsOf(periods.flatMap(daysOf));
}

export function removeFrozen(periods: readonly DaySpan[], { fromDate, toDate }: DaySpan): DaySpan[] {
  return periodsOf(periods.flatMap(daysOf).filter((day) => day < fromDate || day > toDate));
}

function daysOf({ fromDate, toDate }: DaySpan): string[] {
  return daysFrom(fromDate, toDate);
}

/** Days in a row are one period, and those that have passed are forgotten. */
function periodsOf(days: readonly string[]): DaySpan[] {
  const periods: { fromDate: string; toDate: string }[] = [];
  for (const day of [...new Set(days)].filter((each) => each >= today()).toSorted()) {
    const last = periods.at(-1);
    if (last && addDays(last.toDate, 1) === day) last.toDate = day;
    else periods.push({ fromDate: day, toDate: day });
  }
  return periods;
}
