import type { Order, Extension } from '../tables.ts';
import { addDays, type Period } from './period.ts';
import { extensionFees } from './prices.ts';

/** Until when the order lasts, or would last with the time that its renter asks for. */
export function askedEndOf(order: Order): Pick<Period, 'toDate' | 'toHour'> {
  const { toDate, toHour } = order.askedExtension?.added ?? order;
  return { toDate, toHour };
}

/** How long that is in all. */
export function askedPeriodOf(order: Order): Period {
  const { fromDate, fromHour } = order;
  return { fromDate, fromHour, ...askedEndOf(order) };
}

/** More time for an order, with what it costs by the prices that were agreed. */
export function extensionOf(order: Order, added: Period): Extension {
  const longer = { ...order, toDate: added.toDate, toHour: added.toHour };
  return { added, fees: extensionFees(order.fees, order, longer) };
}

/** The order as it was asked for, before its renter wished for more time. */
export function withoutExtensions(order: Order): Order {
  const [first] = order.extensions;
  if (!first) return order;
  const { fromDate, fromHour } = first.added;
  const toDate = fromHour === null ? addDays(fromDate, -1) : fromDate;
  return { ...order, toDate, toHour: fromHour, extensions: [] };
}

/** With the lender's yes it belongs to the order. */
export function withExtension({ extensions }: Order, agreed: Extension): Partial<Order> {
  const { toDate, toHour } = agreed.added;
  return { toDate, toHour, askedExtension: null, extensions: [...extensions, agreed] };
}
