import type { Store } from '../store.ts';
import { memberReviews, productReviews, type Order } from '../tables.ts';
import type { ReviewSubject, Side } from './status.ts';

/** One review for each order and member. */
export const reviewId = ({ id }: Order, reviewerId: string) => `review-${id}-${reviewerId}`;

/** The rental is behind this side. */
export const isOverFor = (side: Side, { status, isBroughtBack }: Order): boolean =>
  status === 'completed' || (side === 'renter' && isBroughtBack);

/** What a side can still review. */
export function missingReviews(store: Store, side: Side, order: Order): ReviewSubject[] {
  if (!isOverFor(side, order)) return [];
  const id = reviewId(order, side === 'renter' ? order.renterId : order.lenderId);
  const missing: ReviewSubject[] = [];
  if (side === 'renter' && !store.find(productReviews, id)) missing.push('item');
  if (!store.find(memberReviews, id)) missing.push('member');
  return missing;
}
