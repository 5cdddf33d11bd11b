import { callBackend } from '#backend/client.ts';
import { pair } from '#core/language.ts';
import { rememberSignIn } from '#core/member_store.ts';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

import { signOut } from './session.ts';

/** The address of a deleted account may join again. Without one, nobody can tell. An account that is there has a type. */
export async function isAddressFree(email: string | null): Promise<boolean> {
  if (!email) return false;
  const checked = await callBackend('checkEmail', { body: { email } });
  return checked.kind === 'done' && checked.data?.isAvailable === true && !checked.data.accountType;
}

/** The account is gone, and so is all that the device has of the member. There is no way back from here, only out. */
export async function leaveForGood(): Promise<void> {
  // First of all: with the account, the back end has ended the sign-in.
  await signOut();
  await rememberSignIn(null);
  await showMessageSheet({
    title: pair('Delete Account', 'حذف الحساب'),
    description: pair(
      'Your account has been deleted successfully. We hope to have you back soon',
      'لقد تم حذف حسابك. نتمنى عودتك قريباً',
    ),
    buttonLabel: pair('Ok', 'تم'),
    refusesBack: true,
  });
}
