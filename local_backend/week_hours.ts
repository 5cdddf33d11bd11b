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
