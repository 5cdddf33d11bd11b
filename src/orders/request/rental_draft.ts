import { useState, useSyncExternalStore } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { currentMember } from '#core/current_member.ts';
import { ObservableValue } from '#core/observable.ts';

import { orderChangedTo, type RentalRequest } from './rental_request.ts';

/**
 * One way through the steps of a request, from the page that asked for it. It keeps what was answered for whoever goes
 * back and on again. A step tells its answer when the renter goes on, never before.
 */
export interface RentalDraft {
  readonly request: RentalRequest;
  /** As it was before the first of these steps. */
  readonly before: RentalRequest;
  /** The steps follow each other, or one was opened to change a draft or an order that the lender hasn't accepted. */
  readonly purpose: 'new request' | 'change of draft' | 'change of order';
  /** The order that is changed. */
  readonly order: RentalOrder | null;
  /** The way has a step for the proof of identity. It still counts once the renter has given it there. */
  readonly asksForIdProof: boolean;
  /** The changed order as its question has named it to the renter. */
  agreed: RentalOrder | null;
  /** True after a lost answer or a refusal: the back end may have another request than the renter sees. */
  needsSaving: boolean;
  /** It was interrupted before, and goes on at its end: a step back leads out of it. */
  isResumed: boolean;
  answer(changes: Partial<RentalRequest>): void;
  subscribe(this: void, listener: () => void): () => void;
}

export function rentalDraft(
  start: RentalRequest,
  purpose: RentalDraft['purpose'],
  order: RentalOrder | null = null,
): RentalDraft {
  const request = new ObservableValue(start);
  const latest = (): RentalRequest => request.value ?? start;
  return {
    get request() {
      return latest();
    },
    before: start,
    purpose,
    order,
    asksForIdProof: currentMember.value?.hasIdProof !== true,
    agreed: null,
    needsSaving: false,
    isResumed: false,
    answer: (changes) => request.publish({ ...latest(), ...changes }),
    subscribe: request.subscribe,
  };
}

/** The order as the renter is about to change it, with the answer that comes next. Null for what isn't an order yet. */
export function orderAfter(
  { order, request }: RentalDraft,
  answer: Partial<RentalRequest> = {},
): RentalOrder | null {
  return order && orderChangedTo(order, { ...request, ...answer });
}

export function useRequest(draft: RentalDraft): RentalRequest {
  return useSyncExternalStore(draft.subscribe, () => draft.request);
}

/**
 * What a step shows to be answered. It begins with what the draft has, and does so again once that was changed on a later
 * page: whoever comes back finds what they chose last.
 */
export function useAnswer<Answer>(
  draft: RentalDraft,
  read: (request: RentalRequest) => Answer,
): [Answer, (answer: Answer) => void] {
  const request = useRequest(draft);
  const [shown, setShown] = useState(() => ({ request, answer: read(request) }));
  const current = shown.request === request ? shown : { request, answer: read(request) };
  if (current !== shown) setShown(current);
  return [current.answer, (answer) => setShown({ request, answer })];
}
