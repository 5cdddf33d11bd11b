/** How far ahead a lender sees the days of an item and can freeze them. */
export const plannedDays = 365;
