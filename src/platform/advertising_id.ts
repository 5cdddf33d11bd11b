import { deviceAnswers, runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';

/**
 * The id by which advertisers know the device. On iOS the system first asks the member whether the app may follow
 * them; it does so once and keeps the answer. Null: refused, or the device tells none. So far no phone tells it, since
 * no plugin for this Capacitor reads it.
 */
export async function getAdvertisingId(): Promise<string | null> {
  if (runsOnPhone && isIos()) {
    const { AppTrackingTransparency } = await import('@capgo/capacitor-app-tracking-transparency');
    await AppTrackingTransparency.requestPermission();
  }
  return deviceAnswers.advertisingId ?? null;
}
