import { useEffect } from 'react';

import { useLoading } from '#core/loading.ts';
import { replacePage } from '#core/navigation/navigation.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { openRoutes } from '#core/navigation/stack.ts';
import { fetchOrder } from '#orders/order_details.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

/**
 * Whether there is still something to review. A notification may have lain on the phone for days, and all reviews may have
 * been sent since, also from another phone: then the order takes the page's place before anybody writes in vain. Where
 * nobody answers, the member can write: their words stay until they can be sent.
 */
export function useIsReviewMissing(orderId: string | null, isFromNotification: boolean): boolean {
  const { close } = usePage();
  const isTop = useIsTop();
  const mayBeOver = isFromNotification && orderId !== null;
  const { value } = useLoading(
    async () => {
      const loaded = await fetchOrder(orderId);
      const order = loaded.kind === 'done' ? loaded.data : null;
      return { kind: 'done', data: { isMissing: order?.canReview ?? true, isLender: order?.isLender } };
    },
    mayBeOver ? orderId : null,
  );
  const isOver = value?.isMissing === false;

  useEffect(() => {
    if (!isOver || !isTop || !orderId) return;
    rentingFlag.publish(!value.isLender);
    if (isOrderBelow(orderId)) close();
    else replacePage('RequestDetailsScreen', { orderId });
  }, [isOver, isTop, orderId, value?.isLender, close]);

  return mayBeOver ? value?.isMissing === true : true;
}

function isOrderBelow(orderId: string): boolean {
  const below = openRoutes().at(-2);
  const isOrder = below?.name === 'OrderDetailsScreen' || below?.name === 'RequestDetailsScreen';
  return isOrder && (below.arguments as { orderId?: string }).orderId === orderId;
}
