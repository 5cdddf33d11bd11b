import { currentMemberId } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import {
  forgetSettingsOfOthers,
  onTokenChangedElsewhere,
  resetSavedSettings,
  saveMemberId,
  saveToken,
} from '#core/member_store.ts';
import { closePagesBelow, isPageOpen, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentSession, isSignedIn, signedInFlag, startSession } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { signOutOfProviders } from '#platform/identity_plugin.ts';
import { restartApp } from '#platform/restart.ts';

import { leavePush } from './push.ts';

/** From now on the device belongs to this member. Whoever was signed in before leaves nothing behind. */
export async function signIn(token: string, memberId: string | null): Promise<void> {
  const hadMember = isSignedIn();
  // For instance after a new password: they find what they were writing.
  const isSameMember = memberId === currentMemberId.value;
  // First of all, since an answer that came while the device is being emptied would fill it again.
  startSession(token);
  if (hadMember) {
    // They show what was loaded for somebody else.
    if (!isSameMember) closePagesBelow();
    resetMember();
    await resetSavedSettings({ keepsUnsent: isSameMember });
  } else {
    await forgetSettingsOfOthers(memberId);
  }
  signedInFlag.publish(true);
  await Promise.all([saveToken(token), saveMemberId(memberId)]);
  await restoreUnsent();
}

/**
 * Signs the member out on this device; the welcome page is then the only page. Who didn't ask for it finds what they were
 * writing once they are signed in again.
 */
export async function signOut({ isAskedFor = true } = {}): Promise<void> {
  leaveMember();
  await Promise.all([
    resetSavedSettings({ keepsUnsent: !isAskedFor }),
    signOutOfProviders(settings.identityProviders),
  ]);
}

function leaveMember(): void {
  void leavePush();
  // The splash leads there by itself.
  if (!isPageOpen('SplashScreen')) replaceAllPages('WelcomeScreen');
  startSession('');
  resetMember();
}

/** In a browser, whoever signs in or out in one tab has done so in all. What is stored is the other tab's business. */
export function followOtherTabs(): () => void {
  return onTokenChangedElsewhere((token) => {
    // Half of what was stored before has been read by then.
    if (isPageOpen('SplashScreen')) return restartApp();
    if ((token ?? '') === currentSession().token) return;
    // A guest finds the same page again, as a member.
    if (!isSignedIn()) return restartApp();
    leaveMember();
    if (token) replaceAllPages('SplashScreen');
  });
}
