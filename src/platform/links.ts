import { deviceAnswers, onDeviceEvent, runsOnPhone } from './device_answers.ts';
import { listenThrough } from './plugin_listener.ts';
import { parseAddress } from './web_address.ts';

interface HistoryState {
  followedLinks?: readonly string[];
}

/**
 * An iPhone that needs room ends one of the web view's processes, and loads the page again later. Then it names the last
 * link once more, though it was followed. The page's entry in the history outlives those processes, but not the app.
 */
const followedLinks = {
  read: (): readonly string[] => (window.history.state as HistoryState | null)?.followedLinks ?? [],
  add(address: string): void {
    if (followedLinks.read().includes(address)) return;
    const state = window.history.state as HistoryState | null;
    window.history.replaceState({ ...state, followedLinks: [...followedLinks.read(), address] }, '');
  },
};

async function askPhone(): Promise<URL | null> {
  const { App } = await import('@capacitor/app');
  const launch = await App.getLaunchUrl().catch(() => undefined);
  if (!launch || followedLinks.read().includes(launch.url)) return null;
  followedLinks.add(launch.url);
  return parseAddress(launch.url);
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
      followedLinks.add(url);
      // The phone hands over the launch link a second time, as if it had just been opened.
      const isRepeat = isFirst && parseAddress(url)?.href === launchedWith?.href;
      isFirst = false;
      if (!isRepeat) receive(url);
    });
  };
  return listenThrough(listen());
}
