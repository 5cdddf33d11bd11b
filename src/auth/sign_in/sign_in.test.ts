/*
 * Tests signing in, signing out and replacing a password at the level of the controllers, without
 * any page. Most tests talk to the local back end and break a single call with failNext; those
 * about exact bodies or odd replies put a fixed answer in its place. The controllers, the session
 * and the member's stores are shared by the whole module, so the tests look at them directly after
 * each step.
 */
import { expect, test } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import { onMemberReset } from '#core/member_reset.ts';
import { hasSavedToken, readMemberId, readSavedUser } from '#core/member_store.ts';
import { currentSession, isSignedIn, SessionEnded, signedInFlag } from '#core/session.ts';
import { homeController, homeFeed } from '#home/home_controller.ts';
import { collections } from '#items/wish_lists/collections_controller.ts';
import { favouriteProductIds } from '#items/wish_lists/favourites.ts';
import { signOut } from '#member/session.ts';
import { browserAppInformation } from '#platform/app_information.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { demoPassword } from '../../../local_backend/market/people.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { loginController, type Credentials } from './login_controller.ts';
import { passwordController } from './password_controller.ts';

const { version } = browserAppInformation;
const backend = backendForTests();

/**
 * Signs Faisal in by email unless a test overrides some of the fields; signIn({}) is the plain
 * successful case.
 */
function signIn(credentials: Partial<Credentials>) {
  return loginController.add({
    type: 'LoginRequested',
    credentials: {
      socialType: 'email',
      email: 'faisal@zumbal.example',
      password: demoPassword,
      ...credentials,
    },
  });
}

function codeMailedTo(email: string): string {
  const link = new URL(backend.outbox.messages(email)[0]?.link ?? '');
  return link.searchParams.get('verificationcode') ?? '';
}

/**
 * Refuses what is asked and gives back the list of requests, so that a test can read the bodies
 * that were sent.
 */
const refuse = () => backendSays({ status: 400, message: 'No' });

test('the back end reads the login body by its exact keys, order and encoding', async () => {
  // These answers are shared by all tests in the file, so they are deleted again once the three
  // requests have been made.
  Object.assign(deviceAnswers, {
    platform: 'ios',
    operatingSystemVersion: '18.1',
    deviceId: 'device-1',
    model: 'iPhone17,2',
  });
  const asked = refuse();
  // This password shows which alphabet is used: its bytes D8 A9 3E end in six bits worth 62, which
  // plain Base64 writes as "+" but the body below has as "-". The "=" at the end stays.
  await signIn({ email: 'noura@zumbal.example', password: 'كلمة>?سر' });
  await signIn({ socialType: 'google', password: 'uid-of-google' });
  await signIn({ socialType: 'apple', password: '000123.abc' });
  for (const answer of ['platform', 'operatingSystemVersion', 'deviceId', 'model'] as const) {
    delete deviceAnswers[answer];
  }

  // Comparing the text instead of a parsed object also fixes the order of the keys. The model
  // stands in it twice, as "model" and as "name".
  expect(asked[0]?.body).toBe(
    '{"email":"noura@zumbal.example","password":"2YPZhNmF2Kk-P9iz2LE=","deviceModel":"iOS","appVersion":"' +
      version +
      '",' +
      '"socialType":"Email","os_name":"iPhone","os_version":"18.1","type":"ios","device_id":"device-1",' +
      '"manufacturer":"Apple","model":"iPhone17,2","name":"iPhone17,2"}',
  );
  expect(asked[1]?.body).toContain(
    '"password":"dWudCX5bGGoba0hxTT==","deviceModel":"iOS","appVersion":"' +
      version +
      '","socialType":"Google"',
  );
  // For Apple the password goes out as it is, while the one for Google above is encoded like that
  // of an email account.
  expect(asked[2]?.body).toContain(
    '"password":"000123.abc","deviceModel":"iOS","appVersion":"' + version + '","socialType":"Apple"',
  );
});

test('the bodies of a reset have exactly these keys', async () => {
  const asked = refuse();
  const email = 'noura@zumbal.example';
  await passwordController.add({
    type: 'ResetPasswordRequested',
    email,
    verificationCode: 'abc',
    newPassword: '12345678',
    confirmation: '12345678',
  });
  // Both passwords are encoded by the controller: the typed 12345678 arrives as MTIzNDU2Nzg=. Only
  // the first request counts here, as a refused reset is looked into further.
  expect(asked[0]?.body).toBe(
    '{"email":"noura@zumbal.example","passwordResetVerificationCode":"abc","newPassword":"MTIzNDU2Nzg=","confirmPassword":"MTIzNDU2Nzg="}',
  );
});

