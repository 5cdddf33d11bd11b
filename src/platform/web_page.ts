import { runsOnPhone } from './device_answers.ts';
import { parseAddress } from './web_address.ts';

/** Shows a web page over the app, with the system's own bar to come back by. Other addresses are refused. */
export async function showWebPage(address: string): Promise<void> {
  if (parseAddress(address)?.protocol !== 'https:') return;
  if (!runsOnPhone) {
    window.open(address, '_blank', 'noopener');
    return;
  }
  const { Browser } = await import('@capacitor/browser');
  await Browser.open({ url: address }).catch(() => {});
}
