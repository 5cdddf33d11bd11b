/*
 * Signs up new members and verifies their email addresses and mobile numbers. A code is first
 * remembered under its purpose and target, then sent through the outbox, and later taken by the
 * matching verify call. A verified mobile number becomes a row in `provenMobiles`, which
 * `mobileOf` demands before a number may go on a member. Someone can therefore verify a number as
 * a visitor and bring it along when registering.
 */
import { randomUUID } from 'node:crypto';

import type { ApiRequest } from '../api_request.ts';
import { rememberCode, takeCode } from '../codes.ts';
import { hashPassword, issueToken, randomCode } from '../credentials.ts';
import { anybody, forMembers, type Handlers, visitors } from '../handling.ts';
import { cityOf, countryId } from '../market/cities.ts';
import { refuse } from '../refusal.ts';
import { members, provenMobiles, type Member } from '../tables.ts';
import { memberWithEmail, passwordFrom, refuseOtherProvider } from './account.ts';
import { newPasswordFrom } from './passwords.ts';

/** The number that a request brings along, if any. Refuses one that whoever sends it hasn't shown to be theirs. */
export function mobileOf({ store, optionalText }: ApiRequest, memberId: string): Partial<Member> {
  // Both parts are needed. With either one missing the result is empty, so spreading it into a
  // member changes nothing.
  const [mobileNumber, mobileCode] = [optionalText('mobile'), optionalText('mobileCode')];
  if (!mobileNumber || !mobileCode) return {};
  // The parts are joined to match the number as it was verified: `+966` and `511111111` look for
  // `+966511111111`. The proof counts only for the member id it was recorded under.
  if (!store.first(provenMobiles, 'memberId = ? and mobile = ?', memberId, mobileCode + mobileNumber)) {
    refuse('Please verify this mobile number first.', 'الرجاء تأكيد رقم الهاتف المحمول أولاً.');
  }
  return { mobileNumber, mobileCode, mobileCodeIso: optionalText('mobileCodeIso'), mobileVerified: true };
}

const socialTypes = ['Email', 'Google', 'Facebook', 'Apple'];

