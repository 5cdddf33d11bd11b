/** A day of the calendar, without time and time zone. A calendar's own date objects fit too. */
export interface PlainDate {
  readonly year: number;
  /** January is 1. */
  readonly month: number;
  readonly day: number;
}

const writtenDate = /^(\d{4})-(\d{2})-(\d{2})(?:[T ]|$)/;

/**
 * Reads the day of an ISO 8601 text as it is written there, whatever its time zone; null when there is none.
 * `new Date(text)` would move it: west of Greenwich a date without time becomes the day before.
 */
export function readPlainDate(text: string | null | undefined): PlainDate | null {
  const match = writtenDate.exec(text ?? '');
  if (!match) return null;
  const [year, month, day] = match.slice(1).map(Number) as [number, number, number];
  const normalised = new Date(Date.UTC(year, month - 1, day));
  const exists = normalised.getUTCMonth() === month - 1 && normalised.getUTCDate() === day;
  // Some back ends write "none" as the first day of all.
  return exists && year > 1 ? { year, month, day } : null;
}

const timeZone = /:\d\d(?:\.\d+)?(?:Z|[+-]\d\d:?\d\d)$/i;

/**
 * The day on the member's own clock on which something happened. A text without time and time zone isn't converted:
 * it keeps its own day.
 */
export function readDayOfMoment(text: string | null | undefined): PlainDate | null {
  if (!timeZone.test(text ?? '')) return readPlainDate(text);
  const moment = new Date(text ?? '');
  if (Number.isNaN(moment.getTime()) || moment.getUTCFullYear() <= 1) return null;
  return { year: moment.getFullYear(), month: moment.getMonth() + 1, day: moment.getDate() };
}

/** The days of those texts that hold one. */
export function readPlainDates(texts: readonly (string | null)[] | null | undefined): PlainDate[] {
  return (texts ?? []).flatMap((text) => readPlainDate(text) ?? []);
}

/** "yyyy-MM-dd". */
export function writePlainDate({ year, month, day }: PlainDate): string {
  return [String(year).padStart(4, '0'), twoDigits(month), twoDigits(day)].join('-');
}

export function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

/** The whole hour of "09:30"; null when there is none. */
export function readHour(text: string | null | undefined): number | null {
  const hour = /^\s*(\d{1,2})(?=:|\s*$)/.exec(text ?? '')?.[1];
  return hour === undefined ? null : Number(hour);
}
