import type { MemberRequest } from '../api_request.ts';
import { refuse } from '../refusal.ts';
import type { Store } from '../store.ts';
import { memberReviews, productReviews, products, type Order } from '../tables.ts';
import { sideOf } from './find_order.ts';
import { refuseFor } from './life.ts';
import { isOverFor, reviewId } from './missing_reviews.ts';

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

/**
 * One review for each order and member. Sent again, for instance because the first answer got lost, it is still one;
 * others have read it by now, so that it can't be replaced. Gives true for a new one.
 */
function keepReview(
  request: MemberRequest,
  order: Order,
  into: typeof productReviews | typeof memberReviews,
  subject: { productId: string } | { memberId: string },
): boolean {
  const written = readReview(request);
  if (!isOverFor(sideOf(request, order), order)) refuseFor(order);
  const { store, member } = request;
  const id = reviewId(order, member.id);
  const earlier = store.find(into, id);
  if (earlier) {
    if (earlier.rating === written.rating && earlier.review === written.review) return false;
    refuse(
      'You have reviewed this already. That review stays.',
      'لقد أرسلت تقييمك من قبل، وسيبقى كما هو.',
      409,
    );
  }
  store.insert(into, {
    ...written,
    ...subject,
    id,
    reviewerId: member.id,
    orderId: order.id,
    createdDate: new Date().toISOString(),
  });
  return true;
}

export function reviewItem(request: MemberRequest, order: Order): boolean {
  const { productId } = order;
  const isNew = keepReview(request, order, productReviews, { productId });
  countReviews(request.store, productId);
  return isNew;
}

export function reviewMember(request: MemberRequest, order: Order): boolean {
  const { renterId, lenderId } = order;
  const memberId = request.member.id === renterId ? lenderId : renterId;
  return keepReview(request, order, memberReviews, { memberId });
}

/** Lists sort by the item's own columns. Call it after a review has come. */
export function countReviews(store: Store, productId: string): void {
  const [found] = store.query(
    'select avg(rating) as average, count(*) as count from productReviews where productId = ?',
    productId,
  );
  store.update(products, productId, {
    rating: Math.round(Number(found?.['average']) * 10) / 10,
    reviewsCount: Number(found?.['count']),
  });
}
