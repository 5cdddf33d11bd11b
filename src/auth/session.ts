import { collections } from '#controllers/collections_controller.ts';
import { appValues, favouriteProductIds, isSignedIn, signedInFlag } from '#core/app_state.ts';
import { resetMember } from '#core/member_reset.ts';
import { resetSavedSettings, saveMemberId, saveToken } from '#core/member_store.ts';

/** From now on the device belongs to this member. Whoever was signed in before leaves nothing behind. */
export async function beginSession(token: string, memberId: string | null): Promise<void> {
  if (isSignedIn()) {
    await resetSavedSettings();
    resetMember();
  }
  await saveToken(token);
  appValues.tokenHeaderValue = token;
  await saveMemberId(memberId);
  collections.clear();
  favouriteProductIds.clear();
  signedInFlag.publish(true);
}
