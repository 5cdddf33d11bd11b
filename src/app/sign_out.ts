import { answerWithin } from '#core/answer_within.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { isSignedIn } from '#core/session.ts';
import { askToSignOut, isSomebodyElseHere } from '#member/ask_to_sign_out.ts';
import { signOut } from '#member/session.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { whileLoading } from '#ui_kit/feedback/feedback.tsx';

/** For whoever signs out by themselves. */
export async function signOutByMember(): Promise<void> {
  if (await clearListings()) await signOut();
}

/** A mailed link is about to sign somebody in. True when nobody else is here, or when they agree to leave. */
export async function makeRoomFor(email: string): Promise<boolean> {
  // Whose phone it is may not be known yet, on a bad line.
  if (isSignedIn() && !currentMember.value)
    await whileLoading(userInfoController.add({ type: 'UserInfoRequested' }));
  return !isSomebodyElseHere(email) || ((await askToSignOut()) && clearListings());
}

/** A listing that only this device has goes with its member, so they are asked first. */
async function clearListings(): Promise<boolean> {
  const code = import('#listing/leave_wizard.tsx').catch(() => null);
  const wizard = await whileLoading(answerWithin(10_000, code));
  return wizard ? wizard.clearListings() : confirmLoss();
}

/** Without a connection, or beside a newer build of the app, nobody can tell whether there is such a listing. */
function confirmLoss(): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Sign Out', 'تسجيل الخروج'),
    description: pair('An item that you haven’t saved yet will be deleted.', 'سيُحذف أي غرض لم تحفظه بعد.'),
  });
}
