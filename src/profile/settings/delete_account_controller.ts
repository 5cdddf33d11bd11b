/*
 * Asks the back end to delete the account and sorts the outcome into deleted, refused or failed.
 * The member's address is read and saved before the call, because it is also needed afterwards, to
 * find out whether a deletion was made although its answer got lost.
 */
import { callBackend } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import { saveLeavingAddress } from '#core/member_store.ts';
import { isAddressFree } from '#member/leave_for_good.ts';

type DeleteAccountEvent = { type: 'DeleteAccountRequested' };

export type DeleteAccountState =
  | { type: 'DeleteAccountInitial' }
  | { type: 'AccountDeleted' }
  /** The account can't be deleted now. The message is the back end's, if it gives one. */
  | { type: 'AccountDeletionRefused'; message: string | null }
  | { type: 'DeleteAccountFailed'; message: string };

export const deleteAccountController = appController<DeleteAccountEvent, DeleteAccountState>({
  initial: { type: 'DeleteAccountInitial' },
  on: {
    async DeleteAccountRequested() {
      const email = currentMember.value?.email ?? '';
      await saveLeavingAddress(email);
      const deleted = await callBackend('deleteAccount');
      const failure = await failureUnlessMade(deleted, () => isAddressFree(email));
      if (!failure) return { type: 'AccountDeleted' };
      // A refusal is a definite answer, so the address saved for leaving is taken back. After
      // other failures it stays.
      if (failure.kind === 'refused') await saveLeavingAddress('');
      // Only status 400 counts as a refusal that the member can read about and take to support.
      // Other refusals, such as one with status 500, end as a plain failure below.
      if (failure.kind === 'refused' && failure.status === 400) {
        return { type: 'AccountDeletionRefused', message: failure.reply.message };
      }
      return { type: 'DeleteAccountFailed', message: failure.message };
    },
  },
});
