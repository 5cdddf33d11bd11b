import { callBackend } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';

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
      const deleted = await callBackend('deleteAccount');
      const failure = await failureUnlessMade(deleted, () => isFree(email));
      if (!failure) return { type: 'AccountDeleted' };
      if (failure.kind === 'refused' && failure.status === 400) {
        return { type: 'AccountDeletionRefused', message: failure.reply.message };
      }
      return { type: 'DeleteAccountFailed', message: failure.message };
    },
  },
});

/** The address of a deleted account may join again. */
async function isFree(email: string): Promise<boolean> {
  const checked = await callBackend('checkEmail', { body: { email } });
  return checked.kind === 'done' && checked.data?.isAvailable === true;
}
