import { deviceAnswers, onDeviceEvent, runsOnPhone } from './device_answers.ts';
import { listenThrough } from './plugin_listener.ts';
import { parseAddress } from './web_address.ts';

/** An iPhone that needs room empties the web view, and loads the page again when the member comes back. */
function isLoadedAgain(): boolean {
  const [loading] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return loading !== undefined && loading.type !== 'navigate';
}

async function askPhone(): Promise<URL | null> {
  // The phone still names the link that was opened last. It has been followed.
  if (isLoadedAgain()) return null;
  const { App } = await import('@capacitor/app');
  const launch = await App.getLaunchUrl().catch(() => undefined);
  return launch ? parseAddress(launch.url) : null;
}

function readPageAddress(): URL | null {
  if (typeof window === 'undefined') return null;
  const address = new URL(window.location.href);
  return address.pathname === '/' ? null : address;
}

let launchLink: Promise<URL | null> | undefined;

/** The link that started the app, the same one for the whole run; null when it was opened by itself. */
export function readLaunchLink(): Promise<URL | null> {
  if (runsOnPhone) launchLink ??= askPhone();
  launchLink ??= Promise.resolve(
    deviceAnswers.launchLink === undefined ? readPageAddress() : parseAddress(deviceAnswers.launchLink),
  );
  return launchLink;
}

/** Calls the action for each link that is opened while the app runs. */
export function onLink(action: (link: URL) => void): () => void {
  const receive = (text: string): void => {
    const link = parseAddress(text);
    if (link) action(link);
  };
  if (!runsOnPhone) return onDeviceEvent('link', receive);

  let isFirst = true;
  const listen = async () => {
    const launchedWith = await readLaunchLink();
    const { App } = await import('@capacitor/app');
    return App.addListener('appUrlOpen', ({ url }) => {
      // The phone hands over the launch link a second time, as if it had just been opened.
      const isRepeat = isFirst && parseAddress(url)?.href === launchedWith?.href;
      isFirst = false;
      if (!isRepeat) receive(url);
    });
  };
  return listenThrough(listen());
}
