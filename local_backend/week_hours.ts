/** As the lender has sent it: "09:00" or "9:0:00". An end may be the last minute of its hour, "17:59:00". */
export interface HourSpan {
  from: string;
  to: string;
}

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

/** Each day of the week, without hours where none are offered. */
export function wholeWeek(offered: readonly DayHours[]): DayHours[] {
  return [0, 1, 2, 3, 4, 5, 6].map(
    (dayNumber) => offered.find((day) => day.dayNumber === dayNumber) ?? { dayNumber, hours: [] },
  );
}

export const defaultHours: HourSpan = { from: '09:00', to: '18:00' };
