import { useEffect } from 'react';

import { orNull } from '#core/blank_form.ts';
import { popToFirstRoute } from '#core/navigation/navigation.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { openRoutes } from '#core/navigation/stack.ts';
import { memberValue, type Observable } from '#core/observable.ts';
import { renewUnsent, unsentNames, unsentValue } from '#core/unsent.ts';
import { isAnyTabBusy, noteBusy, onReturnToTab } from '#platform/browser_tabs.ts';

import { findSentOrder, isUnclearWhetherSent, settleWhetherSent } from '../payment/unclear_orders.ts';
import { type RentalDraft, useRequest } from './rental_draft.ts';
import { blankRequest, type RentalRequest } from './rental_request.ts';

/**
 * Requests that are complete but not sent, until their renter gives them up. They know nothing of any card. Each is kept
 * under its order's id: in a browser, another tab may be at another one.
 */
const prefix = 'rental request ';
const blank = orNull<RentalRequest>(blankRequest);
const keptUnder = (orderId: string) => unsentValue<RentalRequest | null>(prefix + orderId, blank);

export const keptRequest = (orderId: string): RentalRequest | null => keptUnder(orderId).value;

const keptRequests = (): RentalRequest[] =>
  unsentNames(prefix).flatMap((name) => keptRequest(name.slice(prefix.length)) ?? []);

/** Requests, by their order's id, that aren't offered again before the next start. */
const putOff = memberValue<readonly string[]>([]);

export function putOffRequest(orderId: string): void {
  // After an expired sign-in nothing is found here: the renter is asked once they have signed in again.
  if (keptRequest(orderId)) putOff.publish([...(putOff.value ?? []), orderId]);
}

/** One that its renter is to be asked about; null when there is none. */
export const interruptedRequest: Observable<RentalRequest> = {
  get value() {
    return keptRequests().find(({ orderId }) => !putOff.value?.includes(orderId)) ?? null;
  },
  subscribe: keptUnder('').subscribe,
};

/** The latest one for an item takes the place of the others, whose drafts the back end has cleared away. */
export function keepRequest(request: RentalRequest): void {
  const { orderId, item } = request;
  // Its renter may have begun the same again.
  putOff.publish(putOff.value?.filter((each) => each !== orderId));
  keptUnder(orderId).publish(request);
  for (const { orderId: otherId, item: otherItem } of keptRequests()) {
    if (otherItem.productId !== item.productId || otherId === orderId) continue;
    giveUp(otherId);
    // After "Reserve" without an answer, only the back end can tell that the other request was never sent.
    if (isUnclearWhetherSent(otherId)) void findSentOrder(otherId).then(() => giveUp(otherId));
  }
}

/** The request was sent or given up. */
export function endRequest(orderId: string): void {
  settleWhetherSent(orderId);
  keptUnder(orderId).clear();
}

/** What may have reached the lender isn't over before the renter knows. */
function giveUp(orderId: string): void {
  if (!isUnclearWhetherSent(orderId)) endRequest(orderId);
}

/** Whether the last pages of the request are open, in this or another tab of the browser. */
export const isRequestOpenInAnyTab = (orderId: string): Promise<boolean> => isAnyTabBusy(prefix + orderId);

/** In a browser, it may have been sent or given up in another tab since. */
export async function renewKeptRequest(orderId: string): Promise<RentalRequest | null> {
  await renewUnsent(prefix + orderId);
  return keptRequest(orderId);
}

/**
 * For the last pages of a request. The app may end while they are open, or what a push has led to may close them: then the
 * request is offered again. Who goes back to its steps gives it up.
 */
export function useKeptWhileOpen(draft: RentalDraft): void {
  const request = useRequest(draft);
  const { orderId } = request;
  const isTop = useIsTop();
  const { isOpen } = usePage();
  useEffect(() => noteBusy(prefix + orderId), [orderId]);
  useEffect(() => {
    if (!isTop) return;
    const keep = (): void => keepRequest(request);
    keep();
    // In another tab of the browser, they may have given up a request for the same item, which has the same order.
    const stopKeeping = onReturnToTab(keep);
    return () => {
      stopKeeping();
      if (!isOpen()) noteLeft(draft);
    };
  }, [draft, request, isTop, isOpen]);
}

function noteLeft(draft: RentalDraft): void {
  const { orderId } = draft.request;
  const pages = openRoutes().filter((route) => (route.arguments as { draft?: RentalDraft }).draft === draft);
  // The summary has taken the place of the page before it.
  if (pages.some(({ name }) => name === 'OrderSummaryScreen')) return;
  // What may have reached the lender isn't over before the renter knows.
  if (isUnclearWhetherSent(orderId)) return;
  if (draft.isResumed) putOffRequest(orderId);
  else if (pages.length > 0) endRequest(orderId);
}

/** For the cross of a new request. */
export function giveUpRequest(orderId: string): void {
  giveUp(orderId);
  popToFirstRoute();
}
