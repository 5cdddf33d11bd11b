import { useEffect } from 'react';

import { currentRouteName } from '#core/navigation/navigation.ts';
import { isWaiting } from '#core/navigation/overlays.ts';
import { isSignedIn } from '#core/session.ts';
import {
  forgetKeptStep,
  isFinishedElsewhere,
  isStepLeft,
  openKeptStep,
} from '#listing/steps/ended_camera.ts';
import { untilAnswered } from '#ui_kit/feedback/feedback.tsx';

import { isLinkAwaited } from './launch_link.ts';

/** Once the tabs are there, at the start or after a new sign-in. */
export function useResumedListing(areTabsShown: boolean): void {
  useEffect(() => {
    if (!areTabsShown) return;
    // By then, a link that has started the app is known here, or has opened its page.
    const timer = setTimeout(() => void resumeListing());
    return () => clearTimeout(timer);
  }, [areTabsShown]);
}

/** A lender whose app was ended while they were getting photos is back at their listing, unless they came for something else. */
export async function resumeListing(): Promise<void> {
  if (!(await isStepLeft())) return;
  // By the next start they may have finished the listing in another way.
  if (!isAtTabs()) return forgetKeptStep();
  // Until that is known, nothing else is begun or asked there.
  const isFinished = await untilAnswered(isFinishedElsewhere());
  if (isFinished === false && isAtTabs()) openKeptStep();
  else forgetKeptStep();
}

/** Nothing else has opened, nor is about to, such as what a link or a push means. */
const isAtTabs = (): boolean =>
  isSignedIn() && currentRouteName() === 'MainShell' && isLinkAwaited.value !== true && !isWaiting();
