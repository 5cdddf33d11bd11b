import type { RentalOrder } from '#backend/models/order.ts';
import { currentMember } from '#core/current_member.ts';

import type { RentalRequest } from './rental_request.ts';

/**
 * One way through the steps of a request, from the page that asked for it. It keeps what was answered for whoever goes
 * back and on again. A step tells its answer when the renter goes on, never before.
 */
export interface RentalDraft {
  readonly request: RentalRequest;
  /** The steps follow each other, or one was opened to change a draft or an order that the lender hasn't accepted. */
  readonly purpose: 'new request' | 'change of draft' | 'change of order';
  /** The order that is changed. */
  readonly order: RentalOrder | null;
  /** The way has a step for the proof of identity. It still counts once the renter has given it there. */
  readonly asksForIdProof: boolean;
  /** False once an answer of the back end got lost: it may have saved something else than the renter sees. */
  isConfirmed: boolean;
  answer(changes: Partial<RentalRequest>): void;
}

export function rentalDraft(
  start: RentalRequest,
  purpose: RentalDraft['purpose'],
  order: RentalOrder | null = null,
): RentalDraft {
  let request = start;
  return {
    get request() {
      return request;
    },
    purpose,
    order,
    asksForIdProof: currentMember.value?.hasIdProof !== true,
    isConfirmed: true,
    answer(changes) {
      request = { ...request, ...changes };
    },
  };
}
