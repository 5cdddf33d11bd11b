import { runsOnPhone } from './device_answers.ts';
import { sendRequest } from './http.ts';

/**
 * A server that has another build of the app no longer has the files of this one. The phone app brings its own files
 * along.
 */
export async function serverHasNewerBuild(): Promise<boolean> {
  const script = document.querySelector('script[type=module][src]')?.getAttribute('src');
  if (runsOnPhone || !script) return false;
  try {
    const { status, body } = await sendRequest({ method: 'GET', address: '/', headers: {} });
    return status === 200 && !body.includes(script);
  } catch {
    return false;
  }
}

interface HistoryState {
  handedOver?: unknown;
}

/** Starts the app anew at the page whose address is shown, which also brings the newer build. */
export function restartApp(): void {
  window.location.reload();
}

/** The same at the first page, and hands something over. What can't be handed over, such as a function, changes nothing. */
export function restartAppWith(handedOver: unknown): void {
  const state = window.history.state as HistoryState | null;
  try {
    window.history.replaceState({ ...state, handedOver }, '', '/');
  } catch {
    // The page below is the next best.
  }
  restartApp();
}

/** What the run before this one has handed over; only once. */
export function takeHandedOver(): unknown {
  const { handedOver, ...state } = (window.history.state ?? {}) as HistoryState;
  if (handedOver !== undefined) window.history.replaceState(state, '');
  return handedOver;
}
