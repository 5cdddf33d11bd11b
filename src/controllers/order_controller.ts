import type { RentalsPage } from '#backend/models/rentals.ts';
import { memberValue } from '#core/observable.ts';

/** The side of "My Rentals" that is shown: true for what the member rents, false for what they lend. */
export const rentingFlag = memberValue<boolean>(true);
export const pastRentalsFlag = memberValue<boolean>(false);
/** The first page of what the member rents now, as the home load brought it. */
export const currentRentals = memberValue<RentalsPage>();
