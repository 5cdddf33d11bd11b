import type { RentalOrder } from '#backend/models/order.ts';
import type { Outcome } from '#core/loading.ts';
import { unsentValue } from '#core/unsent.ts';

import { fetchOrder } from '../order_details.ts';
import { lookupOrderStatusValue } from '../order_statuses.ts';

/** "Reserve" was pressed for the order, and no answer came: it may have reached the lender. */
const unclear = (orderId: string) => unsentValue<boolean>(`unconfirmed ${orderId}`, false);

/** The request isn't a draft any more: the lender has it, and it can only be changed as an order. */
export interface RequestFoundSent {
  readonly type: 'RequestFoundSent';
  readonly orderId: string;
}

export const isUnclearWhetherSent = (orderId: string): boolean => unclear(orderId).value;

export const noteUnclearWhetherSent = (orderId: string): void => unclear(orderId).publish(true);

/** What has become of it is known. */
export const settleWhetherSent = (orderId: string): void => unclear(orderId).clear();

/** The order once it has got beyond the draft, null before. */
export async function findSentOrder(orderId: string): Promise<Outcome<RentalOrder | null>> {
  const found = await fetchOrder(orderId);
  if (found.kind === 'unreachable') return found;
  // A refusal is an answer, too: the back end has cleared the draft away.
  const order = found.kind === 'done' ? found.data : null;
  const status = order ? lookupOrderStatusValue(order.orderStatus) : 'draft';
  if (status === 'draft') settleWhetherSent(orderId);
  return { kind: 'done', data: status === '' || status === 'draft' ? null : order };
}
