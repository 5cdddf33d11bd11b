/*
 * Sends account events through `accountController` to a local back end and checks both the answer
 * and what `currentMember` holds afterwards. Many tests make a request fail in one of two ways:
 * with a status, where the change isn't made, or with `lost`, where it is made but the answer
 * doesn't arrive. The controller has to tell these apart by asking the back end again. The tests
 * share one `backend` and the global `currentMember`, so a member is loaded before each.
 */
import { readFileSync } from 'node:fs';

import { beforeEach, expect, test } from 'vitest';

import type { Category } from '#backend/models/catalogue.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { backendSays } from '#backend/testing.ts';
import { currentMember } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import { SessionEnded } from '#core/session.ts';

import { revokeTokens } from '../../local_backend/credentials.ts';
import { demoPassword } from '../../local_backend/market/people.ts';
import { members } from '../../local_backend/tables.ts';
import { backendForTests } from '../../local_backend/testing.ts';
import { accountController } from './account_controller.ts';
import { userInfoController } from './user_info_controller.ts';

const backend = backendForTests();

// A save notes the id of the current member when it starts and changes nothing if there is none,
// so the member has to be loaded before an event is sent.
beforeEach(async () => {
  backend.callAs('faisal');
  await userInfoController.add({ type: 'UserInfoRequested' });
});

test.each([
  [{ type: 'NameChanged', firstName: 'Fahad', lastName: 'Saleh' }, { fullName: 'Fahad Saleh' }],
  [{ type: 'BiographyChanged', biography: '' }, { biography: '' }],
  [{ type: 'PromotionalEmailsToggled', promotionalEmails: false }, { promotionalEmails: false }],
  [{ type: 'CountryCityChanged', countryId: 'sa', cityId: 'jeddah' }, { cityId: 'jeddah' }],
  [{ type: 'OrderEmailsToggled', orderEmails: false }, { orderEmails: false }],
  [{ type: 'PauseAccountRequested' }, { isActive: false }],
  [{ type: 'ActivateAccountRequested' }, { isActive: true }],
] as const)('%o changes the member here and in the back end', async (event, changes) => {
  // Checked before any reload, so the new values on the next line can only come from the
  // controller's own change to `currentMember`. The reload after that replaces them with the back
  // end's record and shows that the change was stored.
  expect(await accountController.add(event)).toEqual({ type: 'AccountUpdated' });
  expect(currentMember.value).toMatchObject(changes);
  await userInfoController.add({ type: 'UserInfoRequested' });
  // An emptied biography may come back as nothing, so it is read as '' here. The other rows don't
  // name the biography and aren't affected.
  expect({ ...currentMember.value, biography: currentMember.value?.biography ?? '' }).toMatchObject(changes);
});

// The spaces and capitals matter. After a lost answer the sent values are compared with the
// member's record, so the controller trims names and biography and lowers the email before
// sending: 'Fahad ' goes out as 'Fahad'. A false switch is compared as '', and so equals one that
// the record leaves out.
test.each([
  { type: 'NameChanged', firstName: 'Fahad ', lastName: 'Saleh ' },
  { type: 'BiographyChanged', biography: 'I climb. ' },
  { type: 'NotificationEmailChangeRequested', notificationsEmail: 'Faisal@Mail.example' },
  { type: 'PushNotificationsToggled', pushNotifications: false },
] as const)('%o is made although the answer got lost', async (event) => {
  backend.standIns.failNext({ path: 'api/Account/UpdatePersonalInfo', lost: true });
  expect(await accountController.add(event)).toEqual({ type: 'AccountUpdated' });
});

test('an answer that was taken back stays so, and what isn’t known isn’t touched', async () => {
  // With no categories in the request, the favourites are neither sent nor changed in
  // `currentMember`.
  const answer = (maritalStatus: string) =>
    accountController.add({
      type: 'PreferencesSaved',
      categoriesRequest: null,
      personalInfo: { gender: 'Male', maritalStatus, nationality: 'Saudi Arabia', nationalityCode: 'SA' },
    });
  const reload = () => userInfoController.add({ type: 'UserInfoRequested' });
  const favourites = currentMember.value?.favoriteCategories;
  // If the list were empty from the start, finding it unchanged later would prove little.
  expect(favourites).not.toEqual([]);
  backend.standIns.failNext({ path: 'api/Account/UpdatePersonalInfo', lost: true });
  expect(await answer('Married')).toEqual({ type: 'AccountUpdated' });
  await reload();
  expect(currentMember.value).toMatchObject({ isMarried: true, favoriteCategories: favourites });
  // An empty string takes 'Married' back: `isMarried` is worked out from the status and becomes
  // false. After the reload it may be absent, which counts as false too.
  await answer('');
  await reload();
  expect(currentMember.value?.isMarried ?? false).toBe(false);
});

