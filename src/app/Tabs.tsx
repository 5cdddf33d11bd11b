/*
 * Shows the selected tab above the bar and keeps both in step with mainTabsController, which holds
 * the index. Taps go out through openTab, and the new index comes back as controller state. This
 * component also handles the back action, opens links that wait for the home feed, and lays the
 * walkthrough over everything while its flag asks for it.
 */
import { useEffect, type ReactNode } from 'react';

import { useControllerState } from '#core/controller.ts';
import { homeCoachMarksFlag } from '#core/hints.ts';
import { pair } from '#core/language.ts';
import { useBackAction, useIsPrepared } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import { homeController } from '#home/home_controller.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { openTab } from '#home/open_tab.ts';
import { openDraftsOrNewListing } from '#items/new_listing.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import { FadingPageStack } from '#ui_kit/frames/FadingPageStack.tsx';

import { CoachMarksWalkthrough } from './CoachMarksWalkthrough.tsx';
import { openLinksAmongTabs } from './launch_link.ts';
import styles from './MainShell.module.css';
import { tabPages } from './tab_pages.tsx';
import { TabBar } from './TabBar.tsx';

/** The five tabs over one bar, and above them the walkthrough of a new installation. */
export function Tabs(): ReactNode {
  const { index } = useControllerState(mainTabsController);
  // A flag without a value counts as true: the walkthrough is shown and the tabs beneath are inert
  // until the flag turns false.
  const showsWalkthrough = useObservable(homeCoachMarksFlag) ?? true;

  // On any tab but home, back selects home and returns true, as handled. On home it returns false:
  // from the account tab, the first back leads home and the second isn't taken here.
  useBackAction(() => {
    if (index === tabIndex.home) return false;
    void mainTabsController.add({ type: 'MainTabSelected', index: tabIndex.home });
    return true;
  });

  // A link may name a category, and the categories come after the feed.
  const home = useControllerState(homeController);
  const isPrepared = useIsPrepared();
  // A failed feed counts as settled too, so a link doesn't wait for good. Nothing opens while the
  // page is only prepared; isPrepared is a dependency, so the effect runs again when that ends. It
  // also runs at each new home state, so openLinksAmongTabs may be called more than once.
  useEffect(() => {
    const isHomeSettled = home.type === 'HomeLoaded' || home.type === 'HomeFailed';
    if (isHomeSettled && !isPrepared) void openLinksAmongTabs();
  }, [home, isPrepared]);

  return (
    <>
      <div inert={showsWalkthrough}>
        <div className={styles.pages}>
          <FadingPageStack index={index} pages={tabPages} />
        </div>
        <TabBar selected={index} onTabTapped={openTab} onPostTapped={post} />
      </div>
      {showsWalkthrough && <CoachMarksWalkthrough />}
    </>
  );
}

/**
 * Whether the member is signed in is asked at the tap, not at the draw, so a sign-in since the
 * last draw counts.
 */
function post(): void {
  if (isSignedIn()) openDraftsOrNewListing();
  else
    void showSignInPromptSheet(
      pair('Please login to start posting items', 'الرجاء تسجيل الدخول لبدء نشر الغرض'),
    );
}
