import { useSyncExternalStore } from 'react';

import { runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';
import { isTyping, onFieldLeft } from './typing.ts';

/**
 * Keyboards are higher than this. Browser bars that come and go are lower, and so is the bar with "Done", which stands
 * alone while a keyboard of plastic is connected.
 */
const leastKeyboardHeight = 150;

/** The window as it is without a keyboard. */
let width = 0;
let height = 0;

let isVisible = false;
const listeners = new Set<() => void>();

/** A computer's keyboard lies before its screen: there a lower window is just lower. */
const hasKeyboardOnScreen = (): boolean => runsOnPhone || navigator.maxTouchPoints > 0;

/** What a keyboard leaves of the window. Two fingers that zoom take nothing from it. */
export function heightInSight(): number {
  const { visualViewport } = window;
  return visualViewport
    ? Math.round(visualViewport.height * visualViewport.scale)
    : document.documentElement.clientHeight;
}

/** A keyboard takes its height from the window, or, in most browsers, only from what is in sight of it. */
function measureWindow(): void {
  // In Safari, `innerWidth` and `innerHeight` shrink when two fingers zoom.
  const { clientWidth, clientHeight, style } = document.documentElement;
  // A phone that is unfolded while somebody types has a new width, and its full height only when the keyboard goes.
  const isLoweredByKeyboard =
    hasKeyboardOnScreen() && isTyping() && clientWidth === width && clientHeight < height;
  if (!isLoweredByKeyboard) {
    width = clientWidth;
    height = clientHeight;
    style.setProperty('--window-height', `${height}px`);
  }
  isVisible = height - heightInSight() > leastKeyboardHeight;
  for (const listener of listeners) listener();
}

/** From the start on, since nothing else tells how high a window is that a keyboard has already lowered. */
export function followKeyboard(): void {
  measureWindow();
  window.addEventListener('resize', measureWindow);
  window.visualViewport?.addEventListener('resize', measureWindow);
  // A window that shares the screen with another app may have become lower while somebody typed. By a second later a
  // keyboard has gone.
  onFieldLeft(() => setTimeout(measureWindow, 1000));
}

/** True while the on-screen keyboard covers a part of the screen. */
export function useKeyboardVisible(): boolean {
  const read = () => isVisible;
  return useSyncExternalStore(watchKeyboard, read, read);
}

function watchKeyboard(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** An iPhone's keyboard for numbers has no return key: it needs the bar with "Done". Android puts it away by Back. */
export async function showKeyboardBar(): Promise<void> {
  if (!runsOnPhone || !isIos()) return;
  const { Keyboard } = await import('@capacitor/keyboard');
  await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => {});
}
