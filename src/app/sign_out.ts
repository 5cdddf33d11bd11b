import { pair } from '#core/language.ts';
import { signOut } from '#member/session.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { whileLoading } from '#ui_kit/feedback/feedback.tsx';

/** For whoever signs out by themselves: a listing that only this device has goes with that, so they are asked first. */
export async function signOutByMember(): Promise<void> {
  const wizard = await whileLoading(import('#listing/leave_wizard.tsx').catch(() => null));
  if (await (wizard ? wizard.clearListings() : confirmLoss())) await signOut();
}

/** Without a connection, or beside a newer build of the app, nobody can tell whether there is such a listing. */
function confirmLoss(): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Sign Out', 'تسجيل الخروج'),
    description: pair('An item that you haven’t saved yet will be deleted.', 'سيُحذف أي غرض لم تحفظه بعد.'),
  });
}
