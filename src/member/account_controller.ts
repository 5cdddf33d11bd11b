import { type BackendAnswer, callBackend } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import type { PersonalInfoBody, PreferredCategoriesBody } from '#backend/models/requests.ts';
import { encodePhotos } from '#backend/uploaded_photo.ts';
import { identifyUser } from '#core/analytics.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { saveSignedInUser } from '#core/member_store.ts';
import { encodePassword } from '#core/password_encoding.ts';
import { pictureName } from '#core/picture_name.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { unsentValue } from '#core/unsent.ts';

import { isCodeGone } from './code_is_gone.ts';
import { isCompany } from './company.ts';

/** The member changes their own account. `mobile` with a dial code in front is a whole number: "+966512345678". */
export type AccountEvent =
  /** Null takes the photo away. */
  | { type: 'UploadProfilePhotoRequested'; image: File | null }
  | { type: 'ActivateAccountRequested' }
  | { type: 'PauseAccountRequested' }
  | { type: 'PromotionalEmailsToggled'; promotionalEmails: boolean }
  | { type: 'PushNotificationsToggled'; pushNotifications: boolean }
  | { type: 'OrderEmailsToggled'; orderEmails: boolean }
  | { type: 'CountryCityChanged'; countryId: string; cityId: string }
  | { type: 'NotificationEmailChangeRequested'; notificationsEmail: string }
  | { type: 'PasswordChangeRequested'; oldPassword: string; newPassword: string; email: string }
  /** Sends a code unless the one that was sent last may still be typed. */
  | { type: 'MobileOtpNeeded'; mobile: string }
  | { type: 'MobileOtpRequested'; mobile: string }
  | { type: 'MobileOtpVerificationRequested'; otp: string; mobile: string }
  /** Here "mobile" is the number without its dial code. */
  | { type: 'MobileNumberChanged'; mobileCode: string; mobileCodeIso: string; mobile: string }
  | ({ type: 'PreferencesSaved' } & Preferences)
  | { type: 'BiographyChanged'; biography: string }
  | { type: 'NameChanged'; firstName: string; lastName: string };

interface Preferences {
  /** None while nobody knows the categories. */
  categoriesRequest: PreferredCategoriesBody | null;
  /** None for a company. */
  personalInfo: PersonalInfoBody | null;
}

export type AccountState =
  | { type: 'AccountInitial' }
  | { type: 'AccountUpdated' }
  | { type: 'MobileVerified' }
  | { type: 'MobileNumberSaved' }
  | AccountFailed;

interface AccountFailed extends LoadingFailure {
  type: 'AccountFailed';
  /** The error sheet has its own when absent. */
  title?: string;
}

/** The number that was last sent a code. Who looks that up among their messages may find the app ended. */
const codeSent = unsentValue('mobile code', { mobile: '', moment: 0 });

/** How long it can be typed. */
const codeMilliseconds = 10 * 60_000;

/** What succeeds is also changed in `currentMember`, so that no page has to load the member again. */
export const accountController = appController<AccountEvent, AccountState>({
  initial: { type: 'AccountInitial' },
  on: {
    async UploadProfilePhotoRequested({ image }) {
      const [encoded, before] = await Promise.all([encodePhotos(image ? [image] : []), photoName()]);
      if (encoded.kind !== 'done') return failed(encoded);
      const [uploadedImage = null] = encoded.data;
      // The photo itself stands in until the next load brings its address.
      return save(
        callBackend('updatePersonalInfo', { body: { uploadedImage } }),
        { userImage: image, profileImage: null },
        async () => {
          const now = await photoName();
          const areKnown = before !== undefined && now !== undefined;
          return image ? areKnown && now !== before : now === null;
        },
      );
    },
    ActivateAccountRequested: () => save(callBackend('activateAccount'), { isActive: true }),
    PauseAccountRequested: () => save(callBackend('pauseAccount'), { isActive: false }),

    PromotionalEmailsToggled: ({ promotionalEmails }) => saveDetails({ promotionalEmails }),
    PushNotificationsToggled: ({ pushNotifications }) => saveDetails({ pushNotifications }),
    OrderEmailsToggled: ({ orderEmails }) => saveDetails({ orderEmails }),

    CountryCityChanged: ({ countryId, cityId }) => saveDetails({ countryId, cityId }),
    // Texts go out as the back end keeps them: so they can be found again when an answer got lost.
    NotificationEmailChangeRequested: ({ notificationsEmail }) =>
      saveDetails({ notificationsEmail: notificationsEmail.toLowerCase() }),
    BiographyChanged: ({ biography }) => saveDetails({ biography: biography.trim() }),
    NameChanged(typed) {
      const [firstName, lastName] = [typed.firstName.trim(), typed.lastName.trim()];
      return saveDetails({ firstName, lastName }, { fullName: `${firstName} ${lastName}` });
    },

    async PasswordChangeRequested({ oldPassword, newPassword, email }) {
      const change = (current: string) =>
        callBackend('resetPasswordFromSettings', {
          body: {
            oldPassword: encodePassword(current),
            email,
            newPassword: encodePassword(newPassword),
            confirmPassword: encodePassword(newPassword),
          },
        });
      const changed = await change(oldPassword);
      if (changed.kind === 'done') return { type: 'AccountUpdated' };
      // It may have been made all the same, see `failureUnlessMade`: then the new password is the current one by now.
      const repeated = await change(newPassword);
      if (repeated.kind === 'done') return { type: 'AccountUpdated' };
      const title = changed.kind === 'refused' && { title: pair('failed', 'لم تتم العملية') };
      return { ...failed(changed), ...title };
    },

    async MobileOtpNeeded({ mobile }) {
      const age = Date.now() - codeSent.value.moment;
      const isThere = codeSent.value.mobile === mobile && age >= 0 && age < codeMilliseconds;
      return isThere ? { type: 'AccountUpdated' } : sendCode(mobile);
    },
    MobileOtpRequested: ({ mobile }) => sendCode(mobile),

    async MobileOtpVerificationRequested({ otp, mobile }) {
      const verified = await callBackend('verifyOTP', { body: { mobile, otp } });
      if (isCodeGone(verified)) codeSent.clear();
      return verified.kind === 'done' ? { type: 'MobileVerified' } : failed(verified);
    },

    async MobileNumberChanged({ mobileCode, mobileCodeIso, mobile }) {
      const saved = await saveDetails(
        { mobileCodeIso, mobileCode, mobile },
        { mobileNumber: mobile, mobile: mobileCode + mobile, mobileVerified: true },
      );
      if (saved.type !== 'AccountUpdated') return saved;
      codeSent.clear();
      return { type: 'MobileNumberSaved' };
    },

    PreferencesSaved: savePreferences,
  },
});

