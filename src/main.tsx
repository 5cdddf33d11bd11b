import { createRoot } from 'react-dom/client';

import { carriesCode } from '#app/links.ts';
import { RootApp } from '#app/RootApp.tsx';
import { routes } from '#app/routes.ts';
import { loadSavedMember } from '#core/member_store.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { loadPage } from '#core/navigation/PageStack.tsx';
import { ignoreSecondTaps } from '#core/navigation/second_tap.ts';
import { letSessionsEndQuietly } from '#core/session.ts';
import { showAddress } from '#platform/address_bar.ts';
import { followKeyboard } from '#platform/keyboard.ts';
import { readLaunchLink } from '#platform/links.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no element "root".');
void start(root);

/** The splash takes over from the still frame in index.html at once, so its code and the member are there first. */
async function start(place: HTMLElement): Promise<void> {
  void readLaunchLink().then(hideCode);
  followKeyboard();
  letSessionsEndQuietly();
  ignoreSecondTaps();
  await Promise.all([loadPage(routes, 'SplashScreen'), loadSavedMember()]);
  replaceAllPages('SplashScreen');
  createRoot(place).render(<RootApp />);
}

/** Without this, each entry of the browser's history would keep the code that a mail's link carries. */
function hideCode(link: URL | null): void {
  if (link && carriesCode(link)) showAddress('/');
}
