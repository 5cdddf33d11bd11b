import { type BackendAnswer, callBackend } from '#backend/client.ts';
import { appController } from '#core/controller.ts';

type EmailVerificationEvent =
  | { type: 'EmailCodeResendRequested' }
  | { type: 'EmailCodeSubmitted'; code: string };

export type EmailVerificationState =
  | { type: 'EmailVerificationInitial' }
  | { type: 'EmailCodeResent' }
  | { type: 'EmailVerified' }
  | { type: 'EmailVerificationFailed'; message: string };

export const emailVerificationController = appController<EmailVerificationEvent, EmailVerificationState>({
  initial: { type: 'EmailVerificationInitial' },
  on: {
    async EmailCodeResendRequested() {
      const sent = await callBackend('emailVerificationCode');
      return sent.ok ? { type: 'EmailCodeResent' } : failed(sent);
    },
    async EmailCodeSubmitted({ code }) {
      const verified = await callBackend('verifyEmail', { body: { Code: code } });
      return verified.ok ? { type: 'EmailVerified' } : failed(verified);
    },
  },
});

function failed({ message }: BackendAnswer<'verifyEmail'> & { ok: false }): EmailVerificationState {
  return { type: 'EmailVerificationFailed', message };
}
