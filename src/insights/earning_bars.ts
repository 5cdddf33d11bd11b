import type { InsightNumber } from '#backend/models/insights.ts';
import { pair } from '#core/language.ts';

export type Interval = 'month' | 'year';

interface Bar {
  readonly label: string;
  readonly amount: number;
}

const months = 'JAN FEB MAR APR MAY JUN JUL AUG SEP OCT NOV DEC'.split(' ');

/** Twelve months, the latest last, also those that the back end has no number for, or the years as they come. */
export function earningBars(numbers: readonly InsightNumber[], interval: Interval): Bar[] {
  if (interval === 'year') {
    return numbers.map(({ entity, amount }) => ({ label: entity ?? '0', amount: amount ?? 0 }));
  }
  // Some back ends count the months from 0.
  const january = numbers.some(({ entity }) => entity === '0') ? 0 : 1;
  // A number that doesn't say its month is that of its place in the year.
  const numbered = numbers.map(
    ({ entity, amount }, index) => [Number(entity) + 1 - january || index + 1, amount] as const,
  );
  const amounts = new Map(numbered);
  const first = numbered.length === months.length ? (numbered[0]?.[0] ?? 1) : 1;
  return months.map((_, index) => {
    const place = (first - 1 + index) % months.length;
    return { label: pair(months[place] ?? '', String(place + 1)), amount: amounts.get(place + 1) ?? 0 };
  });
}
