/*
 * Turns a side of an order into its member, looked up by the order's own ids, or into the opposite
 * side.
 */
import type { Store } from '../store.ts';
import { members, type Order, type Member } from '../tables.ts';
import type { Side } from './status.ts';

/** Who rents or lends in this order. */
export function memberOn(side: Side, order: Order, store: Store): Member | undefined {
  // Callers must be ready for undefined, when the lookup finds no member.
  return store.find(members, side === 'lender' ? order.lenderId : order.renterId);
}

export const oppositeOf = (side: Side): Side => (side === 'lender' ? 'renter' : 'lender');
