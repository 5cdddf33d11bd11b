import { useEffect, useLayoutEffect, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { currentTextDirection, pair, useLanguage } from '#core/language.ts';
import { readLeavingAddress } from '#core/member_store.ts';
import { isPageOpen, systemBack } from '#core/navigation/navigation.ts';
import type { PageName } from '#core/navigation/pages.ts';
import { loadPage } from '#core/navigation/PageStack.tsx';
import { untilStack } from '#core/navigation/stack.ts';
import { onRefusedToken } from '#core/session.ts';
import { isAddressFree, leaveForGood } from '#member/leave_for_good.ts';
import { listenToPushes } from '#member/push.ts';
import { followOtherTabs, signOut } from '#member/session.ts';
import { onAppResume } from '#platform/app_visibility.ts';
import { onBackButton } from '#platform/back_button.ts';
import { onClockTap } from '#platform/clock_tap.ts';
import { showKeyboardBar } from '#platform/keyboard.ts';
import { onLink } from '#platform/links.ts';
import { restartApp } from '#platform/restart.ts';
import { keepTextSize, keepUpright } from '#platform/screen.ts';
import { keepStatusBarIcons } from '#platform/status_bar.ts';
import { showErrorSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { keepTypingInSight } from '#ui_kit/fields/keep_in_sight.ts';
import { scrollBackToTop } from '#ui_kit/frames/back_to_top.ts';

import { openLaterLink } from './launch_link.ts';
import { keepPagesForMember, onIncomingLink, onTappedPush } from './links.ts';
import { OpenPages } from './OpenPages.tsx';
import { keepPageAddress } from './page_address.ts';
import styles from './RootApp.module.css';
import { routes } from './routes.ts';
import { chooseStartPage } from './start_page.ts';

/** By then the splash has gone and the first page has what it needs. */
const startMilliseconds = 5000;

/** What is the same on every page: the column, the language with its direction and font, the page stack. */
export function RootApp(): ReactNode {
  const language = useLanguage();

  useLayoutEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = currentTextDirection();
    loadFonts();
  }, [language]);

  useEffect(() => {
    void keepUpright();
    void keepTextSize();
    void showKeyboardBar();
    return onBackButton(systemBack);
  }, []);
  useEffect(keepStatusBarIcons, []);
  useEffect(keepPageAddress, []);
  useEffect(() => onLink(openLaterLink), []);
  useEffect(() => listenToPushes(onTappedPush), []);
  useEffect(followOtherTabs, []);
  useEffect(keepTypingInSight, []);
  useEffect(() => onClockTap(scrollBackToTop), []);
  useEffect(restartWithoutStore, []);
  useEffect(() => onRefusedToken(signOutWithNotice), []);
  useEffect(() => void loadPagesAhead(), []);

  return (
    <div className={styles.column}>
      <OpenPages pages={routes} />
    </div>
  );
}

/** The back end no longer knows who this is: nothing but a new sign-in helps, unless they have deleted their account. */
async function signOutWithNotice(): Promise<void> {
  // The sign-out forgets it.
  const leavingAddress = readLeavingAddress();
  const linksForGuest = keepPagesForMember();
  void signOut({ isAskedFor: false }).then(() => linksForGuest.forEach(onIncomingLink));
  await untilStack(() => !isPageOpen('SplashScreen'));
  if (await isAddressFree(await leavingAddress)) return leaveForGood();
  showErrorSnackbar(pair('Please sign in again.', 'الرجاء تسجيل الدخول من جديد.'));
}

/**
 * While the app rests, iOS may end the process that holds its photos and what it keeps. A page that has lost them can't
 * reach them again, but a new one can.
 */
function restartWithoutStore(): () => void {
  const letter = new Blob(['a']);
  return onAppResume(() => void letter.text().catch(restartApp));
}

/** The splash has no text, so without this the first page would wait for its letters. */
function loadFonts(): void {
  const [family] = getComputedStyle(document.documentElement).fontFamily.split(',');
  for (const weight of [400, 700]) {
    // A font that can't be had leaves the texts to the system's own.
    document.fonts.load(`${weight} 14px ${family}`, pair('Zumbal', 'زمبال')).catch(() => {});
  }
}

/** While the splash waits, the code of the page that follows it is fetched, and later what members open from there. */
async function loadPagesAhead(): Promise<void> {
  const next = currentMember.value ? 'MainShell' : await chooseStartPage();
  // A page reports its own failure when it is opened.
  const load = (name: PageName) => loadPage(routes, name).catch(() => {});
  await load(next);
  setTimeout(() => {
    void load('MainShell');
    void load('ProductDetailsScreen');
    void load('ProductsScreen');
  }, startMilliseconds);
}
