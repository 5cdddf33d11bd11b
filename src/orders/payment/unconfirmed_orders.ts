import type { RentalOrder } from '#backend/models/order.ts';
import type { Outcome } from '#core/loading.ts';
import { memberValue } from '#core/observable.ts';

import { fetchOrder } from '../order_details.ts';
import { lookupOrderStatusValue } from '../order_statuses.ts';

/** The orders for which "Reserve" was pressed and no answer came: they may have reached the lender. */
const unconfirmedOrders = memberValue<readonly string[]>([]);

/** The request isn't a draft any more: the lender has it, and it can only be changed as an order. */
export interface RequestFoundSent {
  readonly type: 'RequestFoundSent';
  readonly orderId: string;
}

export function isUnconfirmed(orderId: string): boolean {
  return unconfirmedOrders.value?.includes(orderId) ?? false;
}

export function noteUnconfirmed(orderId: string): void {
  unconfirmedOrders.publish([...(unconfirmedOrders.value ?? []), orderId]);
}

/** What has become of it is known. */
export function noteConfirmed(orderId: string): void {
  unconfirmedOrders.publish(unconfirmedOrders.value?.filter((id) => id !== orderId));
}

/** The order once it has got beyond the draft, null before. */
export async function findSentOrder(orderId: string): Promise<Outcome<RentalOrder | null>> {
  const found = await fetchOrder(orderId);
  if (found.kind === 'unreachable') return found;
  // A refusal is an answer, too: the back end has cleared the draft away.
  const order = found.kind === 'done' ? found.data : null;
  const status = order ? lookupOrderStatusValue(order.orderStatus) : 'draft';
  if (status === 'draft') noteConfirmed(orderId);
  return { kind: 'done', data: status === '' || status === 'draft' ? null : order };
}
