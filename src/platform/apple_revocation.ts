import { runsOnPhone } from './device_answers.ts';
import { identityPlugin } from './identity_plugin.ts';
import { isIos } from './platform_name.ts';

/** Takes back what Apple has given for a member's account. Never fails, but may never answer. */
export type Revocation = () => Promise<void>;

/**
 * Apple wants its tokens revoked when an account that was made with its sign-in is deleted. That takes a new code, which
 * only an iPhone gets, from who signs in once more; it works once, within five minutes. Who closes Apple's page revokes
 * nothing.
 */
export async function askAppleForRevocation({ onPhone }: { onPhone: boolean }): Promise<Revocation> {
  const confirmed =
    runsOnPhone && onPhone && isIos() ? await identityPlugin.signInWithApple().catch(() => null) : null;
  const token = confirmed?.credential?.authorizationCode;
  return async () => {
    if (token) await identityPlugin.revokeAccessToken({ token }).catch(() => {});
  };
}
