import { useEffect } from 'react';

import { orNull } from '#core/blank_form.ts';
import { popToFirstRoute } from '#core/navigation/navigation.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { openRoutes } from '#core/navigation/stack.ts';
import { memberValue, type Observable } from '#core/observable.ts';
import { renewUnsent, unsentNames, unsentValue } from '#core/unsent.ts';
import { isAnyTabBusy, noteBusy, onReturnToTab } from '#platform/browser_tabs.ts';

import { isUnconfirmed } from '../payment/unconfirmed_orders.ts';
import { type RentalDraft, useRequest } from './rental_draft.ts';
import { blankRequest, type RentalRequest } from './rental_request.ts';

/**
 * Requests that are complete but not sent, until their renter gives them up. They know nothing of any card. Each is kept
 * under its order's id: in a browser, another tab may be at another one.
 */
const prefix = 'rental request ';
const blank = orNull<RentalRequest>(blankRequest);
const keptUnder = (name: string) => unsentValue<RentalRequest | null>(name, blank);

export const keptRequest = (orderId: string): RentalRequest | null => keptUnder(prefix + orderId).value;

/** Their renter has been asked about them. They are offered again at the next start, not before. */
const putOff = memberValue<readonly string[]>([]);

export function putOffRequest(orderId: string): void {
  // Where a sign-in has expired, nothing is kept: they are asked again once they are back.
  if (keptRequest(orderId)) putOff.publish([...(putOff.value ?? []), orderId]);
}

/** One that its renter is to be asked about; null when there is none. */
export const interruptedRequest: Observable<RentalRequest> = {
  get value() {
    const kept = unsentNames(prefix).map((name) => keptUnder(name).value);
    return kept.find((request) => request && !putOff.value?.includes(request.orderId)) ?? null;
  },
  subscribe: keptUnder(prefix).subscribe,
};

export function keepRequest(request: RentalRequest): void {
  // Its renter may have begun the same again.
  putOff.publish(putOff.value?.filter((orderId) => orderId !== request.orderId));
  keptUnder(prefix + request.orderId).publish(request);
}

/** The request was sent or given up. */
export const endRequest = (orderId: string): void => keptUnder(prefix + orderId).clear();

/** The back end has cleared the request's draft away, and has another one. Its page may be covered, or left. */
export function moveRequest(from: string, to: string): void {
  const request = keptRequest(from);
  if (!request) return;
  putOff.publish(putOff.value?.map((orderId) => (orderId === from ? to : orderId)));
  keptUnder(prefix + to).publish({ ...request, orderId: to });
  endRequest(from);
}

/** In a browser, the app may not have ended at all: the request is open in another tab. */
export const isOpenElsewhere = (orderId: string): Promise<boolean> => isAnyTabBusy(prefix + orderId);

/** In a browser, it may have been sent or given up in another tab since. */
export async function lookAgainAt(orderId: string): Promise<RentalRequest | null> {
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
  useEffect(() => {
    const leave = noteBusy(prefix + orderId);
    return () => {
      leave();
      // The back end has cleared the earlier draft away.
      if (draft.request.orderId !== orderId) endRequest(orderId);
    };
  }, [draft, orderId]);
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
  if (isUnconfirmed(orderId)) return;
  if (draft.isTakenUp) putOffRequest(orderId);
  else if (pages.length > 0) endRequest(orderId);
}

/** For the cross of a new request. */
export function giveUpRequest(orderId: string): void {
  if (!isUnconfirmed(orderId)) endRequest(orderId);
  popToFirstRoute();
}
