import { runsOnPhone } from './device_answers.ts';

/** What one tab of a browser is busy with, the others leave alone. */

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

/** A phone has no other tabs, and browsers offer locks to safe sites only. */
function hasLocks(): boolean {
  return !runsOnPhone && 'locks' in navigator;
}
