import { useSyncExternalStore } from 'react';

import { onDeviceEvent, runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';

/**
 * Keyboards are higher than this. Browser bars that come and go are lower, and so is the bar with "Done", which stands
 * alone while a keyboard of plastic is connected.
 */
const leastKeyboardHeight = 150;

let isVisible = false;
let isWatching = false;
const listeners = new Set<() => void>();

function report(visible: boolean): void {
  if (visible === isVisible) return;
  isVisible = visible;
  for (const listener of [...listeners]) listener();
}

async function watchPhone(): Promise<void> {
  const { Keyboard } = await import('@capacitor/keyboard');
  const follow = ({ keyboardHeight }: { keyboardHeight: number }) =>
    report(keyboardHeight > leastKeyboardHeight);
  await Keyboard.addListener('keyboardWillShow', follow);
  await Keyboard.addListener('keyboardWillHide', () => report(false));
  // Android tells of a keyboard that goes by its animation, and plays none while the app rests: the window just grows.
  let height = window.innerHeight;
  window.addEventListener('resize', () => {
    if (window.innerHeight - height > leastKeyboardHeight) report(false);
    height = window.innerHeight;
  });
  // Back in the app, the next keyboard may have come before the window has told that it had grown.
  await Keyboard.addListener('keyboardDidShow', follow);
}

function watchBrowser(): void {
  const viewport = window.visualViewport;
  viewport?.addEventListener('resize', () => {
    report(window.innerHeight - viewport.height * viewport.scale > leastKeyboardHeight);
  });
  onDeviceEvent('keyboard', report);
}

function watchKeyboard(listener: () => void): () => void {
  if (!isWatching) {
    isWatching = true;
    if (runsOnPhone) void watchPhone();
    else watchBrowser();
  }
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** An iPhone's keyboard for numbers has no return key: it needs the bar with "Done". Android puts it away by Back. */
export async function showKeyboardBar(): Promise<void> {
  if (!runsOnPhone || !isIos()) return;
  const { Keyboard } = await import('@capacitor/keyboard');
  await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => {});
}

/** True while the on-screen keyboard covers a part of the screen. */
export function useKeyboardVisible(): boolean {
  const read = () => isVisible;
  return useSyncExternalStore(watchKeyboard, read, read);
}
