/*
 * Picks the first page from the session and the marks on the device, and opens it in place of all
 * others. The first check that applies wins, so their order is the order of the screens.
 */
import { readShowOnboarding, readShowSetup, readTrackingPromptShown } from '#core/member_store.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { isIos } from '#platform/platform_name.ts';

type StartPage = 'MainShell' | 'SetupScreen' | 'IntroScreen' | 'TrackingPromptScreen' | 'WelcomeScreen';

/** Where a start leads that no link has brought about. */
export async function chooseStartPage(): Promise<StartPage> {
  if (isSignedIn()) return 'MainShell';
  if (await readShowSetup()) return 'SetupScreen';
  if (await readShowOnboarding()) return 'IntroScreen';
  // Elsewhere than on iOS the mark isn't even read.
  if (isIos() && !(await readTrackingPromptShown())) return 'TrackingPromptScreen';
  return 'WelcomeScreen';
}

export async function openStartPage(): Promise<void> {
  replaceAllPages(await chooseStartPage());
}
