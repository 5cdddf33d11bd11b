import { appValues } from '#core/app_values.ts';

type Price = number | null;

type PricedRecord = Partial<Record<`${'markedUp' | 'rental'}Per${'Hour' | 'Day' | 'Week' | 'Month'}`, Price>>;

/**
 * What a renter pays for one of the item, in whole riyals; 0 where no price is known. Without a price of its own, a week
 * costs its days and a month its weeks.
 */
export function rentersPricesOf(record: PricedRecord | null) {
  const pricePerDay = priceOf(record?.markedUpPerDay, record?.rentalPerDay);
  const pricePerWeek = priceOf(record?.markedUpPerWeek, record?.rentalPerWeek) || 7 * pricePerDay;
  const pricePerMonth = priceOf(record?.markedUpPerMonth, record?.rentalPerMonth) || 4 * pricePerWeek;
  const pricePerHour = priceOf(record?.markedUpPerHour, record?.rentalPerHour);
  return { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth };
}

/** The back end names what renters pay. Only where it doesn't, the rate is added to the lender's price. */
function priceOf(markedUp: Price = null, lenders: Price = null): number {
  return Math.ceil(markedUp || withMarkup(Math.ceil(lenders ?? 0)));
}

/** To one decimal, which also takes away what the multiplication leaves behind: 333 × 1.1 is 366.3. */
function withMarkup(price: number): number {
  return Math.round(price * markupFactor(appValues.markupRateSetting) * 10) / 10;
}

/** What a lender has asked for, by what renters pay: that was rounded to one decimal, and then up. */
export function withoutMarkup(price: number): number {
  return Math.floor((price + 0.05) / markupFactor(appValues.configuredMarkupRate));
}

/** A rate that can't be read raises nothing. */
function markupFactor(setting: string | null): number {
  const rate = Number(setting ?? 0);
  return Number.isFinite(rate) ? 1 + rate / 100 : 1;
}
