import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { isSignedIn } from '#core/session.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';

export function askToSignOut(): Promise<boolean> {
  return askToConfirm({
    title: pair('Sign Out', 'تسجيل الخروج'),
    description: pair('Are you sure you want to logout?', 'هل أنت متأكد أنك تريد تسجيل الخروج؟'),
  });
}

/** A mailed link may be for another member than the one who uses this phone. */
export function isSomebodyElseHere(email: string): boolean {
  return isSignedIn() && currentMember.value?.email?.toLowerCase() !== email.trim().toLowerCase();
}
