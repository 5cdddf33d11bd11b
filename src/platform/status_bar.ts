import { runsOnPhone } from './device_answers.ts';

/** The colour of the clock and the signal marks at the top of the screen. */
export type StatusBarIcons = 'light' | 'dark';

export async function colorStatusBarIcons(icons: StatusBarIcons): Promise<void> {
  if (!runsOnPhone) return;
  const { StatusBar, Style } = await import('@capacitor/status-bar');
  // The plugin's styles are named after the ground, not after the icons on it.
  await StatusBar.setStyle({ style: icons === 'light' ? Style.Dark : Style.Light }).catch(() => {});
}
