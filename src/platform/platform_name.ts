import { Capacitor } from '@capacitor/core';

import { deviceAnswers, runsOnPhone } from './device_answers.ts';

export type PlatformName = 'android' | 'ios';

/** A browser is neither of the two that the back end knows: it counts as Android. */
function platformName(): PlatformName {
  if (runsOnPhone) return Capacitor.getPlatform() === 'ios' ? 'ios' : 'android';
  return deviceAnswers.platform ?? 'android';
}

export function isAndroid(): boolean {
  return platformName() === 'android';
}

export function isIos(): boolean {
  return platformName() === 'ios';
}
