import type { SaveProductRequest } from '#backend/models/requests.ts';
import { type BlankForm, listOf } from '#core/blank_form.ts';
import { twoDigits } from '#core/plain_date.ts';
import type { ScheduleType } from '#items/schedule_types.ts';

export interface TimeOfDay {
  readonly hour: number;
  readonly minute: number;
}

/** As far as it has been chosen. */
export interface HourRange {
  readonly from: TimeOfDay | null;
  readonly to: TimeOfDay | null;
}

/** Sunday is day 0. */
export interface WeekDayHours {
  readonly dayNumber: number;
  readonly hours: readonly HourRange[];
}

/** When an item can be had by the hour, as far as the lender has answered. */
export interface HourlyAvailability {
  readonly scheduleType: ScheduleType | null;
  /** Hours, as a text; empty counts as 1. */
  readonly minRentalPeriod: string;
  /** For every schedule but the customized one. */
  readonly workingHours: 'default' | 'own' | null;
  readonly ownHours: HourRange;
  /** For the customized schedule: the days that are ticked, in the order of the week. */
  readonly days: readonly WeekDayHours[];
}

const noHours: HourRange = { from: null, to: null };

export const noAvailability: HourlyAvailability = {
  scheduleType: null,
  minRentalPeriod: '',
  workingHours: null,
  ownHours: noHours,
  days: [],
};

export const blankAvailability: BlankForm<HourlyAvailability> = {
  ...noAvailability,
  days: listOf({ dayNumber: 0, hours: listOf(noHours) }),
};

const longestMinimum = 12;
/** The default working hours are nine, and the last of them can't begin a rental. */
const longestMinimumOfDefaultHours = 8;

export function minimumHours({ minRentalPeriod }: HourlyAvailability): number {
  return Number(minRentalPeriod) || 1;
}

/** Each kind of schedule is answered anew. */
export function chooseSchedule(now: HourlyAvailability, scheduleType: ScheduleType): HourlyAvailability {
  return scheduleType === now.scheduleType ? now : { ...noAvailability, scheduleType };
}

/** Hours that are shorter than the new minimum have to be chosen again. */
export function changeMinimum(now: HourlyAvailability, typed: string): HourlyAvailability {
  const hours = Math.min(Math.max(Number(typed), 1), longestMinimum);
  const changed = { ...now, minRentalPeriod: typed === '' ? '' : String(hours) };
  const longEnough = (range: HourRange, isOfOneDay: boolean): HourRange =>
    isLongEnough(changed, range, isOfOneDay) ? range : noHours;
  return {
    ...changed,
    workingHours: now.workingHours === 'default' && !allowsDefaultHours(changed) ? null : now.workingHours,
    ownHours: longEnough(now.ownHours, false),
    days: now.days.map((day) => ({ ...day, hours: day.hours.map((range) => longEnough(range, true)) })),
  };
}

export function allowsDefaultHours(now: HourlyAvailability): boolean {
  return minimumHours(now) <= longestMinimumOfDefaultHours;
}

export function toggleDay(now: HourlyAvailability, dayNumber: number): HourlyAvailability {
  const others = now.days.filter((day) => day.dayNumber !== dayNumber);
  if (others.length < now.days.length) return { ...now, days: others };
  const days = [...others, { dayNumber, hours: [noHours] }];
  return { ...now, days: days.sort((one, other) => one.dayNumber - other.dayNumber) };
}

export function addHours(now: HourlyAvailability, dayNumber: number): HourlyAvailability {
  return changeDay(now, dayNumber, (hours) => [...hours, noHours]);
}

export function changeDayHours(
  now: HourlyAvailability,
  dayNumber: number,
  index: number,
  range: HourRange,
): HourlyAvailability {
  return changeDay(now, dayNumber, (hours) => hours.map((hour, place) => (place === index ? range : hour)));
}

function changeDay(
  now: HourlyAvailability,
  dayNumber: number,
  change: (hours: readonly HourRange[]) => readonly HourRange[],
): HourlyAvailability {
  return {
    ...now,
    days: now.days.map((day) => (day.dayNumber === dayNumber ? { ...day, hours: change(day.hours) } : day)),
  };
}

/** The hours that a picker offers. The last one of a day is 23. */
export interface OfferedHours {
  readonly lowest: number;
  readonly highest: number;
}

export function offeredFromHours(now: HourlyAvailability): OfferedHours {
  return { lowest: 0, highest: 22 - minimumHours(now) };
}

/** The end is the last minute of its hour, so hours of one day may end in the hour in which they begin. */
export function offeredToHours(now: HourlyAvailability, from: TimeOfDay, isOfOneDay: boolean): OfferedHours {
  return { lowest: from.hour + minimumHours(now) - (isOfOneDay ? 1 : 0), highest: 23 };
}

/** Hours that are only half chosen can still last until the end of the day. */
function isLongEnough(now: HourlyAvailability, { from, to }: HourRange, isOfOneDay: boolean): boolean {
  if (!from) return true;
  const { lowest, highest } = offeredToHours(now, from, isOfOneDay);
  return (to?.hour ?? highest) >= lowest;
}

/** An end that comes too soon after the new beginning has to be chosen again. */
export function chooseOwnFrom(now: HourlyAvailability, from: TimeOfDay): HourlyAvailability {
  const { to } = now.ownHours;
  return { ...now, ownHours: { from, to: isLongEnough(now, { from, to }, false) ? to : null } };
}

export function isAvailabilityComplete(now: HourlyAvailability): boolean {
  if (now.scheduleType === null) return false;
  if (now.scheduleType === 'Customized') return now.days.length > 0 && hasEveryTime(now);
  return now.workingHours === 'default' || (now.workingHours === 'own' && hasEveryTime(now));
}

/** No time is missing in what the lender has chosen so far. */
export function hasEveryTime({ scheduleType, workingHours, ownHours, days }: HourlyAvailability): boolean {
  const chosen =
    scheduleType === 'Customized'
      ? days.flatMap(({ hours }) => hours)
      : workingHours === 'own'
        ? [ownHours]
        : [];
  return chosen.every(isChosen);
}

function isChosen({ from, to }: HourRange): boolean {
  return from !== null && to !== null;
}

/** The customized days as they are sent. Hours that aren't chosen yet stay out of it, and the others are kept. */
export function writeDays({ scheduleType, days }: HourlyAvailability): SaveProductRequest['days'] {
  if (scheduleType !== 'Customized') return [];
  return days
    .map(({ dayNumber, hours }) => ({
      DayNumber: dayNumber,
      Hours: hours.filter(isChosen).map(({ from, to }) => ({ From: writeTime(from), To: writeTime(to) })),
    }))
    .filter(({ Hours }) => Hours.length > 0);
}

/** "09:00:00". */
function writeTime(time: TimeOfDay | null): string {
  return time ? `${twoDigits(time.hour)}:${twoDigits(time.minute)}:00` : '';
}

/** "9:0", as the lender's own hours for all days are sent. */
export function writeShortTime(time: TimeOfDay | null): string {
  return time ? `${time.hour}:${time.minute}` : '';
}

/** Reads both forms. */
export function readTime(text: string | null | undefined): TimeOfDay | null {
  const [, hour, minute] = /^(\d{1,2}):(\d{1,2})/.exec(text ?? '') ?? [];
  return hour && minute ? { hour: Number(hour), minute: Number(minute) } : null;
}
