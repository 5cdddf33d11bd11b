import type { GeolocationPlugin } from '@capacitor/geolocation';

import { deviceAnswers, runsOnPhone } from './device_answers.ts';

export interface Position {
  readonly latitude: number;
  readonly longitude: number;
  /** The device may be that many metres away from there: members can allow it to tell only roughly. */
  readonly accuracy?: number | undefined;
}

/** Why there is none. "refused": the member doesn't want to tell the app, or has switched off the device's own service. */
export type NoPosition = 'refused' | 'not found';

const timeout = 12_000;
/** Some browsers say nothing when their question is put aside, and don't count the time until it is answered. */
const timeoutWithQuestion = 30_000;

/** Where the device is, after the system has asked the member whether the app may know. */
export async function findPosition(): Promise<Position | NoPosition> {
  if (deviceAnswers.position) return deviceAnswers.position;
  return runsOnPhone ? askPhone() : askBrowser();
}

async function askPhone(): Promise<Position | NoPosition> {
  const { Geolocation } = await import('@capacitor/geolocation');
  try {
    let allowed = await Geolocation.checkPermissions();
    // A rough position is allowed on its own. Who has refused for good isn't asked again.
    if (allowed.coarseLocation.startsWith('prompt')) allowed = await Geolocation.requestPermissions();
    if (allowed.coarseLocation !== 'granted') return 'refused';
    // Asking for the exact position would bring up the system's question once more.
    return await whereNow(Geolocation, allowed.location === 'granted');
  } catch {
    // The device's own service is off.
    return 'refused';
  }
}

async function whereNow(
  phone: GeolocationPlugin,
  enableHighAccuracy: boolean,
): Promise<Position | NoPosition> {
  try {
    const { coords } = await phone.getCurrentPosition({ enableHighAccuracy, timeout });
    return plain(coords);
  } catch {
    return 'not found';
  }
}

async function askBrowser(): Promise<Position | NoPosition> {
  const { geolocation, permissions } = navigator;
  if (!geolocation) return 'refused';
  const permission = await permissions?.query({ name: 'geolocation' }).catch(() => null);
  return new Promise((resolve) => {
    const limitTime = (): void => void setTimeout(() => resolve('refused'), timeoutWithQuestion);
    // Nobody has to hurry with their answer where the browser tells of it.
    if (permission?.state === 'prompt') permission.addEventListener('change', limitTime, { once: true });
    else limitTime();
    geolocation.getCurrentPosition(
      ({ coords }) => resolve(plain(coords)),
      ({ code }) => resolve(code === GeolocationPositionError.PERMISSION_DENIED ? 'refused' : 'not found'),
      { enableHighAccuracy: true, timeout },
    );
  });
}

function plain({ latitude, longitude, accuracy }: Position): Position {
  return { latitude, longitude, accuracy };
}
