import type { MemberRequest } from '../api_request.ts';
import { refuse } from '../refusal.ts';
import type { Store } from '../store.ts';
import { memberReviews, productReviews, products } from '../tables.ts';
import type { Order } from './fees.ts';

type Subject = 'item' | 'member';

const reviewId = ({ id }: Order, reviewerId: string) => `review-${id}-${reviewerId}`;

/** What the member can still review: a renter the item and the lender, a lender the renter. */
export function missingReviews({ store, member }: MemberRequest, order: Order): Subject[] {
  const isRenter = member.id === order.renterId;
  const isOver = order.status === 'completed' || (isRenter && order.isBroughtBack);
  if (!isOver) return [];
  const id = reviewId(order, member.id);
  const missing: Subject[] = [];
  if (isRenter && !store.find(productReviews, id)) missing.push('item');
  if (!store.find(memberReviews, id)) missing.push('member');
  return missing;
}

interface Review {
  readonly rating: number;
  readonly review: string;
}

function readReview({ number, optionalText }: MemberRequest): Review {
  const rating = number('rating');
  if (!Number.isInteger(rating) || rating < 1 || rating > 5) {
    refuse('Please choose one to five stars.', 'الرجاء اختيار من نجمة إلى خمس نجوم.');
  }
  const review = optionalText('review') ?? '';
  if (review.length > 500) refuse('The review is too long.', 'التقييم طويل جداً.');
  return { rating, review };
}

function confirmMissing(request: MemberRequest, order: Order, subject: Subject): void {
  if (!missingReviews(request, order).includes(subject)) {
    refuse('There is nothing left to review here.', 'لا يوجد ما يمكن تقييمه هنا.');
  }
}

export function reviewItem(request: MemberRequest, order: Order): void {
  const { store, member } = request;
  const written = readReview(request);
  confirmMissing(request, order, 'item');
  store.insert(productReviews, {
    ...written,
    id: reviewId(order, member.id),
    productId: order.productId,
    reviewerId: member.id,
    orderId: order.id,
    createdDate: new Date().toISOString(),
  });
  countReviews(store, order.productId);
}

export function reviewMember(request: MemberRequest, order: Order): void {
  const { store, member } = request;
  const written = readReview(request);
  confirmMissing(request, order, 'member');
  store.insert(memberReviews, {
    ...written,
    id: reviewId(order, member.id),
    memberId: member.id === order.renterId ? order.lenderId : order.renterId,
    reviewerId: member.id,
    orderId: order.id,
    createdDate: new Date().toISOString(),
  });
}

/** Lists sort by the item's own columns. */
function countReviews(store: Store, productId: string): void {
  const [found] = store.query(
    'select avg(rating) as average, count(*) as count from productReviews where productId = ?',
    productId,
  );
  store.update(products, productId, {
    rating: Math.round(Number(found?.['average']) * 10) / 10,
    reviewsCount: Number(found?.['count']),
  });
}
