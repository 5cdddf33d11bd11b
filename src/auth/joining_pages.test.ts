/*
 * Walks through the pages between the first start and a verified member, by the labels on their
 * buttons, against a local back end whose tables and outbox the tests read and change directly.
 * Pages are opened as a visitor (null) or as a named member; the outcome is read from the top
 * route, the drawn text or the messages sent. Where something happens after a wait, the tests poll
 * for it instead of checking once.
 */
import { createElement } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';

import { appForTests, press, pressAll, see, tapTwice, text, type } from '#app/testing.tsx';
import { appValues } from '#core/app_values.ts';
import { currentLanguageCode } from '#core/language.ts';
import { markTrackingPromptShown, readCityId, readLanguageCode } from '#core/member_store.ts';
import { systemBack } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';
import { categoriesController } from '#items/categories_controller.ts';

import { codes, members } from '../../local_backend/tables.ts';
import { CategoriesQuestion } from './registration/CategoriesQuestion.tsx';
import { PersonalQuestions } from './registration/PersonalQuestions.tsx';
import { noAnswers } from './registration/tailor_answers.ts';

const app = appForTests();

// Without this mark the introduction could lead to the tracking prompt on iOS, and the cases below
// expect WelcomeScreen after it.
beforeEach(markTrackingPromptShown);

/**
 * The route keeps these parts separate, while the back end sends to country code and number
 * joined: +966512345678.
 */
const phone = { countryCode: '+966', mobile: '512345678', isoCode: 'SA' };

test.each([
  ['SetupScreen', 'COUNTRY', 'LandingCityPage'],
  ['SetupScreen', 'LANGUAGE', 'LandingLanguagePage'],
  ['SetupScreen', 'GO!', 'IntroScreen'],
  ['IntroScreen', 'SKIP', 'WelcomeScreen'],
  ['TrackingPromptScreen', 'NEXT', 'WelcomeScreen'],
  ['WelcomeScreen', 'CREATE AN ACCOUNT', 'AccountTypeScreen'],
  ['WelcomeScreen', 'SIGN IN', 'SignInScreen'],
  ['WelcomeScreen', 'EXPLORE THE APP', 'MainShell'],
  ['SignInScreen', 'Create an account', 'AccountTypeScreen'],
  ['SignInScreen', 'FORGOT PASSWORD?', 'ForgotPasswordScreen'],
] as const)('%s: a tap on "%s" opens %s', async (page, button, opened) => {
  await app.open(null, page);
  await press(button);
  await expect.poll(() => topRoute()?.name).toBe(opened);
});

test('who has just joined may leave the questions for later', async () => {
  await app.open('layan', 'RegistrationTailorScreen', phone);
  await press('SKIP');
  await see('Tabs');
});

test('a visitor’s city and language are kept at once', async () => {
  await app.open(null, 'SetupScreen');
  expect(text()).toContain('Saudi Arabia - Riyadh');
  await pressAll('COUNTRY', 'Jeddah');
  await expect.poll(readCityId).toBe('jeddah');
  await see('Saudi Arabia - Jeddah');
  await pressAll('LANGUAGE', 'العربية');
  await expect.poll(readLanguageCode).toBe('ar');
  expect(currentLanguageCode()).toBe('ar');
});

test('the introduction has the back end’s words', async () => {
  await app.open(null, 'IntroScreen');
  // Counted first, because the loop below would pass without checking anything if the list were
  // empty.
  expect(appValues.configuredBanners).toHaveLength(3);
  for (const { title, subtitle } of appValues.configuredBanners)
    expect(text()).toContain(`${title}\n${subtitle}`);
});

test('each page of the introduction is seen, also by who taps twice, and Back leads to the one before', async () => {
  await app.open(null, 'IntroScreen');
  await tapTwice('NEXT');
  await tapTwice('NEXT', 'GET STARTED');
  // Back from the third page has to show the second again, so NEXT must be there once more before
  // GET STARTED returns. Had Back left the introduction, the next press would find no button.
  systemBack();
  await press('NEXT');
  await press('GET STARTED');
  await expect.poll(() => topRoute()?.name).toBe('WelcomeScreen');
});

