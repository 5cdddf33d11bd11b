/*
 * Runs the registration controllers against a local back end, from the exact text of the register
 * request to the answers a new member gives. Requests are made to fail or to lose their answers on
 * purpose, to show when someone counts as newly joined, as found again, or as not joined. The last
 * tests need no back end: they compare the bodies and answers that are made from a member record.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { memberRecord } from '#backend/models/testing.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { readPushEnabled, saveEmailCodeSent } from '#core/member_store.ts';
import { isSignedIn } from '#core/session.ts';
import { categoriesController, categoriesFullList } from '#items/categories_controller.ts';
import { accountController } from '#member/account_controller.ts';
import { signOut } from '#member/session.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { browserAppInformation } from '#platform/app_information.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { demoPassword } from '../../../local_backend/market/people.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { emailVerificationController } from './email_verification_controller.ts';
import { type Application, registrationController, registrationData } from './registration_controller.ts';
import { answersOf, categoriesBody, changedInfoBody, firstInfoBody, noAnswers } from './tailor_answers.ts';

/**
 * The version goes into the expected text of the request as it is, so a new release doesn't break
 * the comparison.
 */
const { version } = browserAppInformation;
const backend = backendForTests();

// The register body and firstInfoBody take country and city from these shared values, and the
// expected texts below name "sa" and "riyadh".
beforeEach(() => void Object.assign(appValues, { currentCountryId: 'sa', currentCityId: 'riyadh' }));

/**
 * The values are chosen to be changed on the way: the spaces round the first name have to go, the
 * company fields must not be sent for an individual, and the password has letters and signs that
 * its encoding must carry.
 */
const person: Application = {
  memberType: 'individual',
  socialType: 'email',
  email: 'huda@mail.example',
  firstName: ' Huda ',
  lastName: 'Saleh',
  password: 'كلمة>?سر',
  companyName: 'typed before',
  licenceNumber: 'typed before',
  wantsNewsletter: true,
  photoAddress: '',
};

/**
 * Resolves to the state in which the request ends, so a test can compare it directly.
 */
const register = (application: Application) =>
  registrationController.add({ type: 'RegisterRequested', application });

/**
 * Has the back end refuse what it is asked with a 400, and hands back the list of requests, which
 * fills while the test runs.
 */
const refuse = () => backendSays({ status: 400, message: 'No' });

// Both applications are refused, since just the requests matter here. The first is compared as
// text, because comparing objects would not notice a changed order of keys.
test('the back end reads the register body by its exact keys, order and encoding', async () => {
  const device = { platform: 'ios', operatingSystemVersion: '18.1', deviceId: 'd1', model: 'iPhone17,2' };
  // The device answers are shared by the tests in this file, so they are taken out again below,
  // before anything is expected that could fail.
  Object.assign(deviceAnswers, device);
  const sent = refuse();
  await register(person);
  await register({ ...person, socialType: 'apple', memberType: 'corporate', password: '0001.a>b' });
  // A refused registration goes on to look for an existing account, so other requests may be in
  // the list as well.
  const asked = sent.filter(({ address }) => address.endsWith('/Register'));
  for (const answer of Object.keys(device)) delete deviceAnswers[answer as keyof typeof deviceAnswers];

  // " Huda " arrives as "Huda", and "typed before" is replaced by " " for the company name and "0"
  // for the licence number. The password comes encoded, with a "-" where plain Base64 has a "+".
  expect(asked[0]?.body).toBe(
    '{"membertype":"Individual","email":"huda@mail.example","firstname":"Huda","lastname":"Saleh",' +
      '"password":"2YPZhNmF2Kk-P9iz2LE=","confirmpassword":"2YPZhNmF2Kk-P9iz2LE=","countryId":"sa",' +
      '"cityId":"riyadh","language":"English","corporatename":" ","socialtype":"Email","recievenewsletter":true,' +
      '"vATNumber":"0","languageid":"en","mobile":"","mobileCode":"","mobileCodeIso":"","socialImageUrl":"",' +
      '"deviceModel":"iOS","appVersion":"' +
      version +
      '","os_name":"iPhone","os_version":"18.1","type":"ios","id":"d1",' +
      '"manufacturer":"Apple","model":"iPhone17,2","name":"iPhone17,2"}',
  );
  // The other branch of each choice: a company sends its name and licence number as typed, and the
  // password that belongs to an Apple account goes out unencoded, with its ">" intact.
  expect(asked[1]?.json).toMatchObject({
    membertype: 'Corporate',
    password: '0001.a>b',
    corporatename: 'typed before',
    vATNumber: 'typed before',
  });
  expect(isSignedIn()).toBe(false);
});

