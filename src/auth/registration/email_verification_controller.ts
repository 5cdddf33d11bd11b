/*
 * Mails a code to a new member's address and checks what they type back. The time of the last
 * accepted mail is stored, and opening the page uses it to decide whether another mail is due.
 * Asking for a resend skips that decision and goes straight to the sending. A call that fails ends
 * in one failed state, which carries the kind and message of the failure under a fixed title.
 */
import { callBackend } from '#backend/client.ts';
import { appController } from '#core/controller.ts';
import { pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { readEmailCodeSent, saveEmailCodeSent } from '#core/member_store.ts';
import { memberToChange } from '#member/account_controller.ts';
import { isCodeGone } from '#member/code_is_gone.ts';

type EmailVerificationEvent =
  /** Sends a code unless the one that was sent last may still be typed. */
  | { type: 'EmailCodeNeeded' }
  | { type: 'EmailCodeResendRequested' }
  | { type: 'EmailCodeSubmitted'; code: string };

type EmailVerificationState =
  | { type: 'EmailVerificationInitial' }
  | { type: 'EmailCodeSent' }
  | { type: 'EmailVerified' }
  | ({ type: 'EmailVerificationFailed'; title: string } & LoadingFailure);

/** As the mail says. */
const codeMilliseconds = 60 * 60_000;

export const emailVerificationController = appController<EmailVerificationEvent, EmailVerificationState>({
  initial: { type: 'EmailVerificationInitial' },
  on: {
    async EmailCodeNeeded() {
      // A negative age means the clock was set back after the mail, and then a new code is sent
      // too. At 59 minutes the old code still counts, at 60 it doesn't.
      const age = Date.now() - (await readEmailCodeSent());
      return age >= 0 && age < codeMilliseconds ? { type: 'EmailCodeSent' } : sendCode();
    },
    EmailCodeResendRequested: sendCode,

    async EmailCodeSubmitted({ code }) {
      const changeMember = memberToChange();
      const verified = await callBackend('verifyEmail', { body: { Code: code } });
      if (verified.kind === 'done') {
        changeMember({ isVerified: true, emailVerified: true });
        return { type: 'EmailVerified' };
      }
      // With a time of 0 the age is far above an hour, so the next EmailCodeNeeded mails a new
      // code. After other failures the time stays, and the same code may be typed again.
      if (isCodeGone(verified)) await saveEmailCodeSent(0);
      return failed(verified);
    },
  },
});

async function sendCode(): Promise<EmailVerificationState> {
  const sent = await callBackend('emailVerificationCode');
  if (sent.kind !== 'done') return failed(sent);
  // Stored after the back end has accepted: a failed attempt must not keep the next one from
  // mailing.
  await saveEmailCodeSent(Date.now());
  return { type: 'EmailCodeSent' };
}

function failed({ kind, message }: LoadingFailure): EmailVerificationState {
  const title = pair('Verification Error', 'لم يتم التأكيد بنجاح');
  return { type: 'EmailVerificationFailed', kind, message, title };
}