export const joiningEndpoints = {
  register: anybody(async (request) => {
    const { store, text, optionalText, optionalFlag } = request;
    // Checked before the slow hashing, so that a taken or malformed address is refused early.
    const email = freeAddressFrom(request);
    const socialType = text('socialtype');
    if (!socialTypes.includes(socialType))
      refuse("You can't sign up this way.", 'لا يمكن التسجيل بهذه الطريقة.');
    const isCorporate = text('membertype') === 'Corporate';
    // Only those who join by email choose a password here, so only theirs is confirmed by typing
    // it twice. The same flag decides whether the address still needs a code.
    const hasPassword = socialType === 'Email';
    const password = hasPassword
      ? newPasswordFrom(request, 'password', 'confirmpassword')
      : passwordFrom(request, 'password');

    const member: Partial<Member> & { id: string } = {
      id: randomUUID(),
      email,
      passwordHash: await hashPassword(password),
      socialType,
      memberType: isCorporate ? 'Corporate' : 'Individual',
      corporateName: isCorporate ? nameOfFitLength(text('corporatename')) : null,
      vatNumber: isCorporate ? text('vATNumber') : null,
      firstName: nameOfFitLength(text('firstname')),
      lastName: nameOfFitLength(text('lastname')),
      countryId,
      cityId: cityOf(optionalText('cityId'))?.id ?? null,
      languageId: optionalText('languageid') === 'ar' ? 'ar' : 'en',
      // A provider has seen to it that the address is theirs.
      emailVerified: !hasPassword,
      isActive: true,
      joinedDate: new Date().toISOString(),
      pushNotifications: true,
      orderEmails: true,
      notificationsEmail: email,
      promotionalEmails: optionalFlag('recievenewsletter') ?? false,
      ...mobileOf(request, ''),
    };
    // Looked at again: hashing took a while, and someone else may have come first.
    freeAddressFrom(request);
    // No `await` stands between the check above and this insert, so no other request in this
    // process can take the address in between. Keep it that way.
    store.insert(members, member);
    // Nobody else can join with this number.
    if (member.mobileCode && member.mobileNumber)
      store.remove(provenMobiles, `memberId = '' and mobile = ?`, member.mobileCode + member.mobileNumber);

    return {
      token: issueToken(store, member.id),
      memberId: member.id,
      membertype: member.memberType,
      email,
      firstname: member.firstName,
      lastname: member.lastName,
      corporatename: member.corporateName,
      vatnumber: member.vatNumber,
      socialtype: socialType,
      recievenewsletter: member.promotionalEmails,
      languageid: member.languageId,
    };
  }),

  emailVerificationCode: forMembers(({ store, member, say, outbox }) => {
    const code = randomCode(6);
    // Kept under the address the member has now, and `verifyEmail` looks under the address of that
    // moment. A code sent before a change of address therefore doesn't verify the new one.
    rememberCode(store, { purpose: 'email', target: member.email }, code);
    outbox.mail({
      to: member.email,
      subject: say('Your code for Zumbal', 'رمزك في زمبال'),
      text: say(
        'Type this code into the app to verify your email address. It is valid for one hour.',
        'أدخل هذا الرمز في التطبيق لتأكيد بريدك الإلكتروني. الرمز صالح لمدة ساعة.',
      ),
      code,
    });
    return null;
  }),

  verifyEmail: forMembers(({ store, member, text }) => {
    // Refuses a wrong or expired code by throwing, so the update below runs only after a good one.
    // The member id lets the same member send the code again and still succeed.
    takeCode(store, { purpose: 'email', target: member.email }, text('Code'), member.id);
    store.update(members, member.id, { emailVerified: true });
    return null;
  }),

  sendOTP: visitors(({ store, text, optionalText, say, outbox }) => {
    // Accepts the field in either spelling, with the lower-case one first.
    const mobile = optionalText('mobile') ?? text('Mobile');
    // A plus and 7 to 15 digits, without spaces or dashes: `+966511111111` passes with 12 digits.
    if (!/^\+\d{7,15}$/.test(mobile)) refuse('This isn’t a valid mobile number.', 'رقم الهاتف غير صالح.');
    const code = randomCode(4);
    rememberCode(store, { purpose: 'mobile', target: mobile }, code);
    outbox.sms({
      to: mobile,
      text: say(`${code} is your code for Zumbal.`, `${code} هو رمزك في زمبال.`),
      code,
    });
    return { otpSent: true, mobile };
  }),

  verifyOTP: visitors(({ store, member, text }) => {
    const mobile = text('mobile');
    // Must come before the insert, as the row below is the proof that `mobileOf` relies on. The
    // number has to be written just as it was for `sendOTP`, because the code is filed under it.
    takeCode(store, { purpose: 'mobile', target: mobile }, text('otp'), member?.id ?? '');
    store.insert(provenMobiles, { id: randomUUID(), memberId: member?.id ?? '', mobile });
    return { verified: true, mobile };
  }),
} satisfies Handlers;

/** No mail address has more letters. */
const longestAddress = 254;

/** The address as it is kept. */
export function mailAddress(typed: string): string {
  // Lower case makes `Noura@` and `noura@` one account. Lookups need the address in this form too.
  const email = typed.toLowerCase();
  // Asks for a single @ with text before it, and after it a dot with text on both sides, all
  // without spaces. It checks only the form, and whether mail arrives is left to the code.
  if (email.length > longestAddress || !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) {
    refuse("This isn't a valid email address.", 'البريد الإلكتروني غير صالح.');
  }
  return email;
}

const longestName = 100;

/**
 * A name of exactly 100 passes and is returned unchanged. Longer ones are refused, not cut.
 */
export function nameOfFitLength(typed: string): string {
  return typed.length <= longestName ? typed : refuse('This name is too long.', 'هذا الاسم طويل جداً.');
}

function freeAddressFrom({ store, text }: ApiRequest): string {
  const email = mailAddress(text('email'));
  const owner = memberWithEmail(store, email);
  if (!owner) return email;
  // Somebody who joined another way is told so, as signing in with a password wouldn't help them.
  // An address that joined with Google thus gets a different message from one with a password.
  if (owner.socialType !== text('socialtype')) refuseOtherProvider(owner.socialType);
  refuse(
    'This email address already has an account.\nPlease sign in.',
    'يوجد حساب بهذا البريد الإلكتروني.\nالرجاء تسجيل الدخول.',
  );
}
