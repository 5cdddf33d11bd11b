import { runsOnPhone } from './device_answers.ts';
import { listenThrough } from './plugin_listener.ts';

/** Closes what is uppermost; false when there was nothing to close, which leaves the app. */
type GoBack = () => boolean;

/** Calls the action when the member goes back with the device's button or gesture, or with the browser's. */
export function onBackButton(goBack: GoBack): () => void {
  return runsOnPhone ? listenThrough(listenOnPhone(goBack)) : listenInBrowser(goBack);
}

async function listenOnPhone(goBack: GoBack) {
  const { App } = await import('@capacitor/app');
  return App.addListener('backButton', () => {
    // Coming back finds it as it was.
    if (!goBack()) void App.minimizeApp();
  });
}

/** Enough for what opens by itself, such as the page of a link. */
const lowestLadder = 10;
/** Browsers keep 50 entries. */
const highestLadder = 40;

/**
 * The way back leads down a ladder of entries in the browser's history, all of them this page. They are added when
 * the member clicks: browsers skip entries that a page has added by itself. A click opens one more thing at most, so
 * the ladder grows by one rung with each.
 */
function listenInBrowser(goBack: GoBack): () => void {
  const currentRung = (): number => {
    const state = window.history.state as { rung?: number } | null;
    return state?.rung ?? 0;
  };
  let lastRung = currentRung();
  let height = lowestLadder;

  const climb = (): void => {
    for (let rung = currentRung() + 1; rung <= height; rung += 1) {
      window.history.pushState({ rung }, '');
    }
    lastRung = currentRung();
  };
  const grow = (): void => {
    height = Math.min(height + 1, highestLadder);
    climb();
  };
  const step = (): void => {
    const isDown = currentRung() < lastRung;
    lastRung = currentRung();
    if (isDown && !goBack()) window.history.go(-1 - currentRung());
  };

  climb();
  window.addEventListener('popstate', step);
  window.addEventListener('click', grow, true);
  return () => {
    window.removeEventListener('popstate', step);
    window.removeEventListener('click', grow, true);
  };
}
