import { deviceAnswers, runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';

/**
 * The id by which advertisers know the device. On iOS the system first asks the member whether the app may follow
 * them; it does so once and keeps the answer. Null: refused, or the device tells none. No plugin reads it on iOS yet.
 */
export async function getAdvertisingId(): Promise<string | null> {
  if (!runsOnPhone) return deviceAnswers.advertisingId ?? null;
  if (isIos()) {
    const { AppTrackingTransparency } = await import('@capgo/capacitor-app-tracking-transparency');
    await AppTrackingTransparency.requestPermission();
    return null;
  }
  const { AdvertisingId } = await import('@capacitor-community/advertising-id');
  const { id, status } = await AdvertisingId.getAdvertisingId();
  return status === 'Authorized' ? id : null;
}
