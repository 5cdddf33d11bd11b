import type { HourSpan } from './orders/availability.ts';

export interface DayHours {
  dayNumber: number;
  hours: HourSpan[];
}

/** 0 is Sunday. The weekend is Friday and Saturday. A customized schedule names its own days. */
export const daysOfSchedule: Readonly<Record<string, readonly number[]>> = {
  Daily: [0, 1, 2, 3, 4, 5, 6],
  Weekdays: [0, 1, 2, 3, 4],
  Weekends: [5, 6],
};

export const defaultHours: HourSpan = { from: '09:00', to: '18:00' };

/** Lenders choose the last minute of an hour, "17:59"; for renters and orders the item is back at "18:00". */
export function wholeHour(time: string): string {
  return time.endsWith(':59') ? hourText(parseInt(time, 10) + 1) : time;
}

export function hoursForLender(days: readonly DayHours[]): DayHours[] {
  const lastMinute = (time: string) =>
    time.endsWith(':00') ? `${hourText(parseInt(time, 10) - 1, '59')}` : time;
  return days.map(({ dayNumber, hours }) => ({
    dayNumber,
    hours: hours.map(({ from, to }) => ({ from, to: lastMinute(to) })),
  }));
}

function hourText(hour: number, minute = '00'): string {
  return `${String(hour).padStart(2, '0')}:${minute}`;
}
