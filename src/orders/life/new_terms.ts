import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';

import { periodOfOrder } from '../request/rental_request.ts';

/**
 * The renter may have changed a request since the lender was shown it. One that is over meanwhile, or can't be had,
 * tells nothing of that.
 */
export async function hasNewTerms(shown: RentalOrder): Promise<boolean> {
  const loaded = await callBackend('getOrderDetails', { body: { OrderId: shown.orderId } });
  const order = loaded.kind === 'done' ? loaded.data : null;
  return order?.orderStatus === shown.orderStatus && termsOf(order) !== termsOf(shown);
}

function termsOf(order: RentalOrder): string {
  return JSON.stringify([periodOfOrder(order), order.quantity, order.deliveryMethod, order.total]);
}
