import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';

import { periodOfOrder } from '../request/rental_request.ts';

/** The renter may have changed a request since the lender was shown it. An order that can't be had tells nothing. */
export async function hasNewTerms(shown: RentalOrder): Promise<boolean> {
  const loaded = await callBackend('getOrderDetails', { body: { OrderId: shown.orderId } });
  return loaded.kind === 'done' && loaded.data !== null && termsOf(loaded.data) !== termsOf(shown);
}

function termsOf(order: RentalOrder): string {
  return JSON.stringify([periodOfOrder(order), order.quantity, order.deliveryMethod, order.total]);
}
