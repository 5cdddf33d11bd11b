import type { RentalItem } from '../request/rental_item.ts';
import type { RentalLength } from './rental_period.ts';

const daysOfWeek = 7;
const daysOfMonth = 28;

export interface RentalSplit {
  readonly months: number;
  readonly weeks: number;
  readonly days: number;
}

/** Months of 28 days, weeks and days: each has a price of its own. */
export function splitRentalDays(days: number): RentalSplit {
  const rest = days % daysOfMonth;
  return {
    months: Math.floor(days / daysOfMonth),
    weeks: Math.floor(rest / daysOfWeek),
    days: rest % daysOfWeek,
  };
}

type Prices = Pick<RentalItem, 'pricePerHour' | 'pricePerDay' | 'pricePerWeek' | 'pricePerMonth'>;

/** What so many days or hours cost a renter for one of the item. */
export function computeRentalPrice(item: Prices, length: RentalLength): number {
  return 'days' in length ? priceOfDays(item, length.days) : item.pricePerHour * length.hours;
}

function priceOfDays({ pricePerDay, pricePerWeek, pricePerMonth }: Prices, count: number): number {
  const { months, weeks, days } = splitRentalDays(count);
  return months * pricePerMonth + weeks * pricePerWeek + days * pricePerDay;
}
