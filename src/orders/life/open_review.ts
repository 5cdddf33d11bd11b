import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pushPage } from '#core/navigation/navigation.ts';

/** The renter reviews the item and then its lender, the lender the renter. */
export function openOrderReview(order: RentalOrder, item: ProductDetails | undefined): void {
  const { orderId, productId, isLender } = order;
  const member = {
    memberId: order.memberId,
    name: order.memberName,
    image: order.memberImage,
    rating: order.memberRating || null,
    isVerified: order.isVerified,
    isBorrower: isLender ?? false,
  };
  if (isLender) {
    void pushPage('MemberReviewScreen', { orderId, member });
    return;
  }
  const rating = item?.details?.rating ?? null;
  void pushPage('ItemReviewScreen', {
    productId,
    orderId,
    item: { name: order.productName, image: order.productImage, rating },
    member,
  });
}