// One long journey in which each step needs the one before: the account first, then the address,
// the number and the answers. At the end the record is loaded again, to compare what the back end
// has kept with what was sent.
test('someone joins, shows that address and number are theirs, and answers the questions', async () => {
  expect(await register(person)).toEqual({ type: 'Registered' });
  expect([isSignedIn(), await readPushEnabled()]).toEqual([true, true]);
  // The same address with another password is refused: the account that exists can't be opened
  // with it, so it is not taken for theirs.
  expect((await register({ ...person, password: 'another one' })).type).toBe('RegistrationError');

  const verifyEmail = (code = '') => emailVerificationController.add({ type: 'EmailCodeSubmitted', code });
  const mails = () => backend.outbox.messages(person.email);
  const askForCode = () => emailVerificationController.add({ type: 'EmailCodeNeeded' });
  // The first attempt fails before a send time is stored. The next one therefore has to mail, and
  // the one after that finds the code still fresh, which makes one mail in all.
  backend.standIns.failNext({ path: 'api/Account/EmailVerificationCode', status: 503 });
  expect((await askForCode()).type).toBe('EmailVerificationFailed');
  // One mail is enough, however often the page opens while its code can be typed.
  for (let times = 0; times < 2; times += 1) expect(await askForCode()).toEqual({ type: 'EmailCodeSent' });
  expect(mails()).toHaveLength(1);
  // Five wrong tries use the code up. The sixth try below has the right code and is refused all
  // the same.
  for (let times = 0; times < 5; times += 1) {
    expect(await verifyEmail('1')).toMatchObject({ kind: 'refused', message: 'This code is wrong.' });
  }
  expect(await verifyEmail(mails()[0]?.code ?? '')).toMatchObject({
    message: 'You have entered too many wrong codes. Please request a new one.',
  });
  // That last refusal has set the stored time to 0, so opening the page mails again although the
  // hour isn't over.
  await askForCode();
  expect(mails()).toHaveLength(2);
  // Nor does a code last longer than an hour.
  await saveEmailCodeSent(Date.now() - 61 * 60_000);
  // 61 minutes are past the limit of 60, so this makes the third mail.
  await askForCode();
  expect(mails()).toHaveLength(3);
  // The back end does its work and the answer is lost. The member must still end up verified, with
  // the code of the newest mail, which is first in the list.
  backend.standIns.failNext({ path: 'api/Account/VerifyEmail', lost: true });
  expect(await verifyEmail(mails()[0]?.code ?? '')).toEqual({ type: 'EmailVerified' });

  await userInfoController.add({ type: 'UserInfoRequested' });
  const mobile = '+966512345678';
  await accountController.add({ type: 'MobileOtpRequested', mobile });
  const otp = backend.outbox.messages(mobile)[0]?.code ?? '';
  const verified = await accountController.add({ type: 'MobileOtpVerificationRequested', mobile, otp });
  expect(verified).toEqual({ type: 'MobileVerified' });
  // The number was proven as a whole and is saved in its parts. The member then has it as a whole
  // again, "+966512345678".
  await accountController.add({
    type: 'MobileNumberChanged',
    mobileCode: '+966',
    mobileCodeIso: 'SA',
    mobile: '512345678',
  });
  expect(currentMember.value).toMatchObject({ isVerified: true, mobileVerified: true, mobile });

  const answers = {
    ...noAnswers,
    categoryIds: ['camping'],
    gender: 'Female',
    birthDate: '1990-11-02',
  } as const;
  // Without loaded categories categoriesBody gives null, and the choice of "camping" would not be
  // sent.
  await categoriesController.add({ type: 'CategoriesRequested' });
  const saved = await accountController.add({
    type: 'PreferencesSaved',
    categoriesRequest: categoriesBody(answers, categoriesFullList.value),
    personalInfo: firstInfoBody(answers, { countryCode: '+966', mobile: '512345678', isoCode: 'SA' }),
  });
  expect(saved).toEqual({ type: 'AccountUpdated' });
  // The record is asked for again so that the comparison sees what was stored. The birth date has
  // been on a round trip: "1990-11-02" was sent with a midnight behind it and is read back as the
  // plain date.
  await userInfoController.add({ type: 'UserInfoRequested' });
  expect(currentMember.value && answersOf(currentMember.value)).toEqual(answers);
});

