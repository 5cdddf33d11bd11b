import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ThemeHandlers } from '#core/controller.ts';
import { addressController } from '#places/addresses/address_controller.ts';

import { withPromoCode } from '../fees/order_fees.ts';
import type { OrderStatusChanged } from '../life/life_events.ts';
import { fetchOrder } from '../order_details.ts';
import { type OrderFailed, orderFailed } from '../order_failure.ts';
import { lookupOrderStatusValue, stageOf } from '../order_statuses.ts';
import { endRequest, keptRequest } from '../request/interrupted_request.ts';
import { forgetChoice, isPaidOtherwise, type OrderPayment } from './payment_choice.ts';
import { noteUnclearWhetherSent, type RequestFoundSent, settleWhetherSent } from './unclear_orders.ts';

export type PaymentEvent =
  | { type: 'PromoCodeSubmitted'; order: RentalOrder; code: string }
  /**
   * "Reserve": with the choice of payment the draft becomes a request, which the lender sees. The order is as it is now: an
   * earlier attempt may have sent it.
   */
  | ({ type: 'OrderPaymentSubmitted'; order: RentalOrder } & OrderPayment);

export type PaymentState =
  /** The order as it costs now. */
  | { type: 'PromoCodeApplied'; message: string | null; order: RentalOrder }
  | { type: 'PromoCodeRejected'; message: string }
  | OrderStatusChanged
  /** Nobody knows whether the back end has got it. */
  | { type: 'OrderUnclear'; message: string }
  | RequestFoundSent
  /** The lender offers the item no longer as it is asked for. The order has its new price. */
  | { type: 'TermsWithdrawn'; message: string }
  | OrderFailed;

export function isSameCode(one: string, other: string): boolean {
  return one.trim().toLowerCase() === other.trim().toLowerCase();
}

const withdrawnTerms = 409;
const refusedCode = new Set<number | null>([204, 404]);

export const paymentHandlers: ThemeHandlers<PaymentEvent, PaymentState> = {
  async PromoCodeSubmitted({ order, code }) {
    const { orderId } = order;
    const answer = await callBackend('submitPromoCode', { body: { orderId, code } });
    if (answer.kind === 'done') {
      const discounted = answer.data ? withPromoCode(order, answer.data, code) : order;
      return { type: 'PromoCodeApplied', message: answer.reply.message, order: discounted };
    }
    if (answer.kind === 'unreachable') {
      // The answer may be lost: the order itself tells whether the code counts.
      const now = await fetchOrder(orderId);
      if (now.kind === 'done' && isSameCode(now.data.promoCode, code)) {
        return { type: 'PromoCodeApplied', message: null, order: now.data };
      }
    }
    const isRefusedCode =
      answer.kind === 'refused' && (refusedCode.has(answer.status) || answer.reply?.data?.approved === false);
    return isRefusedCode ? { type: 'PromoCodeRejected', message: answer.message } : orderFailed(answer);
  },

  async OrderPaymentSubmitted({ type: _type, order, ...payment }) {
    const earlier = sentBefore(order, payment);
    if (earlier) return earlier;

    const { orderId } = order;
    // The app may end before an answer comes.
    if (keptRequest(orderId)) noteUnclearWhetherSent(orderId);
    const saved = await callBackend('saveOrderPayment', { body: { orderId, ...payment } });
    if (saved.kind === 'done') return confirmed(orderId);
    // What has become of the order counts: the answer may be lost, or belong to a second attempt.
    const now = await fetchOrder(orderId);
    const sent = now.kind === 'done' && sentBefore(now.data, payment);
    if (sent) return sent;
    if (saved.kind === 'refused') {
      settleWhetherSent(orderId);
      const { status, message } = saved;
      return status === withdrawnTerms ? { type: 'TermsWithdrawn', message } : orderFailed(saved);
    }
    return { type: 'OrderUnclear', message: saved.message };
  },
};

function confirmed(orderId: string): PaymentState {
  forgetChoice(orderId);
  endRequest(orderId);
  // The delivery address may have joined the member's own ones.
  void addressController.add({ type: 'AddressesRequested' });
  return { type: 'OrderStatusChanged' };
}

/** Null while the lender doesn't have it. The order's page tells what was paid otherwise, or has ended since. */
function sentBefore(order: RentalOrder, payment: OrderPayment): PaymentState | null {
  const { orderId } = order;
  const stage = stageOf(order) ?? 'unsent';
  // Closed after it had expired: nobody has sent it again.
  if (stage === 'unsent' || lookupOrderStatusValue(order.orderStatus) === 'void') return null;
  const isAsChosen = stage !== 'ended' && !isPaidOtherwise(order, payment);
  return isAsChosen ? confirmed(orderId) : { type: 'RequestFoundSent', orderId };
}
