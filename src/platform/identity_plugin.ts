import type { FirebaseAuthenticationPlugin } from '@capacitor-firebase/authentication';
import { registerPlugin } from '@capacitor/core';

import { runsOnPhone } from './device_answers.ts';

/** The package's own entry would pull a second client for browsers into the build. */
export const identityPlugin = registerPlugin<FirebaseAuthenticationPlugin>('FirebaseAuthentication');

/** Never fails: who can't be signed out there is asked again all the same. The start needs this, and no sign-in. */
export async function signOutOfProviders({ onPhone }: { onPhone: boolean }): Promise<void> {
  if (runsOnPhone && onPhone) await identityPlugin.signOut().catch(() => {});
}
