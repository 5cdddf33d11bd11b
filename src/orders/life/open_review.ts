import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { unsentValue } from '#core/unsent.ts';

/**
 * The order says that a review is missing, but not which one. A renter who has sent the item's and not yet the lender's
 * goes on with that.
 */
export const itemReviewedFlag = (orderId: string | null) => unsentValue(`item of ${orderId} reviewed`, false);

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
  if (isLender || itemReviewedFlag(orderId).value) {
    void pushPage('MemberReviewScreen', { orderId, member, isFromNotification });
    return;
  }
  void pushPage('ItemReviewScreen', {
    productId,
    orderId,
    item: { name: order.productName, image: order.productImage, rating: item?.details?.rating ?? null },
    member,
    isFromNotification,
  });
}
