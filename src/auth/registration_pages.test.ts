/*
 * Walks through the pages of joining as a member sees them, by pressing, typing and reading, with
 * a local back end behind the app. The tests then look into the tables of that back end, to see
 * that what the pages claim was really stored. Failures are planned just before the step that
 * meets them, and pressing RETRY or typing again has to carry on from there. Besides joining, the
 * tests cover members who still owe a proof or who change their number.
 */
import { expect, test, vi } from 'vitest';

import {
  appForTests,
  isChosen,
  press,
  pressAll,
  pressEnter,
  see,
  text,
  type,
  valueOf,
  whileTimeFlies,
} from '#app/testing.tsx';
import { VerificationCodes } from '#backend/models/account.ts';
import { marketTime } from '#core/market_time.ts';
import { currentRouteName, systemBack } from '#core/navigation/navigation.ts';
import { openRoutes } from '#core/navigation/stack.ts';
import type { ProviderAnswer } from '#platform/social_sign_in.ts';
import { keptPrivately } from '#platform/testing.ts';

import { members, provenMobiles } from '../../local_backend/tables.ts';
import { type Application, registrationData } from './registration/registration_controller.ts';

/** What the provider tells of whoever is asked. */
const provider = vi.hoisted(() => ({ answer: undefined as ProviderAnswer | undefined }));
// The rest of the module stays real. The answer is held in a hoisted object because vi.mock runs
// before the ordinary top-level code of the file.
vi.mock('#platform/social_sign_in.ts', async (load) => ({
  ...(await load<object>()),
  // Read at the moment of asking, so a test may set the answer after the mock is in place.
  askProvider: async () => provider.answer,
}));

const app = appForTests();

const messagesTo = (address: string) => app.backend.outbox.messages(address);
/** The newest, once there are so many. */
const codeSentTo = async (address: string, count = 1): Promise<string> => {
  // The count is that of all messages to this address so far, not of new ones: after one resend it
  // has to be 2. Waiting for the exact number also shows up a message too many.
  await expect.poll(() => messagesTo(address)).toHaveLength(count);
  return messagesTo(address)[0]?.code ?? '';
};
/**
 * Reads the stored row itself, so it tells what was saved and not what a page shows.
 */
const accountOf = (email: string) => app.backend.store.first(members, 'email = ?', email);

async function fillIn(fields: Readonly<Record<string, string>>): Promise<void> {
  for (const [label, words] of Object.entries(fields)) await type(label, words);
}

/**
 * A button that can't be used yet has a ✗ on the line above its label in the text of the page.
 */
const waits = (button: string): boolean => text().includes(`✗\n${button}`);

/** Digit by digit, as a member does. */
async function typeCode(code: string): Promise<void> {
  // Two digits must stay in the field and not be sent. The second call gives the whole code, not
  // the rest of it.
  await type('Verification code', code.slice(0, 2));
  expect(valueOf('Verification code')).toBe(code.slice(0, 2));
  await type('Verification code', code);
}

/** One that is wrong. */
const otherThan = (code: string): string =>
  code.replaceAll(/./g, (digit) => String((Number(digit) + 1) % 10));

/**
 * Starts on the page that asks for the number and ends on the one with the categories. It expects
 * the first message to that number, so it suits numbers that have had no code before.
 */
async function showNumber(number: string): Promise<void> {
  await type('MOBILE NUMBER', number);
  await press('VERIFY MOBILE NUMBER');
  const code = await codeSentTo(`+966${number}`);
  await see('One Time Password');
  // Nothing is pressed between the two texts: the confirmation makes way by itself after a while.
  await whileTimeFlies(async () => {
    await type('Verification code', code);
    await see('Your mobile number has been verified');
    await see('What categories');
  });
}

