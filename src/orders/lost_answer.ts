import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';

import { lookupOrderStatusValue, type OrderStatusWord } from './order_statuses.ts';

export interface ExpectedOrder {
  readonly statuses: readonly OrderStatusWord[];
  /** Where the status alone doesn't tell. */
  readonly isSettled?: (order: RentalOrder) => boolean;
}

/** When the answer to a change got lost, the order itself tells whether the change was made. */
export async function hasBecome(
  orderId: string,
  { statuses, isSettled = () => true }: ExpectedOrder,
): Promise<boolean> {
  const loaded = await callBackend('getOrderDetails', { body: { OrderId: orderId } });
  const order = loaded.kind === 'done' ? loaded.data : null;
  const status = lookupOrderStatusValue(order?.orderStatus ?? null);
  return order !== null && status !== '' && statuses.includes(status) && isSettled(order);
}
