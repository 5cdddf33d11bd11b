import type { RentalOrder } from '#backend/models/order.ts';
import { currentMember } from '#core/current_member.ts';
import type { EditType } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import {
  closePages,
  goBack,
  isOnTop,
  isStillThereAfter,
  popToFirstRoute,
  pushPage,
} from '#core/navigation/navigation.ts';
import type { PageName } from '#core/navigation/pages.ts';
import {
  offerRetry,
  showErrorSnackbar,
  showFailure,
  showMessageSheet,
  whileLoading,
} from '#ui_kit/feedback/feedback.tsx';

import { renewRates } from '../fees/rates.ts';
import { untilKnown } from '../life/look_again.ts';
import { orderController } from '../order_controller.ts';
import type { OrderFailed } from '../order_failure.ts';
import { forgetChoice, mayBePaidOnDelivery } from '../payment/payment_choice.ts';
import { hasLostCard } from '../payment/payments_controller.ts';
import { nothingBlocked } from '../period/availability.ts';
import { endRequest } from './interrupted_request.ts';
import { orderAfter, type RentalDraft, rentalDraft } from './rental_draft.ts';
import type { RentalItem } from './rental_item.ts';
import { newRentalRequest, type RentalRequest, requestOfOrder, withOffer } from './rental_request.ts';
import type { StepPageName } from './request_pages.ts';
import { type Question, questionAfter } from './request_steps.ts';

/** Begins a request for an item, above the page that asks for it. */
export async function startRentalRequest(productId: string): Promise<void> {
  const asked = whileLoading(orderController.add({ type: 'OrderProductRequested', productId }));
  if (!(await isStillThereAfter(asked))) return;
  const loaded = await asked;
  if (loaded.type === 'OrderLoaded' && loaded.item.isFrozenForever) {
    await tellUnavailable();
  } else if (loaded.type === 'OrderLoaded') {
    const draft = rentalDraft(newRentalRequest(loaded.item), 'new request');
    void openStep(loaded.item.availableQuantity > 1 ? 'quantity' : 'period', draft);
  } else if (loaded.type === 'OrderFailed') {
    if (await offerRetry(loaded)) await startRentalRequest(productId);
    // From the page of an item that is gone there is only the way back. Other pages have more than this item.
    else if (loaded.kind === 'refused' && isOnTop('ProductDetailsScreen', { productId })) goBack();
  }
}

export function tellUnavailable(): Promise<void> {
  return showFailure(pair('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.'));
}

/**
 * Opens one step to change a request that has been saved. Gives the request to load anew, changed or not: the back end has
 * another one now, or may have, or has refused the change for a reason that may hold for the earlier one, too.
 */
export async function changeRentalRequest(
  saved: RentalDraft,
  edited: EditType,
): Promise<RentalRequest | undefined> {
  const change = rentalDraft(saved.request, 'change of draft');
  if (await openStep(stepOfEdit[edited], change)) {
    closePages(pagesLeftOut(change.request));
    return change.request;
  }
  saved.needsSaving ||= change.needsSaving;
  return change.needsSaving ? saved.request : undefined;
}

/** Where nobody would come by who asked for this from the start: a step back from the summary passes them, too. */
function pagesLeftOut({ period, borrowerPickup }: RentalRequest): PageName[] {
  const pages: PageName[] = period?.rentForDays
    ? ['RentalPeriodChooser']
    : ['RentalDatesSheet', 'PickupTimeScreen'];
  return borrowerPickup ? [...pages, 'LocationChooserSheet', 'AddressStep'] : pages;
}

/** Opens one step to change an order that the lender hasn't accepted. True when it was changed. */
export async function changeOrder(order: RentalOrder, item: RentalItem, edited: EditType): Promise<boolean> {
  const request = withOffer(requestOfOrder(order, item), item);
  const draft = rentalDraft(request, 'change of order', order);
  return (await openStep(stepOfEdit[edited], draft)) === true;
}