// Both replies come with HTTP status 200. The first carries its refusal inside the body; the
// second claims success but brings nothing except a member id, which isn't enough to be signed in.
test.each([
  ['{"status":400,"message":"Wrong password"}', 'Wrong password'],
  ['{"status":200,"data":{"memberId":"1"}}', 'Unexpected error. Please try again later.'],
])('the reply %s signs nobody in', async (body, message) => {
  answerRequestsWith(async () => ({ status: 200, headers: {}, body }));
  expect(await signIn({})).toEqual({ type: 'LoginFailed', kind: 'refused', message });
  expect(isSignedIn()).toBe(false);
});

test('after sign-out nothing of the member is left, also not what arrives late', async () => {
  expect((await signIn({})).type).toBe('LoginSucceeded');
  await homeController.add({ type: 'HomeRequested', showLoading: true });
  expect(currentMember.value?.email).toBe('faisal@zumbal.example');
  expect(collections.value).not.toEqual([]);

  // Not awaited, so that the request is still under way when the session ends. It has to reject
  // with SessionEnded instead of filling the feed again.
  const late = homeController.add({ type: 'HomeRequested', showLoading: false });
  await signOut();
  await expect(late).rejects.toThrow(SessionEnded);

  // Null and undefined both count as nothing here, since the stores differ in how they show that
  // they are empty.
  expect(currentMember.value ?? null).toBeNull();
  expect(homeFeed.value ?? null).toBeNull();
  expect(homeController.state.type).toBe('HomeCleared');
  expect([collections.value, favouriteProductIds.value?.size]).toEqual([undefined, 0]);
  expect(signedInFlag.value ?? false).toBe(false);
  expect([currentSession().token, currentMemberId.value]).toEqual(['', '']);
  expect([await hasSavedToken(), await readMemberId(), await readSavedUser()]).toEqual([false, null, null]);
});

test('who signs in while someone else is signed in finds nothing of theirs', async () => {
  await signIn({});
  await homeController.add({ type: 'HomeRequested', showLoading: true });
  // Taken before the second sign-in, because currentSession() would give the new session's signal
  // afterwards.
  const { end } = currentSession();
  let isOver = false;
  // Nothing may arrive for them any more once their things are being cleared away.
  onMemberReset(() => (isOver = end.aborted));
  await signIn({ email: 'noura@zumbal.example' });
  expect(isOver).toBe(true);
  expect([currentMember.value ?? null, await readSavedUser(), collections.value]).toEqual([
    null,
    null,
    undefined,
  ]);
  // The id comes with the sign-in itself, while Noura's details are still empty above because
  // nothing has asked for them yet.
  expect(currentMemberId.value).toBe('member-noura');
});

test('a forgotten password is replaced although the answer got lost', async () => {
  const email = 'layan@zumbal.example';
  const askForLink = () => passwordController.add({ type: 'ForgotPasswordRequested', email });
  // Fails a single call, so the second request below goes through and mails the link whose code is
  // used further down.
  backend.standIns.failNext({ path: 'api/Account/ForgotPassword', refusal: 'Not today' });
  expect(await askForLink()).toMatchObject({ type: 'PasswordError', message: 'Not today' });
  await askForLink();
  // The new password is set but the answer never arrives. The controller has to find out through
  // accountIfMade that the reset worked.
  backend.standIns.failNext({ path: 'api/Account/ResetPassword', lost: true });
  const reset = await passwordController.add({
    type: 'ResetPasswordRequested',
    email,
    verificationCode: codeMailedTo(email),
    newPassword: 'desert hopper',
    confirmation: 'desert hopper',
  });
  expect(reset).toEqual({ type: 'PasswordRequestDone' });
});

// Faisal's and Maha's addresses are both taken, but only Maha's account belongs to a provider; the
// third address is unknown. Each row names just the fields that matter, as toMatchObject ignores
// the others.
test.each([
  ['faisal@zumbal.example', { type: 'EmailAccountFound', accountType: 'Email' }],
  ['maha@zumbal.example', { type: 'PasswordError', isSocialAccount: true, accountType: 'Google' }],
  ['nobody@zumbal.example', { type: 'PasswordError', isSocialAccount: false, message: 'Email not found' }],
])('the check of %s tells how its account signs in', async (email, state) => {
  const check = () => passwordController.add({ type: 'EmailCheckRequested', email });
  expect(await check()).toMatchObject(state);
  // A refusal without an account type must keep its own words, whatever the address was.
  backend.standIns.failNext({ path: 'api/Account/CheckEmail', refusal: 'Not today' });
  expect(await check()).toMatchObject({ type: 'PasswordError', message: 'Not today' });
});
