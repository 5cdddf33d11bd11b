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
    // Otherwise the browser may answer with the page that it has kept.
    const headers = { 'cache-control': 'no-cache' };
    const { status, body } = await sendRequest({ method: 'GET', address: '/', headers });
    return status === 200 && !body.includes(script);
  } catch {
    return false;
  }
}
