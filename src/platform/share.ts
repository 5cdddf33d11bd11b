import { runsOnPhone } from './device_answers.ts';

/**
 * "copied": there is no share sheet here, so the text waits in the clipboard. "not copied": not even that is allowed, as
 * on a page without a certificate. Tell the member of both.
 */
export type ShareOutcome = 'shared' | 'copied' | 'not copied' | 'not shared';

/** Hands a text to the system's share sheet and waits until it is closed. */
export async function shareText(text: string): Promise<ShareOutcome> {
  try {
    if (runsOnPhone) {
      const { Share } = await import('@capacitor/share');
      await Share.share({ text });
      return 'shared';
    }
    if (typeof navigator.share === 'function') {
      await navigator.share({ text });
      return 'shared';
    }
  } catch {
    return 'not shared';
  }
  try {
    await navigator.clipboard.writeText(text);
    return 'copied';
  } catch {
    return 'not copied';
  }
}
