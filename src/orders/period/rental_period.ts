import type { HourSlot } from '#backend/models/order.ts';
import { counted, unitOf } from '#core/counted_words.ts';
import { type DayRange, daysBetween, isBefore } from '#core/day_arithmetic.ts';
import { pair } from '#core/language.ts';
import { type MarketTime, marketTime } from '#core/market_time.ts';
import { type PlainDate, readHour, readPlainDate, twoDigits, writePlainDate } from '#core/plain_date.ts';

import type { RentalItem } from '../request/rental_item.ts';
import { type Availability, countExcludedDays, isExcluded } from './availability.ts';

/** From one day to another, both included, or consecutive hours of one day. The dates are "yyyy-MM-dd". */
export type RentalPeriod = DaysPeriod | HoursPeriod;

export interface DaysPeriod {
  readonly rentForDays: true;
  readonly fromDate: string;
  readonly toDate: string;
}

export interface HoursPeriod {
  readonly rentForDays: false;
  readonly rentalDay: string;
  /** One for each hour, in their order. */
  readonly rentalHours: readonly HourSlot[];
}

export function daysPeriod(from: PlainDate, to: PlainDate): DaysPeriod {
  return { rentForDays: true, fromDate: writePlainDate(from), toDate: writePlainDate(to) };
}

export function hoursPeriod(day: PlainDate, hours: readonly number[]): HoursPeriod {
  const inOrder = [...hours].sort((one, other) => one - other);
  return {
    rentForDays: false,
    rentalDay: writePlainDate(day),
    rentalHours: inOrder.map((hour) => ({ fromHour: `${hour}:00`, toHour: `${hour + 1}:00` })),
  };
}

/** "09:00", however the app and the back end write their hours; empty when there is none. */
export function wholeHour(text: string | null | undefined): string {
  const hour = readHour(text);
  return hour === null ? '' : `${twoDigits(hour)}:00`;
}

/** When a rental by the hour begins and ends. */
export function hourTextsOf({ rentalHours }: HoursPeriod): [from: string, to: string] {
  return [wholeHour(rentalHours[0]?.fromHour), wholeHour(rentalHours.at(-1)?.toHour)];
}

/** One text for the same days or hours, however the app and the back end write them. */
export function keyOfPeriod(period: RentalPeriod | null): string {
  if (!period) return '';
  const ends = period.rentForDays
    ? [readPlainDate(period.fromDate), readPlainDate(period.toDate)]
    : [readPlainDate(period.rentalDay), ...hourTextsOf(period)];
  return JSON.stringify(ends);
}

export type RentalLength = { readonly days: number } | { readonly hours: number };

export function lengthOf(period: RentalPeriod): RentalLength {
  return period.rentForDays ? { days: countDays(period) } : { hours: period.rentalHours.length };
}

/** How many days a rental lasts, with the first and the last one. */
export function countDays({ fromDate, toDate }: DaysPeriod): number {
  const [from, to] = [readPlainDate(fromDate), readPlainDate(toDate)];
  return from && to ? daysBetween(from, to) + 1 : 0;
}

/** By the hour at which each begins. One that can't be read comes first. */
export function compareHourSlots(one: HourSlot, other: HourSlot): number {
  return (readHour(one.fromHour) ?? -1) - (readHour(other.fromHour) ?? -1);
}

/** It can't be asked for any more. A rental by the day may still begin today, one by the hour only in an hour to come. */
export function hasBegun(period: RentalPeriod, { today, hour }: MarketTime = marketTime()): boolean {
  const first = readPlainDate(period.rentForDays ? period.fromDate : period.rentalDay);
  if (!first) return false;
  const daysAhead = daysBetween(today, first);
  const firstHour = period.rentForDays ? 24 : (readHour(period.rentalHours[0]?.fromHour) ?? 24);
  return daysAhead < 0 || (daysAhead === 0 && firstHour <= hour);
}

/** "3 selected days", "1 selected hour". */
export function selectedLengthText(length: RentalLength): string {
  const [count, word] =
    'days' in length ? ([length.days, 'day'] as const) : ([length.hours, 'hour'] as const);
  return pair(`${count} selected ${unitOf(count, word)[0]}`, counted(count, word)[1]);
}

export type LengthLimits = Pick<RentalItem, 'minRentalDays' | 'maxRentalDays'>;

/** Why so many days can't be asked for, ready to show; null when they can. */
export function daysPeriodProblem(
  period: DaysPeriod | null,
  limits: LengthLimits,
  availability: Availability,
): string | null {
  const count = period ? countDays(period) : 0;
  if (!period || count < limits.minRentalDays || count > limits.maxRentalDays) return limitsText(limits);
  return hasExcludedDays(period, availability) ? consecutiveDaysText() : null;
}

/** An item that can be had for as long as one likes has no longest rental to tell. */
export function limitsText({ minRentalDays, maxRentalDays }: LengthLimits): string {
  const shortest = pair('Minimum rent period:', 'الحد الأدنى لفترة الايجار هو');
  const longest = pair('Maximum rent period:', 'الحد الأقصى لفترة الايجار هو');
  const days = (count: number): string => pair(...counted(count, 'day'));
  return [
    `${shortest} ${days(minRentalDays)}.`,
    ...(maxRentalDays === Infinity ? [] : [`${longest} ${days(maxRentalDays)}.`]),
  ].join('\n');
}

export function hasExcludedDays({ fromDate, toDate }: DaysPeriod, availability: Availability): boolean {
  const [from, to] = [readPlainDate(fromDate), readPlainDate(toDate)];
  if (!from || !to) return false;
  return (
    [from, to].some((end) => isExcluded(availability, end)) || countExcludedDays(availability, from, to) > 0
  );
}

/** The days that a calendar begins with: those that were chosen earlier, if they can still be had. */
export function daysStillFree(
  period: RentalPeriod | null,
  availability: Availability,
  now: MarketTime,
): DayRange | null {
  if (!period?.rentForDays || hasBegun(period, now) || hasExcludedDays(period, availability)) return null;
  const first = readPlainDate(period.fromDate);
  return first && { first, last: readPlainDate(period.toDate) };
}

/** The day that a calendar begins with for a rental by the hour, whose hours may be gone. */
export function dayStillFree(
  period: RentalPeriod | null,
  availability: Availability,
  { today }: MarketTime,
): PlainDate | null {
  const day = period?.rentForDays === false ? readPlainDate(period.rentalDay) : null;
  return day && !isBefore(day, today) && !isExcluded(availability, day) ? day : null;
}

export function consecutiveDaysText(): string {
  return pair('You can only book consecutive days', 'يمكنك حجز أيام متتالية فقط');
}

/** "3 Days", "1 Hour". */
export function lengthText(length: RentalLength): string {
  return pair(...('days' in length ? counted(length.days, 'Day') : counted(length.hours, 'Hour')));
}
