import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { counted, unitOf } from '#core/counted_words.ts';
import { formatDateString } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { withoutMarkup } from '#items/renters_prices.ts';

import { agreedExtensionsOf, extensionLabel } from '../extension/extensions.ts';
import { countDays, type DaysPeriod, hourTextsOf, type HoursPeriod } from '../period/rental_period.ts';
import { splitRentalDays } from '../period/rental_price.ts';
import { periodOfOrder } from '../request/rental_request.ts';
import { feesOf, savingOnDelivery } from './order_fees.ts';

/** How the total of an order comes about, ready to show. What it lists adds up to the total. */
export interface FeeBreakdown {
  readonly from: string;
  readonly to: string;
  /** How long the rental lasts, with its unit: 17, "Days". */
  readonly count: number;
  readonly unit: string;
  /** How long it lasts in months, weeks and days, where that is a week or more. */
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

/** Riyals for one of the item, as the renter is shown them. */
type UnitPrices = Readonly<Record<'hour' | 'day' | 'week' | 'month', number>>;

/** With the prices that were agreed, whatever the item costs now. */
export function breakdownOfOrder(order: RentalOrder): FeeBreakdown {
  const prices = order.isLender ? lendersPricesOf(order) : agreedPricesOf(order);
  return breakdown(order, prices, order.productMaxRentalDays);
}

/** The record has the renter's prices only. */
export function lendersPricesOf(order: RentalOrder): UnitPrices {
  const renters = agreedPricesOf(order);
  const period = periodOfOrder(order);
  const listed = {
    hour: renters.hour,
    day: withoutMarkup(renters.day),
    week: withoutMarkup(renters.week),
    month: withoutMarkup(renters.month),
  };
  if (!period.rentForDays) return listed;
  const { days, weeks, months } = splitRentalDays(countDays(period) - addedLater(order).days);
  const times = { month: months, week: weeks, day: days };
  const units = ['month', 'week', 'day'] as const;
  const sumOf = (prices: UnitPrices) => units.reduce((sum, unit) => sum + prices[unit] * times[unit], 0);
  const rental = rentalFeeOf(order) / order.quantity;
  if (sumOf(listed) === Math.round(rental)) return listed;
  // The order has another markup than the configured one: its prices are lowered until they make up the lender's fee.
  const share = sumOf(renters) > 0 ? rental / sumOf(renters) : 1;
  const scaled = { ...renters };
  for (const unit of units) scaled[unit] = Math.round(renters[unit] * share);
  // What rounding has left over goes where it can be shared out.
  const rest = rental - sumOf(scaled);
  const unitWithRest = units.find((unit) => times[unit] > 0 && rest % times[unit] === 0);
  if (unitWithRest) scaled[unitWithRest] += rest / times[unitWithRest];
  return scaled;
}

export function agreedPricesOf(order: RentalOrder): UnitPrices {
  const hours = (order.rentalHoursCount - addedLater(order).hours) * order.quantity;
  return {
    hour: hours > 0 ? Math.round(rentalFeeOf(order) / hours) : 0,
    day: Math.round(order.markedUpPerDay),
    week: Math.round(order.markedUpPerWeek),
    month: Math.round(order.markedUpPerMonth),
  };
}

/** Before a code and without extensions. */
function rentalFeeOf(order: RentalOrder): number {
  const { total, totalWithoutCoupon, serviceFees } = order;
  const deliveryFee = order.deliveryFees + savingOnDelivery(order);
  return (totalWithoutCoupon ?? total) + serviceFees - deliveryFee - addedLater(order).amount;
}

function breakdown(order: RentalOrder, unitPrices: UnitPrices, longest: number): FeeBreakdown {
  const { quantity, promoCode } = order;
  const period = periodOfOrder(order);
  const { deliveryFee, serviceFee, totalAmount } = feesOf(order);
  const added = addedLater(order);
  const prices = period.rentForDays
    ? pricesOfDays(unitPrices, countDays(period) - added.days)
    : [priceOfHours(unitPrices, period.rentalHours.length - added.hours)];
  const rental = prices.reduce((sum, { price, times }) => sum + price * times, 0) * quantity;
  const saved = promoCode && !order.isLender ? Math.round(order.discountedAmount) : 0;
  const amounts = [
    {
      label: extensionLabel(period.rentForDays ? { days: added.days } : { hours: added.hours }),
      amount: added.amount,
    },
    {
      label: pair('Delivery Fees', 'رسوم التوصيل'),
      amount: deliveryFee + savingOnDelivery(order),
    },
    { label: pair('Service Fees', 'رسوم الخدمة'), amount: -serviceFee },
    { label: pair('Coupon Code', 'كود خصم'), amount: -saved },
  ];
  // What the back end has rounded in another way.
  const rounding = amounts.reduce((rest, { amount }) => rest - amount, totalAmount - rental);
  amounts.push({ label: pair('Rounding', 'تقريب'), amount: rounding });
  return {
    ...(period.rentForDays ? daysShown(period, longest) : hoursShown(period)),
    prices,
    rows: [
      ...(quantity > 1 ? [{ label: pair('Quantity', 'الكمية'), value: String(quantity) }] : []),
      ...amounts.flatMap(({ label, amount }) => (amount ? [{ label, value: amountText(amount) }] : [])),
    ],
    total: totalAmount,
  };
}

/** Extensions have a price of their own: more days may make a week, but nobody gets money back for it. */
function addedLater(order: RentalOrder) {
  const sumOf = (key: 'total' | 'extensionDays' | 'extensionHours') =>
    agreedExtensionsOf(order).reduce((sum, extension) => sum + (extension[key] ?? 0), 0);
  return { amount: Math.round(sumOf('total')), days: sumOf('extensionDays'), hours: sumOf('extensionHours') };
}

function pricesOfDays({ day, week, month }: UnitPrices, count: number): PeriodPrice[] {
  const { days, weeks, months } = splitRentalDays(count);
  return [
    { price: day, each: pair('a day', 'يومي'), times: days, unit: pair(...unitOf(days, 'day')) },
    { price: week, each: pair('a week', 'اسبوعي'), times: weeks, unit: pair(...unitOf(weeks, 'week')) },
    { price: month, each: pair('a month', 'شهري'), times: months, unit: pair(...unitOf(months, 'month')) },
  ];
}

function priceOfHours({ hour }: UnitPrices, count: number): PeriodPrice {
  return {
    price: hour,
    each: pair('an hour', 'بالساعة'),
    times: count,
    unit: pair(...unitOf(count, 'hour')),
  };
}

type Shown = Pick<FeeBreakdown, 'from' | 'to' | 'count' | 'unit' | 'split' | 'share'>;

function daysShown(period: DaysPeriod, longest: number): Shown {
  const count = countDays(period);
  return {
    from: formatDateString(period.fromDate),
    to: formatDateString(period.toDate),
    count,
    unit: pair(...unitOf(count, 'Day')),
    split: count < 7 ? '' : formatRentalSplit(count),
    share: longest > 0 ? Math.min(1, count / longest) : 1,
  };
}

function hoursShown(period: HoursPeriod): Shown {
  const count = period.rentalHours.length;
  const day = formatDateString(period.rentalDay);
  const [from, to] = hourTextsOf(period);
  return {
    // Side by side, one of them could be too wide for its line and the other one not.
    from: `${day}\n${from}`,
    to: `${day}\n${to}`,
    count,
    unit: pair(...unitOf(count, 'Hour')),
    split: '',
    share: count / 24,
  };
}

/** "2 Weeks + 3 Days". */
function formatRentalSplit(count: number): string {
  const { months, weeks, days } = splitRentalDays(count);
  const parts = [
    months > 0 && pair(...counted(months, 'Month')),
    weeks > 0 && pair(...counted(weeks, 'Week')),
    days > 0 && pair(...counted(days, 'Day')),
  ];
  return parts.filter(Boolean).join(' + ');
}
