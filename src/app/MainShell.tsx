import { useEffect, useLayoutEffect, useState, type ReactNode } from 'react';

import { noteAbsence } from '#backend/changes.ts';
import { useControllerState } from '#core/controller.ts';
import { pair, upperLabel } from '#core/language.ts';
import { useIsPrepared, useIsTop } from '#core/navigation/PageStack.tsx';
import { isSignedIn } from '#core/session.ts';
import { homeController, type HomeState, isHomeReady } from '#home/home_controller.ts';
import { onAppResume } from '#platform/app_visibility.ts';
import { onConnected } from '#platform/connection.ts';
import { failureTexts, tellMissed } from '#ui_kit/feedback/FailureView.tsx';
import { LoadingView } from '#ui_kit/feedback/LoadingView.tsx';
import { PoorConnectionPage } from '#ui_kit/feedback/PoorConnectionPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './MainShell.module.css';
import { useMemberPrompts } from './member_prompts.ts';
import { signOutByMember } from './sign_out.ts';
import { Tabs } from './Tabs.tsx';

/** The app's main page, for members and guests alike: the tabs, once the home feed has come. */
export function MainShell(): ReactNode {
  const home = useControllerState(homeController);
  // Once the tabs are there, no failed load takes them away again, with all that the member has open in them.
  const [hasTabs, setHasTabs] = useState(false);
  if (isHomeReady(home) && !hasTabs) setHasTabs(true);

  const isPrepared = useIsPrepared();
  const shownHome = isPrepared ? null : home;
  useHomeFeed(home);
  useLaterFailure(shownHome, hasTabs);
  useMemberPrompts(shownHome);

  const isWaiting = home.type === 'HomeLoading' || (home.type === 'HomeCleared' && !hasTabs);
  return (
    <div className={styles.shell}>
      {hasTabs && <Tabs />}
      {!hasTabs && home.type === 'HomeFailed' && (
        <PoorConnectionPage {...failureTexts(home.failure)} onRetry={() => loadHome(true)}>
          {home.failure.kind === 'refused' && isSignedIn() && <SignOutInstead />}
        </PoorConnectionPage>
      )}
      {isWaiting && (
        <div className={styles.cover}>
          <LoadingView />
        </div>
      )}
    </div>
  );
}

/** The back end doesn't let this member in, and asking again may never help. */
function SignOutInstead(): ReactNode {
  return (
    <button
      type="button"
      className={classNames(text.brandBold13, styles.signOut)}
      onClick={() => void signOutByMember()}
      data-easy-tap
    >
      {upperLabel(pair('Sign Out', 'تسجيل الخروج'))}
    </button>
  );
}

function loadHome(showLoading: boolean): void {
  void homeController.add({ type: 'HomeRequested', showLoading });
}

function useHomeFeed(home: HomeState): void {
  const isTop = useIsTop();

  // Also beneath the page of a link that has started the app, so that the tabs are ready when the member goes back.
  // Before anything is drawn: a failure during the splash isn't shown for a moment, but tried again.
  useLayoutEffect(() => {
    const { state } = homeController;
    if (state.type !== 'HomeLoading' && !isHomeReady(state)) loadHome(true);
    return onAppResume(() => {
      noteAbsence();
      loadHome(false);
    });
  }, []);

  // What had no network to go by is asked for again when there is one.
  const isUnreachable = home.type === 'HomeFailed' && home.failure.kind === 'unreachable';
  useEffect(() => (isUnreachable ? onConnected(() => loadHome(false)) : undefined), [isUnreachable]);

  // A guest who comes back to these tabs as a member finds the feed emptied.
  useEffect(() => {
    if (isTop && homeController.state.type === 'HomeCleared') loadHome(true);
  }, [isTop, home]);
}

/** The feed stays, but the member may miss something in the tabs around it. */
function useLaterFailure(home: HomeState | null, hasTabs: boolean): void {
  const missed = hasTabs && home?.type === 'HomeFailed' && !home.isSilent ? home.failure : null;
  useEffect(() => {
    if (missed) tellMissed(missed);
  }, [missed]);
}