// Three cases of an account that exists without the app having heard so. Each has to end as
// Registered and not as AccountFound, or the new member would be treated as an old one.
test('someone has joined although the answer got lost, also when nothing more could be asked then', async () => {
  const application = { ...person, email: 'lost@mail.example' };
  backend.standIns.failNext({ path: 'api/Account/Register', lost: true });
  expect(await register(application)).toEqual({ type: 'Registered' });
  expect(isSignedIn()).toBe(true);
  await signOut();

  const unlucky = { ...person, email: 'unlucky@mail.example' };
  backend.standIns.failNext({ path: 'api/Account/Register', lost: true });
  // The sign-in that would find the new account fails as well, so this attempt can only report an
  // error. The second attempt meets the account the first one made and still counts as joining.
  backend.standIns.failNext({ path: 'api/Account/Login', status: 503 });
  expect((await register(unlucky)).type).toBe('RegistrationError');
  expect(await register(unlucky)).toEqual({ type: 'Registered' });
  await signOut();
  // A browser whose connection breaks sends the same once more by itself, and the app only hears the refusal.
  expect(await register(application)).toEqual({ type: 'Registered' });
});

test('so has someone whose phone’s clock is wrong', async () => {
  // The real function is taken out first. Calling Date.now inside its own replacement would never
  // end.
  const { now } = Date;
  vi.spyOn(Date, 'now').mockImplementation(() => now() + 3_600_000);
  // Any reply tells the time.
  await register({ ...person, email: 'noura@zumbal.example' });
  // The account is found after the lost answer, and the hour by which the phone is ahead must not
  // make it look older than the request.
  backend.standIns.failNext({ path: 'api/Account/Register', lost: true });
  expect(await register({ ...person, email: 'early@mail.example' })).toEqual({ type: 'Registered' });
});

// The address belongs to a member of the local back end. With a wrong password the refusal is
// passed on and nobody is signed in; with the right one they are signed in, but as AccountFound.
test('an account that was there before is found by its password, and isn’t taken for a new one', async () => {
  const known = { ...person, email: 'noura@zumbal.example' };
  expect(await register(known)).toMatchObject({ message: expect.stringContaining('already has') });
  expect(isSignedIn()).toBe(false);
  expect(await register({ ...known, password: demoPassword })).toEqual({ type: 'AccountFound' });
  expect(isSignedIn()).toBe(true);
});

