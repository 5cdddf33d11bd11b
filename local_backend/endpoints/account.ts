/*
 * Signs members in with their email address and password, and remembers the details of Apple
 * accounts between calls. Both endpoints are open to anybody, so neither has a member to start
 * from; they look for one by address. A login decodes the password, tests it, goes through the
 * possible refusals and issues a token last, so a refused attempt leaves no sign-in behind.
 */
import type { ApiRequest } from '../api_request.ts';
import { isPasswordOf, issueToken } from '../credentials.ts';
import { anybody, type Handlers } from '../handling.ts';
import { cityOf } from '../market/cities.ts';
import { firstNameOf, lastNameOf } from '../members.ts';
import { refuse } from '../refusal.ts';
import type { Store } from '../store.ts';
import { appleAccounts, members, type Member } from '../tables.ts';

/**
 * The address that is asked for is lowercased here and the column is not, so stored addresses are
 * expected in lower case. A deleted account doesn't count, and its address looks unknown.
 */
export function memberWithEmail(store: Store, email: string): Member | undefined {
  return store.first(members, 'email = ? and isDeleted = 0', email.toLowerCase());
}

/** For an address whose account was made in another way than the one that is tried now. */
export function refuseOtherProvider(socialType: string): never {
  return socialType === 'Email'
    ? refuse(
        'You signed up using your email address.\nPlease use it to sign in.',
        'لقد قمت بالتسجيل من خلال البريد الإلكتروني.\nالرجاء استخدامه لتسجيل الدخول.',
      )
    : refuse(
        `You signed up using ${socialType}.\nPlease use it to sign in.`,
        `لقد قمت بالتسجيل من خلال ${socialType}.\nالرجاء استخدامه لتسجيل الدخول.`,
      );
}

/** A password travels as Base64 with the URL-safe alphabet; only an Apple account's user id comes as it is. */
export function passwordFrom({ text, body }: ApiRequest, name: string): string {
  const sent = text(name);
  // Either spelling of the field marks an Apple request, the camel-case one first.
  const isApple = (body['socialType'] ?? body['socialtype']) === 'Apple';
  return isApple ? sent : Buffer.from(sent, 'base64url').toString();
}

export const accountEndpoints = {
  login: anybody(async (request) => {
    const { store, text, optionalText, say } = request;
    const member = memberWithEmail(store, text('email'));
    const socialType = optionalText('socialType') ?? 'Email';
    // The password is tested for unknown addresses too: the time it takes doesn't tell which addresses are known.
    const isRight = await isPasswordOf(store, member, passwordFrom(request, 'password'));
    // The order of the refusals decides what the client reads: another way of signing up comes
    // first, then a provider's account that isn't known, and last one shared message for an
    // unknown address and a wrong password.
    if (member && member.socialType !== socialType) refuseOtherProvider(member.socialType);
    if (!member && socialType !== 'Email') {
      refuse(
        `This ${socialType} account isn’t connected to Zumbal yet. Please create an account first.`,
        `لا يوجد حساب في زمبال مرتبط بحساب ${socialType} هذا. الرجاء إنشاء حساب أولاً.`,
      );
    }
    if (!member || !isRight) {
      refuse('The email address or the password is wrong.', 'البريد الإلكتروني أو كلمة المرور غير صحيحة.');
    }
    const city = cityOf(member.cityId);
    return {
      token: issueToken(store, member.id),
      firstname: firstNameOf(request, member),
      lastname: lastNameOf(request, member),
      email: member.email,
      country: say('Saudi Arabia', 'المملكة العربية السعودية'),
      city: city ? say(city.name, city.arabicName) : null,
      language: member.languageId === 'ar' ? 'العربية' : 'English',
      languageid: member.languageId,
      memberId: member.id,
    };
  }),

  saveAppleDetails: anybody(({ store, text, optionalText }) => {
    const id = text('appleId');
    const known = store.find(appleAccounts, id);
    // What is sent now wins over what was stored, and '' stands for neither. Apple gives the name
    // at the first authorization alone, so a later call without one must not wipe it. An empty
    // value counts as not sent.
    const told = (name: 'firstName' | 'lastName' | 'email'): string =>
      optionalText(name) || known?.[name] || '';
    const account = { firstName: told('firstName'), lastName: told('lastName'), email: told('email') };
    if (known) store.update(appleAccounts, id, account);
    else store.insert(appleAccounts, { id, ...account });
    return { ...account, appleId: id, isAvailable: !memberWithEmail(store, account.email) };
  }),
} satisfies Handlers;
