import { Capacitor } from '@capacitor/core';

/**
 * What the device answers in a test, in place of the real one. Unit tests and scripts set the fields of `deviceAnswers`;
 * a journey sets `window.zumbalDevice` before the app starts. The phone app never looks at either.
 */
export interface DeviceAnswers {
  platform?: 'android' | 'ios';
  launchLink?: string;
  deviceId?: string;
  operatingSystemVersion?: string;
  manufacturer?: string;
  model?: string;
  advertisingId?: string;
  mailApps?: string[];
  notificationPermission?: 'granted' | 'denied';
  /** What comes of paying with Apple Pay or Google Pay; without it a small sheet asks. */
  wallet?: 'accepted' | 'refused' | 'dismissed';
  /** The address of a photo that was taken while the system had ended the app. */
  photoOfEndedRun?: string;
  /** Where the device is, or why it doesn't tell. */
  position?: { latitude: number; longitude: number; accuracy?: number } | 'refused' | 'not found';
  /** How long the splash stays after all is loaded, in place of its three seconds. */
  splashMilliseconds?: number;
  /** How long somebody has stopped typing when the app begins to search, in place of a second. */
  typingPauseMilliseconds?: number;
  /** How soon somebody sees that another button lies where they tap, in place of a second. */
  noticingMilliseconds?: number;
}

/** What happens to the device in a journey: `window.dispatchEvent(new CustomEvent('device:link', { detail: … }))`. */
export interface DeviceEvents {
  link: string;
}

declare global {
  var zumbalDevice: DeviceAnswers | undefined;
}

export const runsOnPhone = Capacitor.isNativePlatform();

export const deviceAnswers: DeviceAnswers = (!runsOnPhone && globalThis.zumbalDevice) || {};

export function onDeviceEvent<Name extends keyof DeviceEvents>(
  name: Name,
  listener: (detail: DeviceEvents[Name]) => void,
): () => void {
  if (runsOnPhone || typeof window === 'undefined') return () => {};
  const receive = (event: Event): void => listener((event as CustomEvent<DeviceEvents[Name]>).detail);
  window.addEventListener(`device:${name}`, receive);
  return () => window.removeEventListener(`device:${name}`, receive);
}
