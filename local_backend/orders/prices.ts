import { metresBetween, readArea, readPoint } from '#places/point.ts';

import { deliveryMethods, settings } from '../market/configuration/options.ts';
import type { Prices, Product, RentalFees } from '../tables.ts';
import { isHourly, lengthOf, type Period } from './period.ts';

const daysInWeek = 7;
const daysInMonth = 28;
/** What Zumbal keeps of the lender's price. */
const serviceRate = 0.1;
const nearKilometres = 25;

/** Whole months and weeks cost less than their days, whatever the days would come to. */
export function splitDays(days: number) {
  return {
    months: Math.floor(days / daysInMonth),
    weeks: Math.floor((days % daysInMonth) / daysInWeek),
    days: (days % daysInMonth) % daysInWeek,
  };
}

function priceOf(prices: Prices, period: Period): number {
  const [perHour, perDay, perWeek, perMonth] = [
    prices.pricePerHour,
    prices.pricePerDay,
    prices.pricePerWeek,
    prices.pricePerMonth,
  ].map((price) => Math.ceil(price ?? 0)) as [number, number, number, number];
  const length = lengthOf(period);
  if (isHourly(period)) return length * perHour;
  const { months, weeks, days } = splitDays(length);
  return months * perMonth + weeks * perWeek + days * perDay;
}

/** Adds so many per cent; the next whole riyal counts. */
export function markUp(price: number, rate: number): number {
  // To one decimal first, or 110.00000000000001 would become 111.
  return Math.ceil(Math.round(price * (1 + rate / 100) * 10) / 10);
}

export function rentalFees(prices: Prices, period: Period, quantity: number, markup: number): RentalFees {
  const price = priceOf(prices, period);
  const lenderRental = price * quantity;
  return {
    rental: markUp(price, markup) * quantity,
    lenderRental,
    service: Math.round(lenderRental * serviceRate),
  };
}

/** What the longer period costs more. Nobody gets money back for reaching a cheaper week. */
export function extensionFees(
  prices: { readonly renter: Prices; readonly lender: Prices },
  present: Period & { readonly quantity: number },
  longer: Period,
): RentalFees {
  const more = (side: keyof typeof prices) =>
    Math.max(0, priceOf(prices[side], longer) - priceOf(prices[side], present)) * present.quantity;
  const lenderRental = more('lender');
  return { rental: more('renter'), lenderRental, service: Math.round(lenderRental * serviceRate) };
}

interface Place {
  readonly latitude: string | null;
  readonly longitude: string | null;
}

/** `type` is the delivery method's word; without one the renter fetches the item. Only lenders may go for nothing. */
export function deliveryFee(
  type: string | undefined,
  item: Pick<Product, 'freeDelivery' | 'deliveryFeeUnder25' | 'deliveryFeeFrom25'> & Place,
  address: Place | null,
): number {
  if (type === 'Zumbal') return zumbalDeliveryFee();
  if (!type || item.freeDelivery) return 0;
  const [from, to] = [readArea(item), readPoint(address)];
  // An unknown place counts as far.
  const isNear = from && to && metresBetween(from, to) < nearKilometres * 1000;
  return isNear ? item.deliveryFeeUnder25 : item.deliveryFeeFrom25;
}

/** Zumbal's van, there and back: the one amount that renters are shown, however far it goes. */
function zumbalDeliveryFee(): number {
  const amount = deliveryMethods.find(({ type }) => type === 'Zumbal')?.amount ?? 0;
  return Math.round(amount * (1 + configuredRate('ZumbalDeliveryMarkupRate') / 100));
}

/** Per cent. */
export function configuredRate(name: 'MarkupRate' | 'ZumbalDeliveryMarkupRate'): number {
  return Number(settings.find(({ key }) => key === name)?.value) || 0;
}
