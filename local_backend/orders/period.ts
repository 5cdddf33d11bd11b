/** A rental's days, both ends counted, or the hours of one day: from 10 to 13 are three hours. */
export interface Period {
  /** "2026-11-12", by the clocks of Saudi Arabia. */
  readonly fromDate: string;
  readonly toDate: string;
  readonly fromHour: number | null;
  readonly toHour: number | null;
}

const hour = 3_600_000;
const day = 24 * hour;
/** Saudi Arabia is three hours ahead the whole year. */
const ahead = 3 * hour;

export const dayOf = (time: number): string => new Date(time + ahead).toISOString().slice(0, 10);

/** A moment by the same clocks: "2026-11-12", "14:05". */
export function clockTime(moment: number): { date: string; time: string } {
  const text = new Date(moment + ahead).toISOString();
  return { date: text.slice(0, 10), time: text.slice(11, 16) };
}

export const today = (): string => dayOf(Date.now());

export const addDays = (date: string, count: number): string =>
  new Date(Date.parse(date) + count * day).toISOString().slice(0, 10);

export const movedBy = (days: number, { fromDate, toDate }: Pick<Period, 'fromDate' | 'toDate'>) => ({
  fromDate: addDays(fromDate, days),
  toDate: addDays(toDate, days),
});

/** 0 is Sunday. */
export const weekDayOf = (date: string): number => new Date(date).getUTCDay();

/** How many days lie from one to the other, both counted. */
export const countDays = (from: string, to: string): number =>
  Math.round((Date.parse(to) - Date.parse(from)) / day) + 1;

export function daysFrom(from: string, to: string): string[] {
  return Array.from({ length: Math.max(0, countDays(from, to)) }, (_, index) => addDays(from, index));
}

export const isHourly = ({ fromHour }: Period): boolean => fromHour !== null;

/** Days, or hours for a rental by the hour. */
export function lengthOf({ fromDate, toDate, fromHour, toHour }: Period): number {
  return fromHour === null || toHour === null ? countDays(fromDate, toDate) : toHour - fromHour;
}

export const startOf = ({ fromDate, fromHour }: Period): number =>
  Date.parse(fromDate) - ahead + (fromHour ?? 0) * hour;

export const endOf = ({ toDate, toHour }: Period): number =>
  Date.parse(toDate) - ahead + (toHour ?? 24) * hour;

/** A rental by the day may still begin today; one by the hour only in an hour to come. */
export const hasBegun = (period: Period): boolean =>
  isHourly(period) ? startOf(period) <= Date.now() : period.fromDate < today();

export const overlap = (one: Period, other: Period): boolean =>
  startOf(one) < endOf(other) && startOf(other) < endOf(one);

export const hourText = (hours: number): string => `${String(hours).padStart(2, '0')}:00`;
