import { fetchData } from '#backend/client.ts';
import { Prefetch } from '#backend/prefetch.ts';

/** For an order that is about to be opened. Its page shows the two at once. */
export const itemOfOrder = new Prefetch('orders', (productId) =>
  fetchData('getProduct', { body: { Id: productId } }),
);

/**
 * For an order that a link leads to while the app still starts, or a push. It is as the back end tells it: the app starts
 * without the rules by which `fetchOrder` fills in the rest.
 */
export const linkedOrder = new Prefetch('orders', async (orderId) => {
  const order = await fetchData('getOrderDetails', { body: { OrderId: orderId } });
  if (order.kind === 'done' && order.data.productId) void itemOfOrder.ask(order.data.productId);
  return order;
});
