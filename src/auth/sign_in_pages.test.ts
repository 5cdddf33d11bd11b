/*
 * Walks through the pages for signing in and for replacing a password as a member would, by
 * pressing and typing what is on the screen and reading what appears. The app runs against the
 * local back end, whose mails, tables and next failures the tests can reach. Only what the phone
 * itself would answer is replaced: the store for passwords, the provider's dialog and the mail
 * apps. Many tests build on the state left by their own earlier steps, so the order of the steps
 * matters.
 */
import { expect, test, vi } from 'vitest';

import { findPathTarget } from '#app/links.ts';
import {
  appForTests,
  isChosen,
  press,
  pressAll,
  see,
  seeNotice,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import { readSavedPassword, rememberSignIn } from '#core/member_store.ts';
import { pushPage, replaceAllPages, systemBack } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { currentStack, openRoutes, topRoute } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { openTab } from '#home/open_tab.ts';
import { signOut } from '#member/session.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import type { ProviderAnswer } from '#platform/social_sign_in.ts';

import { demoPassword } from '../../local_backend/market/people.ts';
import { userIdAt } from '../../local_backend/outside/sign_in.ts';
import { codes, members } from '../../local_backend/tables.ts';
import { openMailAppOfChoice } from './open_mail_app.tsx';

/** As on a phone. */
vi.mock('#platform/credential_store.ts', async (load) => ({
  ...(await load<object>()),
  keepsPasswords: true,
}));

/** What the provider tells of whoever is asked, and which mail apps don't open. */
const phone = vi.hoisted(() => ({ provider: undefined as ProviderAnswer | undefined, opensMail: true }));
// Vitest moves vi.mock above the imports, so its factories can only use what vi.hoisted has made
// by then. The rest of the module stays real.
vi.mock('#platform/social_sign_in.ts', async (load) => ({
  ...(await load<object>()),
  // Read at each call, so a test can change the provider's answer at any time before it presses a
  // button.
  askProvider: async () => phone.provider,
}));
vi.mock('#platform/mail_app.ts', async (load) => ({
  ...(await load<object>()),
  openMailApp: async () => phone.opensMail,
}));

const app = appForTests();

const faisal = 'faisal@zumbal.example';

/**
 * Presses the button but doesn't wait for the outcome; each test looks for the words it expects.
 */
async function signIn(email: string, password: string): Promise<void> {
  await type('EMAIL ADDRESS', email);
  await type('PASSWORD', password);
  await press('SIGN IN');
}

test('a wrong password can be corrected, and who wants it finds the form filled in the next time', async () => {
  await app.open(null, 'SignInScreen');
  await press('SIGN IN');
  expect(text()).toContain('Please enter a password');
  // What was ticked is ticked for whoever comes back.
  await pressAll('Remember me', 'Close');
  await see('Tabs');
  // Not awaited: the test goes on as soon as the page can be seen.
  void pushPage('SignInScreen');
  await see('Please sign in');
  // The tick was kept although the page was closed before anyone had signed in.
  expect(isChosen('Remember me')).toBe(true);
  await signIn(faisal, 'Tovark2025');
  await see('The email address or the password is wrong');
  await press('CLOSE');
  await type('PASSWORD', demoPassword);
  // Now the password is right but the server fails, so RETRY has to send the same credentials
  // again without any typing.
  app.failNext('Login', { status: 503 });
  await pressAll('SIGN IN', 'RETRY');
  await see('Tabs');
  await signOut();
  await see('Have an account?'.toUpperCase());
  await press('SIGN IN');
  await see('Please sign in');
  // The saved password is read asynchronously and may appear only after the page does, hence the
  // polling. The other two fields can then be checked at once.
  await expect.poll(() => valueOf('PASSWORD')).toBe(demoPassword);
  expect([valueOf('EMAIL ADDRESS'), isChosen('Remember me')]).toEqual([faisal, true]);
  // Signing in without the tick must also forget what was saved before, which the empty fields at
  // the end prove.
  await pressAll('Remember me', 'SIGN IN');
  // The sign-in page has to be gone from the stack, not just covered by the tabs.
  await expect.poll(() => openRoutes().map(({ name }) => name)).toEqual(['MainShell']);
  await signOut();
  await press('SIGN IN');
  await see('Please sign in');
  expect([valueOf('EMAIL ADDRESS'), valueOf('PASSWORD')]).toEqual(['', '']);
});

/**
 * The id is worked out by the local back end's own function, so that the account which the
 * provider confirms is the one stored for Maha.
 */
const maha = {
  userId: userIdAt('google', { name: 'Maha Al-Ghamdi', email: 'maha@zumbal.example' }),
  email: 'maha@zumbal.example',
  firstName: 'Maha',
  lastName: 'Al-Ghamdi',
  photoAddress: null,
};

test('who has an account at a provider signs in with it', async () => {
  await app.open(null, 'SignInScreen');
  phone.provider = { account: maha };
  await press('SIGN IN WITH GOOGLE');
  await see('Tabs');
  await app.open(null, 'SignInScreen');
  // The provider's answer is still Maha's account, which belongs to Google. Coming by way of
  // Facebook, she must be told which provider to use.
  await press('SIGN IN WITH FACEBOOK');
  await see('Google');
});

// The problem "cancelled" has no row, because confirmAccount stays silent about it. The last row
// is an account that was confirmed but lacks the address needed to sign in.
test.each<[ProviderAnswer, string]>([
  [{ problem: 'otherCredentials' }, 'Account exists with different credentials'],
  [{ problem: 'invalidCredentials' }, 'Invalid credentials'],
  [{ problem: 'noConnection' }, 'internet'],
  [{ problem: 'failed' }, 'Unexpected error'],
  [{ problem: 'unavailable' }, 'Please use your email address'],
  [{ account: { ...maha, email: null } }, 'has no email address'],
])('a provider that answers with %j leaves nobody without a word', async (answer, told) => {
  phone.provider = answer;
  await app.open(null, 'SignInScreen');
  await press('SIGN IN WITH GOOGLE');
  await see(told);
  await press('CLOSE');
  expect(text()).toContain('Please sign in');
});

const mailsTo = (email: string) => app.backend.outbox.messages(email);

test('a forgotten password: a mail, a new one, and the member is in', async () => {
  await rememberSignIn({ email: faisal, password: demoPassword });
  await app.open(null, 'SignInScreen');
  await press('FORGOT PASSWORD?');
  expect(await see('No worries!')).toContain('Forgot Password?');
  // Types an address and sends it. Later steps that keep the address press SEND alone.
  const send = async (email: string): Promise<void> => {
    await type('EMAIL ADDRESS', email);
    await press('SEND');
  };
  await send('nobody');
  await see('Please enter a valid email address');
  // The address is well formed but unknown, so this time the back end refuses it and not the form.
  await send('nobody@mail.example');
  await see("The email you have provided doesn't exist.");
  await press('ENTER ANOTHER EMAIL');
  await send('maha@zumbal.example');
  await see('You signed up using Google.');
  await press('GO BACK');
  // Changes the provider behind the address that is still in the field, to one that has no button
  // here. The same SEND now leads to the words of withoutProvider.
  app.backend.store.update(members, 'member-maha', { socialType: 'Apple' });
  await press('SEND');
  await see('Please sign in on the phone on which you joined, or contact our support.');
  await press('GO BACK');
  // Some back ends tell it with a status of success.
  app.failNext('CheckEmail', { body: { status: 200, data: { accountType: 'Apple' } } });
  await press('SEND');
  await see('Please sign in on the phone on which you joined, or contact our support.');
  await press('GO BACK');
  // Here the check of the address fails and not the mailing, so RETRY has to repeat the check and
  // then go on to ForgotPassword.
  app.failNext('CheckEmail', { status: 503 });
  await send(faisal);
  await see('Network Error');
  await app.pressInVain('ForgotPassword', 'RETRY');
  await press('SEND');
  expect(await see('Please check your email')).toContain('Reset Password');
  // One mail in all: none of the failed attempts before has sent anything.
  expect(mailsTo(faisal)).toHaveLength(1);
  app.failNext('ForgotPassword', { status: 503 });
  // The retry happens inside requestResetLink. Afterwards leadToMail shows its sheet again, which
  // is why "Resend email" can be pressed once more for the third mail.
  await pressAll('Resend email', 'RETRY');
  await expect.poll(() => mailsTo(faisal)).toHaveLength(2);
  await press('Resend email');
  await expect.poll(() => mailsTo(faisal)).toHaveLength(3);

  deviceAnswers.mailApps = ['Gmail', 'Outlook'];
  await pressAll('OPEN EMAIL APP', 'Outlook');
  // For the address that just got its link the page offers the mail app; typing another address
  // brings SEND back.
  await see('OPEN EMAIL APP');
  await type('EMAIL ADDRESS', 'noura@zumbal.example');
  expect(text()).toContain('SEND');
});

// The columns are the apps that are found, whether the chosen one opens, and how many notices
// follow. With no known app there is a notice even though opening would have worked.
test.each([
  ['one mail app', ['Gmail'], true, 0],
  ['several, of which the chosen one opens', ['Gmail', 'Outlook'], true, 0],
  ['several, of which the chosen one is broken', ['Gmail', 'Outlook'], false, 1],
  ['none that anybody knows', [], true, 1],
])('with %s on the phone', async (_which, apps, opens, notices) => {
  await app.open(null, 'ForgotPasswordScreen');
  deviceAnswers.mailApps = apps;
  phone.opensMail = opens;
  // Not awaited yet: with several apps the promise waits for the choice that is pressed on the
  // next line.
  const asked = openMailAppOfChoice();
  if (apps.length > 1) await press('Outlook');
  await asked;
  expect(currentStack().bars).toHaveLength(notices);
  if (notices) await seeNotice('Please check your email');
});

/**
 * Asks the back end for the mail directly, without the page for it, and opens the link the way the
 * app handles one from outside. It ends once the page for the new password is showing.
 */
async function openMailedLink(): Promise<void> {
  await callBackend('forgotPassword', { body: { email: faisal } });
  const link = new URL(mailsTo(faisal)[0]?.link ?? '');
  findPathTarget(link)?.open(link);
  await see('A strong password');
}

/**
 * Fills in both fields but doesn't send, so a test can still change one of them.
 */
async function chooseNewPassword(password: string): Promise<void> {
  await type('NEW PASSWORD', password);
  await type('CONFIRM NEW PASSWORD', password);
}

test('the mailed link leads to a new password, which is the remembered one from then on', async () => {
  await rememberSignIn({ email: faisal, password: demoPassword });
  await app.open(null, 'ProductDetailsScreen', { productId: 'hiking-set' });
  // Leaves the home tab, so that the check of the index at the end shows that the button really
  // led there.
  openTab(tabIndex.account);
  await openMailedLink();
  expect(text()).toContain(faisal);
  await chooseNewPassword('short');
  // A cross right before SEND means that a rule isn't met. It appears for a password that is too
  // short and, further down, for two that differ by one letter.
  expect(text()).toContain('✗\nSEND');
  await chooseNewPassword('desert hopper');
  await type('CONFIRM NEW PASSWORD', 'desert hoppers');
  expect(text()).toContain('✗\nSEND');
  await type('CONFIRM NEW PASSWORD', 'desert hopper');
  await app.pressInVain('ResetPassword', 'SEND');
  app.failNext('ResetPassword', { status: 503 });
  await pressAll('SEND', 'RETRY');
  await see('Successfully Changed User Password');
  // The new password is saved as soon as the reset is done, before anyone has signed in with it.
  expect(await readSavedPassword()).toBe('desert hopper');
  // The button signs in with the new password, so this can fail as well; the page must then stay
  // and let it be pressed again.
  await app.pressInVain('Login', 'GO TO HOME PAGE');
  await press('GO TO HOME PAGE');
  await see('Tabs');
  expect(mainTabsController.state.index).toBe(tabIndex.home);
  expect(currentMemberId.value).toBe('member-faisal');
});

function letLinkExpire(): void {
  const { store } = app.backend;
  const sent = store.first(codes, `purpose = 'password'`);
  // The start of 1970 is long past, so the code has expired whatever the time of the test.
  store.update(codes, sent?.id ?? '', { expiresAt: new Date(0).toISOString() });
}

test.each<[string, () => unknown, string]>([
  ['comes too late', letLinkExpire, 'This code has expired. Please request a new one.'],
  [
    'opens the older of two mails',
    () => callBackend('forgotPassword', { body: { email: faisal } }),
    'There is a newer mail with another link.',
  ],
])('who %s has another link sent from there', async (_what, happen, words) => {
  await app.open(null, 'MainShell');
  await openMailedLink();
  // Happens while the page is already open, so the link turns bad only after it was followed and
  // the page learns of it on SEND.
  await happen();
  // Counted after the event, because in the second case that event sends a mail of its own.
  const before = mailsTo(faisal).length;
  await chooseNewPassword('desert hopper');
  await press('SEND');
  await see(words);
  await press('SEND A NEW LINK');
  await see('Please check your email');
  expect(mailsTo(faisal)).toHaveLength(before + 1);
});

test.each([
  ['that lies below', true, 'Tabs'],
  ['of a new start', false, 'CREATE AN ACCOUNT'],
])(
  'who chooses a new password and doesn’t sign in with it finds the page %s',
  async (_which, isAbove, next) => {
    await app.open(null, 'MainShell');
    await openMailedLink();
    // Puts the page alone on the stack, as when the link itself started the app. There is then no
    // page below to go back to.
    if (!isAbove) {
      // The new page needs the same arguments, since they carry what the link brought along.
      const given = topRoute()?.arguments as PageArguments<'ResetPasswordScreen'>;
      replaceAllPages('ResetPasswordScreen', given);
    }
    // Two pages when it lies above the tabs, one after the replacement. The step back at the end
    // depends on this.
    await expect.poll(openRoutes).toHaveLength(isAbove ? 2 : 1);
    await chooseNewPassword('desert hopper');
    await press('SEND');
    await see('Successfully Changed User Password');
    systemBack();
    await see(next);
  },
);

test('who is signed in while they choose a new password is signed out by it, and may leave it at that', async () => {
  await app.open('faisal', 'MainShell');
  // It couldn't be had at the start.
  currentMember.publish(null);
  await openMailedLink();
  await chooseNewPassword('desert hopper');
  await press('SEND');
  await see('Successfully Changed User Password');
  expect(isSignedIn()).toBe(false);
  // Going back instead of signing in has to lead to the start for guests, as the old session is
  // over.
  systemBack();
  await see('CREATE AN ACCOUNT');
});

test('whoever is writing something finds it again after they have chosen a new password', async () => {
  await app.open('faisal', 'EditBiographyPage');
  await type('Describe yourself', 'I go camping');
  await openMailedLink();
  await chooseNewPassword('desert hopper');
  await pressAll('SEND', 'GO TO HOME PAGE');
  // Waits until the new sign-in has also brought the member's details, since the draft belongs to
  // that member.
  await expect.poll(() => currentMember.value?.email).toBe(faisal);
  // Opens the page afresh, so the text can only come from the saved draft.
  void pushPage('EditBiographyPage');
  await expect.poll(() => valueOf('Describe yourself')).toBe('I go camping');
});

test('another member’s mailed link takes nobody’s place, nor their listing, unasked', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  // The link is for someone else while Noura is signed in with an unfinished listing. Answering NO
  // must leave both as they are.
  const link = new URL('https://zumbal.example/verifyemail?email=huda@mail.example&verificationcode=7');
  findPathTarget(link)?.open(link);
  await type('FIRST NAME', 'Huda');
  await type('LAST NAME', 'Amri');
  await type('ENTER PASSWORD', 'desert hopper');
  await type('CONFIRM PASSWORD', 'desert hopper');
  await pressAll('I agree with the', 'CONTINUE', 'NO');

  await openMailedLink();
  await chooseNewPassword('desert hopper');
  await press('SEND');
  // Setting Faisal's password would end Noura's session, so the question comes before anything is
  // changed.
  await see('Are you sure you want to logout?');
  await press('NO');
  await press('SEND');
  await press('YES');
  // After YES there is a second question, about the listing. Stepping back from it also cancels
  // everything, as the unchanged member id shows.
  await see('Save this listing first?');
  systemBack();
  expect(currentMemberId.value).toBe('member-noura');

  // The code is still good.
  await pressAll('SEND', 'YES', 'DELETE IT', 'GO TO HOME PAGE');
  await see('Tabs');
  expect(currentMemberId.value).toBe('member-faisal');
});

