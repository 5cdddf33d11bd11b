import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { unsentValue } from '#core/unsent.ts';

type Subject = 'item' | 'lender';

/** The order says that a review is missing, but not which one: a renter who has sent one of the two goes on with the other. */
const sentReview = (orderId: string | null) => unsentValue<Subject | null>(`sent review of ${orderId}`, null);

export const hasReviewed = (orderId: string | null, subject: Subject): boolean =>
  sentReview(orderId).value === subject;

export function noteReviewed(orderId: string | null, subject: Subject): void {
  const sent = sentReview(orderId);
  if (sent.value && sent.value !== subject) sent.clear();
  else sent.publish(subject);
}

interface ReviewOptions {
  item?: ProductDetails | undefined;
  isFromNotification?: boolean;
}

/** The renter reviews the item and then its lender, the lender the renter. */
export function openOrderReview(
  order: RentalOrder,
  { item, isFromNotification = false }: ReviewOptions = {},
): void {
  const { orderId, productId, isLender } = order;
  const member = {
    memberId: order.memberId,
    name: order.memberName,
    image: order.memberImage,
    rating: order.memberRating || null,
    isVerified: order.isVerified,
    isBorrower: isLender ?? false,
  };
  if (isLender || hasReviewed(orderId, 'item')) {
    void pushPage('MemberReviewScreen', { orderId, member, isFromNotification });
    return;
  }
  void pushPage('ItemReviewScreen', {
    productId,
    orderId,
    item: { name: order.productName, image: order.productImage, rating: item?.details?.rating ?? null },
    ...(!hasReviewed(orderId, 'lender') && { member }),
    isFromNotification,
  });
}