test.each([
  ['Single', { maritalStatus: 'Single' }],
  ['Married', { maritalStatus: 'Married' }],
  ['Parent', { maritalStatus: 'Parent' }],
  ['Male', { gender: 'Male' }],
  ['Female', { gender: 'Female' }],
] as const)('a tap on "%s" answers that, and a second one takes the answer back', async (name, answer) => {
  const onChange = vi.fn();
  // The answers are held outside the component, and the mocked onChange doesn't change them. So
  // the test draws the questions again with the new answer before the second tap.
  const questions = (answers: typeof noAnswers) =>
    app.show(createElement(PersonalQuestions, { answers, onChange, keepsBirthDate: false }));
  await questions(noAnswers);
  await press(name);
  expect(onChange).toHaveBeenLastCalledWith(answer);
  await questions({ ...noAnswers, ...answer });
  await press(name);
  // The field is kept and set to null, for example { gender: null }; it isn't left out of the
  // change.
  expect(onChange).toHaveBeenLastCalledWith({ [Object.keys(answer)[0] ?? '']: null });
});

test('categories are ticked and let go one by one', async () => {
  await categoriesController.add({ type: 'CategoriesRequested' });
  const onChange = vi.fn();
  await app.show(createElement(CategoriesQuestion, { chosenIds: ['camping', 'gaming'], onChange }));
  await press('Camping');
  expect(onChange).toHaveBeenLastCalledWith(['gaming']);
  await press('Music');
  // Camping is back in the list since the mock never passed the shorter one on: each tap is worked
  // out from the chosenIds given, here camping and gaming plus music.
  expect(onChange).toHaveBeenLastCalledWith(['camping', 'gaming', 'music']);
});

/** Their address and their number aren't known to be theirs. */
const stranger = { emailVerified: false, mobileVerified: false };

test('the number that was typed gets one code for ten minutes, and its page knows the number', async () => {
  // The tables are changed before the page opens, so that it meets a member with nothing verified.
  app.backend.store.update(members, 'member-layan', stranger);
  await app.open('layan', 'MobileNumberScreen', { isVerify: true, isFromRegister: true });
  await type('MOBILE NUMBER', phone.mobile);
  await press('VERIFY');
  await expect.poll(() => topRoute()?.name).toBe('MobileOtpPage');
  expect(topRoute()?.arguments).toEqual({ ...phone, isVerify: true, isFromRegister: true });
  // Goes back to the number, asks for verification again and returns how many messages that number
  // has received in total. A result that stays the same means that the earlier code was still
  // good.
  const again = async () => {
    await pressAll('Back', 'VERIFY');
    await expect.poll(() => topRoute()?.name).toBe('MobileOtpPage');
    return app.backend.outbox.messages('+966512345678').length;
  };
  expect(await again()).toBe(1);
  // Too many wrong ones have been typed.
  const { store } = app.backend;
  // Five attempts are written straight into the stored code, which makes the next wrong one, 0000,
  // the one that is answered with a request for a new code. The count then rises from 1 to 2.
  store.update(codes, store.first(codes, 'target = ?', '+966512345678')?.id ?? '', { attempts: 5 });
  await type('Verification code', '0000');
  await see('Please request a new one.');
  await press('CLOSE');
  expect(await again()).toBe(2);
  // Worked out before the clock is replaced: the mock returns this fixed moment, and calling
  // Date.now inside it would call the mock itself. Ten minutes on, the second code has run out and
  // a third is sent.
  const later = Date.now() + 10 * 60_000;
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => later);
  expect(await again()).toBe(3);
  clock.mockRestore();
});

test.each([
  ['EmailVerificationScreen', {}],
  ['MobileNumberScreen', { isVerify: true }],
] as const)('who doesn’t want to show who they are can sign out: %s', async (page, given) => {
  app.backend.store.update(members, 'member-layan', stranger);
  await app.open('layan', page, given);
  await press('Close');
  // Leaving the page isn't enough: the session has to be over as well, which the next line checks.
  await expect.poll(() => topRoute()?.name).toBe('WelcomeScreen');
  expect(isSignedIn()).toBe(false);
});

test('a code that doesn’t come is mailed once more', async () => {
  app.backend.store.update(members, 'member-lama', stranger);
  await app.open('lama', 'EmailVerificationScreen', {});
  const countMails = () => app.backend.outbox.messages('lama@zumbal.example').length;
  // The first mail goes out by opening the page, without a tap. Waiting for it here makes sure
  // that the second one counted is due to the button.
  await expect.poll(countMails).toBe(1);
  await press('Resend Now');
  await expect.poll(countMails).toBe(2);
});
