import { runsOnPhone } from './device_answers.ts';
import { parseAddress } from './web_address.ts';

/** Addresses come from outside too: nothing but web pages, mails, calls and the two app stores may be opened. */
const openedProtocols = new Set(['https:', 'mailto:', 'tel:', 'market:', 'itms-apps:']);

export function mayOpen(address: string): boolean {
  return openedProtocols.has(parseAddress(address)?.protocol ?? '');
}

/** Opens a page outside the app. False: the address isn't one that may be opened, or nothing could open it. */
export async function openAddress(address: string): Promise<boolean> {
  if (!mayOpen(address)) return false;
  if (!runsOnPhone) {
    window.open(address, '_blank', 'noopener');
    return true;
  }
  const { AppLauncher } = await import('@capacitor/app-launcher');
  const { completed } = await AppLauncher.openUrl({ url: address }).catch(() => ({ completed: false }));
  return completed;
}
