import { callBackend } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import type { RegisterBody } from '#backend/models/requests.ts';
import { collectDeviceProperties } from '#core/analytics.ts';
import { trackRegistrationCompleted } from '#core/analytics_events.ts';
import { appValues } from '#core/app_values.ts';
import { appController } from '#core/controller.ts';
import { type MemberType, type SocialType, socialTypeWords } from '#core/enumerations.ts';
import { currentLanguageCode } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { savePushEnabled } from '#core/member_store.ts';
import { memberValue } from '#core/observable.ts';
import { encodePassword } from '#core/password_encoding.ts';
import { signIn } from '#member/session.ts';
import { readAppInformation } from '#platform/app_information.ts';
import { isAndroid } from '#platform/platform_name.ts';

import { accountIfMade, hasJoinedSince } from '../account_if_made.ts';

/** What someone has filled in to join. */
export interface Application {
  memberType: MemberType;
  socialType: SocialType;
  email: string;
  firstName: string;
  lastName: string;
  /** As typed; the provider's id for the account when a provider has said who someone is. */
  password: string;
  companyName: string;
  licenceNumber: string;
  wantsNewsletter: boolean;
  photoAddress: string;
  /** Of who shows that a number is theirs before they join. */
  phone?: { mobileCode: string; mobileCodeIso: string; mobile: string };
}

type RegistrationEvent =
  /** "mobile" is the whole number, with its dial code. The first time it is asked for in another spelling. */
  | { type: 'RegistrationOtpRequested'; body: { mobile: string } | { Mobile: string } }
  | { type: 'RegistrationOtpSubmitted'; mobile: string; otp: string }
  | { type: 'RegisterRequested'; application: Application };

export type RegistrationState =
  | { type: 'RegistrationInitial' }
  | { type: 'RegistrationOtpSent' }
  | { type: 'RegistrationOtpVerified' }
  /** "isWrongCode": otherwise something else was the matter. */
  | { type: 'RegistrationOtpRejected'; message: string; isWrongCode: boolean }
  | { type: 'Registered' }
  /** The account was there before, and this is its password: they are signed in. */
  | { type: 'AccountFound' }
  | ({ type: 'RegistrationError' } & LoadingFailure);

/** The account that was just made belongs to a person, so the personal questions are asked as well. */
export const registeringIndividual = memberValue<boolean>(true);

/** What was last sent to join, for who has to show a number first. With the account, it is gone. */
export const registrationData = memberValue<Application>();

export const registrationController = appController<RegistrationEvent, RegistrationState>({
  initial: { type: 'RegistrationInitial' },
  on: {
    async RegistrationOtpRequested({ body }) {
      const sent = await callBackend('sendOTP', { body });
      return sent.kind === 'done' ? { type: 'RegistrationOtpSent' } : failed(sent);
    },

    async RegistrationOtpSubmitted({ mobile, otp }) {
      const verified = await callBackend('verifyOTP', { body: { mobile, otp } });
      if (verified.kind === 'done') return { type: 'RegistrationOtpVerified' };
      if (verified.kind === 'unreachable') return failed(verified);
      const { message, status } = verified;
      return { type: 'RegistrationOtpRejected', message, isWrongCode: status === 0 };
    },

    async RegisterRequested({ application }) {
      registrationData.publish(application);
      const registered = await callBackend('register', { body: await makeRegisterBody(application) });
      const found = registered.kind === 'done' ? null : await accountIfMade(registered, application);
      if (registered.kind !== 'done' && !found) return failed(registered);
      const account = registered.kind === 'done' ? registered.data : found;
      if (!account?.token) return failed({ kind: 'refused', message: mapNetworkError(null) });
      const { token, memberId } = account;
      registrationData.clear();
      await signIn(token, memberId);
      if (found && !(await hasJoinedSince(found.askedAt))) return { type: 'AccountFound' };
      await savePushEnabled(true);
      registeringIndividual.publish(application.memberType === 'individual');
      trackRegistrationCompleted(memberId ?? '', socialTypeWords[application.socialType]);
      return { type: 'Registered' };
    },
  },
});

function failed({ kind, message }: LoadingFailure): RegistrationState {
  return { type: 'RegistrationError', kind, message };
}

/** The back end reads the keys as they are spelled and ordered here. */
async function makeRegisterBody(application: Application): Promise<RegisterBody> {
  const { memberType, socialType, companyName, licenceNumber, phone } = application;
  const [{ version }, device] = await Promise.all([readAppInformation(), collectDeviceProperties()]);
  const isCorporate = memberType === 'corporate';
  // The back end knows Apple's ids as they are.
  const password = socialType === 'apple' ? application.password : encodePassword(application.password);
  return {
    membertype: isCorporate ? 'Corporate' : 'Individual',
    email: application.email,
    firstname: application.firstName.trim(),
    lastname: application.lastName.trim(),
    password,
    confirmpassword: password,
    countryId: appValues.currentCountryId,
    cityId: appValues.currentCityId,
    language: appValues.chosenLanguageName,
    corporatename: isCorporate ? companyName : ' ',
    socialtype: socialTypeWords[socialType],
    recievenewsletter: application.wantsNewsletter,
    vATNumber: isCorporate ? licenceNumber : '0',
    languageid: currentLanguageCode(),
    mobile: phone?.mobile ?? '',
    mobileCode: phone?.mobileCode ?? '',
    mobileCodeIso: phone?.mobileCodeIso ?? '',
    socialImageUrl: application.photoAddress,
    deviceModel: isAndroid() ? 'Android' : 'iOS',
    appVersion: version,
    ...device,
  };
}