/**
 * What an individual has to answer besides the categories. The controller keeps only the first ten
 * characters of the birthday, '1990-11-02'.
 */
const everything = {
  gender: 'Male',
  maritalStatus: 'Married',
  birthDate: '1990-11-02 00:00:00.000',
  nationalityCode: 'SA',
};

// Five rows: null leaves nothing open and expects the flag to be false, and each key empties one
// answer and expects true.
test.each([null, ...Object.keys(everything)])('who leaves %s open is asked for it again', async (open) => {
  // Some back ends write "no birthday" as the first day of all.
  const birthDate = '0001-01-01T00:00:00';
  // The favourites are already there, so only the personal answers decide. In the row that empties
  // `birthDate`, no new date replaces this one, and it has to count as no birthday.
  currentMember.publish(
    memberRecord({ memberId: 'member-faisal', favoriteCategories: ['camping'], birthDate }),
  );
  await accountController.add({
    type: 'PreferencesSaved',
    categoriesRequest: null,
    personalInfo: { ...everything, ...(open && { [open]: '' }) },
  });
  expect(currentMember.value?.updateYourPreferencesFlag).toBe(open !== null);
});

// For a company the categories alone are enough; gender, marital status, birthday and nationality
// aren't looked at.
test('a company has told everything once it has chosen its categories', async () => {
  backend.store.update(members, 'member-faisal', { memberType: 'Corporate', hasPreferences: false });
  await userInfoController.add({ type: 'UserInfoRequested' });
  expect(currentMember.value?.updateYourPreferencesFlag).toBe(true);
  const camping = { id: 'camping', selected: true } as Category;
  await accountController.add({
    type: 'PreferencesSaved',
    categoriesRequest: { categoriesList: [camping] },
    personalInfo: null,
  });
  // The first check sees the flag that the controller worked out itself, the one after the reload
  // sees the back end's. Both have to agree, or the member would be asked again after the next
  // load.
  expect(currentMember.value?.updateYourPreferencesFlag).toBe(false);
  await userInfoController.add({ type: 'UserInfoRequested' });
  expect(currentMember.value?.updateYourPreferencesFlag).toBe(false);
  backend.store.update(members, 'member-faisal', { memberType: 'Individual' });
});

test('a change counts though its answer got lost, and not when it never arrived', async () => {
  const write = (biography: string) => accountController.add({ type: 'BiographyChanged', biography });
  const path = 'api/Account/UpdatePersonalInfo';
  backend.standIns.failNext({ path, lost: true });
  expect(await write('I climb.')).toEqual({ type: 'AccountUpdated' });
  // The record still says 'I climb.' when the controller looks, which differs from 'I dive.', so
  // the failure stands and `currentMember` keeps the older text.
  backend.standIns.failNext({ path, status: 503 });
  expect((await write('I dive.')).type).toBe('AccountFailed');
  expect(currentMember.value?.biography).toBe('I climb.');
});

test('a photo counts as changed though the answer got lost, and not when it never arrived', async () => {
  const path = 'api/Account/UpdatePersonalInfo';
  const change = (picture: string | null) => {
    const image =
      picture && new File([readFileSync(`local_backend/pictures/items/${picture}.webp`)], 'me.webp');
    return accountController.add({ type: 'UploadProfilePhotoRequested', image: image || null });
  };
  // The address of a new photo can't be foretold, so the controller compares the photo's name
  // before and after. Two different pictures follow each other so that the name has to change, and
  // null comes last, when there is a photo to take away.
  for (const picture of ['tent-1', 'camera-1', null]) {
    backend.standIns.failNext({ path, status: 503 });
    expect((await change(picture)).type).toBe('AccountFailed');
    backend.standIns.failNext({ path, lost: true });
    expect(await change(picture)).toEqual({ type: 'AccountUpdated' });
  }
  // Nor when nobody knows what was there before.
  backend.standIns.failNext({ path: 'api/Account/GetUserInfo', status: 503 });
  // The failed record is the one asked for before the upload. Without the earlier name, a name
  // read afterwards can't show that anything changed, so the failure is reported.
  backend.standIns.failNext({ path, status: 503 });
  expect((await change('tent-1')).type).toBe('AccountFailed');
});

test('a photo is sent whole and shown at once; taking it away sends null', async () => {
  const asked = backendSays({ status: 200 });
  const bytes = new Uint8Array(100_000).fill(255);
  const image = new File([bytes], 'me.jpg');
  await accountController.add({ type: 'UploadProfilePhotoRequested', image });
  // The chosen file itself stands in for the picture, and the old address is cleared until a load
  // brings the new one.
  expect(currentMember.value).toMatchObject({ userImage: image, profileImage: null });
  await accountController.add({ type: 'UploadProfilePhotoRequested', image: null });
  // Requests without a JSON body, such as those for the member's record, fall out here, so just
  // the two uploads are compared.
  expect(asked.flatMap(({ json }) => json ?? [])).toEqual([
    { uploadedImage: { base64: Buffer.from(bytes).toString('base64'), filename: 'me.jpg' } },
    { uploadedImage: null },
  ]);
});

