import { onAppResume } from './app_visibility.ts';
import { runsOnPhone } from './device_answers.ts';

/** What one tab of a browser is busy with, the others leave alone. A phone has one tab. */

/** Until the returned function is called, or until the tab is gone. */
export function noteBusy(name: string): () => void {
  let end = (): void => {};
  const ended = new Promise<void>((resolve) => {
    end = resolve;
  });
  if (hasLocks()) void navigator.locks.request(name, { mode: 'shared' }, () => ended);
  return end;
}

export async function isAnyTabBusy(name: string): Promise<boolean> {
  if (!hasLocks()) return false;
  const { held } = await navigator.locks.query();
  return held?.some((lock) => lock.name === name) ?? false;
}

/** Browsers offer locks to safe sites only. */
function hasLocks(): boolean {
  return !runsOnPhone && 'locks' in navigator;
}

/** Each time that the member comes back to this tab, perhaps from another one. */
export function onReturnToTab(action: () => void): () => void {
  return runsOnPhone ? () => {} : onAppResume(action);
}