test('someone joins with their address, and shows that it and their number are theirs', async () => {
  await app.open(null, 'WelcomeScreen');
  // Closing and starting again, then choosing both types in turn, shows that the last choice is
  // the one that holds.
  await pressAll('CREATE AN ACCOUNT', 'Close', 'CREATE AN ACCOUNT', 'CORPORATE', 'PERSONAL');
  expect(['CORPORATE', 'PERSONAL'].map(isChosen)).toEqual([false, true]);
  expect(text()).toContain('to rent and lend items as an individual');
  await press('SIGN UP WITH EMAIL');
  await see('Create your Password');
  // This address already has an account, which comes up further down, once the passwords match.
  await fillIn({ 'EMAIL ADDRESS': 'faisal@zumbal.example', 'FIRST NAME': 'Huda', 'LAST NAME': 'Saleh' });
  // The cross gives up joining, not just this step. What was typed is there again, but for the password.
  await pressAll('Close', 'CREATE AN ACCOUNT', 'PERSONAL', 'SIGN UP WITH EMAIL');
  await see('Create your Password');
  expect([valueOf('FIRST NAME'), valueOf('LAST NAME')]).toEqual(['Huda', 'Saleh']);

  // The judgement follows the typing: "desert" is weak, "desert hopper" is medium.
  await type('ENTER PASSWORD', 'desert');
  await see('Password Strength Weak');
  await fillIn({ 'ENTER PASSWORD': 'desert hopper', 'CONFIRM PASSWORD': 'desert' });
  await see('Password Strength Medium');
  // The terms have not been agreed to yet. Passwords that differ don't hold the button back; they
  // are compared when it is pressed.
  expect(waits('CONTINUE')).toBe(true);
  await press('I agree with');
  // Agreeing to the terms must not tick the newsletter along with them.
  expect(['I agree with', 'Yes, keep me updated'].map(isChosen)).toEqual([true, false]);
  await press('CONTINUE');
  await see('The passwords entered don’t match');
  await type('CONFIRM PASSWORD', 'desert hopper');
  await press('CONTINUE');
  await see('This email address already has an account');
  await press('CLOSE');
  await type('EMAIL ADDRESS', 'huda@mail.example');
  // The first request fails and RETRY sends the application again without anything being typed
  // anew.
  app.failNext('Register', { status: 503 });
  await pressAll('Yes, keep me updated', 'CONTINUE', 'RETRY');

  await see('A verification code has been sent');
  const mailed = await codeSentTo('huda@mail.example');
  // The newsletter was ticked just before CONTINUE, and the address is still unproven at this
  // point.
  expect(accountOf('huda@mail.example')).toMatchObject({
    memberType: 'Individual',
    socialType: 'Email',
    firstName: 'Huda',
    promotionalEmails: true,
    emailVerified: false,
  });
  // There is no way round it.
  systemBack();
  await typeCode(otherThan(mailed));
  await see('This code is wrong');
  await press('CLOSE');
  // The wrong code is cleared away, so the next one can be typed from the start.
  await expect.poll(() => valueOf('Verification code')).toBe('');
  // The failed resend brings no mail. Only the one after RETRY does, which is why two are
  // expected.
  app.failNext('EmailVerificationCode', { status: 503 });
  await pressAll('Resend Now', 'RETRY');
  await type('Verification code', await codeSentTo('huda@mail.example', 2));
  await see('We still need your mobile number');
  systemBack();
  // Going back does nothing here either: the number is still owed.
  expect(currentRouteName()).toBe('MobileNumberScreen');
  await showNumber('512345678');
  // The pages of joining are gone from the stack, so going back from the questions can't lead into
  // them.
  expect(openRoutes().map(({ name }) => name)).toEqual(['MainShell', 'RegistrationTailorScreen']);
  expect(accountOf('huda@mail.example')).toMatchObject({
    emailVerified: true,
    mobileVerified: true,
    mobileCode: '+966',
    mobileCodeIso: 'SA',
    mobileNumber: '512345678',
  });
  // The next visitor finds nothing of it.
  expect(JSON.stringify([...keptPrivately])).not.toMatch(/Huda|512345678/);
});

test('a new member says what they like, and who they are', async () => {
  const mobile = '+966512345678';
  // The step that proves a number is skipped in this test, so its proof is written into the table
  // by hand.
  app.backend.store.insert(provenMobiles, { id: 'proof', memberId: 'member-layan', mobile });
  await app.open('layan', 'RegistrationTailorScreen', {
    countryCode: '+966',
    mobile: '512345678',
    isoCode: 'SA',
  });
  await pressAll('Camping', 'NEXT');
  await see('Tell us more about you');
  await pressAll('Choose your Country', 'Lebanon');
  // The chosen country stands in its field, and the question after it is there to be answered.
  await see('Lebanon When is your birthday?');
  const birthday = 'When is your birthday?';
  // A date that was picked but cancelled must not reach the form.
  await pressAll(birthday, '14 January 1980', 'CANCEL');
  await expect.poll(() => valueOf(birthday)).toBe('');
  // Opened once more after OK, the calendar has to begin at the chosen day and not in the current
  // year.
  await pressAll(birthday, '14 January 1980', 'OK', birthday);
  expect(await see('14 January 1980')).not.toContain(String(marketTime().today.year));
  // The second choice replaces the first, so the 15th is stored.
  await pressAll('15 January 1980', 'OK', 'Married', 'Female', 'FINISH');
  await see('Tabs');
  // Finishing leaves the tabs alone on the stack, with nothing to go back to.
  expect(openRoutes()).toHaveLength(1);
  expect(accountOf('layan@zumbal.example')).toMatchObject({
    favoriteCategories: ['camping'],
    nationality: 'Lebanon',
    nationalityCode: 'LB',
    birthDate: '1980-01-15',
    maritalStatus: 'Married',
    gender: 'Female',
  });
});

