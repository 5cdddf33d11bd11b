import { isPageOpen, pushPage } from '#core/navigation/navigation.ts';
import type { PageName } from '#core/navigation/pages.ts';

const verifications: readonly PageName[] = ['EmailVerificationScreen', 'MobileNumberScreen'];

/** The member may be typing the code there when the app comes back from the mail app and loads again. */
export function isVerifying(): boolean {
  return verifications.some(isPageOpen);
}

export function openVerification(emailIsVerified: boolean): void {
  if (emailIsVerified) void pushPage('MobileNumberScreen', { isVerify: true });
  else void pushPage('EmailVerificationScreen');
}
