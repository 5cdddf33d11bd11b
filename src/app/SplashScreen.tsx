import { useEffect, type ReactNode } from 'react';

import { useControllerState } from '#core/controller.ts';
import { isPageOpen, preparePage } from '#core/navigation/navigation.ts';
import { signedInFlag, isSignedIn } from '#core/session.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { homeController, isHomeReady } from '#home/home_controller.ts';
import { mainTabsController } from '#home/main_tabs_controller.ts';
import { LogoAnimation } from '#ui_kit/art/LogoAnimation.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';

import { handleInitialLink, prepareInitialLink } from './launch_link.ts';
import { openAwaitedPage } from './MissingPage.tsx';
import { offerUpdate } from './NewVersionDialog.tsx';
import { chooseStartPage } from './start_page.ts';

/** Every run begins here: it loads the configuration and leads to the first page. */
export function SplashScreen(): ReactNode {
  useEffect(() => {
    void mainTabsController.add({ type: 'MainPagesRequested' });
    void start();
  }, []);
  useNextPage();

  return (
    <div aria-busy>
      <LogoAnimation />
    </div>
  );
}

/** While the splash stays, the page that follows it gets all that it shows, and is drawn. */
function useNextPage(): void {
  const { type: configuration } = useControllerState(configurationController);
  const home = useControllerState(homeController);
  const isConfigured = configuration === 'ConfigurationWaiting';
  const isFilled = !isSignedIn() || isHomeReady(home);

  useEffect(() => {
    if (!isConfigured || !isSignedIn()) return;
    void homeController.add({ type: 'HomeRequested', showLoading: true });
    void prepareInitialLink();
  }, [isConfigured]);

  useEffect(() => {
    if (isConfigured && isFilled) void prepareStartPage();
  }, [isConfigured, isFilled]);
}

async function prepareStartPage(): Promise<void> {
  const page = await chooseStartPage();
  // A link may have led elsewhere meanwhile.
  if (isPageOpen('SplashScreen')) preparePage(page);
}

let isFirstSplash = true;

/** The first splash begins as the app is opened: the phone's launch screen has the logo, and so has index.html. */
function splashBegin(): number {
  const begin = isFirstSplash ? 0 : performance.now();
  isFirstSplash = false;
  return begin;
}

async function start(): Promise<void> {
  const state = await configurationController.add({ type: 'ConfigurationRequested', since: splashBegin() });
  if (state.type === 'ConfigurationFailed') {
    await showErrorSheet({ message: state.message });
    return start();
  }
  signedInFlag.publish(isSignedIn());
  if (state.type === 'ConfigurationLoaded' && state.update) await offerUpdate(state.update);
  await handleInitialLink();
  openAwaitedPage();
}
