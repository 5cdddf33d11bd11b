import { runsOnPhone } from './device_answers.ts';

/** Keeps the app upright when the phone is turned. A browser's window is left as the member has it. */
export async function keepUpright(): Promise<void> {
  if (!runsOnPhone) return;
  const { ScreenOrientation } = await import('@capacitor/screen-orientation');
  // A tablet that shows two apps side by side refuses.
  await ScreenOrientation.lock({ orientation: 'portrait' }).catch(() => {});
}

/** Texts keep the size they are drawn for, whatever size the system's settings ask for. */
export async function keepTextSize(): Promise<void> {
  if (!runsOnPhone) return;
  const { TextZoom } = await import('@capacitor/text-zoom');
  await TextZoom.set({ value: 1 }).catch(() => {});
}
