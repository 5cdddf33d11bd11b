import type { RentalsPage } from '#backend/models/rentals.ts';
import { memberValue } from '#core/observable.ts';

/** The side of "My Rentals" that is shown: true for what the member rents, false for what they lend. */
export const rentingFlag = memberValue<boolean>(true);
/** True when the open order is seen from the renter's side, false from the lender's. */
export const orderRoleIsRenterFlag = memberValue<boolean>();
/** True asks the rentals tab to return to its renting side; the tab answers with false. */
export const rentalsTabResetSignal = memberValue<boolean>();
export const pastRentalsFlag = memberValue<boolean>(false);
/** The first page of what the member rents now, as the home load brought it. */
export const currentRentals = memberValue<RentalsPage>();
