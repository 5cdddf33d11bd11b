import { currentRouteName } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import {
  forgetKeptStep,
  isFinishedElsewhere,
  isStepLeft,
  openKeptStep,
} from '#listing/steps/ended_camera.ts';
import { untilAnswered } from '#ui_kit/feedback/feedback.tsx';

import { isLinkAwaited } from './launch_link.ts';

/** A lender whose app was ended while its camera was open is back at their listing, unless they came for something else. */
export async function resumeListing(): Promise<void> {
  if (!(await isStepLeft())) return;
  // Until that is known, nothing else is begun or asked there.
  const isFinished = !isAtTabs() || (await untilAnswered(isFinishedElsewhere()));
  if (isFinished === false && isAtTabs()) openKeptStep();
  // By the next start they may have finished the listing in another way.
  else forgetKeptStep();
}

const isAtTabs = (): boolean =>
  isSignedIn() && currentRouteName() === 'MainShell' && isLinkAwaited.value !== true;
