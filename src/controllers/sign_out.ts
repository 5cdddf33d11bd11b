import { resetSavedSettings } from '#core/member_store.ts';
import { resetMember } from '#core/member_reset.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { settings } from '#core/settings.ts';
import { signOutOfProviders } from '#platform/social_sign_in.ts';

/** Signs the member out on this device; the welcome page is then the only page. */
export async function signOut(): Promise<void> {
  const forgotten = Promise.all([resetSavedSettings(), signOutOfProviders(settings.identityProviders)]);
  replaceAllPages('WelcomeScreen');
  // At once, not when all is forgotten: an answer still under way would be kept for the next member.
  resetMember();
  await forgotten;
}
