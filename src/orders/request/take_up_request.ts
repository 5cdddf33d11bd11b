import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { orderController } from '../order_controller.ts';
import { hasLeftDraft } from '../payment/unconfirmed_orders.ts';
import { hasBegun } from '../period/rental_period.ts';
import { interruptedRequest } from './interrupted_request.ts';
import { rentalDraft } from './rental_draft.ts';
import { hasIdProof, openStep } from './request_flow.ts';

let offered: Promise<void> | undefined;

/** Offers the renter to go on where the app was ended. Whoever comes back to the app may be looking at the offer. */
export function offerInterruptedRequest(): Promise<void> {
  offered ??= askAndGoOn().finally(() => {
    offered = undefined;
  });
  return offered;
}

async function askAndGoOn(): Promise<void> {
  const request = interruptedRequest.value;
  if (!request) return;
  const { orderId, item, period } = request;
  const isOver = period !== null && hasBegun(period);
  if ((await hasLeftDraft(orderId)) === true) return interruptedRequest.clear();
  const asking = topRoute();
  const isWanted = await askToGoOn(item.productName, isOver);
  // An expired sign-in takes the question away. It is asked again.
  if (topRoute()?.key !== asking?.key) return;
  if (!isWanted) return interruptedRequest.clear();

  const { productId } = item;
  const found = await whileLoading(orderController.add({ type: 'OrderProductRequested', productId }));
  if (found.type === 'OrderFailed') {
    // The item is gone.
    if (found.kind === 'refused') interruptedRequest.clear();
    return showFailure(found.message);
  }
  if (found.type !== 'OrderLoaded') return;
  const draft = rentalDraft({ ...request, item: found.item }, 'new request');
  if (isOver) {
    interruptedRequest.clear();
    return void openStep('period', draft);
  }
  // The last change may not have been saved any more.
  draft.isConfirmed = false;
  void pushPage(hasIdProof() ? 'OrderSummaryScreen' : 'IdProofStep', { draft });
}

function askToGoOn(productName: string, isOver: boolean): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Continue with your request?', 'هل تريد متابعة طلبك؟'),
    description: [
      pair(
        `Your request for (${productName}) hasn't been sent yet.`,
        `لم يتم إرسال طلبك لاستئجار (${productName}) بعد.`,
      ),
      isOver && pair('Its time has passed. Please choose another one.', 'وقته قد مضى، يرجى اختيار وقت آخر.'),
    ]
      .filter(Boolean)
      .join('\n'),
  });
}
