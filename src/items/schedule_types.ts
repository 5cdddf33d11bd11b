/** On which days of the week an item can be had by the hour. */
export const scheduleTypes = ['Daily', 'Weekdays', 'Weekends', 'Customized'] as const;
export type ScheduleType = (typeof scheduleTypes)[number];

/** Sunday is day 0. The lender chooses the days of a customized schedule. */
export const daysOfSchedule: Readonly<Record<Exclude<ScheduleType, 'Customized'>, readonly number[]>> = {
  Daily: [0, 1, 2, 3, 4, 5, 6],
  Weekdays: [0, 1, 2, 3, 4],
  Weekends: [5, 6],
};

/** The back end may write it in other capitals. */
export function readScheduleType(written: string | null | undefined): ScheduleType | null {
  return scheduleTypes.find((type) => type.toLowerCase() === written?.toLowerCase()) ?? null;
}
