import { metresBetween, readArea, readPoint } from '#places/point.ts';

import { deliveryMethods, settings } from '../market/configuration/options.ts';
import type { Member, Prices, Product, RentalFees } from '../tables.ts';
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

/** Without a price of its own, a week costs its days and a month its weeks. */
function priceOf(prices: Prices, period: Period, markup = 0): number {
  const priceFor = (price: number | null) => markUp(price ?? 0, markup);
  const length = lengthOf(period);
  if (isHourly(period)) return length * priceFor(prices.pricePerHour);
  const perDay = priceFor(prices.pricePerDay);
  const perWeek = priceFor(prices.pricePerWeek) || daysInWeek * perDay;
  const perMonth = priceFor(prices.pricePerMonth) || (daysInMonth / daysInWeek) * perWeek;
  const { months, weeks, days } = splitDays(length);
  return months * perMonth + weeks * perWeek + days * perDay;
}

/** Adds so many per cent to a whole price; the next whole riyal counts. */
export function markUp(price: number, rate: number): number {
  // To one decimal first, or 110.00000000000001 would become 111.
  return Math.ceil(Math.round(Math.ceil(price) * (1 + rate / 100) * 10) / 10);
}

/** The same for what SQL finds. */
export const markedUpPerDay = (rate: number): string =>
  `ceil(round(ceil(products.pricePerDay) * ${1 + rate / 100}, 1))`;

/** Per cent that a member, or a guest, pays on top of the lenders' prices. */
export function markupFor(member: Member | undefined): number {
  return member?.customLenderMarkup ? Number(member.customLenderMarkup) || 0 : configuredRate('MarkupRate');
}

export function rentalFees(prices: Prices, period: Period, quantity: number, markup: number): RentalFees {
  const lenderRental = priceOf(prices, period) * quantity;
  return {
    rental: priceOf(prices, period, markup) * quantity,
    lenderRental,
    service: Math.round(lenderRental * serviceRate),
  };
}

/** What the longer period costs more. Nobody gets money back for reaching a cheaper week. */
export function extensionFees(
  { prices, markup }: { readonly prices: Prices; readonly markup: number },
  present: Period & { readonly quantity: number },
  longer: Period,
): RentalFees {
  const more = (rate?: number) =>
    Math.max(0, priceOf(prices, longer, rate) - priceOf(prices, present, rate)) * present.quantity;
  const lenderRental = more();
  return { rental: more(markup), lenderRental, service: Math.round(lenderRental * serviceRate) };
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
function configuredRate(name: 'MarkupRate' | 'ZumbalDeliveryMarkupRate'): number {
  return Number(settings.find(({ key }) => key === name)?.value) || 0;
}
