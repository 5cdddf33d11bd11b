import { memberValue } from '#core/observable.ts';

/** The side of "My Rentals" that is shown: true for what the member rents, false for what they lend. */
export const rentingFlag = memberValue<boolean>(true);
/** Counts how often the rentals tab was opened: with each time its lists are as they are at first. */
export const rentalsTabVisits = memberValue<number>(0);
export const pastRentalsFlag = memberValue<boolean>(false);
