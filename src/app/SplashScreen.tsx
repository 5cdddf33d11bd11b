import { useEffect, type ReactNode } from 'react';

import { configurationController } from '#home/configuration_controller.ts';
import { homeController } from '#home/home_controller.ts';
import { signedInFlag, isSignedIn } from '#core/session.ts';
import { useControllerState } from '#core/controller.ts';
import { LogoAnimation } from '#ui_kit/art/LogoAnimation.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';

import { handleInitialLink } from './launch_link.ts';
import { openAwaitedPage } from './MissingPage.tsx';
import { offerUpdate } from './NewVersionDialog.tsx';
import { resumeListing } from './resume_listing.ts';

/** Every run begins here: it loads the configuration and leads to the first page. */
export function SplashScreen(): ReactNode {
  const { type } = useControllerState(configurationController);
  useEffect(() => {
    void start();
  }, []);

  // So that members find their tabs filled when the splash goes.
  useEffect(() => {
    if (type === 'ConfigurationWaiting' && isSignedIn())
      void homeController.add({ type: 'HomeRequested', showLoading: true });
  }, [type]);

  return (
    <main aria-busy>
      <LogoAnimation />
    </main>
  );
}

async function start(): Promise<void> {
  const state = await configurationController.add({ type: 'ConfigurationRequested' });
  if (state.type === 'ConfigurationFailed') {
    await showErrorSheet({ message: state.message });
    return start();
  }
  signedInFlag.publish(isSignedIn());
  if (state.type === 'ConfigurationLoaded' && state.update) await offerUpdate(state.update);
  await handleInitialLink();
  openAwaitedPage();
  await resumeListing();
}
