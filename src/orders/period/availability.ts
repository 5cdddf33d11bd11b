import type { BlockedDays, DateHours } from '#backend/models/lists.ts';
import type { WeekdaySchedule } from '#backend/models/product.ts';
import { addDays, daysBetween, daysOfRange, weekdayOf } from '#core/day_arithmetic.ts';
import type { MarketTime } from '#core/market_time.ts';
import { type PlainDate, readHour, readPlainDate, writePlainDate } from '#core/plain_date.ts';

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

/** When the wanted quantity can't be had. The back end may know only the days, or leave the hours to the item's own. */
export interface BlockedTime {
  readonly days: readonly string[];
  readonly hours: readonly DateHours[] | null;
}

export const nothingBlocked: BlockedTime = { days: [], hours: null };

export function blockedTimeOf(blocked: BlockedDays | null): BlockedTime {
  return { days: blocked?.blockedDates ?? [], hours: blocked?.nonAvailableDateHours ?? null };
}

/** For a rental by the day or by the hour: who wants a whole day can't have one of which some hours are taken. */
export function availabilityOf(
  item: RentalItem,
  unit: 'days' | 'hours',
  blocked: BlockedTime = nothingBlocked,
): Availability {
  const takenHours = blocked.hours ?? item.nonAvailableDateHours;
  const excludedHours = new Map(takenHours.map(({ date, hours }) => [dayText(date), hours ?? []]));
  const partlyTaken = unit === 'days' ? [...excludedHours.keys()] : [];
  return {
    excludedDays: new Set([...item.nonAvailableDates, ...blocked.days, ...partlyTaken].map(dayText)),
    excludedHours,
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

/** What a calendar offers: from today on, as far ahead as an item can be rented, without the days that are taken. */
export function calendarDaysOf(availability: Availability, { today }: MarketTime) {
  const range = { first: today, last: addDays(today, plannedDays) };
  return { ...range, blocked: daysOfRange(range).filter((day) => isExcluded(availability, day)) };
}

/** How many days between two others can't be had. The two themselves don't count. */
export function countExcludedDays(availability: Availability, from: PlainDate, to: PlainDate): number {
  const between = daysOfRange({ first: from, last: to }).slice(1, -1);
  return between.filter((day) => isExcluded(availability, day)).length;
}

/** One hour of a day: 9 is from nine to ten o'clock. */
export interface HourCell {
  readonly hour: number;
  readonly available: boolean;
}

/** Every hour from the first that is offered on that day to the last, with those between that can't be had. */
export function buildHourCells(availability: Availability, day: PlainDate, now: MarketTime): HourCell[] {
  if (isExcluded(availability, day)) return [];
  const spans = (scheduleOf(availability.weekdaySchedules, day)?.hours ?? []).flatMap((span) => {
    const [from, to] = [readHour(span?.from), readEndHour(span?.to)];
    return from === null || to === null || to <= from ? [] : [{ from, to }];
  });
  if (spans.length === 0) return [];

  const first = Math.min(...spans.map(({ from }) => from));
  const end = Math.max(...spans.map(({ to }) => to));
  const taken = availability.excludedHours.get(writePlainDate(day)) ?? [];
  const daysAhead = daysBetween(now.today, day);
  const lastPastHour = daysAhead > 0 ? -1 : daysAhead < 0 ? 24 : now.hour;
  return Array.from({ length: end - first }, (_, index) => {
    const hour = first + index;
    const isOffered = spans.some(({ from, to }) => hour >= from && hour < to);
    return { hour, available: isOffered && hour > lastPastHour && !taken.includes(hour) };
  });
}

/** The hour at which a span is over: lenders send its last minute, so "17:59:00" is 18. */
function readEndHour(text: string | null | undefined): number | null {
  const hour = readHour(text);
  const minute = Number(/:(\d+)/.exec(text ?? '')?.[1] ?? 0);
  return hour !== null && minute > 0 ? hour + 1 : hour;
}

export function areAvailable(hours: readonly number[], cells: readonly HourCell[]): boolean {
  return hours.every((hour) => cells.some((cell) => cell.hour === hour && cell.available));
}
