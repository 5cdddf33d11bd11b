/*
 * Finds an order for the member who asks and tells which side of it they are on. findOrderAs goes
 * through findOrder first, so strangers get the 404 before a 403 about sides could tell them that
 * the order exists.
 */
import type { MemberRequest } from '../api_request.ts';
import { refuse } from '../refusal.ts';
import { orders, type Order } from '../tables.ts';
import type { Side } from './status.ts';
import { keepUp } from './time.ts';

/**
 * Whoever isn't the lender counts as the renter, so the member has to be one of the two already.
 */
export const sideOf = ({ member }: MemberRequest, { lenderId }: Order): Side =>
  member.id === lenderId ? 'lender' : 'renter';

/** The order as it is at this moment. Only its two members know it, and of a draft only the renter. */
export function findOrder(request: MemberRequest, id: string): Order {
  // An unknown id leaves order undefined, which ends in the same 404 as somebody else's order.
  const order = request.store.find(orders, id);
  const knowing = order?.status === 'draft' ? [order.renterId] : [order?.renterId, order?.lenderId];
  const isTheirs = order && knowing.includes(request.member.id);
  return isTheirs
    ? keepUp(request, order)
    : refuse('This order no longer exists.', 'هذا الطلب لم يعد موجوداً.', 404);
}

export function findOrderAs(side: Side, request: MemberRequest, id: string): Order {
  const order = findOrder(request, id);
  if (sideOf(request, order) === side) return order;
  return side === 'renter'
    ? refuse('Only the borrower can do this.', 'هذا متاح للمستأجر فقط.', 403)
    : refuse('Only the lender can do this.', 'هذا متاح للمؤجر فقط.', 403);
}
