import { resetSavedSettings } from '#core/member_store.ts';
import { resetMember } from '#core/member_reset.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';

/** Signs the member out on this device; the welcome page is then the only page. */
export async function signOut(): Promise<void> {
  await resetSavedSettings();
  replaceAllPages('WelcomeScreen');
  resetMember();
}
