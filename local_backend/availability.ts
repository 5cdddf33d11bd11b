/*
 * Turns the periods in which a product is frozen into single days, counted in UTC and kept within
 * the coming year.
 */
import type { Product } from './product_lists.ts';

/** Whole hours as "09:00". */
export interface HourSpan {
  from: string;
  to: string;
}

const day = 86_400_000;
const plannedDays = 365;

export const dayText = (date: Date) => date.toISOString().slice(0, 10);

/**
 * Both ends count: the 12th to the 14th gives three days. A start after the end gives none, which
 * is how periods wholly outside the year drop out.
 */
function daysFrom(from: string, to: string): string[] {
  const days: string[] = [];
  for (let time = Date.parse(from); time <= Date.parse(to); time += day) days.push(dayText(new Date(time)));
  return days;
}

/** The days of the coming year on which nobody can have the item, as "2026-11-12". */
export function blockedDays(product: Product): string[] {
  const today = dayText(new Date());
  const last = dayText(new Date(Date.now() + plannedDays * day));
  const periods = product.frozenForever ? [{ fromDate: today, toDate: last }] : product.frozenPeriods;
  const days = periods.flatMap(({ fromDate, toDate }) =>
    daysFrom(fromDate < today ? today : fromDate.slice(0, 10), toDate > last ? last : toDate.slice(0, 10)),
  );
  // Periods may overlap, so a day can come up twice.
  return [...new Set(days)].toSorted();
}
