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

/** Starts the app anew, which brings the newer build, and hands something over to it. */
export function restartApp(handedOver: unknown): void {
  window.history.replaceState({ ...(window.history.state as HistoryState | null), handedOver }, '');
  window.location.reload();
}

/** What the run before this one has handed over; only once. */
export function takeHandedOver(): unknown {
  const { handedOver, ...state } = (window.history.state ?? {}) as HistoryState;
  if (handedOver !== undefined) window.history.replaceState(state, '');
  return handedOver;
}
