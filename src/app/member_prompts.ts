import { useEffect, useRef } from 'react';

import { currentMember } from '#core/current_member.ts';
import { homeCoachMarksFlag } from '#core/hints.ts';
import { markNotificationPopupShown, readNotificationPopupShown } from '#core/member_store.ts';
import { pushPageFromBottom, untilTabsAreAlone } from '#core/navigation/navigation.ts';
import { type Observable, useObservable } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import type { HomeState } from '#home/home_controller.ts';
import { nextOffMarket } from '#items/off_market.ts';
import { hasPushService } from '#member/push.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { interruptedRequest } from '#orders/request/interrupted_request.ts';

import { useResumedListing } from './resume_listing.ts';
import { openVerification } from './verification.ts';

const promptDelayMilliseconds = 15_000;

/**
 * What the app says by itself when it starts, or when its member is back, in this order:
 *
 * 1. A new version, on the splash.
 * 2. The email's code, then the mobile number. Links and pushes wait for them.
 * 3. What a link or a push means, or the page that a newer build was fetched for.
 * 4. "Add Photos", if the camera has ended the app and nothing else is open.
 * 5. Each request that was interrupted, and each item that is off the market.
 * 6. Notifications, 15 seconds later or after the walkthrough.
 *
 * The last two wait until the tabs are alone, and so for each other. `SplashScreen` begins all that comes before the tabs.
 */
export function useMemberPrompts(home: HomeState | null): void {
  useMissingDetails(home);
  useResumedListing(home !== null);
  const isLoaded = home?.type === 'HomeLoaded';
  useQuestion(isLoaded, interruptedRequest, offerRequest);
  useQuestion(isLoaded, nextOffMarket, offerItem);
}

const offerRequest = async (): Promise<void> =>
  (await import('#orders/request/resume_request.ts')).offerInterruptedRequest();

const offerItem = async (): Promise<void> =>
  (await import('#listing/drafts/offer_off_market.ts')).offerOffMarket();

/** Ends when no question is open any more, nor waits. */
let asked: Promise<unknown> = Promise.resolve();

/** Also for what comes up later, since something has led back to the tabs. */
function useQuestion(isLoaded: boolean, about: Observable<unknown>, ask: () => Promise<void>): void {
  const what = useObservable(about);
  useEffect(() => {
    if (isLoaded && what) asked = Promise.allSettled([asked, ask()]);
  }, [isLoaded, what, ask]);
}

/** After each home load, asks the member for what is missing: the email's code, the mobile number, then notifications. */
function useMissingDetails(home: HomeState | null): void {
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
      else void openVerification(member.isVerified === true);
    }
  }, [home]);

  useEffect(() => () => cancelPrompt.current?.(), []);
}

/**
 * Opens the prompt a while later, or as soon as the walkthrough is done; never twice on one installation, and never over
 * what the member is doing.
 */
function scheduleNotificationPrompt(): () => void {
  let isCancelled = false;
  const open = async (): Promise<void> => {
    stopWaiting();
    if ((await readNotificationPopupShown()) || !(await hasPushService())) return;
    await asked;
    await untilTabsAreAlone();
    if (isCancelled) return;
    void markNotificationPopupShown();
    void pushPageFromBottom('NotificationCategoriesPrompt');
  };
  const timer = setTimeout(() => void open(), promptDelayMilliseconds);
  const ignoreWalkthrough = homeCoachMarksFlag.value
    ? homeCoachMarksFlag.subscribe((isShown) => {
        if (!isShown) void open();
      })
    : () => {};
  const stopWaiting = (): void => {
    clearTimeout(timer);
    ignoreWalkthrough();
  };
  return () => {
    isCancelled = true;
    stopWaiting();
  };
}
