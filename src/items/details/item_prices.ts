import type { Product } from '#backend/models/product.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

export interface PeriodPrice {
  price: string;
  period: string;
}

export const noPrice = '-';

/** What renters pay for each period. An hour has a price only where the item can be rented by the hour. */
export function rentersPrices(product: Product | null): PeriodPrice[] {
  const prices = [
    { price: roundedUp(product?.rentalPerDay), period: pair('a day', 'باليوم') },
    { price: roundedUp(product?.rentalPerWeek), period: pair('a week', 'بالاسبوع') },
    { price: roundedUp(product?.rentalPerMonth), period: pair('a month', 'بالشهر') },
  ];
  if (product?.rentalPerHourFlag && product.rentalPerHour) {
    prices.unshift({ price: roundedUp(product.rentalPerHour), period: pair('an hour', 'بالساعة') });
  }
  return prices;
}

/** What the lender has asked for, before anything is added to it. */
export function lendersPrices(product: Product): PeriodPrice[] {
  const prices = [
    { price: wholePart(product.originalRentalPerDay), period: pair('a day', 'يومي') },
    { price: wholePart(product.originalRentalPerWeek), period: pair('a week', 'اسبوعي') },
    { price: wholePart(product.originalRentalPerMonth), period: pair('a month', 'شهري') },
  ];
  if (product.originalRentalPerHour) {
    prices.unshift({ price: wholePart(product.originalRentalPerHour), period: pair('an hour', 'بالساعة') });
  }
  return prices;
}

/** Unlike the price on the item's card. */
function roundedUp(price: number | null | undefined): string {
  return price ? formatThousands(Math.ceil(price)) : noPrice;
}

function wholePart(price: number | null): string {
  return price ? formatThousands(Math.trunc(price)) : noPrice;
}
