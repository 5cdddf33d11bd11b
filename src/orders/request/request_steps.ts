import { receiveSlotsOf, returnSlotsOf, slotsOf } from '../period/hand_over_times.ts';
import type { RentalPeriod } from '../period/rental_period.ts';
import type { RentalDraft } from './rental_draft.ts';
import type { RentalRequest } from './rental_request.ts';

/** The pages of a request that have a number of their own. */
export type RequestStep =
  | 'quantity'
  | 'period'
  | 'delivery method'
  | 'address'
  | 'preferred times'
  | 'identity proof'
  | 'summary'
  | 'payment';

/** The steps that ask for something. */
export type Question = Extract<
  RequestStep,
  'quantity' | 'period' | 'delivery method' | 'address' | 'preferred times'
>;

type Asked = Pick<RentalRequest, 'borrowerPickup'> & {
  item: Pick<RentalRequest['item'], 'availableQuantity' | 'isProperty'>;
};

/** How many steps lie ahead of a renter who picks the item up or not, and has a proof of identity or not. */
export function countRentalRequestSteps({ item, borrowerPickup }: Asked, asksForIdProof: boolean): number {
  if (item.isProperty) return asksForIdProof ? 4 : 3;
  const leftOut = [item.availableQuantity === 1, borrowerPickup, !asksForIdProof].filter(Boolean);
  return 8 - leftOut.length;
}

/** Where a page stands in its request. The first ones count from the start, the last ones from the end. */
export function numberOfStep(step: RequestStep, request: Asked, asksForIdProof: boolean): number {
  const count = countRentalRequestSteps(request, asksForIdProof);
  const period = request.item.availableQuantity === 1 ? 1 : 2;
  const numbers: Record<RequestStep, number> = {
    quantity: 1,
    period,
    'delivery method': period + 1,
    address: period + 2,
    'preferred times': count - (asksForIdProof ? 3 : 2),
    'identity proof': count - 2,
    summary: count - 1,
    payment: count,
  };
  return numbers[step];
}

/** What is asked next; null after the last question. */
export function questionAfter(
  step: Question,
  { request, purpose, before }: Pick<RentalDraft, 'request' | 'purpose' | 'before'>,
): Question | null {
  const isWhole = purpose === 'new request' && !request.item.isProperty;
  // Hours say by themselves when the item is handed over.
  const asksTimes = isWhole ? request.period?.rentForDays : asksForTimes(request, before);
  const times = asksTimes ? 'preferred times' : null;
  const next: Record<Question, Question | null> = {
    quantity: 'period',
    period: isWhole || isDeliveryWithdrawn(request) ? 'delivery method' : times,
    'delivery method': request.borrowerPickup ? times : 'address',
    address: times,
    'preferred times': null,
  };
  return next[step];
}

/** The one after the period that the renter is about to choose. */
export function questionAfterPeriod(draft: RentalDraft, period: RentalPeriod | null): Question | null {
  return questionAfter('period', { ...draft, request: { ...draft.request, period } });
}

/**
 * After a change: nobody was asked while the period was one of hours, what has become a rental of a single day may have to
 * come back at another time, and a time of today may have passed.
 */
function asksForTimes(request: RentalRequest, before: RentalRequest): boolean {
  const { item, period, preferredReceiveTimes, preferredReturnTimes } = request;
  if (item.isProperty || !period?.rentForDays) return false;
  const receive = slotsOf(preferredReceiveTimes);
  const [receiveSlots, returnSlots] = [receiveSlotsOf(period), returnSlotsOf(receive, period)];
  const arePossible =
    receive.every((slot) => receiveSlots.includes(slot)) &&
    slotsOf(preferredReturnTimes).every((slot) => returnSlots.includes(slot));
  return before.period?.rentForDays === false || !arePossible;
}

/** The lender doesn't hand the item over any more as it was asked for. */
function isDeliveryWithdrawn({ item, deliveryMethod, borrowerPickup }: RentalRequest): boolean {
  if (item.isProperty) return false;
  if (deliveryMethod) return !item.deliveryMethods.includes(deliveryMethod);
  return borrowerPickup && !item.pickupAllowed;
}
