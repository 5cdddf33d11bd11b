import { runsOnPhone } from './device_answers.ts';

type Watch = (listener: () => void) => () => void;

/** Keeps the address of what is on the screen in the browser's address bar; null leaves the one that is there. */
export function followInAddressBar(readAddress: () => string | null, watches: readonly Watch[]): () => void {
  const follow = (): void => {
    const address = readAddress();
    if (address !== null) showAddress(address);
  };
  // Each entry of the history has an address of its own, which may be that of an earlier page.
  const stops = [...watches, watchHistory].map((watch) => watch(follow));
  return () => stops.forEach((stop) => stop());
}

function watchHistory(listener: () => void): () => void {
  window.addEventListener('popstate', listener);
  return () => window.removeEventListener('popstate', listener);
}

/** A phone has no address bar. */
export function showAddress(address: string): void {
  // Browsers take only so many changes in a while.
  if (runsOnPhone || new URL(address, window.location.href).href === window.location.href) return;
  window.history.replaceState(window.history.state, '', address);
}
