import { type BackendAnswer, callBackend } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import { appValues } from '#core/app_values.ts';
import { appController } from '#core/controller.ts';
import { saveVerificationCode } from '#core/member_store.ts';
import { encodePassword } from '#core/password_encoding.ts';
import { signIn } from '#member/session.ts';

import { accountIfMade } from '../lost_answer.ts';

type PasswordEvent =
  /** Whether the address belongs to an account that has a password. */
  | { type: 'EmailCheckRequested'; email: string }
  | { type: 'ForgotPasswordRequested'; email: string }
  | {
      type: 'ResetPasswordRequested';
      email: string;
      verificationCode: string;
      newPassword: string;
      confirmation: string;
    }
  | { type: 'LoginAfterResetRequested'; email: string; password: string };

export type PasswordState =
  | { type: 'PasswordInitial' }
  | { type: 'EmailAccountFound'; accountType: string }
  | { type: 'PasswordRequestDone' }
  | { type: 'LoginAfterResetSucceeded' }
  /** "isSocialAccount": the address signs in with the provider that "accountType" names, and has no password. */
  | { type: 'PasswordError'; message: string; isSocialAccount: boolean; accountType: string };

export const passwordController = appController<PasswordEvent, PasswordState>({
  initial: { type: 'PasswordInitial' },
  on: {
    async EmailCheckRequested({ email }) {
      return accountFound(await callBackend('checkEmail', { body: { email } }));
    },

    async ForgotPasswordRequested({ email }) {
      const sent = await callBackend('forgotPassword', { body: { email } });
      if (sent.kind !== 'done') return failed(sent.message);
      const code = sent.data?.passwordResetVerificationCode;
      if (!code) return failed(mapNetworkError(null));
      appValues.lastVerificationCode = code;
      await saveVerificationCode(code);
      return { type: 'PasswordRequestDone' };
    },

    async ResetPasswordRequested({ email, verificationCode, newPassword, confirmation }) {
      const changed = await callBackend('resetPassword', {
        body: {
          email,
          passwordResetVerificationCode: verificationCode,
          newPassword: encodePassword(newPassword),
          confirmPassword: encodePassword(confirmation),
        },
      });
      const isChanged =
        changed.kind === 'done' ||
        (await accountIfMade(changed, { socialType: 'email', email, password: newPassword }));
      return isChanged ? { type: 'PasswordRequestDone' } : failed(changed.message);
    },

    async LoginAfterResetRequested({ email, password }) {
      const login = await callBackend('login', { body: { email, password: encodePassword(password) } });
      if (login.kind !== 'done') return failed(login.message);
      if (!login.data?.token) return failed(mapNetworkError(null));
      await signIn(login.data.token, login.data.memberId);
      return { type: 'LoginAfterResetSucceeded' };
    },
  },
});

function failed(message: string): PasswordState {
  return { type: 'PasswordError', message, isSocialAccount: false, accountType: 'Email' };
}

/** A taken address is refused with status 400, but the refusal says how its account signs in. */
function accountFound(check: BackendAnswer<'checkEmail'>): PasswordState {
  if (check.kind !== 'done' && (!check.reply || check.status !== 400)) return failed(check.message);
  const accountType = check.reply?.data?.accountType;
  if (accountType == null) return failed(mapNetworkError(null));
  if (accountType === '') return failed(mapNetworkError(check.reply?.message));
  if (check.kind === 'done' || accountType === 'Email') return { type: 'EmailAccountFound', accountType };
  return { type: 'PasswordError', message: accountType, isSocialAccount: true, accountType };
}
