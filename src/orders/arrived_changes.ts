import type { RentalOrder } from '#backend/models/order.ts';
import { currentMemberId } from '#core/current_member.ts';
import { readPlainDate } from '#core/plain_date.ts';

import { fetchOrder } from './order_details.ts';
import { lookupOrderStatusValue, type OrderStatusWord } from './order_statuses.ts';

/** What a rental goes through once its lender has said yes: whoever tries again later may find any of these. */
export const onceAccepted = [
  'scheduledforrent',
  'onrent',
  'pendingreturn',
  'ondispute',
  'completed',
] as const;

interface ExpectedOrder {
  readonly statuses: readonly OrderStatusWord[];
  /** Where the status alone doesn't tell. */
  readonly isSettled?: (order: RentalOrder) => boolean;
}

/** When the answer to a change got lost, the order itself tells whether the change was made. */
export async function hasBecome(
  orderId: string,
  { statuses, isSettled = () => true }: ExpectedOrder,
): Promise<boolean> {
  const loaded = await fetchOrder(orderId);
  const order = loaded.kind === 'done' ? loaded.data : null;
  const status = lookupOrderStatusValue(order?.orderStatus ?? null);
  return order !== null && status !== '' && statuses.includes(status) && isSettled(order);
}

interface WrittenReview {
  readonly orderId: string | null;
  /** Whatever they are, when absent. */
  readonly rating?: number;
  readonly review?: string;
  /** A renter writes two: the other one has been sent. */
  readonly isSecond?: boolean;
}

interface ListedReview {
  /** Who wrote it. An item's reviews name them on their own, next to the member who is shown. */
  readonly memberId: string | null;
  readonly reviewerId?: string | null;
  readonly rating: number | null;
  readonly review: string | null;
  readonly createdDate: string | null;
}

/**
 * Whether a review has arrived. Those in a list don't name their order, so it is the member's own with the same stars and
 * words that was written since the rental began. It may still be that of another rental, where the order misses this one.
 */
export async function isAmongReviews(
  { orderId, rating, review, isSecond = false }: WrittenReview,
  listed: readonly ListedReview[] | null,
): Promise<boolean> {
  const own = (listed ?? []).filter(
    (each) =>
      (each.reviewerId ?? each.memberId) === currentMemberId.value &&
      (rating === undefined || each.rating === rating) &&
      (review === undefined || (each.review ?? '').trim() === review.trim()),
  );
  if (own.length === 0) return false;
  const order = await fetchOrder(orderId);
  if (order.kind !== 'done') return false;
  const { fromDate, day, canReview, isLender } = order.data;
  if (canReview && (isLender || isSecond)) return false;
  const begin = Date.parse(readPlainDate(fromDate) ? fromDate : day);
  return own.some(({ createdDate }) => Date.parse(createdDate ?? '') >= begin);
}