const failed = ({ kind, message }: LoadingFailure): AccountFailed => ({
  type: 'AccountFailed',
  kind,
  message,
});

async function sendCode(mobile: string): Promise<AccountState> {
  const sent = await callBackend('sendOTP', { body: { Mobile: mobile } });
  if (sent.kind !== 'done') return failed(sent);
  codeSent.publish({ mobile, moment: Date.now() });
  return { type: 'AccountUpdated' };
}

/** What else follows from the details is changed here, too. */
function saveDetails(details: PersonalInfoBody, others: Partial<MemberInfo> = {}): Promise<AccountState> {
  return save(callBackend('updatePersonalInfo', { body: details }), { ...details, ...others });
}

type Saving = Promise<BackendAnswer<'updatePersonalInfo' | 'activateAccount' | 'pauseAccount'>>;

async function save(
  request: Saving,
  changes: Partial<MemberInfo>,
  isChanged = () => isMade(changes),
): Promise<AccountState> {
  const changeMember = memberToChange();
  const failure = await failureUnlessMade(await request, isChanged);
  if (failure) return failed(failure);
  changeMember(changes);
  return { type: 'AccountUpdated' };
}

/** Of the photo that the back end has; null for none, and undefined while that isn't known. */
async function photoName(): Promise<string | null | undefined> {
  const now = await callBackend('getUserInfo');
  if (now.kind !== 'done' || !now.data) return undefined;
  return now.data.profileImage ? pictureName(now.data.profileImage) : null;
}

/** The member's record tells. */
async function isMade(changes: Partial<MemberInfo>): Promise<boolean> {
  const now = await callBackend('getUserInfo');
  if (now.kind !== 'done' || !now.data) return false;
  const member = { ...now.data, birthDate: now.data.birthDate && dayOf(now.data.birthDate) };
  // What was emptied or answered with no may come back as nothing.
  return Object.entries(changes).every(
    ([key, value]) => JSON.stringify(member[key as keyof MemberInfo] || '') === JSON.stringify(value || ''),
  );
}

/** Some back ends write a time behind it. */
const dayOf = (date: string): string => date.slice(0, 'yyyy-MM-dd'.length);

/** The member of this moment: an answer that comes after they have signed out changes nobody else. */
export function memberToChange(): (changes: Partial<MemberInfo>) => MemberInfo | null {
  const memberId = currentMember.value?.memberId;
  return (changes) => {
    const member = currentMember.value;
    if (!member || member.memberId !== memberId) return null;
    const changed = { ...member, ...changes };
    void saveSignedInUser(changed);
    return changed;
  };
}

async function savePreferences({ categoriesRequest, personalInfo }: Preferences): Promise<AccountState> {
  const changeMember = memberToChange();
  const birthDate = personalInfo?.birthDate && dayOf(personalInfo.birthDate);
  const told: Partial<MemberInfo> = {
    ...(categoriesRequest && {
      favoriteCategories: categoriesRequest.categoriesList.map(({ id }) => id ?? ''),
    }),
    ...(personalInfo && answersIn(personalInfo)),
    ...(birthDate && { birthDate }),
  };
  const answers = await Promise.all([
    categoriesRequest && callBackend('savePreferredCategories', { body: categoriesRequest }),
    personalInfo && callBackend('updatePersonalInfo', { body: personalInfo }),
  ]);
  for (const answer of answers) {
    const failure = answer && (await failureUnlessMade(answer, () => isMade(told)));
    if (failure) return failed(failure);
  }

  const member = changeMember(told);
  if (!member) return { type: 'AccountUpdated' };
  changeMember({ updateYourPreferencesFlag: !hasAnsweredAll(member) });
  void identifyUser(member.memberId ?? '', member);
  return { type: 'AccountUpdated' };
}

/** As the member's record tells them. */
function answersIn(info: PersonalInfoBody): Partial<MemberInfo> {
  const { gender = null, maritalStatus = null, nationality = null, nationalityCode = null } = info;
  return {
    gender,
    isMale: gender === 'Male',
    isFemale: gender === 'Female',
    maritalStatus,
    isSingle: maritalStatus === 'Single',
    isMarried: maritalStatus === 'Married',
    isParent: maritalStatus === 'Parent',
    nationality,
    nationalityCode,
  };
}

function hasAnsweredAll(member: MemberInfo): boolean {
  const { favoriteCategories, gender, maritalStatus, birthDate, nationalityCode } = member;
  if (!favoriteCategories?.length) return false;
  return isCompany(member) || Boolean(gender && maritalStatus && readPlainDate(birthDate) && nationalityCode);
}