test('someone joins with a mobile number, once the code has shown that it is theirs', async () => {
  const phone = { mobileCode: '+966', mobileCodeIso: 'SA', mobile: '533333333' };
  const application = { ...person, email: 'with.number@mail.example', phone };
  // The number has not been shown to be theirs yet, so joining fails. The application stays in
  // registrationData for the time after the code.
  expect((await register(application)).type).toBe('RegistrationError');

  const mobile = '+966533333333';
  await registrationController.add({ type: 'RegistrationOtpRequested', body: { mobile } });
  const submit = (otp = '') => registrationController.add({ type: 'RegistrationOtpSubmitted', mobile, otp });
  // This refusal is not about a wrong code, so isWrongCode is false. The next answer, a 200 that
  // says "verified: false", is the one that counts as a wrong code.
  expect(await submit('0')).toMatchObject({ type: 'RegistrationOtpRejected', isWrongCode: false });
  const path = 'api/Account/VerifyOTP';
  backend.standIns.failNext({ path, body: { status: 200, message: 'Wrong', data: { verified: false } } });
  expect(await submit('1')).toMatchObject({ message: 'Wrong', isWrongCode: true });
  const code = backend.outbox.messages(mobile)[0]?.code ?? '';
  // A lost answer to the right code must not cost the member their proof.
  backend.standIns.failNext({ path, lost: true });
  expect((await submit(code)).type).toBe('RegistrationOtpVerified');

  // The very same object is still there after the failed attempt and the code. Joining clears it,
  // which the second check shows.
  expect(registrationData.value).toBe(application);
  expect((await register(application)).type).toBe('Registered');
  expect(registrationData.value).toBeUndefined();
  await userInfoController.add({ type: 'UserInfoRequested' });
  expect(currentMember.value).toMatchObject({ mobileVerified: true, mobile });

  // Who has shown a number isn't new any more, however soon they try to join again.
  await signOut();
  // The request fails, and the account is then found by its password. It no longer counts as new,
  // so the result is not Registered.
  backend.standIns.failNext({ path: 'api/Account/Register', status: 503 });
  expect(await register(application)).toEqual({ type: 'AccountFound' });
});

test('answers that are refused are not taken for saved', async () => {
  refuse();
  // The kind and message of the refusal have to come through unchanged, where a careless caller
  // would report AccountUpdated.
  const saved = await accountController.add({
    type: 'PreferencesSaved',
    categoriesRequest: { categoriesList: [] },
    personalInfo: null,
  });
  expect(saved).toEqual({ type: 'AccountFailed', kind: 'refused', message: 'No' });
});

test('what somebody has answered while joining is known later on', () => {
  // The mark says false while the word says "Married". A false mark doesn't decide anything, so
  // the word is used; for the gender the record is given a word alone.
  const member = memberRecord({ maritalStatus: 'Married', gender: 'Female', isMarried: false });
  expect(answersOf(member)).toMatchObject({ maritalStatus: 'Married', gender: 'Female' });
});

// Someone new gets the city chosen in the app, "riyadh", while a member keeps the one in their
// record, "jeddah". The bodies are compared as text so that the order of the keys counts too.
test('questions that stay open are sent empty, and everybody stays in the city of their record', () => {
  const mobile = { countryCode: '+966', mobile: '512345678', isoCode: 'SA' };
  expect(JSON.stringify(firstInfoBody({ ...noAnswers, nationality: 'Saudi Arabia' }, mobile))).toBe(
    '{"maritalStatus":"","gender":"","birthDate":"","nationality":"Saudi Arabia","nationalityCode":"",' +
      '"countryId":"sa","cityID":"riyadh","mobile":"512345678","mobileCode":"+966","mobileCodeIso":"SA"}',
  );
  const member = memberRecord({
    isParent: true,
    birthDate: '1990-11-02T00:00:00',
    countryId: 'sa',
    cityId: 'jeddah',
  });
  // "None" may be written as the first day of all, which no back end would take.
  expect(changedInfoBody(noAnswers, memberRecord({ birthDate: '0001-01-01T00:00:00' })).birthDate).toBe(null);
  // The record says parent, and the answer is taken back: the word is sent empty and all three
  // marks of the marital status are false.
  const answers = { ...answersOf(member), maritalStatus: null, gender: 'Male' } as const;
  // An open birth date leaves the record's own text as it is. The same date given as an answer is
  // written anew below, with a space and "00:00:00.000".
  expect(changedInfoBody(noAnswers, member).birthDate).toBe(member.birthDate);
  expect(JSON.stringify(changedInfoBody(answers, member))).toBe(
    '{"maritalStatus":"","gender":"Male","birthDate":"1990-11-02 00:00:00.000","nationality":null,' +
      '"nationalityCode":"SA","countryId":"sa","cityID":"jeddah","isSingle":false,"isMarried":false,' +
      '"isParent":false,"isMale":true,"isFemale":false}',
  );
});