const stepOfEdit: Record<EditType, Question> = {
  qtyEdit: 'quantity',
  rentalDaysEdit: 'period',
  deliveryMethodEdit: 'delivery method',
  addressEdit: 'address',
  pickUpTimeEdit: 'preferred times',
};

const pageOfStep: Record<Question, (request: RentalRequest) => StepPageName> = {
  quantity: () => 'RentalRequestScreen',
  period: ({ item }) => (item.isHourly ? 'RentalPeriodTypeStep' : 'RentalDatesSheet'),
  'delivery method': () => 'DeliveryMethodStep',
  address: () => 'LocationChooserSheet',
  'preferred times': () => 'PickupTimeScreen',
};

async function openStep(asked: Question, draft: RentalDraft): Promise<boolean | undefined> {
  const page = await prepareStep(asked, draft);
  return page && pushPage(page, { draft });
}

/** Gives the page of the step; nothing when nobody can tell what is free. */
export async function prepareStep(asked: Question, draft: RentalDraft): Promise<StepPageName | undefined> {
  const { item, quantity } = draft.request;
  // No time is free for more of them than the lender still has.
  const step = asked === 'period' && quantity > 1 && quantity > item.availableQuantity ? 'quantity' : asked;
  if (step === 'period' && !(await findFreeTime(draft))) return undefined;
  return pageOfStep[step](draft.request);
}

/** Others may have taken some of several items, so that fewer days and hours are left for the wanted quantity. */
async function findFreeTime(draft: RentalDraft): Promise<boolean> {
  const { item, quantity } = draft.request;
  if (item.availableQuantity === 1) {
    draft.answer({ blocked: nothingBlocked });
    return true;
  }
  const { productId } = item;
  const loaded = await whileLoading(
    orderController.add({ type: 'BlockedDaysRequested', productId, quantity }),
  );
  if (loaded.type === 'BlockedDaysLoaded') draft.answer({ blocked: loaded.blocked });
  else if (loaded.type === 'BlockedDaysFailed') showErrorSnackbar(loaded.message);
  return loaded.type === 'BlockedDaysLoaded';
}

/**
 * Goes on from a step that was answered: to the next one, or to the back end after the last. True when that has saved a
 * change, false when it was given up: then the step closes, and the page that asked for the change is there again.
 */
export async function goOnFrom(step: Question, draft: RentalDraft): Promise<boolean | undefined> {
  const next = questionAfter(step, draft);
  return next ? openStep(next, draft) : save(draft);
}

async function save(draft: RentalDraft): Promise<boolean | undefined> {
  const { request, order, purpose } = draft;
  if (order) return saveChange(order, draft);
  const saved = await whileLoading(orderController.add({ type: 'ReservationRequested', request }));
  draft.needsSaving = saved.type === 'OrderFailed';
  if (saved.type === 'OrderFailed') await tellFailure(saved, draft);
  if (saved.type === 'RequestFoundSent') void openSentRequest(saved.orderId);
  if (saved.type !== 'ReservationCreated') return undefined;
  draft.answer({ orderId: saved.orderId });
  if (purpose === 'change of draft') return true;
  void pushPage(pageOfAnswers(), { draft });
  return undefined;
}

async function tellFailure({ kind, message }: OrderFailed, draft: RentalDraft): Promise<void> {
  const renewed = kind === 'refused' && renewOffer(draft);
  await showFailure(message);
  if (renewed) await whileLoading(renewed);
}

/**
 * Somebody was faster, or the lender has changed the item: the steps offer what can be had now. Gives why that isn't
 * known.
 */
async function renewOffer(draft: RentalDraft): Promise<LoadingFailure | undefined> {
  const { request } = draft;
  const { productId } = request.item;
  const [found, free] = await Promise.all([
    orderController.add({ type: 'OrderProductRequested', productId }),
    orderController.add({ type: 'BlockedDaysRequested', productId, quantity: request.quantity }),
  ]);
  if (found.type === 'OrderLoaded') draft.answer(withOffer(request, found.item));
  if (free.type === 'BlockedDaysLoaded') draft.answer({ blocked: free.blocked });
  return found.type === 'OrderFailed' ? found : undefined;
}

