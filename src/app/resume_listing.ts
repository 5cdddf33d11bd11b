import { currentRouteName } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { isKeptPrivately } from '#platform/private_store.ts';

/** A lender whose app was ended while its camera was open is back at their listing, unless they came for something else. */
export async function resumeListing(): Promise<void> {
  if (!isAtTabs() || !(await isKeptPrivately('listing'))) return;
  const { openKeptStep } = await import('#listing/steps/ended_camera.ts');
  // On a slow line, a link may have been opened meanwhile.
  if (isAtTabs()) await openKeptStep();
}

const isAtTabs = (): boolean => isSignedIn() && currentRouteName() === 'MainShell';
