import type { RentalOrder } from '#backend/models/order.ts';

import { agreedPricesOf } from '../fees/fee_breakdown.ts';
import { lengthOf, type RentalLength } from '../period/rental_period.ts';
import { computeRentalPrice } from '../period/rental_price.ts';
import type { RentalItem } from '../request/rental_item.ts';
import { periodOfOrder } from '../request/rental_request.ts';

/**
 * What it costs the renter to keep the item so long: the longer rental less the present one, by the prices of the order.
 * That is nothing where the longer one reaches a cheaper week.
 */
export function extensionPrice(order: RentalOrder, longer: RentalLength): number {
  const { hour, day, week, month } = agreedPricesOf(order);
  const prices = { pricePerHour: hour, pricePerDay: day, pricePerWeek: week, pricePerMonth: month };
  const present = lengthOf(periodOfOrder(order));
  const more = computeRentalPrice(prices, longer) - computeRentalPrice(prices, present);
  return Math.max(0, more) * order.quantity;
}

/** Where the order names no prices, more time isn't free: it costs what the item does now. */
export function withPrices(order: RentalOrder, item: RentalItem): RentalOrder {
  if (order.markedUpPerDay > 0) return order;
  const { pricePerDay, pricePerWeek, pricePerMonth } = item;
  return {
    ...order,
    markedUpPerDay: pricePerDay,
    markedUpPerWeek: pricePerWeek,
    markedUpPerMonth: pricePerMonth,
  };
}
