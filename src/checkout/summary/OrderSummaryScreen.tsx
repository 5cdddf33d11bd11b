import { useEffect, useRef, useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { EditType } from '#core/enumerations.ts';
import { pair, upperLabel } from '#core/language.ts';
import { useLoading, type Loading, type Outcome } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { breakdownOf } from '#orders/fees/fee_breakdown.ts';
import { showFeeBreakdown } from '#orders/fees/FeeBreakdownSheet.tsx';
import { orderController } from '#orders/order_controller.ts';
import { fetchOrder } from '#orders/order_details.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { changeRentalRequest } from '#orders/request/request_flow.ts';
import { countRentalRequestSteps } from '#orders/request/request_steps.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, showFailure, showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { OrderFeesSummary } from './OrderFeesSummary.tsx';
import styles from './OrderSummaryScreen.module.css';
import { RequestedItem, RequestRecords } from './RequestRecords.tsx';
import { trackOrderSummaryReached } from './summary_analytics.ts';

/** Everything that the renter asks for, and what it costs, before they pay. Each answer can be changed from here. */
export function OrderSummaryScreen({ draft }: { draft: RentalDraft }): ReactNode {
  const { request } = draft;
  const { order, reload, setDiscounted } = useSavedOrder(draft);
  const [typedCode, setTypedCode] = useState<string | null>(null);
  // One that was redeemed before the member left this page still counts.
  const code = typedCode ?? order.value?.promoCode ?? '';

  async function change(edited: EditType): Promise<void> {
    if (await changeRentalRequest(draft, edited)) reload();
  }

  async function redeem(before: RentalOrder): Promise<void> {
    const answer = await whileLoading(
      orderController.add({ type: 'PromoCodeSubmitted', order: before, code }),
    );
    if (answer.type === 'PromoCodeApplied') {
      setDiscounted(answer.order);
      void showSuccess(answer.message);
    } else if (answer.type === 'PromoCodeRejected') {
      void showErrorSheet({ title: pair('Coupon Code', 'كود خصم'), message: answer.message });
    } else if (answer.type === 'OrderFailed') {
      void showFailure(answer.message);
      // Nobody knows what it costs now.
      if (answer.kind === 'unreachable') reload();
    }
  }

  async function choosePayment(): Promise<void> {
    if (order.value && (await payOrFindOutdated(order.value, draft))) reload();
  }

  return (
    <RequestStepPage
      draft={draft}
      step="summary"
      title={pair('Order Summary', 'ملخص الطلب')}
      footer={
        <BottomBar>
          <AppButton
            label={upperLabel(pair('Choose payment method', 'اختر طريقة الدفع'))}
            onPressed={order.value && (() => void choosePayment())}
          />
        </BottomBar>
      }
    >
      <div className={styles.summary}>
        <RequestedItem item={request.item} />
        <RequestRecords request={request} onEdit={(edited) => void change(edited)} />
        <LoadedView
          loading={order}
          loader={
            <div className={styles.loader}>
              <Spinner />
            </div>
          }
        >
          {(saved) => (
            <OrderFeesSummary
              order={saved}
              code={code}
              onCode={setTypedCode}
              onRedeem={() => void redeem(saved)}
              onBreakdown={() => void showFeeBreakdown(breakdownOf(request, saved))}
            />
          )}
        </LoadedView>
      </div>
    </RequestStepPage>
  );
}

/** The request as the back end has saved it, with its fees. After each change there are none until the new ones come. */
function useSavedOrder(draft: RentalDraft) {
  const [changes, setChanges] = useState(0);
  const [discounted, setDiscounted] = useState<RentalOrder | null>(null);
  const loading = useLoading(() => loadSavedOrder(draft), `${draft.request.orderId} ${changes}`);
  const loaded = loading.value;

  const isTracked = useRef(false);
  useEffect(() => {
    if (!loaded || isTracked.current) return;
    isTracked.current = true;
    trackOrderSummaryReached(draft.request, loaded);
  }, [draft, loaded]);

  const order: Loading<RentalOrder> = { ...loading, value: (loaded && discounted) ?? loaded };
  const reload = (): void => {
    setDiscounted(null);
    setChanges(changes + 1);
  };
  return { order, reload, setDiscounted };
}

/** True when the back end turns out to have something else than the renter sees: it has to get that once more. */
async function payOrFindOutdated(order: RentalOrder, draft: RentalDraft): Promise<boolean> {
  const stepCount = countRentalRequestSteps(draft.request, draft.asksForIdProof);
  const isOutdated = await pushPage('PaymentScreen', { orderId: order.orderId, order, stepCount });
  if (isOutdated) draft.isConfirmed = false;
  return isOutdated === true;
}

/** When nobody knows what the back end has saved, it gets what the renter sees here once more. */
async function loadSavedOrder(draft: RentalDraft): Promise<Outcome<RentalOrder>> {
  const { request } = draft;
  if (!draft.isConfirmed) {
    const saved = await orderController.add({ type: 'ReservationRequested', request });
    if (saved.type === 'OrderFailed') return saved;
    draft.isConfirmed = true;
  }
  return fetchOrder(request.orderId);
}

function showSuccess(message: string | null): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_done',
    iconSize: 56,
    title: message ?? pair('Your code has been applied.', 'تم تطبيق كود الخصم.'),
    description: '',
    buttonLabel: pair('Close', 'إغلاق'),
    draggable: true,
    dismissible: true,
  });
}
