import { appValues } from '#core/app_values.ts';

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

/** What the lender asks for so many days or hours, in whole riyals. */
export function computeRentalPrice(item: Prices, length: RentalLength): number {
  return 'days' in length ? priceOfDays(item, length.days) : Math.ceil(item.pricePerHour) * length.hours;
}

function priceOfDays({ pricePerDay, pricePerWeek, pricePerMonth }: Prices, count: number): number {
  const { months, weeks, days } = splitRentalDays(count);
  return months * Math.ceil(pricePerMonth) + weeks * Math.ceil(pricePerWeek) + days * Math.ceil(pricePerDay);
}

/** What a renter pays for one of the item, in whole riyals. */
export function computeMarkedUpRentalPrice(item: Prices, length: RentalLength): number {
  return Math.ceil(withMarkup(computeRentalPrice(item, length)));
}

/** To one decimal, which also takes away what the multiplication leaves behind: 333 × 1.1 is 366.3. */
function withMarkup(price: number): number {
  return Math.round(price * (1 + markupPercentage() / 100) * 10) / 10;
}

/** A rate that can't be read raises nothing. */
function markupPercentage(): number {
  const rate = Number(appValues.markupRateSetting ?? 0);
  return Number.isFinite(rate) ? rate : 0;
}