// Encoding fails before the upload starts, and the handler returns that failure with its message.
test('a photo that can’t be read any more is told, not sent', async () => {
  const image = Object.assign(new File([], 'gone.jpg'), {
    arrayBuffer: () => Promise.reject(new DOMException('Gone', 'NotReadableError')),
  });
  const answer = await accountController.add({ type: 'UploadProfilePhotoRequested', image });
  expect(answer).toMatchObject({
    type: 'AccountFailed',
    message: 'This photo can’t be read. Please choose another one.',
  });
});

test('a refusal tells why and changes nothing', async () => {
  const password = { oldPassword: 'wrong', newPassword: 'Tovark2027', email: 'faisal@zumbal.example' };
  // After the first refusal the controller tries again with the new password as the current one.
  // That is refused too, and the first refusal is what the member reads. Only a refused password
  // change gets the title.
  expect(await accountController.add({ type: 'PasswordChangeRequested', ...password })).toEqual({
    type: 'AccountFailed',
    kind: 'refused',
    title: 'failed',
    message: 'The current password is wrong.',
  });
  const before = currentMember.value;
  await accountController.add({
    type: 'MobileNumberChanged',
    mobileCode: '+1',
    mobileCodeIso: 'US',
    mobile: '2',
  });
  // `toBe` asks for the very same object: a refused save doesn't even publish an equal copy.
  expect(currentMember.value).toBe(before);
});

// Status 200 alone isn't success: `verified: false` in the data makes it a refusal that carries
// the back end's message.
test('a code that the back end has only read verifies no number', async () => {
  const body = { status: 200, message: 'This code is wrong.', data: { verified: false } };
  backend.standIns.failNext({ path: 'api/Account/VerifyOTP', body });
  const typed = { type: 'MobileOtpVerificationRequested', otp: '1234', mobile: '+966533333333' } as const;
  expect(await accountController.add(typed)).toEqual({
    type: 'AccountFailed',
    kind: 'refused',
    message: 'This code is wrong.',
  });
});

test('whose sign-in has ended isn’t kept with a new password that nobody takes', async () => {
  revokeTokens(backend.store, 'member-faisal');
  const passwords = { oldPassword: demoPassword, newPassword: 'Tovark2027', email: 'faisal@zumbal.example' };
  const asked = accountController.add({ type: 'PasswordChangeRequested', ...passwords });
  // The end of the session comes as a rejection, not as an `AccountFailed` state.
  await expect(asked).rejects.toThrow(SessionEnded);
});

test('a new password counts, though the answer got lost', async () => {
  const [oldPassword, newPassword] = [demoPassword, 'Tovark2027'];
  const change = (passwords: { oldPassword: string; newPassword: string }) =>
    accountController.add({ type: 'PasswordChangeRequested', email: 'faisal@zumbal.example', ...passwords });
  backend.standIns.failNext({ path: 'api/Account/ResetPassword', status: 503 });
  // The second try, with the new password as the current one, is refused because the old one still
  // holds.
  expect((await change({ oldPassword, newPassword })).type).toBe('AccountFailed');
  backend.standIns.failNext({ path: 'api/Account/ResetPassword', lost: true });
  // Here the first request did change the password, so the second try succeeds with the new one as
  // current.
  expect((await change({ oldPassword, newPassword })).type).toBe('AccountUpdated');
  // A browser may send the same once more by itself, and the app only hears the refusal.
  expect((await change({ oldPassword, newPassword })).type).toBe('AccountUpdated');
  // The line goes down: nobody can tell what became of it until the member tries again.
  backend.standIns.failNext({ path: 'api/Account/ResetPassword', lost: true });
  // Two failures wait in line: the first request makes the change but loses its answer, and the
  // second try gets the 503. The member is told it failed although the old password is back.
  // Trying again is refused at first, then succeeds with the password that is now current.
  backend.standIns.failNext({ path: 'api/Account/ResetPassword', status: 503 });
  const back = { oldPassword: newPassword, newPassword: oldPassword };
  expect((await change(back)).type).toBe('AccountFailed');
  expect((await change(back)).type).toBe('AccountUpdated');
});

test('an answer that comes after a sign-out changes nobody', async () => {
  // Left without `await`, so that the sign-out and the next member's load happen while the change
  // is still under way.
  const late = accountController.add({ type: 'NameChanged', firstName: 'Late', lastName: 'Answer' });
  resetMember();
  backend.callAs('noura');
  await userInfoController.add({ type: 'UserInfoRequested' });
  await expect(late).rejects.toThrow(SessionEnded);
  expect(currentMember.value?.firstName).toBe('Noura');
});
