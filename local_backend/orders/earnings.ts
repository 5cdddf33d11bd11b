import type { Store } from '../store.ts';
import { orders, type Order } from '../tables.ts';
import { billOf } from './fees.ts';
import { addDays, weekDayOf } from './period.ts';

export interface Earning {
  readonly order: Order;
  /** What the lender got. */
  readonly amount: number;
  /** The day of the return, "2026-11-12". */
  readonly date: string;
}

/** Finished rentals of a lender's items, the latest first. */
export function earningsOf(store: Store, lenderId: string): Earning[] {
  return store
    .select(
      orders,
      `where lenderId = ? and status = 'completed' order by coalesce(returnedDate, toDate) desc, id`,
      lenderId,
    )
    .map((order) => ({
      order,
      amount: billOf(order, 'lender').total,
      date: order.returnedDate ?? order.toDate,
    }));
}

/** The last day on which the earnings of a rental may still be on their way: three working days after it was completed. */
export function paidBy(completed: string, workingDays = 3): string {
  if (workingDays === 0) return completed;
  const next = addDays(completed, 1);
  const isWeekend = weekDayOf(next) >= 5;
  return paidBy(next, isWeekend ? workingDays : workingDays - 1);
}

/** Members by what they have lent, in SQL: whoever has lent most comes first. */
export const busiestLenders = `(select count(*) from orders where lenderId = members.id and status = 'completed') desc`;

/** Lists sort by the items' own column. Call it for an item whose rental is over, or for all of them. */
export function countRentals(store: Store, productId: string | null = null): void {
  const finished = `select count(*) from orders where productId = products.id and status = 'completed'`;
  store.query(`update products set timesRented = (${finished}) where ?1 is null or id = ?1`, productId);
}

/** How often somebody has rented or lent, or how often an item was rented. */
export function finishedRentals(store: Store, of: 'renterId' | 'lenderId' | 'productId', id: string): number {
  return store.count(orders, `where ${of} = ? and status = 'completed'`, id);
}

export const sumOf = (earnings: readonly Earning[]): number =>
  earnings.reduce((sum, { amount }) => sum + amount, 0);