test('a password that is changed in the settings is the remembered one, too', async () => {
  // Something has to be remembered beforehand, as this test is about replacing it.
  await rememberSignIn({ email: faisal, password: demoPassword });
  await app.open('faisal', 'ChangePasswordPage');
  await type('CURRENT PASSWORD', demoPassword);
  await chooseNewPassword('desert hopper');
  await press('SAVE');
  await see('Tabs');
  expect(await readSavedPassword()).toBe('desert hopper');
});

test('a guest who signs in at an item is back there as a member, with their favourites', async () => {
  // The favourite is put into Faisal's collection before the app opens as a guest, so it can
  // become visible only through the sign-in.
  app.backend.callAs('faisal');
  await callBackend('addItemsToCollection', {
    body: { collectionId: 'collection-desert', productIds: ['hiking-set'] },
  });
  await app.open(null, 'ProductDetailsScreen', { productId: 'hiking-set' });
  await press('CHECK AVAILABILITY');
  await see('Please login to check the availability');
  // GO BACK leaves the question without signing in, and the button has to ask again the next time.
  await pressAll('GO BACK', 'CHECK AVAILABILITY', 'SIGN IN');
  await see('Please sign in');
  // The sign-in works but loading what follows it fails. RETRY must continue from there and still
  // lead back to the item.
  app.failNext('Home', { status: 503 });
  await signIn(faisal, demoPassword);
  await press('RETRY');
  await see('CHECK AVAILABILITY');
  // The favourites arrive after the page is shown, so the heart is polled.
  await expect.poll(() => isChosen('Favorite')).toBe(true);
});
