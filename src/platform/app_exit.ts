import { runsOnPhone } from './device_answers.ts';
import { isAndroid } from './platform_name.ts';

/** Ends the app where the system lets it; elsewhere nothing happens, and the page on the screen stays. */
export async function endApp(): Promise<void> {
  if (!runsOnPhone || !isAndroid()) return;
  const { App } = await import('@capacitor/app');
  await App.exitApp();
}
