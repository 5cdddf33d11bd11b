import { currentRouteName } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { isAnyTabBusy } from '#platform/browser_tabs.ts';
import { isKeptPrivately } from '#platform/private_store.ts';

import { isLinkAwaited } from './launch_link.ts';

/** A lender whose app was ended while its camera was open is back at their listing, unless they came for something else. */
export async function resumeListing(): Promise<void> {
  // A lender who has a step open in another tab of the browser is still there.
  if (!isAtTabs() || !(await isKeptPrivately('listing')) || (await isAnyTabBusy('listing'))) return;
  const { openKeptStep } = await import('#listing/steps/ended_camera.ts');
  // On a slow line, a link may have been opened meanwhile.
  if (isAtTabs()) await openKeptStep();
}

const isAtTabs = (): boolean =>
  isSignedIn() && currentRouteName() === 'MainShell' && isLinkAwaited.value !== true;
