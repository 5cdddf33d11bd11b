import { callBackend } from '#backend/client.ts';
import type { LenderProfile } from '#backend/models/member.ts';
import { appController } from '#core/controller.ts';

type LenderProfileEvent = { type: 'LenderProfileRequested'; lenderId: string | null };

export type LenderProfileState =
  | { type: 'LenderProfileInitial' }
  | { type: 'LenderProfileLoading' }
  /** Without a profile there is nothing to show. */
  | { type: 'LenderProfileLoaded'; profile: LenderProfile | null }
  | { type: 'LenderProfileFailed' };

/** A lender with their other items. */
export const lenderProfileController = appController<LenderProfileEvent, LenderProfileState>({
  initial: { type: 'LenderProfileInitial' },
  on: {
    async LenderProfileRequested({ lenderId }, { show }) {
      show({ type: 'LenderProfileLoading' });
      const answer = await callBackend('getMoreFromLender', { body: { lenderId } });
      if (answer.ok) return { type: 'LenderProfileLoaded', profile: answer.data };
      // The back end sends whole profiles with this status, too.
      if (answer.status === 500 && answer.reply) {
        return { type: 'LenderProfileLoaded', profile: answer.reply.data };
      }
      return { type: 'LenderProfileFailed' };
    },
  },
});
