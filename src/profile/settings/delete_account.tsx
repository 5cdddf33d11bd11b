import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { leaveForGood } from '#member/leave_for_good.ts';
import { askToConfirm, askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { deleteAccountController } from './delete_account_controller.ts';

/** Deletes the account if the member is sure and nothing is under way; support helps where something is. */
export async function deleteAccount(): Promise<void> {
  const isSure = await askWhetherSure({
    title: title(),
    description: pair(
      'Are you sure you want to delete your account? All your data will be erased',
      'هل أنت متأكد أنك تريد حذف حسابك؟ سيتم مسح جميع بياناتك',
    ),
  });
  if (!isSure) return;

  const answer = await whileLoading(deleteAccountController.add({ type: 'DeleteAccountRequested' }));
  if (answer.type === 'AccountDeleted') {
    await leaveForGood();
  } else if (answer.type === 'AccountDeletionRefused') {
    if (await offerSupport(answer.message)) void pushPage('ContactUsPage', { asMember: true });
  } else if (answer.type === 'DeleteAccountFailed') {
    void showFailure(answer.message);
  }
}

function title(): string {
  return pair('Delete Account', 'حذف الحساب');
}

function offerSupport(message: string | null): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_error',
    title: title(),
    description:
      message ||
      pair(
        'You cannot delete your account if you have active orders. Please contact support for assistance',
        'لا يمكنك حذف حسابك الآن. تأكد من اكتمال جميع طلباتك أو تواصل مع فريق زمبال',
      ),
    yes: pair('Contact Support', 'تواصل مع الدعم'),
    no: pair('Later', 'لاحقا'),
  });
}
