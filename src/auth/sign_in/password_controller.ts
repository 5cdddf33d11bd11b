/*
 * Turns three kinds of password request into calls to the back end, and each answer into one state
 * that a page can act on. The check of an address is read by accountFound, which finds the
 * account's type even in a refusal. The other two requests end in PasswordRequestDone or go
 * through failed, which fills in the fields that a PasswordError needs. A failed reset gets a
 * second look before it is reported.
 */
import { type BackendAnswer, callBackend } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { encodePassword } from '#core/password_encoding.ts';
import { isCodeGone } from '#member/code_is_gone.ts';

import { accountIfMade } from '../account_if_made.ts';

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
    };

export type PasswordState =
  | { type: 'PasswordInitial' }
  | { type: 'EmailAccountFound'; accountType: string }
  | { type: 'PasswordRequestDone' }
  /**
   * "isSocialAccount": the address signs in with the provider that "accountType" names, and has no password.
   * "isCodeGone": only another link helps.
   */
  | ({
      type: 'PasswordError';
      isSocialAccount: boolean;
      accountType: string;
      isCodeGone?: boolean;
    } & LoadingFailure);

export const passwordController = appController<PasswordEvent, PasswordState>({
  initial: { type: 'PasswordInitial' },
  on: {
    async EmailCheckRequested({ email }) {
      return accountFound(await callBackend('checkEmail', { body: { email } }));
    },

    async ForgotPasswordRequested({ email }) {
      const sent = await callBackend('forgotPassword', { body: { email } });
      return sent.kind === 'done' ? { type: 'PasswordRequestDone' } : failed(sent);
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
      if (changed.kind === 'done') return { type: 'PasswordRequestDone' };
      // A failed answer doesn't prove that the old password still holds: the change may have been
      // made and only the answer lost. An account found here with the new password counts as a
      // finished reset. It gets the password as typed, not the encoded form sent above.
      const account = await accountIfMade(changed, { socialType: 'email', email, password: newPassword });
      if (account) return { type: 'PasswordRequestDone' };
      return { ...failed(changed), isCodeGone: isCodeGone(changed) };
    },
  },
});

function failed({ kind, message }: LoadingFailure) {
  return { type: 'PasswordError' as const, kind, message, isSocialAccount: false, accountType: 'Email' };
}

/** A taken address is refused with status 400, but the refusal says how its account signs in. */
function accountFound(check: BackendAnswer<'checkEmail'>): PasswordState {
  // Only a 400 that brings data may go on to be read for an account type. A 503, or a 400 without
  // data, keeps its own kind and message.
  if (check.kind !== 'done' && (!check.reply?.data || check.status !== 400)) return failed(check);
  const accountType = check.reply?.data?.accountType;
  if (!accountType) {
    const reason = accountType === '' ? check.reply?.message : null;
    return failed({ kind: 'refused', message: mapNetworkError(reason) });
  }
  // A done answer passes with whatever type it names, even "Apple", so callers still have to look
  // at accountType. A 400 passes only with "Email"; a 400 with "Google" becomes the error below.
  if (check.kind === 'done' || accountType === 'Email') return { type: 'EmailAccountFound', accountType };
  return {
    type: 'PasswordError',
    kind: 'refused',
    message: accountType,
    isSocialAccount: true,
    accountType,
  };
}
