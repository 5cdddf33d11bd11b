import { useEffect, useRef } from 'react';

import { currentMember } from '#core/current_member.ts';
import { homeCoachMarksFlag } from '#core/hints.ts';
import { markNotificationPopupShown, readNotificationPopupShown } from '#core/member_store.ts';
import { currentRouteName, isPageOpen, pushPage, pushPageFromBottom } from '#core/navigation/navigation.ts';
import { isOverlayRouteOpen } from '#core/navigation/overlays.ts';
import type { PageName } from '#core/navigation/pages.ts';
import { watchStack } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';
import type { HomeState } from '#home/home_controller.ts';
import { userInfoController } from '#member/user_info_controller.ts';

const promptDelayMilliseconds = 15_000;

/** After each home load, asks the member for what is missing: the email's code, the mobile number, then notifications. */
export function useMemberPrompts(home: HomeState | null): void {
  const cancelPrompt = useRef<() => void>(undefined);

  useEffect(() => {
    // At once wherever the record is there: what a link means waits for it, and opens right after this.
    if (home?.type === 'HomeLoaded' || (home?.type === 'HomeFailed' && home.isReady)) askForMissing();
    else if (home?.type === 'HomeFailed' && isSignedIn()) void askAfterFailure();

    /** The record may have come before the failure, or be that of the last run. */
    async function askAfterFailure(): Promise<void> {
      const loaded = await userInfoController.add({ type: 'UserInfoRequested' });
      if (loaded.type === 'UserInfoLoaded') askForMissing();
    }

    function askForMissing(): void {
      const member = currentMember.value;
      if (!member) return;
      if (member.isVerified && member.mobileVerified) cancelPrompt.current ??= scheduleNotificationPrompt();
      else if (!isVerifying()) openVerification(member.isVerified === true);
    }
  }, [home]);

  useEffect(() => () => cancelPrompt.current?.(), []);
}

const verifications: readonly PageName[] = ['EmailVerificationScreen', 'MobileNumberScreen'];

/** The member may be typing the code there when the app comes back from the mail app and loads again. */
export function isVerifying(): boolean {
  return verifications.some(isPageOpen);
}

function openVerification(emailIsVerified: boolean): void {
  if (emailIsVerified) void pushPage('MobileNumberScreen', { isVerify: true });
  else void pushPage('EmailVerificationScreen');
}

/**
 * Opens the prompt a while later, or as soon as the walkthrough is done; never twice on one installation, and never over
 * what the member is doing on another page.
 */
function scheduleNotificationPrompt(): () => void {
  let stopWaiting = (): void => {};
  const open = (): void => {
    cancel();
    stopWaiting = onceTabsAreOnTop(() => void showNotificationPromptOnce());
  };
  const timer = setTimeout(open, promptDelayMilliseconds);
  const ignoreWalkthrough = homeCoachMarksFlag.value
    ? homeCoachMarksFlag.subscribe((isShown) => {
        if (!isShown) open();
      })
    : () => {};
  const cancel = (): void => {
    clearTimeout(timer);
    ignoreWalkthrough();
    stopWaiting();
  };
  return cancel;
}

function onceTabsAreOnTop(action: () => void): () => void {
  let isWaiting = true;
  const look = (): void => {
    if (!isWaiting || currentRouteName() !== 'MainShell' || isOverlayRouteOpen() || isTyping()) return;
    stop();
    action();
  };
  // By then the next field has the focus, if there is one.
  const lookSoon = (): void => void setTimeout(look);
  const stopWatching = watchStack(look);
  document.addEventListener('focusout', lookSoon);
  const stop = (): void => {
    isWaiting = false;
    stopWatching();
    document.removeEventListener('focusout', lookSoon);
  };
  look();
  return stop;
}

/** The tabs have search fields too. */
function isTyping(): boolean {
  return document.activeElement instanceof HTMLInputElement;
}

async function showNotificationPromptOnce(): Promise<void> {
  if (await readNotificationPopupShown()) return;
  await markNotificationPopupShown();
  void pushPageFromBottom('NotificationCategoriesPrompt');
}
