import { useEffect } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { useLoading } from '#core/loading.ts';
import { replacePage } from '#core/navigation/navigation.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { openRoutes } from '#core/navigation/stack.ts';
import { isAmongReviews, reviewsOfItem } from '#orders/arrived_changes.ts';
import { hasReviewed, otherMemberOf } from '#orders/life/open_review.ts';
import { fetchOrder } from '#orders/order_details.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

interface AskedReview {
  readonly orderId: string | null;
  /** Only for the review of an item. */
  readonly productId?: string | null;
  readonly isFromNotification: boolean;
}

/**
 * Whether this review can still be written. A notification may have lain on the phone for days, and the member may have
 * sent the review since, also from another phone. Before they write in vain, the page makes way for the lender's review, or
 * for the order when none is missing.
 */
export function useIsReviewMissing({ orderId, productId, isFromNotification }: AskedReview): boolean {
  const { close } = usePage();
  const isTop = useIsTop();
  const isPerhapsSent = isFromNotification && orderId !== null;
  const { value: found } = useLoading(
    async () => ({ kind: 'done', data: await findMissing(orderId, productId) }),
    isPerhapsSent ? orderId : null,
  );

  useEffect(() => {
    if (!found?.order || !isTop) return;
    const { missing, order } = found;
    const about = { orderId: order.orderId };
    if (missing === 'lender') {
      replacePage('MemberReviewScreen', { ...about, member: otherMemberOf(order), isFromNotification: true });
      return;
    }
    rentingFlag.publish(!order.isLender);
    if (isOrderBelow(order)) close();
    else replacePage('RequestDetailsScreen', about);
  }, [found, isTop, close]);

  return !isPerhapsSent || found?.missing === 'this';
}

type Found = { missing: 'this'; order?: undefined } | { missing: 'lender' | 'nothing'; order: RentalOrder };

/** Where nobody answers, the member can write: their words stay until they can be sent. */
async function findMissing(orderId: string | null, productId: string | null | undefined): Promise<Found> {
  const loaded = await fetchOrder(orderId);
  if (loaded.kind !== 'done') return { missing: 'this' };
  const order = loaded.data;
  if (!order.canReview) return { missing: 'nothing', order };
  const isSecond = hasReviewed(orderId, 'lender');
  const isItemReviewed =
    productId && (await isAmongReviews({ orderId, isSecond }, await reviewsOfItem(productId)));
  return isItemReviewed ? { missing: 'lender', order } : { missing: 'this' };
}

function isOrderBelow({ orderId }: RentalOrder): boolean {
  const below = openRoutes().at(-2);
  const isOrder = below?.name === 'OrderDetailsScreen' || below?.name === 'RequestDetailsScreen';
  return isOrder && (below.arguments as { orderId?: string }).orderId === orderId;
}
