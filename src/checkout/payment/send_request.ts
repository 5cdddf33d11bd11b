import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { lookAgain } from '#orders/life/look_again.ts';
import { changedTerms } from '#orders/life/terms.ts';
import { orderController } from '#orders/order_controller.ts';
import type { OrderPayment } from '#orders/payment/payment_choice.ts';
import { isSameCode } from '#orders/payment/payment_events.ts';
import { openSentRequest, tellChangedMeanwhile } from '#orders/request/request_flow.ts';
import { showErrorSheet, showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { showRequestSentSheet } from './RequestSentSheet.tsx';
import { trackReserveClicked } from './reserve_analytics.ts';

/** Why a request isn't the one that its renter saw: its draft has been cleared away, or the lender offers it no longer. */
type Difference =
  | { reason: 'gone' | 'changed' }
  /** The renter hasn't read the message yet. */
  | { reason: 'withdrawn'; message: string };

/** "Reserve" for a new request, and for one that has expired. Gives nothing when the renter has nothing to review. */
export async function sendRentalRequest(
  seen: RentalOrder,
  payment: OrderPayment,
): Promise<Difference | undefined> {
  const { orderId } = seen;
  const now = await lookAgain(orderId);
  if (!now) return now === null ? { reason: 'gone' } : undefined;

  // A refusal that told a new price may have got lost.
  const isChanged = changedTerms({ ...seen, orderStatus: now.orderStatus }, now).length > 0;
  if (isChanged || !costsTheSame(seen, now)) {
    if (now.orderStatus === seen.orderStatus) {
      await tellChangedMeanwhile();
      return { reason: 'changed' };
    }
    // It was sent on another phone.
    await openSentRequest(orderId);
    return undefined;
  }

  const sent = await whileLoading(
    orderController.add({ type: 'OrderPaymentSubmitted', order: now, ...payment }),
  );

  if (sent.type === 'TermsWithdrawn') return { reason: 'withdrawn', message: sent.message };
  if (sent.type === 'OrderStatusChanged') {
    trackReserveClicked(seen);
    await showRequestSentSheet();
  } else if (sent.type === 'RequestFoundSent') {
    await openSentRequest(orderId);
  } else if (sent.type === 'OrderFailed') {
    await showFailure(sent.message);
  } else if (sent.type === 'OrderUnclear') {
    const looksAgain = await showErrorSheet({
      title: pair('No answer yet', 'لم يصل الرد بعد'),
      message: sent.message,
      showCloseIcon: true,
    });
    if (looksAgain) return sendRentalRequest(seen, payment);
  }
  return undefined;
}

/**
 * The summary has a total with a code without its decimals, and some back ends leave the code out of the order's: as long
 * as the code is the same, the price before it tells.
 */
export function costsTheSame(one: RentalOrder, other: RentalOrder): boolean {
  const wholePrice = ({ total, totalWithoutCoupon }: RentalOrder) => totalWithoutCoupon ?? total;
  const hasSameCode = isSameCode(one.promoCode, other.promoCode);
  return (
    (one.total === other.total || (hasSameCode && wholePrice(one) === wholePrice(other))) &&
    one.securityDepositAmount === other.securityDepositAmount
  );
}
