import type { GeolocationPlugin } from '@capacitor/geolocation';

import { deviceAnswers, runsOnPhone } from './device_answers.ts';

export interface Position {
  readonly latitude: number;
  readonly longitude: number;
}

/** Why there is none. "refused": the member doesn't want to tell the app, or has switched off the device's own service. */
export type NoPosition = 'refused' | 'not found';

const patience = 12_000;
/** Some browsers say nothing when their question is put aside, and don't count the time until it is answered. */
const patienceWithQuestion = 30_000;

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
    const { coords } = await phone.getCurrentPosition({ enableHighAccuracy, timeout: patience });
    return plain(coords);
  } catch {
    return 'not found';
  }
}

function askBrowser(): Promise<Position | NoPosition> {
  if (!navigator.geolocation) return Promise.resolve('refused');
  return new Promise((resolve) => {
    setTimeout(() => resolve('refused'), patienceWithQuestion);
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(plain(coords)),
      ({ code }) => resolve(code === GeolocationPositionError.PERMISSION_DENIED ? 'refused' : 'not found'),
      { enableHighAccuracy: true, timeout: patience },
    );
  });
}

function plain({ latitude, longitude }: Position): Position {
  return { latitude, longitude };
}
