import type { VerificationCodes } from '#backend/models/account.ts';
import { unsentValue } from '#core/unsent.ts';
import type { ProviderAccount } from '#platform/social_sign_in.ts';

const nothingTyped = {
  email: '',
  firstName: '',
  lastName: '',
  companyName: '',
  licenceNumber: '',
  wantsNewsletter: false,
};
export type TypedDetails = typeof nothingTyped;

/** What was typed stays while someone goes back and forth between the steps; only passwords don't. */
const kept = unsentValue('registration', nothingTyped);

export function keepTyped(details: TypedDetails): void {
  kept.publish(details);
}

export function forgetTyped(): void {
  kept.clear();
}

/** What the form begins with: a mailed link and a provider know more than was typed before. */
export function firstDetails(account?: ProviderAccount, codes?: VerificationCodes): TypedDetails {
  const typed = kept.value;
  // Whoever comes back to the form with the same link or account finds what they have changed in it.
  const before = (codes ?? account)?.email === typed.email ? typed : nothingTyped;
  if (codes) {
    return {
      ...typed,
      email: codes.email ?? '',
      firstName: before.firstName || (codes.firstname ?? ''),
      lastName: before.lastName || (codes.lastname ?? ''),
      companyName: before.companyName || (codes.corporatename ?? ''),
      licenceNumber: before.licenceNumber || (codes.vatnumber ?? ''),
    };
  }
  if (!account) return typed;
  return {
    ...typed,
    email: account.email ?? '',
    firstName: before.firstName || account.firstName,
    lastName: before.lastName || account.lastName,
  };
}
