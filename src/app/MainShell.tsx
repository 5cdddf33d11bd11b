import { useEffect, useLayoutEffect, useState, type ReactNode } from 'react';

import { homeController, type HomeState } from '#controllers/home_controller.ts';
import { mainTabsController } from '#controllers/main_tabs_controller.ts';
import { signOut } from '#controllers/sign_out.ts';
import { isSignedIn } from '#core/app_state.ts';
import { useControllerState } from '#core/controller.ts';
import { pair } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { onAppResume } from '#platform/app_visibility.ts';
import { showErrorSnackbar } from '#ui_kit/feedback.tsx';
import { LoadingView } from '#ui_kit/LoadingView.tsx';
import { PoorConnectionPage } from '#ui_kit/PoorConnectionPage.tsx';

import styles from './MainShell.module.css';
import { useMemberPrompts } from './member_prompts.ts';
import { Tabs } from './Tabs.tsx';

/** The app's main page, for members and guests alike: the tabs, once the home feed has come. */
export function MainShell(): ReactNode {
  const home = useControllerState(homeController);
  // Once the tabs are there, no failed load takes them away again, with all that the member has open in them.
  const [hasTabs, setHasTabs] = useState(false);
  if (home.type === 'HomeLoaded' && !hasTabs) setHasTabs(true);

  useHomeFeed(home);
  useExpiredSignIn(home);
  useMemberPrompts(home);
  useLayoutEffect(() => {
    void mainTabsController.add({ type: 'MainPagesRequested' });
  }, []);

  const isWaiting = home.type === 'HomeLoading' || (home.type === 'HomeCleared' && !hasTabs);
  return (
    <div className={styles.shell}>
      {hasTabs && <Tabs />}
      {!hasTabs && home.type === 'HomeFailed' && <PoorConnectionPage onRetry={() => loadHome(true)} />}
      {isWaiting && (
        <div className={styles.cover}>
          <LoadingView />
        </div>
      )}
    </div>
  );
}

function loadHome(showLoading: boolean): void {
  void homeController.add({ type: 'HomeRequested', showLoading });
}

function useHomeFeed(home: HomeState): void {
  const { isTop } = usePage();

  // Also beneath the page of a link that has started the app, so that the tabs are ready when the member goes back.
  useEffect(() => {
    // The splash may have begun with it.
    if (!['HomeLoading', 'HomeLoaded'].includes(homeController.state.type)) loadHome(true);
    return onAppResume(() => loadHome(false));
  }, []);

  // A guest who comes back to these tabs as a member finds the feed emptied.
  useEffect(() => {
    if (isTop && homeController.state.type === 'HomeCleared') loadHome(true);
  }, [isTop, home]);
}

function useExpiredSignIn(home: HomeState): void {
  const isExpired = home.type === 'HomeFailed' && home.signInExpired && isSignedIn();

  useEffect(() => {
    if (!isExpired) return;
    void signOut().then(() =>
      showErrorSnackbar(pair('Please sign in again.', 'الرجاء تسجيل الدخول من جديد.')),
    );
  }, [isExpired]);
}
