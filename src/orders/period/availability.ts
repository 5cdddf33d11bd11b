import type { WeekdaySchedule } from '#backend/models/product.ts';
import {
  dateOfDayNumber,
  dayNumberOf,
  type PlainDate,
  readPlainDate,
  todayOf,
  weekdayOf,
  writePlainDate,
} from '#core/plain_date.ts';

import type { RentalItem } from '../request/rental_item.ts';

/** How far ahead an item can be rented. */
const plannedDays = 150;

/** When an item can be had. Every calendar and every list of hours goes by it. */
export interface Availability {
  /** "yyyy-MM-dd". */
  readonly excludedDays: ReadonlySet<string>;
  /** The whole hours of single days that are taken. */
  readonly excludedHours: ReadonlyMap<string, readonly number[]>;
  /** Of an item that is rented by the hour; without any, it can be had on each day of the week. */
  readonly weekdaySchedules: readonly WeekdaySchedule[];
}

/** "blockedDays" are those on which the wanted quantity can't be had. */
export function availabilityOf(item: RentalItem, blockedDays: readonly string[] = []): Availability {
  return {
    excludedDays: new Set([...item.nonAvailableDates, ...blockedDays].map(dayText)),
    excludedHours: new Map(item.nonAvailableDateHours.map(({ date, hours }) => [dayText(date), hours ?? []])),
    weekdaySchedules: item.isHourly ? item.weekdaySchedules : [],
  };
}

/** The same day may come as "2026-12-08" and as "2026-12-08T00:00:00". */
function dayText(text: string | null): string {
  const date = readPlainDate(text);
  return date ? writePlainDate(date) : '';
}

export function isExcluded({ excludedDays, weekdaySchedules }: Availability, day: PlainDate): boolean {
  if (excludedDays.has(writePlainDate(day))) return true;
  return weekdaySchedules.length > 0 && !scheduleOf(weekdaySchedules, day);
}

function scheduleOf(schedules: readonly WeekdaySchedule[], day: PlainDate): WeekdaySchedule | undefined {
  return schedules.find(({ dayNumber }) => dayNumber === weekdayOf(day));
}

/** The first and the last day that a calendar offers. */
export function rentableDays(now: Date): { first: PlainDate; last: PlainDate } {
  const first = todayOf(now);
  return { first, last: dateOfDayNumber(dayNumberOf(first) + plannedDays) };
}

/** How many days between two others can't be had. The two themselves don't count. */
export function countExcludedDays(availability: Availability, from: PlainDate, to: PlainDate): number {
  let count = 0;
  for (let day = dayNumberOf(from) + 1; day < dayNumberOf(to); day += 1) {
    if (isExcluded(availability, dateOfDayNumber(day))) count += 1;
  }
  return count;
}

/** One hour of a day: 9 is from nine to ten o'clock. */
export interface HourCell {
  readonly hour: number;
  readonly available: boolean;
}

/** Every hour from the first that is offered on that day to the last, with those between that can't be had. */
export function buildHourCells(availability: Availability, day: PlainDate, now: Date): HourCell[] {
  if (isExcluded(availability, day)) return [];
  const spans = (scheduleOf(availability.weekdaySchedules, day)?.hours ?? []).flatMap((span) => {
    const [from, to] = [readHour(span?.from), readHour(span?.to)];
    return from === null || to === null || to <= from ? [] : [{ from, to }];
  });
  if (spans.length === 0) return [];

  const first = Math.min(...spans.map(({ from }) => from));
  const end = Math.max(...spans.map(({ to }) => to));
  const taken = availability.excludedHours.get(writePlainDate(day)) ?? [];
  const daysAhead = dayNumberOf(day) - dayNumberOf(todayOf(now));
  const lastPastHour = daysAhead > 0 ? -1 : daysAhead < 0 ? 24 : now.getHours();
  return Array.from({ length: end - first }, (_, index) => {
    const hour = first + index;
    const isOffered = spans.some(({ from, to }) => hour >= from && hour < to);
    return { hour, available: isOffered && hour > lastPastHour && !taken.includes(hour) };
  });
}

/** The whole hour of "09:30"; null when there is none. */
export function readHour(text: string | null | undefined): number | null {
  const hour = /^\s*(\d{1,2})(?=:|\s*$)/.exec(text ?? '')?.[1];
  return hour === undefined ? null : Number(hour);
}
