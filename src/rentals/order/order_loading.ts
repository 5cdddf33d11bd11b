import { useEffect, useRef, useState } from 'react';

import { noteChange } from '#backend/changes.ts';
import { fetchData } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import type { RentalListItem } from '#backend/models/rentals.ts';
import { useChanges } from '#backend/use_changes.ts';
import { type Loading, useLoading } from '#core/loading.ts';
import { itemOfOrder, linkedOrder } from '#orders/linked_order.ts';
import { fetchOrder } from '#orders/order_details.ts';

interface OrderWithItem {
  readonly order: Loading<RentalOrder>;
  /** Asked for together with the order when a list or a notification has told which one it is, and else right after it. */
  readonly item: Loading<ProductDetails>;
}

function useStatusChange(status: string | null | undefined, onChanged: () => unknown): void {
  const known = useRef(status);
  useEffect(() => {
    if (known.current && status && known.current !== status) onChanged();
    known.current = status;
  }, [status, onChanged]);
}

/**
 * The order with this id and no other. It is asked for again after each change of the member's, and when the other
 * member has changed it since a list was loaded, that list is asked for again too.
 */
export function useOrder(orderId: string, inList?: RentalListItem): OrderWithItem {
  const listed = useRef(inList?.orderStatus);
  const order = useLoading(async () => {
    const loaded = await fetchOrder(orderId, linkedOrder.take(orderId));
    if (loaded.kind !== 'done') return loaded;
    const isNews = listed.current && listed.current !== loaded.data.orderStatus;
    listed.current = null;
    if (isNews) noteChange('orders');
    return loaded;
  }, orderId);
  useChanges(endpoints.getOrderDetails.shows, order.load);
  const productId = order.value?.productId ?? inList?.productId ?? null;
  const item = useLoading(
    () => itemOfOrder.take(productId ?? '') ?? fetchData('getProduct', { body: { Id: productId } }),
    productId,
  );
  // A renter who fetches the item learns its house once the lender has agreed.
  useStatusChange(order.value?.orderStatus, item.load);
  return { order: useTogether(order, item), item };
}

/** Milliseconds that an order waits for its item. */
const longestWait = 3000;

/** Only the item tells the whole address at the top of the renter's page: an order without it would jump when it comes. */
function useTogether(order: Loading<RentalOrder>, item: Loading<unknown>): Loading<RentalOrder> {
  const [isShown, setShown] = useState(false);
  const hasCome = order.value !== undefined;
  if (hasCome && !isShown && (order.value.isLender || !item.isLoading)) setShown(true);
  useEffect(() => {
    if (!hasCome) return undefined;
    const timer = setTimeout(() => setShown(true), longestWait);
    return () => clearTimeout(timer);
  }, [hasCome]);
  return isShown || !hasCome ? order : { ...order, value: undefined, isLoading: true };
}
