import { isPageOpen, pushPage } from '#core/navigation/navigation.ts';
import { isWaiting } from '#core/navigation/overlays.ts';
import type { PageName } from '#core/navigation/pages.ts';
import { untilStack } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';

const verifications: readonly PageName[] = ['EmailVerificationScreen', 'MobileNumberScreen'];

/** The member may be typing the code there when the app comes back from the mail app and loads again. */
export function isVerifying(): boolean {
  return verifications.some(isPageOpen);
}

export async function openVerification(emailIsVerified: boolean): Promise<void> {
  // While it is still being asked where a push leads: its page would come up above this one.
  if (isWaiting()) await untilStack(() => !isWaiting());
  if (isVerifying() || !isSignedIn()) return;
  if (emailIsVerified) void pushPage('MobileNumberScreen', { isVerify: true });
  else void pushPage('EmailVerificationScreen');
}
