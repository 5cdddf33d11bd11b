import type { VerificationCodes } from '#backend/models/account.ts';
import { memberValue } from '#core/observable.ts';
import type { ProviderAccount } from '#platform/social_sign_in.ts';

export interface TypedDetails {
  email: string;
  firstName: string;
  lastName: string;
  companyName: string;
  licenceNumber: string;
  wantsNewsletter: boolean;
}

const nothingTyped: TypedDetails = {
  email: '',
  firstName: '',
  lastName: '',
  companyName: '',
  licenceNumber: '',
  wantsNewsletter: false,
};

/** What was typed stays while someone goes back and forth between the steps; only passwords don't. */
const kept = memberValue<TypedDetails>(nothingTyped);

export function keepTyped(details: TypedDetails): void {
  kept.publish(details);
}

export function forgetTyped(): void {
  kept.clear();
}

/** What the form begins with: a mailed link and a provider know more than was typed before. */
export function firstDetails(account?: ProviderAccount, codes?: VerificationCodes): TypedDetails {
  const typed = kept.value ?? nothingTyped;
  if (codes) {
    return {
      ...typed,
      email: codes.email ?? '',
      firstName: codes.firstname ?? '',
      lastName: codes.lastname ?? '',
      companyName: codes.corporatename ?? '',
      licenceNumber: codes.vatnumber ?? '',
    };
  }
  if (!account || account.email === typed.email) return typed;
  const names = account.fullName?.split(' ') ?? [];
  return {
    ...typed,
    email: account.email ?? '',
    firstName: names[0] ?? '',
    lastName: names.at(-1) ?? '',
  };
}
