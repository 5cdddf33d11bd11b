import type { InsightNumber } from '#backend/models/insights.ts';
import { pair } from '#core/language.ts';

export type Interval = 'month' | 'year';

interface Bar {
  readonly label: string;
  readonly amount: number;
}

const months = 'JAN FEB MAR APR MAY JUN JUL AUG SEP OCT NOV DEC'.split(' ');

/** The twelve months of a year, also those that the back end has no number for, or the years as they come. */
export function earningBars(numbers: readonly InsightNumber[], interval: Interval): Bar[] {
  if (interval === 'year') {
    return numbers.map(({ entity, amount }) => ({ label: entity ?? '0', amount: amount ?? 0 }));
  }
  return months.map((month, index) => ({
    label: pair(month, String(index + 1)),
    amount: numbers[index]?.amount ?? 0,
  }));
}
