import type { Product } from '#backend/models/product.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

import { rentersPricesOf } from '../renters_prices.ts';

export interface PeriodPrice {
  price: string;
  period: string;
}

export const noPrice = '-';

/**
 * What renters pay for each period. An hour has a price only where the item can be rented by the hour, and a week or a
 * month where it can be had for so long.
 */
export function rentersPrices(product: Product | null, longestRental = Infinity): PeriodPrice[] {
  const { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth } = rentersPricesOf(product);
  const isHourly = product?.rentalPerHourFlag && pricePerHour > 0;
  return [
    ...(isHourly ? [{ price: wholePart(pricePerHour), period: pair('an hour', 'بالساعة') }] : []),
    { price: wholePart(pricePerDay), period: pair('a day', 'باليوم') },
    // 0 is no limit.
    ...pricesWithin(Math.min(product?.maxRental || Infinity, longestRental), {
      week: { price: wholePart(pricePerWeek), period: pair('a week', 'بالاسبوع') },
      month: { price: wholePart(pricePerMonth), period: pair('a month', 'بالشهر') },
    }),
  ];
}

/** What the lender has asked for, before anything is added to it. */
export function lendersPrices(product: Product, longestRental = Infinity): PeriodPrice[] {
  const hour = product.rentalPerHourFlag !== false && product.originalRentalPerHour;
  return [
    ...(hour ? [{ price: wholePart(hour), period: pair('an hour', 'بالساعة') }] : []),
    { price: wholePart(product.originalRentalPerDay), period: pair('a day', 'يومي') },
    ...pricesWithin(longestRental, {
      week: { price: wholePart(product.originalRentalPerWeek), period: pair('a week', 'اسبوعي') },
      month: { price: wholePart(product.originalRentalPerMonth), period: pair('a month', 'شهري') },
    }),
  ];
}

/** The prices that a schedule of so many days in a row allows. */
export function pricesWithin<Price>(longestRental: number, longer: { week: Price; month: Price }): Price[] {
  return [...(longestRental >= 7 ? [longer.week] : []), ...(longestRental >= 28 ? [longer.month] : [])];
}

function wholePart(price: number | null): string {
  return price ? formatThousands(Math.trunc(price)) : noPrice;
}
