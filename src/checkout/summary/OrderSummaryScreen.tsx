/*
 * Shows a rental request with its answers and fees, and leads on to payment. The answers live in
 * the draft, while the fees come from an order that the back end has saved. A changed answer goes
 * into the draft and loads the order again; a redeemed code puts the order from its answer in
 * place without loading. Payment starts from a saved order only, after a typed code that nobody
 * has answered yet was sent. When the payment page reports that the order is outdated, the draft
 * is marked for saving and loaded once more.
 */
import { useEffect, useRef, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { EditType } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { breakdownOfOrder } from '#orders/fees/fee_breakdown.ts';
import { showFeeBreakdown } from '#orders/fees/FeeBreakdownSheet.tsx';
import { orderController } from '#orders/order_controller.ts';
import { isSameCode } from '#orders/payment/payment_events.ts';
import { useKeptWhileOpen } from '#orders/request/interrupted_request.ts';
import { type RentalDraft, useRequest } from '#orders/request/rental_draft.ts';
import { changeRentalRequest } from '#orders/request/request_flow.ts';
import { countRentalRequestSteps } from '#orders/request/request_steps.ts';
import { showFailure, showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { scrollToEndOf } from '#ui_kit/lists/scroller_around.ts';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { updateLabel } from '../steps/next_step_labels.ts';
import { OrderFeesSummary } from './OrderFeesSummary.tsx';
import styles from './OrderSummaryScreen.module.css';
import { RequestedItem, RequestRecords } from './RequestRecords.tsx';
import { useSavedOrder, type SavedOrder } from './saved_order.ts';

/** Everything that the renter asks for, and what it costs, before they pay. Each answer can be changed from here. */
export function OrderSummaryScreen({ draft }: { draft: RentalDraft }): ReactNode {
  const request = useRequest(draft);
  const { promoCode: code } = request;
  useKeptWhileOpen(draft);
  const { saved, reload, takeAnswer } = useSavedOrder(draft);

  // Without fees there is no way on: the renter sees why.
  const summaryRef = useRef<HTMLDivElement>(null);
  // It depends on the failure alone, so other renders don't pull the page down while the renter
  // reads.
  useEffect(() => {
    if (saved.failure && summaryRef.current) scrollToEndOf(summaryRef.current);
  }, [saved.failure]);

  // Opens the question for one answer and waits. Without a result the draft and the fees stay as
  // they are.
  async function change(edited: EditType): Promise<void> {
    const changed = await changeRentalRequest(draft, edited);
    if (!changed) return;
    // Both at once: it must never stand beside the price of the earlier one.
    draft.answer(changed);
    // This also drops the answer to an earlier code, whose order would otherwise cover the one
    // that is loaded now.
    reload();
  }

  /** The order as it costs with the code; nothing when that doesn't count. */
  async function redeem(order: RentalOrder): Promise<RentalOrder | undefined> {
    const answer = await whileLoading(orderController.add({ type: 'PromoCodeSubmitted', order, code }));
    if (answer.type === 'PromoCodeApplied') {
      // The code as the order spells it replaces the typed one, so the field and the order agree
      // from here on.
      draft.answer({ promoCode: answer.order.promoCode });
      // Set before the message is awaited, so the new fees already stand behind the sheet.
      takeAnswer({ order: answer.order });
      await showSuccess(answer.message);
      return answer.order;
    }
    // The order keeps its fees. The refusal is stored with the code it was given for, and it is
    // shown only while the field holds exactly that code.
    if (answer.type === 'PromoCodeRejected') {
      takeAnswer({ order, refusedCode: { code, reason: answer.message } });
      void showFailure(answer.message, pair('Coupon Code', 'كود خصم'));
    } else if (answer.type === 'OrderFailed') {
      void showFailure(answer.message);
      // Nobody knows what it costs now.
      if (answer.kind === 'unreachable') reload();
    }
    // Without an order choosePayment stops here. After a refusal the next press goes through,
    // because the code counts as answered by then.
    return undefined;
  }

  async function choosePayment({ order, refusedCode }: SavedOrder): Promise<void> {
    // A code is answered when the order carries it or the back end has refused it. With SUMMER15
    // refused and still in the field, the order goes to payment at its whole price; WELCOME10
    // typed after that matches neither and is redeemed first.
    const isAnswered = [order.promoCode, refusedCode?.code ?? ''].some((each) => isSameCode(each, code));
    const paid = isAnswered || code.trim() === '' ? order : await redeem(order);
    if (paid && (await payOrFindOutdated(paid, draft))) reload();
  }

  // The button has a handler only while there is a saved order. The records stand outside
  // LoadedView, so answers can be changed even when the fees are loading or have failed.
  return (
    <RequestStepPage
      draft={draft}
      step="summary"
      title={pair('Order Summary', 'ملخص الطلب')}
      footer={
        <BottomButton
          label={pair('Choose payment method', 'اختر طريقة الدفع')}
          onPressed={saved.value && (() => saved.value && void choosePayment(saved.value))}
        />
      }
    >
      <div ref={summaryRef} className={styles.summary}>
        <RequestedItem item={request.item} />
        <RequestRecords request={request} onEdit={(edited) => void change(edited)} />
        <LoadedView
          loading={saved}
          // What can't be had like this is asked for at another time, or in another number.
          onLeave={() => void change('rentalDaysEdit')}
          leaveLabel={updateLabel()}
          loader={
            <div className={styles.loader}>
              <Spinner />
            </div>
          }
        >
          {({ order, refusedCode }) => (
            <OrderFeesSummary
              order={order}
              code={code}
              refusal={refusedCode && refusedCode.code === code ? refusedCode.reason : undefined}
              onCode={(promoCode) => draft.answer({ promoCode })}
              onRedeem={() => void redeem(order)}
              onBreakdown={() => void showFeeBreakdown(breakdownOfOrder(order))}
            />
          )}
        </LoadedView>
      </div>
    </RequestStepPage>
  );
}

/** True when the back end turns out to have something else than the renter sees: it has to get that once more. */
async function payOrFindOutdated(order: RentalOrder, draft: RentalDraft): Promise<boolean> {
  const stepCount = countRentalRequestSteps(draft.request, draft.asksForIdProof);
  const isOutdated = await pushPage('PaymentScreen', { orderId: order.orderId, order, stepCount });
  // This has to be set before the caller reloads: loading sends the request again only while the
  // flag is true, and otherwise just fetches the stored order.
  if (isOutdated) draft.needsSaving = true;
  // A payment page that is left without a result counts as not outdated.
  return isOutdated === true;
}

function showSuccess(message: string | null): Promise<void> {
  // Only a missing message falls back to the general title; an empty one would be kept.
  return showMessageSheet({
    iconAsset: 'icons/ic_done',
    iconSize: 56,
    title: message ?? pair('Your code has been applied.', 'تم تطبيق كود الخصم.'),
    description: '',
    buttonLabel: pair('Close', 'إغلاق'),
    draggable: true,
  });
}
