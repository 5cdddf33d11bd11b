import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { formatDateString, formatDisplayDateShort, formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { readPlainDate } from '#core/plain_date.ts';

import { countDays, type DaysPeriod, type HoursPeriod } from '../period/rental_period.ts';
import { applyPriceMarkup, splitRentalDays } from '../period/rental_price.ts';
import type { RentalItem } from '../request/rental_item.ts';
import { periodOfOrder, type RentalRequest } from '../request/rental_request.ts';
import { feesOf } from './order_fees.ts';

/** How the total of an order comes about, ready to show. What it lists adds up to the total. */
export interface FeeBreakdown {
  readonly from: string;
  readonly to: string;
  /** How long the rental lasts, with its unit: 17, "Days". */
  readonly count: number;
  readonly unit: string;
  /** The same in months, weeks and days, where it lasts a week or more. */
  readonly split: string;
  /** Of the longest possible rental, from 0 to 1. */
  readonly share: number;
  readonly prices: readonly PeriodPrice[];
  readonly rows: readonly { readonly label: string; readonly value: string }[];
  readonly total: number;
}

/** What one unit of time costs, and how often it is paid. */
export interface PeriodPrice {
  readonly price: number;
  /** "a day". */
  readonly each: string;
  readonly times: number;
  /** "day". */
  readonly unit: string;
}

export function breakdownOf({ item, quantity }: RentalRequest, order: RentalOrder): FeeBreakdown {
  const period = periodOfOrder(order);
  const { deliveryFee, totalAmount } = feesOf(order);
  const prices = period.rentForDays
    ? pricesOfDays(item, countDays(period))
    : [priceOfHours(item, period.rentalHours.length)];
  const rental = prices.reduce((sum, { price, times }) => sum + price * times, 0) * quantity;
  // What a promo code takes off, or what the back end has rounded in another way.
  const rest = totalAmount - deliveryFee - rental;
  const restLabel = order.promoCode ? pair('Coupon Code', 'كود خصم') : pair('Rounding', 'تقريب');
  return {
    ...(period.rentForDays ? daysShown(period, item.maxRentalDays) : hoursShown(period)),
    prices,
    rows: [
      ...(quantity > 1 ? [{ label: pair('Quantity', 'الكمية'), value: String(quantity) }] : []),
      ...(deliveryFee
        ? [{ label: pair('Delivery Fees', 'رسوم التوصيل'), value: amountText(deliveryFee) }]
        : []),
      ...(rest ? [{ label: restLabel, value: amountText(rest) }] : []),
    ],
    total: totalAmount,
  };
}

function pricesOfDays(item: RentalItem, count: number): PeriodPrice[] {
  const { days, weeks, months } = splitRentalDays(count);
  return [
    {
      price: wholePrice(item.pricePerDay),
      each: pair('a day', 'يومي'),
      times: days,
      unit: pair('day', 'يوم'),
    },
    {
      price: wholePrice(item.pricePerWeek),
      each: pair('a week', 'اسبوعي'),
      times: weeks,
      unit: pair('week', 'اسبوع'),
    },
    {
      price: wholePrice(item.pricePerMonth),
      each: pair('a month', 'شهري'),
      times: months,
      unit: pair('month', 'شهر'),
    },
  ];
}

function priceOfHours(item: RentalItem, count: number): PeriodPrice {
  return {
    price: wholePrice(item.pricePerHour),
    each: pair('an hour', 'بالساعة'),
    times: count,
    unit: pair('hour', 'ساعة'),
  };
}

function wholePrice(price: number): number {
  return Math.round(applyPriceMarkup(price));
}

type Shown = Pick<FeeBreakdown, 'from' | 'to' | 'count' | 'unit' | 'split' | 'share'>;

function daysShown(period: DaysPeriod, longest: number): Shown {
  const count = countDays(period);
  const [from, to] = [period.fromDate, period.toDate].map((text) => {
    const date = readPlainDate(text);
    return date ? formatDisplayDateShort(date) : '';
  }) as [string, string];
  return {
    from,
    to,
    count,
    unit: count <= 1 ? pair('Day', 'يوم') : pair('Days', 'أيام'),
    split: count < 7 ? '' : formatRentalSplit(count),
    share: Math.min(1, count / longest),
  };
}

function hoursShown({ rentalDay, rentalHours }: HoursPeriod): Shown {
  const count = rentalHours.length;
  const day = formatDateString(rentalDay);
  return {
    from: `${day} ${rentalHours[0]?.fromHour ?? ''}`,
    to: `${day} ${rentalHours.at(-1)?.toHour ?? ''}`,
    count,
    unit: count <= 1 ? pair('Hour', 'ساعة') : pair('Hours', 'ساعات'),
    split: '',
    share: count / 24,
  };
}

/** "2 Weeks + 3 Days". */
export function formatRentalSplit(count: number): string {
  const { months, weeks, days } = splitRentalDays(count);
  const parts = [
    months > 0 && `${months} ${pair('Month', 'شهر')}`,
    weeks > 0 && `${weeks} ${pair('Weeks', 'أسابيع')}`,
    days > 0 && `${days} ${days === 1 ? pair('Day', 'يوم') : pair('Days', 'أيام')}`,
  ];
  return parts.filter(Boolean).join(' + ');
}

/** "1,250 SAR". */
export function amountText(amount: number): string {
  return `${formatThousands(amount)} ${appValues.currencyCode}`;
}