test('a company joins with an account at a provider, and isn’t asked who it is', async () => {
  // Set before the page is opened, as it is read when the button of the provider is pressed.
  provider.answer = {
    account: {
      userId: 'id-of-badr',
      email: 'badr@mail.example',
      firstName: 'Badr',
      lastName: 'Al Enezi',
      photoAddress: null,
    },
  };
  await app.open(null, 'AccountTypeScreen');
  await press('CORPORATE');
  expect(text()).toContain('Create a corporate account to benefit from');
  await press('SIGN UP WITH GOOGLE');
  await see('COMPANY NAME');
  expect([valueOf('EMAIL ADDRESS'), valueOf('FIRST NAME'), valueOf('LAST NAME')]).toEqual([
    'badr@mail.example',
    'Badr',
    'Al Enezi',
  ]);
  // The provider vouches for the address and for the person, so there is neither a password to
  // choose nor a code to type.
  expect(text()).toContain('[Verified]');
  expect(text()).not.toContain('PASSWORD');
  await press('I agree with');
  await type('COMPANY NAME', 'Northern Tents');
  // A company needs its licence number as well as its name before it can go on.
  expect(waits('CONTINUE')).toBe(true);
  await type('LICENSE NUMBER', '30012');
  await press('CONTINUE');
  // The address counts as verified from the start, so the page for its code is left out.
  await see('We still need your mobile number');
  expect(accountOf('badr@mail.example')).toMatchObject({
    memberType: 'Corporate',
    socialType: 'Google',
    corporateName: 'Northern Tents',
    vatNumber: '30012',
    emailVerified: true,
    promotionalEmails: false,
  });
  await showNumber('598765432');
  // The categories are the last step for a company: FINISH stands where a person would have NEXT.
  expect(text()).not.toContain('Where are you from?');
  // Pressing Camping twice takes it back, so Photography alone is left to save.
  await pressAll('Camping', 'Photography', 'Camping');
  // The choice has to survive the failed saving, as RETRY sends it without another press.
  app.failNext('SavePreferredCategories', { status: 503 });
  await pressAll('FINISH', 'RETRY');
  await see('Tabs');
  expect(accountOf('badr@mail.example')?.favoriteCategories).toEqual(['photography']);
});

test('the link of an invitation fills in what it knows, and only the password is left to choose', async () => {
  // These are the values a link would carry. The form shows them at once, in fields that can still
  // be changed.
  const codes = {
    email: 'tents@mail.example',
    firstname: 'Badr',
    lastname: 'Al Enezi',
    corporatename: 'Northern Tents',
    vatnumber: '30012',
    verificationcode: '7',
  };
  await app.open(null, 'CreateAccountScreen', {
    memberType: 'corporate',
    socialType: 'email',
    codes: VerificationCodes.of(codes),
  });
  expect(valueOf('EMAIL ADDRESS')).toBe('tents@mail.example');
  expect([valueOf('COMPANY NAME'), valueOf('LICENSE NUMBER')]).toEqual(['Northern Tents', '30012']);
  // Names the field that has the cursor by its placeholder.
  const askedNext = () => (document.activeElement as HTMLInputElement).placeholder;
  // The cursor starts in the password, the first field the link has left empty.
  await expect.poll(askedNext).toBe('Password');
  // Enter goes to the next field in order, even when that one is filled already: from the address
  // it leads to the company name, which the link has given.
  for (const [field, next] of [
    ['EMAIL ADDRESS', 'Enter Company Name'],
    ['LICENSE NUMBER', 'Enter First Name'],
    ['LAST NAME', 'Password'],
  ] as const) {
    await pressEnter(field);
    await expect.poll(askedNext).toBe(next);
  }
  // The words are on the page more than once, so it has to be said which of them is pressed.
  await press('terms & conditions', { which: 2 });
  await see('Terms & Conditions');
});

/**
 * Stands in for a form that was filled in. It has no phone, so the number that is stored in the
 * end must come from the pages.
 */
const application: Application = {
  memberType: 'individual',
  socialType: 'email',
  email: 'sara@mail.example',
  firstName: 'Sara',
  lastName: 'Saleh',
  password: 'desert hopper',
  companyName: '',
  licenceNumber: '',
  wantsNewsletter: false,
  photoAddress: '',
};

