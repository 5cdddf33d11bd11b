import { type Handlers, members } from '../handling.ts';

export const rentalEndpoints = {
  // Nobody can send a request yet, so nobody has a rental.
  getRentals: members(({ optionalNumber }) => ({
    rentals: [],
    pageNumber: optionalNumber('pageNumber') ?? 0,
    pageSize: 20,
    totalRecords: 0,
    hasPastRentals: false,
    hasLendingPastRentals: false,
    hasRentingPastRentals: false,
  })),
} satisfies Handlers;
