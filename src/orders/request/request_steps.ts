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
