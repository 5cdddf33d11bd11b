import { runsOnPhone } from './device_answers.ts';

/** The colour of the clock and the signal marks at the top of the screen. */
export type StatusBarIcons = 'light' | 'dark';

/** Android's web views before 140 end below the clock, which then stands on a nearly white strip, whatever the page. */
const endsBelowClock = (): boolean =>
  document.documentElement.style.getPropertyValue('--safe-area-inset-top') === '0px';

export async function colorStatusBarIcons(icons: StatusBarIcons): Promise<void> {
  if (!runsOnPhone) return;
  const { StatusBar, Style } = await import('@capacitor/status-bar');
  // The plugin's styles are named after the ground, not after the icons on it.
  await StatusBar.setStyle({
    style: icons === 'light' && !endsBelowClock() ? Style.Dark : Style.Light,
  }).catch(() => {});
}
