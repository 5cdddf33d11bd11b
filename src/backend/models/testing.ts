/*
 * Builds a whole member record from the few fields that a caller cares about, with zeros and false
 * for the counts and flags it leaves out.
 */
import { MemberInfo } from './member.ts';
import type { Part } from './record.ts';

/** A member's record with every key that it can't be read without. */
export function memberRecord(known: Part<MemberInfo>): MemberInfo {
  // `known` is spread last, so `revenue: 5` replaces the zero given here.
  return MemberInfo.of({
    rentedItemsCount: 0,
    lendedItemsCount: 0,
    zumbalOwedAmount: 0,
    reviewsCount: 0,
    itemsForRentCount: 0,
    approvedRentalsPercentage: 0,
    revenue: 0,
    hasItems: false,
    responseRate: 0,
    completeYourProfile: false,
    promotionalEmails: false,
    pushNotifications: false,
    orderEmails: false,
    newMessageFlag: false,
    missingLenderPaymentFlag: false,
    updateYourPreferencesFlag: false,
    ...known,
  });
}
