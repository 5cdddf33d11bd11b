import { useEffect } from 'react';

import { agree, fillIn, orNull } from '#core/blank_form.ts';
import { popToFirstRoute } from '#core/navigation/navigation.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { openRoutes, type Route } from '#core/navigation/stack.ts';
import { memberValue } from '#core/observable.ts';
import { unsentValue } from '#core/unsent.ts';
import { isAnyTabBusy, noteBusy, onNewsOfOtherTab, tellOtherTabs } from '#platform/browser_tabs.ts';

import { isUnconfirmed } from '../payment/unconfirmed_orders.ts';
import { type RentalDraft, useRequest } from './rental_draft.ts';
import { blankRequest, type RentalRequest } from './rental_request.ts';

/** A request that is complete but not sent, until the renter gives it up. It knows nothing of any card. */
export const interruptedRequest = unsentValue<RentalRequest | null>('rental request', orNull(blankRequest));

/** It is offered again at the next start, not before. */
const putOff = memberValue<RentalRequest>();

/** By its answers: what the device has restored is another object, and a later request may have the same order's id. */
export const isPutOff = (request: RentalRequest): boolean =>
  putOff.value != null && agree(putOff.value, request);

export const putOffRequest = (request: RentalRequest): void => putOff.publish(request);

const busyWith = 'rental request';
const openedHere = new WeakSet<RentalRequest>();

/** In a browser, the app may not have ended at all: the request is open in another tab. */
export async function isOpenElsewhere(request: RentalRequest): Promise<boolean> {
  return !openedHere.has(request) && isAnyTabBusy(busyWith);
}

/**
 * For the last pages of a request. The app may end while they are open, or what a push has led to may close them: then the
 * request is offered again. Who goes back to its steps gives it up.
 */
export function useKeptWhileOpen(draft: RentalDraft): void {
  const request = useRequest(draft);
  const isTop = useIsTop();
  const { isOpen } = usePage();
  useEffect(() => noteBusy(busyWith), []);
  useEffect(() => {
    // Another one may be open below.
    if (!isTop) return;
    openedHere.add(request);
    // They may have begun the same again.
    if (isPutOff(request)) putOff.clear();
    interruptedRequest.publish(request);
    return () => {
      if (!isOpen()) noteLeft(draft);
    };
  }, [draft, request, isTop, isOpen]);
}

function noteLeft(draft: RentalDraft): void {
  const { request, isTakenUp } = draft;
  if (interruptedRequest.value !== request) return;
  const pages = openRoutes().filter((route) => draftOf(route) === draft);
  if (pages.some(isLastPage)) return;
  if (isTakenUp) putOffRequest(request);
  else if (pages.length > 0) giveUp(request.orderId);
}

/** The request was sent or given up. One that is open below, or was put off, is still kept. */
export function endRequest(orderId: string): void {
  if (putOff.value?.orderId === orderId) putOff.clear();
  const ended = interruptedRequest.value;
  if (ended?.orderId !== orderId) return;
  const open = openRoutes()
    .filter(isLastPage)
    .map((route) => draftOf(route)?.request);
  const other = [putOff.value, ...open].findLast((each) => each && each.orderId !== orderId);
  if (other) interruptedRequest.publish(other);
  else interruptedRequest.clear();
  tellOtherTabs(endedRequest, ended);
}

const endedRequest = 'ended rental request';

onNewsOfOtherTab(endedRequest, (news) => {
  const ended = fillIn(news, blankRequest);
  // The other tab may have changed what this one has only read. What was opened here may be a later one with this id.
  const isEnded = (request: RentalRequest): boolean =>
    request.orderId === ended.orderId && (!openedHere.has(request) || agree(request, ended));
  if (putOff.value && isEnded(putOff.value)) putOff.clear();
  const kept = interruptedRequest.value;
  if (!kept) return;
  if (isEnded(kept)) interruptedRequest.drop();
  // Both tabs keep theirs in one place, which the other one has just emptied.
  else interruptedRequest.publish(kept);
});

/** What may have reached the lender isn't over before the renter knows. */
function giveUp(orderId: string): void {
  if (!isUnconfirmed(orderId)) endRequest(orderId);
}

/** For the cross of a new request. */
export function giveUpRequest(orderId: string): void {
  giveUp(orderId);
  popToFirstRoute();
}

const isLastPage = ({ name }: Route): boolean => name === 'IdProofStep' || name === 'OrderSummaryScreen';

const draftOf = (route: Route): RentalDraft | undefined => (route.arguments as { draft?: RentalDraft }).draft;
