import { fetchData } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { type Loading, useLoading } from '#core/loading.ts';
import { useOrderChanges } from '#orders/use_order_changes.ts';

/** The order with this id and no other, and as soon as it is there, its item. Both are asked for again after changes. */
export function useOrder(orderId: string): { order: Loading<RentalOrder>; item: ProductDetails | undefined } {
  const order = useLoading(() => fetchData('getOrderDetails', { body: { OrderId: orderId } }), orderId);
  useOrderChanges(order.load);
  const productId = order.value?.productId ?? null;
  const item = useLoading(() => fetchData('getProduct', { body: { Id: productId } }), productId);
  return { order, item: item.value };
}
