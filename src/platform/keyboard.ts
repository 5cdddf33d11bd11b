import { useSyncExternalStore } from 'react';

import { onDeviceEvent, runsOnPhone } from './device_answers.ts';

/** Browser bars that come and go are lower than this, keyboards are higher. */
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
  await Keyboard.addListener('keyboardWillShow', () => report(true));
  await Keyboard.addListener('keyboardWillHide', () => report(false));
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

/** True while the on-screen keyboard covers a part of the screen. */
export function useKeyboardVisible(): boolean {
  const read = () => isVisible;
  return useSyncExternalStore(watchKeyboard, read, read);
}
