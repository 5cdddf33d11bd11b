import { callBackend } from '#backend/client.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';

type EmailVerificationEvent =
  | { type: 'EmailCodeResendRequested' }
  | { type: 'EmailCodeSubmitted'; code: string };

export type EmailVerificationState =
  | { type: 'EmailVerificationInitial' }
  | { type: 'EmailCodeResent' }
  | { type: 'EmailVerified' }
  | ({ type: 'EmailVerificationFailed' } & LoadingFailure);

export const emailVerificationController = appController<EmailVerificationEvent, EmailVerificationState>({
  initial: { type: 'EmailVerificationInitial' },
  on: {
    async EmailCodeResendRequested() {
      const sent = await callBackend('emailVerificationCode');
      return sent.kind === 'done' ? { type: 'EmailCodeResent' } : failed(sent);
    },
    async EmailCodeSubmitted({ code }) {
      const verified = await callBackend('verifyEmail', { body: { Code: code } });
      return verified.kind === 'done' ? { type: 'EmailVerified' } : failed(verified);
    },
  },
});

function failed({ kind, message }: LoadingFailure): EmailVerificationState {
  return { type: 'EmailVerificationFailed', kind, message };
}
