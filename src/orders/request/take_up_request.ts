import { pair } from '#core/language.ts';
import { isStillThereAfter, pushPage } from '#core/navigation/navigation.ts';
import { currentStack, untilStack } from '#core/navigation/stack.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { offerRetry, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { orderController } from '../order_controller.ts';
import { hasLeftDraft, noteUnconfirmed } from '../payment/unconfirmed_orders.ts';
import { hasBegun } from '../period/rental_period.ts';
import { interruptedRequest, isOpenElsewhere } from './interrupted_request.ts';
import { rentalDraft } from './rental_draft.ts';
import type { RentalRequest } from './rental_request.ts';
import { hasIdProof, openStep } from './request_flow.ts';

let offered: Promise<void> | undefined;
/** Left to another tab, which sends it or gives it up. */
let leftAlone: RentalRequest | undefined;

/** Offers the renter to go on where the app was ended. Whoever comes back to the app may be looking at the offer. */
export function offerInterruptedRequest(): Promise<void> {
  offered ??= askAndGoOn().finally(() => {
    offered = undefined;
  });
  return offered;
}

async function askAndGoOn(): Promise<void> {
  // A link may have opened an item, and a newer build of the app begins with the page that it was fetched for.
  await untilStack(areTabsAlone);
  const request = interruptedRequest.value;
  if (!request || request === leftAlone) return;
  if (await isOpenElsewhere()) {
    leftAlone = request;
    return;
  }
  const isSent = await hasLeftDraft(request.orderId);
  if (isSent === true) return interruptedRequest.clear();
  // Without an answer it isn't saved once more before that is known.
  if (isSent !== false) noteUnconfirmed(request.orderId);
  if (!areTabsAlone() || interruptedRequest.value !== request) return askAndGoOn();
  const isWanted = askToGoOn(request);
  // An expired sign-in takes the question away. It is asked again.
  if (!(await isStillThereAfter(isWanted))) return;
  if (await isWanted) await goOn(request);
  else interruptedRequest.clear();
}

function areTabsAlone(): boolean {
  return currentStack().routes.every(({ name }) => name === 'MainShell');
}

async function goOn(request: RentalRequest): Promise<void> {
  const { productId } = request.item;
  const found = await whileLoading(orderController.add({ type: 'OrderProductRequested', productId }));
  if (found.type === 'OrderFailed') {
    // The item is gone.
    if (found.kind === 'refused') interruptedRequest.clear();
    if (await offerRetry(found)) await goOn(request);
    return;
  }
  if (found.type !== 'OrderLoaded') return;
  const draft = rentalDraft({ ...request, item: found.item }, 'new request');
  if (isTimeOver(request)) {
    interruptedRequest.clear();
    return void openStep('period', draft);
  }
  // The last change may not have been saved any more.
  draft.isConfirmed = false;
  void pushPage(hasIdProof() ? 'OrderSummaryScreen' : 'IdProofStep', { draft });
}

function isTimeOver({ period }: RentalRequest): boolean {
  return period !== null && hasBegun(period);
}

function askToGoOn(request: RentalRequest): Promise<boolean> {
  const { productName } = request.item;
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Continue with your request?', 'هل تريد متابعة طلبك؟'),
    description: [
      pair(
        `Your request for (${productName}) hasn't been sent yet.`,
        `لم يتم إرسال طلبك لاستئجار (${productName}) بعد.`,
      ),
      isTimeOver(request) &&
        pair('Its time has passed. Please choose another one.', 'وقته قد مضى، يرجى اختيار وقت آخر.'),
    ]
      .filter(Boolean)
      .join('\n'),
  });
}
