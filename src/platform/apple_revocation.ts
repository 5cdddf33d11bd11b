import { runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';
import { identityPlugin } from './social_sign_out.ts';

/** Takes back what Apple has given for a member's account. Never fails, and keeps nobody waiting for long. */
export type Revocation = () => Promise<void>;

const patienceMilliseconds = 10_000;

const nothingToRevoke: Revocation = async () => {};

/**
 * Apple wants its tokens revoked when an account that was made with its sign-in is deleted. Only who signs in once more gets
 * the code for that, and only an iPhone can ask them. Who closes Apple's page, or chooses an account that isn't this
 * member's, revokes nothing: its owner may have an account here, too.
 */
export async function askAppleForRevocation(
  email: string,
  { onPhone }: { onPhone: boolean },
): Promise<Revocation> {
  if (!runsOnPhone || !onPhone || !isIos()) return nothingToRevoke;
  const confirmed = await identityPlugin.signInWithApple().catch(() => null);
  const token = confirmed?.credential?.authorizationCode;
  if (!token || confirmed.user?.email?.toLowerCase() !== email.toLowerCase()) return nothingToRevoke;
  return async () => {
    const revoked = identityPlugin.revokeAccessToken({ token }).catch(() => {});
    const silence = new Promise<void>((resolve) => {
      setTimeout(resolve, patienceMilliseconds);
    });
    await Promise.race([revoked, silence]);
  };
}
