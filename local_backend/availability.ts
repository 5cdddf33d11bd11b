/** Whole hours as "09:00". */
export interface HourSpan {
  from: string;
  to: string;
}
