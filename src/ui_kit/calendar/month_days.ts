import {
  addDays,
  dayNumber,
  daysInMonth,
  isBefore,
  isInRange,
  isSameDay,
  weekdayOf,
  type DayRange,
} from '#core/day_arithmetic.ts';
import type { PlainDate } from '#core/plain_date.ts';

export type Month = Pick<PlainDate, 'year' | 'month'>;

export interface CalendarDays {
  /** Days before the first one and after the last one can't be chosen. */
  first?: PlainDate | undefined;
  last?: PlainDate | undefined;
  /** Some days in a row, or single ones. */
  chosen?: DayRange | readonly PlainDate[] | null | undefined;
  /** Days that can't be chosen; a range may still lie across them, which whoever takes the choice has to refuse. */
  blocked?: readonly PlainDate[] | undefined;
  /** What an order has already. These days can be tapped, also when they are blocked. */
  current?: DayRange | null | undefined;
}

/** The range after a tap: the first tap begins it, the second ends it, and a tap before its beginning begins anew. */
export function pickInRange(range: DayRange | null | undefined, day: PlainDate): DayRange {
  const ends = range && !range.last && !isBefore(day, range.first);
  return ends ? { first: range.first, last: day } : { first: day, last: null };
}

export function addMonths({ year, month }: Month, months: number): Month {
  const index = year * 12 + month - 1 + months;
  return { year: Math.floor(index / 12), month: (index % 12) + 1 };
}

/** Less than 0 when the other month comes first. */
export function monthsBetween(from: Month, to: Month): number {
  return (to.year - from.year) * 12 + to.month - from.month;
}

/** Seven places each, from Sunday on. Those that belong to other months are empty. */
export function weeksOf(month: Month): (PlainDate | null)[][] {
  const before = weekdayOf({ ...month, day: 1 });
  const length = daysInMonth(month);
  return Array.from({ length: Math.ceil((before + length) / 7) }, (_week, week) =>
    Array.from({ length: 7 }, (_place, place) => {
      const day = week * 7 + place - before + 1;
      return day >= 1 && day <= length ? { ...month, day } : null;
    }),
  );
}

export interface DayLook {
  kind: 'free' | 'outside' | 'chosen' | 'between' | 'current';
  isBlocked: boolean;
  canBeChosen: boolean;
  /** What lies under the days of a range. Its ends are round; elsewhere it goes on to the neighbours. */
  band: null | { begins: boolean; ends: boolean };
}

/** What a calendar shows of each of its days. */
export function looksOfDays({
  first,
  last,
  chosen,
  blocked,
  current,
}: CalendarDays): (day: PlainDate) => DayLook {
  const blockedDays = new Set(blocked?.map(dayNumber));
  const range = chosen && 'first' in chosen ? chosen : null;
  const singleDays = new Set(chosen && !('first' in chosen) ? chosen.map(dayNumber) : []);

  return (day) => {
    const isOutside = (first && isBefore(day, first)) || (last && isBefore(last, day)) || false;
    const isCurrent = current ? isInRange(day, current) : false;
    const isBlocked = blockedDays.has(dayNumber(day)) && !isCurrent;
    const common = { isBlocked, canBeChosen: !isOutside && !isBlocked };

    if (singleDays.has(dayNumber(day))) return { ...common, kind: 'chosen', band: null };
    if (range && isInRange(day, range)) {
      const isEnd = isSameDay(day, range.first) || isSameDay(day, range.last ?? range.first);
      return { ...common, kind: isEnd ? 'chosen' : 'between', band: bandOf(day, range) };
    }
    if (current && isCurrent) return { ...common, kind: 'current', band: bandOf(day, current) };
    return { ...common, kind: isOutside ? 'outside' : 'free', band: null };
  };
}

/** Bands are torn at the ends of weeks and months. */
function bandOf(day: PlainDate, range: DayRange): DayLook['band'] {
  const [before, after] = [addDays(day, -1), addDays(day, 1)];
  return {
    begins: !isInRange(before, range) || before.month !== day.month || weekdayOf(day) === 0,
    ends: !isInRange(after, range) || after.month !== day.month || weekdayOf(after) === 0,
  };
}
