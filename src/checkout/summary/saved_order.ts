import { useEffect, useRef, useState } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { useLoading, type Loading, type Outcome } from '#core/loading.ts';
import { orderController } from '#orders/order_controller.ts';
import { fetchOrder } from '#orders/order_details.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { openSentRequest } from '#orders/request/request_flow.ts';

import { trackOrderSummaryReached } from './summary_analytics.ts';

/** A request as the back end has saved it, with its fees. */
export interface SavedOrder {
  readonly order: RentalOrder;
  /** The code that the back end doesn't take for it, and why. */
  readonly refusedCode?: { readonly code: string; readonly reason: string };
}

/** After each change there are no fees until the new ones come. */
export function useSavedOrder(draft: RentalDraft) {
  const [changes, setChanges] = useState(0);
  const [answered, setAnswered] = useState<SavedOrder | null>(null);
  const loading = useLoading(() => loadSavedOrder(draft), `${draft.request.orderId} ${changes}`);
  const loaded = loading.value;

  const isTracked = useRef(false);
  useEffect(() => {
    if (!loaded || isTracked.current) return;
    isTracked.current = true;
    trackOrderSummaryReached(draft.request, loaded.order);
  }, [draft, loaded]);

  const saved: Loading<SavedOrder> = { ...loading, value: (loaded && answered) ?? loaded };
  const reload = (): void => {
    setAnswered(null);
    setChanges(changes + 1);
  };
  /** What the back end has said to a code. */
  return { saved, reload, takeAnswer: setAnswered };
}

/**
 * When nobody knows what the back end has saved, it gets what the renter sees here once more. The lender may have changed
 * the item meanwhile: whoever answers a question again finds what is offered now.
 */
async function loadSavedOrder(draft: RentalDraft): Promise<Outcome<SavedOrder>> {
  const { request } = draft;
  if (draft.needsSaving) {
    const { productId } = request.item;
    const [saved, found] = await Promise.all([
      orderController.add({ type: 'ReservationRequested', request }),
      orderController.add({ type: 'OrderProductRequested', productId }),
    ]);
    if (found.type === 'OrderLoaded') draft.answer({ item: found.item });
    if (saved.type === 'OrderFailed') return saved;
    if (saved.type === 'RequestFoundSent') void openSentRequest(saved.orderId);
    // The back end may have cleared away the earlier draft.
    if (saved.type === 'ReservationCreated') draft.answer({ orderId: saved.orderId });
    draft.needsSaving = false;
  }
  const loaded = await fetchOrder(draft.request.orderId);
  if (loaded.kind !== 'done') return loaded;
  // One that was redeemed before the renter left this way still counts.
  const promoCode = request.promoCode || loaded.data.promoCode;
  if (!promoCode) return { kind: 'done', data: { order: loaded.data } };
  draft.answer({ promoCode });
  return redeemAgain(loaded.data, promoCode);
}

/** What was changed since may have made another discount of it, or none. */
async function redeemAgain(order: RentalOrder, code: string): Promise<Outcome<SavedOrder>> {
  const answer = await orderController.add({ type: 'PromoCodeSubmitted', order, code });
  if (answer.type === 'PromoCodeApplied') return { kind: 'done', data: { order: answer.order } };
  if (answer.type === 'OrderFailed' && answer.kind === 'unreachable') return answer;
  const reason = 'message' in answer ? (answer.message ?? '') : '';
  return { kind: 'done', data: { order, refusedCode: { code, reason } } };
}
