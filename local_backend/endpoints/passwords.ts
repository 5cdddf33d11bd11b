/*
 * Tells whether an email address is still free and lets members set a new password in one of two
 * ways. Someone who has forgotten theirs gets a code by mail from forgotPassword and hands it in
 * at resetPassword; a signed-in member gives the old password instead. Both ways apply the rules
 * of newPasswordFrom, store only a hash and then revoke tokens.
 */
import { randomBytes } from 'node:crypto';

import type { ApiRequest } from '../api_request.ts';
import { rememberCode, takeCode } from '../codes.ts';
import { hashPassword, isPasswordOf, revokeTokens } from '../credentials.ts';
import { Answer, anybody, forMembers, type Handlers } from '../handling.ts';
import { refuse } from '../refusal.ts';
import { members } from '../tables.ts';
import { memberWithEmail, passwordFrom, refuseOtherProvider } from './account.ts';

/**
 * The refusal text in newPasswordFrom spells out the 8 in both languages, so it has to be changed
 * together with this number.
 */
const fewestCharacters = 8;

/** The client knows this refusal by its English words, and puts its own texts in their place. */
const emailNotFound = ['Email not found', 'Email not found'] as const;

/** A password that someone has typed twice to have it from now on. */
export function newPasswordFrom(request: ApiRequest, name: string, confirmationName: string): string {
  const password = passwordFrom(request, name);
  if (password !== passwordFrom(request, confirmationName)) {
    refuse('The passwords entered don’t match.', 'كلمات المرور التي تم إدخالها غير متطابقة.');
  }
  if (password.length < fewestCharacters) {
    refuse('The password needs at least 8 characters.', 'يجب أن تتكون كلمة المرور من 8 أحرف على الأقل.');
  }
  return password;
}

export const passwordEndpoints = {
  /** Whether someone could still join with the address. */
  checkEmail: anybody(({ store, text }) => {
    const member = memberWithEmail(store, text('email'));
    // The same words that are a refusal in forgotPassword are good news here: nobody has the
    // address, so it can be used.
    if (!member) return new Answer({ isAvailable: true, accountType: '' }, { message: emailNotFound });
    return new Answer(
      { isAvailable: false, accountType: member.socialType },
      {
        status: 400,
        message: ['This email address is already in use.', 'هذا البريد الإلكتروني مستخدم بالفعل.'],
      },
    );
  }),

  forgotPassword: anybody(({ store, text, say, origin, outbox }) => {
    const member = memberWithEmail(store, text('email')) ?? refuse(...emailNotFound, 404);
    // Stands before the code is made, so an account that signs in through another provider gets no
    // code and no mail.
    if (member.socialType !== 'Email') refuseOtherProvider(member.socialType);
    // 18 bytes make exactly 24 characters, with no padding, and this alphabet needs no escaping in
    // a link. The address does, which URLSearchParams takes care of: a "+" becomes "%2B".
    const code = randomBytes(18).toString('base64url');
    rememberCode(store, { purpose: 'password', target: member.email }, code);
    const query = new URLSearchParams({ email: member.email, verificationcode: code });
    outbox.mail({
      to: member.email,
      subject: say('Choose a new password', 'اختر كلمة مرور جديدة'),
      text: say(
        'Open this link on your phone. It is valid for one hour.',
        'افتح هذا الرابط على هاتفك. الرابط صالح لمدة ساعة.',
      ),
      link: `${origin}/forgotpassword?${query}`,
    });
    // The code is for whoever reads the mails of this address, and for nobody else.
    return { email: member.email };
  }),

  resetPassword: anybody(async (request) => {
    const { store, text } = request;
    // The code is looked up by purpose and target, so this text has to equal the address under
    // which forgotPassword noted it, whatever capitals were typed.
    const email = text('email').toLowerCase();
    // Comes before takeCode, so two passwords that differ or are too short are refused while the
    // code is still unused.
    const passwordHash = await hashPassword(newPasswordFrom(request, 'newPassword', 'confirmPassword'));
    takeCode(store, { purpose: 'password', target: email }, text('passwordResetVerificationCode'));
    const member = memberWithEmail(store, email) ?? refuse(...emailNotFound, 404);
    store.update(members, member.id, { passwordHash });
    revokeTokens(store, member.id);
    return { email };
  }),

  resetPasswordFromSettings: forMembers(async (request) => {
    const { store, member, token } = request;
    const passwordHash = await hashPassword(newPasswordFrom(request, 'newPassword', 'confirmPassword'));
    // The old password is checked before anything is stored, so a wrong one leaves both the
    // password and the tokens as they were.
    if (!(await isPasswordOf(store, member, passwordFrom(request, 'oldPassword')))) {
      refuse('The current password is wrong.', 'كلمة المرور الحالية غير صحيحة.');
    }
    store.update(members, member.id, { passwordHash });
    revokeTokens(store, member.id, token);
    return { email: member.email };
  }),
} satisfies Handlers;
