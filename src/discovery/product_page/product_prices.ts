import type { Product } from '#backend/models/product.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

interface PeriodPrice {
  price: string;
  period: string;
}

/** What the item costs for each period. An hour has a price only where the item can be rented by the hour. */
export function pricesOf(product: Product | null): PeriodPrice[] {
  const prices = [
    { price: writePrice(product?.rentalPerDay), period: pair('a day', 'باليوم') },
    { price: writePrice(product?.rentalPerWeek), period: pair('a week', 'بالاسبوع') },
    { price: writePrice(product?.rentalPerMonth), period: pair('a month', 'بالشهر') },
  ];
  if (product?.rentalPerHourFlag && product.rentalPerHour) {
    prices.unshift({ price: writePrice(product.rentalPerHour), period: pair('an hour', 'بالساعة') });
  }
  return prices;
}

/** Rounded up, unlike the price on the item's card. */
function writePrice(price: number | null | undefined): string {
  return formatThousands(Math.ceil(price ?? 0)).replace(/^0$/, '-');
}
