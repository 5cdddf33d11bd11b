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

/** How many steps lie ahead of a renter who picks the item up or not, with or without a proof of identity. */
export function countRentalRequestSteps({ item, borrowerPickup }: Asked, hasIdProof: boolean): number {
  if (item.isProperty) return hasIdProof ? 3 : 4;
  const leftOut = [item.availableQuantity === 1, borrowerPickup, hasIdProof].filter(Boolean);
  return 8 - leftOut.length;
}

/** Where a page stands in its request. The first ones count from the start, the last ones from the end. */
export function numberOfStep(step: RequestStep, request: Asked, hasIdProof: boolean): number {
  const count = countRentalRequestSteps(request, hasIdProof);
  const period = request.item.availableQuantity === 1 ? 1 : 2;
  const numbers: Record<RequestStep, number> = {
    quantity: 1,
    period,
    'delivery method': period + 1,
    address: period + 2,
    'preferred times': count - (hasIdProof ? 2 : 3),
    'identity proof': count - 2,
    summary: count - 1,
    payment: count,
  };
  return numbers[step];
}