async function saveChange(order: RentalOrder, draft: RentalDraft): Promise<boolean | undefined> {
  if ((await hasNewPrice(draft)) !== false) return undefined;
  const changed = orderAfter(draft) ?? order;
  const payOtherwise = () =>
    pushPage('PaymentScreen', { orderId: order.orderId, order: changed, change: draft });
  if (order.isCashOnDelivery === true && !mayBePaidOnDelivery(changed)) return payOtherwise();
  if (await submitChange(draft, order)) return true;
  return (await whileLoading(hasLostCard(order))) ? payOtherwise() : undefined;
}

/**
 * The renter has agreed to a total, and the lender or the operator may have changed their prices since. Tells so. Nothing
 * when nobody can tell.
 */
export async function hasNewPrice(draft: RentalDraft): Promise<boolean | undefined> {
  // Whatever stays as it was keeps its price.
  if (orderAfter(draft) === draft.order) return false;
  const agreed = draft.agreed ?? orderAfter(draft);
  const isKnown = await untilKnown(async () => {
    // One after the other: an item without prices for renters costs what the rates make of it.
    const unknownRates = await renewRates();
    const unknownOffer = await renewOffer(draft);
    return unknownOffer ?? unknownRates ?? { kind: 'done', data: true };
  });
  if (!isKnown) return undefined;
  const now = orderAfter(draft);
  if (now?.total === agreed?.total && now?.securityDepositAmount === agreed?.securityDepositAmount)
    return false;
  await tellChangedMeanwhile();
  return true;
}

export function tellChangedMeanwhile(): Promise<void> {
  return showFailure(
    pair(
      'This request has changed in the meantime. Please review it again.',
      'تم تعديل هذا الطلب في هذه الأثناء. الرجاء مراجعته مرة أخرى.',
    ),
  );
}

/** Changes a request that the lender hasn't accepted. True when that was done. */
export async function submitChange(
  draft: RentalDraft,
  { paymentId, cardId }: Pick<RentalOrder, 'paymentId' | 'cardId'>,
): Promise<true | undefined> {
  const changed = orderAfter(draft);
  // Whoever keeps the time keeps the deposit, too, and whoever keeps the lender's delivery its fee.
  const { item, lenderDeliveryFee } = changed ? requestOfOrder(changed, draft.request.item) : draft.request;
  const request = { ...draft.request, item, lenderDeliveryFee };
  const event = { type: 'OrderEditSubmitted', request, paymentId, cardId } as const;
  const saved = await whileLoading(orderController.add(event));
  if (saved.type === 'OrderFailed') await tellFailure(saved, draft);
  if (saved.type !== 'OrderEdited') return undefined;
  forgetChoice(request.orderId);
  return true;
}

/** The renter was still working on a draft. On its own page they see what the lender has, and can change that. */
export async function openSentRequest(orderId: string): Promise<void> {
  const told = showMessageSheet({
    iconAsset: 'icons/ic_info',
    iconSize: 56,
    title: pair('Your request has been sent', 'تم ارسال طلبك.'),
    description: pair(
      'It has reached the lender. Its page shows what was sent, and what has become of it.',
      'وصل طلبك إلى المؤجر. تجد في صفحة الطلب ما تم إرساله وحالته الآن.',
    ),
    buttonLabel: pair('View request', 'عرض الطلب'),
  });
  if (!(await isStillThereAfter(told))) return;
  // Only now: while the message was open, the summary below it could have kept the request again.
  endRequest(orderId);
  forgetChoice(orderId);
  popToFirstRoute();
  void pushPage('OrderDetailsScreen', { orderId });
}

/** Where all answers lead. A renter proves once who they are. */
export function pageOfAnswers(): 'OrderSummaryScreen' | 'IdProofStep' {
  return currentMember.value?.hasIdProof ? 'OrderSummaryScreen' : 'IdProofStep';
}
