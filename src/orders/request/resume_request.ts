import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { areTabsAlone, pushPage, untilTabsAreAlone } from '#core/navigation/navigation.ts';
import { closeOverlay, openOverlays } from '#core/navigation/stack.ts';
import { onReturnToTab } from '#platform/browser_tabs.ts';
import { askForAnswer, askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { offerRetry, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { orderController } from '../order_controller.ts';
import { stageOf } from '../order_statuses.ts';
import { findSentOrder, isUnclearWhetherSent, noteUnclearWhetherSent } from '../payment/unclear_orders.ts';
import { hasBegun } from '../period/rental_period.ts';
import {
  endRequest,
  interruptedRequest,
  isRequestOpenInAnyTab,
  keepRequest,
  keptRequest,
  putOffRequest,
  renewKeptRequest,
} from './interrupted_request.ts';
import { rentalDraft } from './rental_draft.ts';
import { type RentalRequest, withOffer } from './rental_request.ts';
import { pageOfAnswers, prepareStep } from './request_flow.ts';

let offered: Promise<void> | undefined;

/**
 * Offers the renter to go on where the app was ended, with one request after the other. Whoever comes back to the app may be
 * looking at the offer.
 */
export function offerInterruptedRequest(): Promise<void> {
  offered ??= offerNext().finally(() => {
    offered = undefined;
  });
  return offered;
}

async function offerNext(): Promise<void> {
  // A link may have opened an item, and a newer build of the app begins with the page that it was fetched for.
  await untilTabsAreAlone();
  const orderId = interruptedRequest.value?.orderId;
  if (orderId === undefined) return;
  // The other tab sends it or gives it up.
  if (await isRequestOpenInAnyTab(orderId)) putOffRequest(orderId);
  else await offer(orderId);
  // Without a connection it is still the next one: they are asked again when they come back to the app.
  if (!areTabsAlone() || interruptedRequest.value?.orderId !== orderId) await offerNext();
}

async function offer(orderId: string): Promise<void> {
  const wasUnclear = isUnclearWhetherSent(orderId);
  const sent = await findSentOrder(orderId);
  const isKnown = sent.kind === 'done';
  // "Reserve" was pressed a moment ago: nobody can say that it hasn't been sent.
  if (!isKnown && isUnclearWhetherSent(orderId)) return;
  const request = await renewKeptRequest(orderId);
  if (!request || !areTabsAlone()) return;
  if (isKnown && sent.data) return tellSent(request, sent.data);
  const answer = await unlessAnsweredElsewhere(orderId, askToGoOn(request));
  // Another tab of the browser may have changed it meanwhile.
  if (answer) return goOn(keptRequest(orderId) ?? request, isKnown);
  if (answer === false) {
    endRequest(orderId);
    if (!wasUnclear) return;
    // "Reserve" may have arrived while they were asked.
    const now = await findSentOrder(orderId);
    if (now.kind !== 'done' || !now.data) return;
    // Who has gone on to another page hears it once they are back.
    keepRequest(request);
    noteUnclearWhetherSent(orderId);
    return offer(orderId);
  }
  // Closed by the renter, the question waits for the next start. Closed by another page, it comes up again before.
  if (areTabsAlone()) putOffRequest(orderId);
}

/** Another tab of the browser may ask, too: whoever has answered there and comes back finds no question here. */
async function unlessAnsweredElsewhere<Answer>(orderId: string, asked: Promise<Answer>): Promise<Answer> {
  const question = openOverlays().at(-1);
  const stopLooking = onReturnToTab(async () => {
    const isAnswered = !(await renewKeptRequest(orderId)) || (await isRequestOpenInAnyTab(orderId));
    if (question && isAnswered) closeOverlay(question.key);
  });
  return asked.finally(stopLooking);
}

async function goOn(request: RentalRequest, isKnown: boolean): Promise<void> {
  const { productId } = request.item;
  const found = await whileLoading(orderController.add({ type: 'OrderProductRequested', productId }));
  if (found.type === 'OrderFailed') {
    // The item is gone.
    if (found.kind === 'refused') endRequest(request.orderId);
    if (await offerRetry(found)) await goOn(request, isKnown);
    return;
  }
  if (found.type !== 'OrderLoaded') return;
  const draft = rentalDraft(withOffer(request, found.item), 'new request');
  const page = isTimeOver(request) ? await prepareStep('period', draft) : pageOfAnswers();
  if (!page) return;
  draft.isResumed = true;
  // The last change may not have been saved any more.
  draft.needsSaving = true;
  // It isn't saved before somebody knows whether it has been sent.
  if (!isKnown) noteUnclearWhetherSent(request.orderId);
  putOffRequest(request.orderId);
  void pushPage(page, { draft });
}

function isTimeOver({ period }: RentalRequest): boolean {
  return period !== null && hasBegun(period);
}

/** The renter had no answer when they sent it. If it is over by now, they have been told that. */
async function tellSent({ orderId, item }: RentalRequest, sent: RentalOrder): Promise<void> {
  endRequest(orderId);
  if (!['asked', 'agreed'].includes(stageOf(sent) ?? '')) return;
  const wantsToSee = await askToConfirm({
    icon: 'icons/ic_done',
    title: pair('Your request has been sent', 'تم ارسال طلبك.'),
    description: pair(
      `Your request for \u2068${item.productName}\u2069 has reached the lender.`,
      `وصل طلبك لاستئجار \u2068${item.productName}\u2069 إلى المؤجر.`,
    ),
    yes: pair('View request', 'عرض الطلب'),
    no: pair('Close', 'إغلاق'),
  });
  if (wantsToSee) void pushPage('OrderDetailsScreen', { orderId });
}

function askToGoOn(request: RentalRequest): Promise<boolean | undefined> {
  const { productName } = request.item;
  return askForAnswer({
    icon: 'icons/ic_info',
    title: pair('Continue with your request?', 'هل تريد متابعة طلبك؟'),
    description: [
      pair(
        `Your request for \u2068${productName}\u2069 hasn't been sent yet.`,
        `لم يتم إرسال طلبك لاستئجار \u2068${productName}\u2069 بعد.`,
      ),
      isTimeOver(request) &&
        pair('Its time has passed. Please choose another one.', 'وقته قد مضى، يرجى اختيار وقت آخر.'),
    ]
      .filter(Boolean)
      .join('\n'),
  });
}
