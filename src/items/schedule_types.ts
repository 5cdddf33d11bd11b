/** On which days of the week an item can be had by the hour. */
export const scheduleTypes = ['Daily', 'Weekdays', 'Weekends', 'Customized'] as const;
export type ScheduleType = (typeof scheduleTypes)[number];

/** The back end may write it in other capitals. */
export function readScheduleType(written: string | null | undefined): ScheduleType | null {
  return scheduleTypes.find((type) => type.toLowerCase() === written?.toLowerCase()) ?? null;
}
