import { longestRunOf } from '#items/longest_rental.ts';

import type { Store } from '../store.ts';
import { orders, products, type Product } from '../tables.ts';
import { askedEndOf } from './extensions.ts';
import { addDays, daysFrom, overlap, type Period, today, weekDayOf } from './period.ts';
import { occupyingStatuses } from './status.ts';

interface Booking extends Period {
  readonly quantity: number;
}

type Counted = 'agreed' | 'asked too';

/** How far ahead days are planned. */
export const plannedDays = 365;
const wholeDay = Array.from({ length: 24 }, (_, hour) => hour);

/** The hours of a day in which an item by the hour is offered; all 24 for other items. */
export function offeredHours(
  { pricePerHour, weekHours }: Pick<Product, 'pricePerHour' | 'weekHours'>,
  date: string,
): number[] {
  if (pricePerHour === null || weekHours.length === 0) return wholeDay;
  const spans = weekHours.find(({ dayNumber }) => dayNumber === weekDayOf(date))?.hours ?? [];
  return wholeDay.filter((hour) =>
    spans.some(({ from, to }) => parseInt(from, 10) <= hour && hour < endHour(to)),
  );
}

/** The most days in a row on which an item can be had. */
export function longestScheduled({ pricePerHour, weekHours }: Product): number {
  return pricePerHour !== null ? longestRunOf(weekHours.map(({ dayNumber }) => dayNumber)) : Infinity;
}

function endHour(text: string): number {
  const [hour = 0, minute = 0] = text.split(':').map(Number);
  return minute > 0 ? hour + 1 : hour;
}

/** The days of the coming year on which nobody can have so many of the item, not even for an hour. */
export function blockedDays(store: Store, product: Product, quantity = 1): string[] {
  const booked = bookingsOf(store, product.id);
  const bookedDays = booked.flatMap(({ fromDate, toDate }) => daysFrom(fromDate, toDate));
  const full = bookedDays.filter((date) => {
    const hours = offeredHours(product, date);
    return (hours.length > 0 ? hours : wholeDay).every(
      (hour) => unitsTaken(booked, date, hour) + quantity > product.quantity,
    );
  });
  return [...new Set([...frozenDays(product), ...full])].filter((date) => date >= today()).toSorted();
}

/** The hours in which nobody can have so many, on days of which something is left for them. */
export function blockedHours(
  store: Store,
  product: Product,
  quantity = 1,
): { date: string; hours: number[] }[] {
  const booked = bookingsOf(store, product.id);
  const blocked = new Set(blockedDays(store, product, quantity));
  const days = new Set(booked.flatMap(({ fromDate, toDate }) => daysFrom(fromDate, toDate)));
  return [...days]
    .filter((date) => date >= today() && !blocked.has(date))
    .toSorted()
    .map((date) => ({
      date,
      hours: wholeDay.filter((hour) => unitsTaken(booked, date, hour) + quantity > product.quantity),
    }))
    .filter(({ hours }) => hours.length > 0);
}

/**
 * Whether so many of the item can be had for the whole period, beside all other orders. An extension that waits for its
 * answer holds its time too, unless only what was agreed is to count.
 */
export function isFree(
  store: Store,
  product: Product,
  { quantity, ...period }: Booking,
  besides: string,
  counted: Counted = 'asked too',
): boolean {
  const days = daysFrom(period.fromDate, period.toDate);
  const frozen = new Set(frozenDays(product));
  if (days.some((date) => frozen.has(date))) return false;
  const booked = bookingsOf(store, product.id, besides, counted).filter((each) => overlap(each, period));
  const hours = wholeDay.slice(period.fromHour ?? 0, period.toHour ?? 24);
  return days.every((date) =>
    hours.every((hour) => unitsTaken(booked, date, hour) + quantity <= product.quantity),
  );
}

/** The items of which so many can't be had for the whole period, because of other orders. */
export function bookedOut(store: Store, asked: Booking): string[] {
  const marks = occupyingStatuses.map(() => '?').join(', ');
  return store
    .query(`select distinct productId from orders where status in (${marks})`, ...occupyingStatuses)
    .flatMap(({ productId }) => store.find(products, String(productId)) ?? [])
    .filter((product) => !isFree(store, product, asked, ''))
    .map(({ id }) => id);
}

function frozenDays({ frozenForever, frozenPeriods }: Product): string[] {
  const first = today();
  const last = addDays(first, plannedDays);
  const periods = frozenForever ? [{ fromDate: first, toDate: last }] : frozenPeriods;
  return periods.flatMap(({ fromDate, toDate }) =>
    daysFrom(fromDate < first ? first : fromDate.slice(0, 10), toDate > last ? last : toDate.slice(0, 10)),
  );
}

function bookingsOf(
  store: Store,
  productId: string,
  besides = '',
  counted: Counted = 'asked too',
): Booking[] {
  const marks = occupyingStatuses.map(() => '?').join(', ');
  return store
    .select(
      orders,
      `where productId = ? and id <> ? and toDate >= ? and status in (${marks})`,
      productId,
      besides,
      addDays(today(), -1),
      ...occupyingStatuses,
    )
    .map((order) => (counted === 'agreed' ? order : { ...order, ...askedEndOf(order) }));
}

function unitsTaken(bookings: readonly Booking[], date: string, hour: number): number {
  const thatHour = { fromDate: date, toDate: date, fromHour: hour, toHour: hour + 1 };
  return bookings.filter((each) => overlap(each, thatHour)).reduce((sum, { quantity }) => sum + quantity, 0);
}
