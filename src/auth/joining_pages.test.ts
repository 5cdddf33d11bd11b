import { createElement, type FunctionComponent } from 'react';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { appValues } from '#core/app_values.ts';
import { applyLanguageCode, currentLanguageCode } from '#core/language.ts';
import { markTrackingPromptShown, readCityId, readLanguageCode } from '#core/member_store.ts';
import { closeEverything, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';
import { unsentChange } from '#core/unsent.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { categoriesController } from '#items/categories_controller.ts';
import { phoneNumberOf } from '#ui_kit/fields/phone_number.ts';
import { draw } from '#ui_kit/testing.ts';

import { type BackendForTests, startBackendForTests } from '../../local_backend/testing.ts';
import { IntroScreen } from './onboarding/IntroScreen.tsx';
import { LandingCityPage } from './onboarding/LandingCityPage.tsx';
import { LandingLanguagePage } from './onboarding/LandingLanguagePage.tsx';
import { SetupScreen } from './onboarding/SetupScreen.tsx';
import { TrackingPromptScreen } from './onboarding/TrackingPromptScreen.tsx';
import { WelcomeScreen } from './onboarding/WelcomeScreen.tsx';
import { CategoriesQuestion } from './registration/CategoriesQuestion.tsx';
import { EmailVerificationScreen } from './registration/EmailVerificationScreen.tsx';
import { MobileNumberScreen } from './registration/MobileNumberScreen.tsx';
import { PersonalQuestions } from './registration/PersonalQuestions.tsx';
import { RegistrationTailorScreen } from './registration/RegistrationTailorScreen.tsx';
import { noAnswers } from './registration/tailor_answers.ts';
import { SignInScreen } from './sign_in/SignInScreen.tsx';

let backend: BackendForTests;

beforeAll(async () => {
  backend = await startBackendForTests();
  await configurationController.add({ type: 'ConfigurationRequested' });
  await markTrackingPromptShown();
});
beforeEach(() => replaceAllPages('WelcomeScreen'));
afterEach(closeEverything);
afterAll(() => backend.close());

const phone = { countryCode: '+966', mobile: '512345678', isoCode: 'SA' };

test.each<[page: FunctionComponent, button: string, opened: string]>([
  [SetupScreen, 'COUNTRY', 'LandingCityPage'],
  [SetupScreen, 'LANGUAGE', 'LandingLanguagePage'],
  [SetupScreen, 'GO!', 'IntroScreen'],
  [IntroScreen, 'SKIP', 'WelcomeScreen'],
  [TrackingPromptScreen, 'NEXT', 'WelcomeScreen'],
  [WelcomeScreen, 'CREATE AN ACCOUNT', 'AccountTypeScreen'],
  [WelcomeScreen, 'SIGN IN', 'SignInScreen'],
  [WelcomeScreen, 'EXPLORE THE APP', 'MainShell'],
  [SignInScreen, 'Create an account', 'AccountTypeScreen'],
  [SignInScreen, 'FORGOT PASSWORD?', 'ForgotPasswordScreen'],
  [RegistrationTailorScreen as FunctionComponent, 'SKIP', 'MainShell'],
])('%o: a tap on "%s" opens %s', async (page, button, opened) => {
  replaceAllPages('SplashScreen');
  draw(createElement(page)).press(button);
  await expect.poll(() => topRoute()?.name).toBe(opened);
});

test('a visitor’s city and language are kept at once', async () => {
  const cities = appValues.configuredCountries[0]?.cities ?? [];
  draw(createElement(LandingCityPage, { cities })).press('Jeddah');
  await expect.poll(readCityId).toBe('jeddah');
  expect(draw(createElement(SetupScreen)).text).toContain('Saudi Arabia - Riyadh');
  draw(createElement(LandingLanguagePage)).press('العربية');
  await expect.poll(readLanguageCode).toBe('ar');
  expect(currentLanguageCode()).toBe('ar');
  applyLanguageCode('en');
});

test('the introduction has the back end’s words', () => {
  const { text } = draw(createElement(IntroScreen));
  expect(appValues.configuredBanners).toHaveLength(3);
  for (const { title, subtitle } of appValues.configuredBanners)
    expect(text).toContain(`${title}\n${subtitle}`);
});

test.each([
  ['Single', { maritalStatus: 'Single' }],
  ['Married', { maritalStatus: 'Married' }],
  ['Parent', { maritalStatus: 'Parent' }],
  ['Male', { gender: 'Male' }],
  ['Female', { gender: 'Female' }],
] as const)('a tap on "%s" answers that, and a second one takes the answer back', (name, answer) => {
  const onChange = vi.fn();
  const questions = (answers: typeof noAnswers) =>
    draw(createElement(PersonalQuestions, { answers, onChange, keepsBirthDate: false }));
  questions(noAnswers).press(name);
  expect(onChange).toHaveBeenLastCalledWith(answer);
  questions({ ...noAnswers, ...answer }).press(name);
  expect(onChange).toHaveBeenLastCalledWith({ [Object.keys(answer)[0] ?? '']: null });
});

test('categories are ticked and let go one by one', async () => {
  await categoriesController.add({ type: 'CategoriesRequested' });
  const onChange = vi.fn();
  const question = draw(createElement(CategoriesQuestion, { chosenIds: ['camping', 'gaming'], onChange }));
  question.press('Camping');
  expect(onChange).toHaveBeenLastCalledWith(['gaming']);
  question.press('Music');
  expect(onChange).toHaveBeenLastCalledWith(['camping', 'gaming', 'music']);
});

test('the number that was typed gets a code, and its page knows it', async () => {
  backend.callAs('layan');
  unsentChange('mobile number', phoneNumberOf()).publish(phoneNumberOf('SA', phone.mobile));
  draw(createElement(MobileNumberScreen, { isVerify: true, isFromRegister: true })).press('VERIFY');
  await expect.poll(() => topRoute()?.name).toBe('MobileOtpPage');
  expect(topRoute()?.arguments).toEqual({ ...phone, isVerify: true, isFromRegister: true });
  expect(backend.outbox.messages('+966512345678')).toHaveLength(1);
});

test.each([
  [EmailVerificationScreen, 'EmailVerificationScreen'],
  [() => createElement(MobileNumberScreen, { isVerify: true }), 'MobileNumberScreen'],
] as const)('who doesn’t want to show who they are can sign out: %o', async (page, name) => {
  backend.callAs('layan');
  void pushPage(name, {});
  draw(createElement(page)).press('Close');
  await expect.poll(() => topRoute()?.name).toBe('WelcomeScreen');
  expect(isSignedIn()).toBe(false);
});

test('a code that doesn’t come is mailed once more', async () => {
  backend.callAs('lama');
  draw(createElement(EmailVerificationScreen)).press('Resend Now');
  await expect.poll(() => backend.outbox.messages('lama@zumbal.example').length).toBe(1);
});
