import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';

import { periodOfOrder } from '../request/rental_request.ts';

/**
 * The renter may have changed a request since somebody was shown it, also on another phone or page. One that has moved
 * on meanwhile, or can't be had, tells nothing of that.
 */
export async function hasNewTerms(shown: RentalOrder): Promise<boolean> {
  const loaded = await callBackend('getOrderDetails', { body: { OrderId: shown.orderId } });
  const order = loaded.kind === 'done' ? loaded.data : null;
  return order?.orderStatus === shown.orderStatus && termsOf(order) !== termsOf(shown);
}

/** Not the fees: they follow from these, and a promo code changes how they are written. */
function termsOf(order: RentalOrder): string {
  return JSON.stringify([periodOfOrder(order), order.quantity, order.deliveryMethod, order.deliveryAddress]);
}
