import { SystemBars, type SystemBarsStyle, SystemBarType } from '@capacitor/core';

import { onAppResume } from './app_visibility.ts';
import { runsOnPhone } from './device_answers.ts';

/** The colour of the clock and the signal marks at the top of the screen. */
export type StatusBarIcons = 'light' | 'dark';

let wantedIcons: StatusBarIcons = 'dark';

/** Android's web views before 140 end below the clock, which then stands on a nearly white strip, whatever the page. */
const endsBelowClock = (): boolean =>
  document.documentElement.style.getPropertyValue('--safe-area-inset-top') === '0px';

export async function colorStatusBarIcons(icons: StatusBarIcons): Promise<void> {
  wantedIcons = icons;
  if (!runsOnPhone) return;
  const { StatusBar, Style } = await import('@capacitor/status-bar');
  // The plugin's styles are named after the ground, not after the icons on it.
  const style = wantedIcons === 'light' && !endsBelowClock() ? Style.Dark : Style.Light;
  await Promise.allSettled([
    StatusBar.setStyle({ style }),
    // Capacitor keeps a style of its own, and goes back to it when an Android phone is unfolded or turns dark.
    SystemBars.setStyle({ style: style as string as SystemBarsStyle, bar: SystemBarType.StatusBar }),
  ]);
}

/** An iPhone's page that has covered the app, such as the camera, has gone by then. */
const coverIsGoneAfterMilliseconds = 1000;

/** Each time an iPhone's camera, gallery or web page has gone, the plugin sets the style that the app starts with. */
export function keepStatusBarIcons(): () => void {
  // When the web view loads the page anew, the clock is still as it was on the page before.
  void colorStatusBarIcons(wantedIcons);
  return onAppResume(() => {
    setTimeout(() => void colorStatusBarIcons(wantedIcons), coverIsGoneAfterMilliseconds);
  });
}
