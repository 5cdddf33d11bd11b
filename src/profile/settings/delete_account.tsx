/*
 * Leads the member through deleting their account: a question, the preparation of a revocation for
 * those who signed in with Apple, the deletion under a loading overlay, and an ending that fits
 * the answer. The revocation is prepared before the deletion but carried out only after it, so a
 * refused or failed deletion doesn't trigger it. The call itself and the sorting of its answers
 * belong to deleteAccountController.
 */
import { answerWithin } from '#core/answer_within.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { currentSession } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { leaveForGood } from '#member/leave_for_good.ts';
import { askAppleForRevocation, type Revocation } from '#platform/apple_revocation.ts';
import { askToConfirm, askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, untilAnswered, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { deleteAccountController, type DeleteAccountState } from './delete_account_controller.ts';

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

  const revokeAtProvider = await prepareRevocation();
  // Only a member who gave up waiting for Apple stops here. Members with another kind of sign-in
  // get a function that does nothing, so they pass.
  if (!revokeAtProvider) return;

  // This rejects if the session ended in the meantime, and then none of the endings below runs a
  // second time.
  const answer = await whileLoading(deleteAndRevoke(revokeAtProvider));
  if (answer.type === 'AccountDeleted') {
    await leaveForGood();
  } else if (answer.type === 'AccountDeletionRefused') {
    // Contact is opened only if the member accepts the offer; with Later they stay where they are.
    if (await offerSupport(answer.message)) void pushPage('ContactUsPage', { asMember: true });
  } else if (answer.type === 'DeleteAccountFailed') {
    void showFailure(answer.message);
  }
}

/** Nothing: the member didn't want to wait for Apple any longer. */
async function prepareRevocation(): Promise<Revocation | undefined> {
  if (currentMember.value?.socialType?.toLowerCase() !== 'apple') return async () => {};
  return untilAnswered(askAppleForRevocation(settings.identityProviders));
}

async function deleteAndRevoke(revokeAtProvider: Revocation): Promise<DeleteAccountState> {
  // The session is taken before the first wait, so the signal belongs to the session in which the
  // deletion began, whatever has become of it when the answer arrives.
  const { end } = currentSession();
  const answer = await deleteAccountController.add({ type: 'DeleteAccountRequested' });
  // The account is gone by now, so the time given to the provider is limited and a slow answer
  // can't hold the member up for long.
  if (answer.type === 'AccountDeleted') await answerWithin(10_000, revokeAtProvider());
  // The back end no longer knows the member. If another request has met that meanwhile, the app has said goodbye already.
  end.throwIfAborted();
  return answer;
}

function title(): string {
  return pair('Delete Account', 'حذف الحساب');
}

/**
 * The back end's reason is shown if there is one. Both null and an empty text give way to the
 * general explanation.
 */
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
