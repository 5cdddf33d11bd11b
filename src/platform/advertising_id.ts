import { deviceAnswers, runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';

export interface AdvertisingAnswer {
  /** Whether advertisers may follow the member. */
  isAllowed: boolean;
  /** The id by which they know the device; empty where it tells none. */
  id: string;
}

/**
 * On iOS the system first asks the member whether the app may follow them; it does so once and keeps the answer. No
 * plugin reads an iPhone's id yet.
 */
export async function askAboutAdvertising(): Promise<AdvertisingAnswer> {
  if (!runsOnPhone) {
    const { advertisingId: id = '' } = deviceAnswers;
    return { isAllowed: id !== '', id };
  }
  if (isIos()) {
    const { AppTrackingTransparency } = await import('@capgo/capacitor-app-tracking-transparency');
    const { status } = await AppTrackingTransparency.requestPermission();
    return { isAllowed: status === 'authorized', id: '' };
  }
  const { AdvertisingId } = await import('@capacitor-community/advertising-id');
  const { id, status } = await AdvertisingId.getAdvertisingId();
  return status === 'Authorized' && id ? { isAllowed: true, id } : { isAllowed: false, id: '' };
}