test('who shows their number before they join has an account once its code is right', async () => {
  await app.open(null, 'MobileNumberScreen');
  expect(text()).toContain('Add Mobile Number');
  // The code page sends this application once the number is proven, so it has to be there before
  // the code is typed.
  registrationData.publish(application);
  await type('MOBILE NUMBER', '533333333');
  app.failNext('SendOTP', { status: 503 });
  await pressAll('VERIFY MOBILE NUMBER', 'RETRY');
  await codeSentTo('+966533333333');
  await see('One Time Password');
  // The second message makes the first code old, so the newest is used from here on.
  await press('Resend Now');
  const code = await codeSentTo('+966533333333', 2);
  await typeCode(otherThan(code));
  await see('This code is wrong');
  await press('CLOSE');
  await expect.poll(() => valueOf('Verification code')).toBe('');
  // The code is right this time and joining is what gets refused. The same code is typed again
  // afterwards and must still do, without a new message.
  app.failNext('Register', { refusal: 'Not today' });
  await type('Verification code', code);
  await see('Not today');
  await press('CLOSE');
  await type('Verification code', code);
  await see('Congratulations!');
  await press('CONTINUE');
  await see('What categories');
  expect(accountOf('sara@mail.example')).toMatchObject({ mobileNumber: '533333333', mobileVerified: true });
  // Nobody has to answer.
  await press('SKIP');
  await see('Tabs');
});

/**
 * The app takes this event for coming back to the front, and a page that waits for a proof then
 * asks for the member's record again.
 */
const backInApp = () => document.dispatchEvent(new Event('visibilitychange'));
/**
 * Changes the row behind the app's back, as another phone would. The open page learns of it when
 * it next asks.
 */
const change = (who: string, changes: object) => app.backend.store.update(members, `member-${who}`, changes);

test('who shows their address and number on another phone finds this one at the tabs', async () => {
  // Both proofs are owed at first, so the test has to pass through both pages.
  change('layan', { emailVerified: false, mobileVerified: false });
  await app.open('layan', 'EmailVerificationScreen');
  expect(text()).toContain('layan@zumbal.example');
  change('layan', { emailVerified: true });
  // No code is typed on this phone: the changed record alone moves the page on.
  backInApp();
  await see('We still need your mobile number');
  await type('MOBILE NUMBER', '512345678');
  app.failNext('SendOTP', { status: 503 });
  await pressAll('VERIFY MOBILE NUMBER', 'RETRY');
  await see('One Time Password');
  // The page for the code of the number waits in the same way, for the other mark of the record.
  change('layan', { mobileVerified: true });
  backInApp();
  await see('Tabs');
});

test('a member who owes only one of the two is among the tabs after that', async () => {
  // The number is proven already, so the page for it must not turn up after the address.
  change('layan', { emailVerified: false, mobileVerified: true });
  await app.open('layan', 'EmailVerificationScreen');
  await type('Verification code', await codeSentTo('layan@zumbal.example'));
  await see('Tabs');

  // Now the other way round: the address stays proven from the first half and the number is owed.
  change('layan', { mobileVerified: false });
  await app.open('layan', 'MobileNumberScreen', { isVerify: true });
  await type('MOBILE NUMBER', '512345678');
  await press('VERIFY MOBILE NUMBER');
  const code = await codeSentTo('+966512345678');
  await see('One Time Password');
  // The code is accepted, but the number can't be saved. The field is emptied, and typing the same
  // code again has to finish the job.
  app.failNext('UpdatePersonalInfo', { refusal: 'Not today' });
  await type('Verification code', code);
  await see('Not today');
  await press('CLOSE');
  await expect.poll(() => valueOf('Verification code')).toBe('');
  await whileTimeFlies(async () => {
    await type('Verification code', code);
    await see('Tabs');
  });
});

test('a member takes a new number, also when it can’t be saved at once', async () => {
  // The record starts without a dial code and country, so the ones found at the end were saved
  // together with the new number.
  change('noura', { mobileCode: null, mobileCodeIso: null });
  await app.open('noura', 'EditMobilePage');
  await type('NEW MOBILE NUMBER', '555555555');
  await press('VERIFY MOBILE NUMBER');
  await see('One Time Password');
  // The failed resend sends nothing. With the first message and the one after RETRY there are two.
  app.failNext('SendOTP', { status: 503 });
  await pressAll('Resend Now', 'RETRY');
  const code = await codeSentTo('+966555555555', 2);
  // Some back ends refuse a wrong code as if the sign-in had ended.
  const body = { status: 401, message: 'This code is wrong.' };
  // The answer has to be shown as a wrong code, and the member has to stay signed in and on this
  // page.
  app.failNext('VerifyOTP', { status: 401, body });
  await typeCode(otherThan(code));
  await see('This code is wrong');
  await press('CLOSE');
  await expect.poll(() => valueOf('Verification code')).toBe('');
  // The code has done its part when the saving fails. RETRY goes on without the code being typed
  // again.
  app.failNext('UpdatePersonalInfo', { status: 503 });
  await whileTimeFlies(async () => {
    await type('Verification code', code);
    await press('RETRY');
    await see('Tabs');
  });
  expect(accountOf('noura@zumbal.example')).toMatchObject({
    mobileCode: '+966',
    mobileCodeIso: 'SA',
    mobileNumber: '555555555',
  });
});
