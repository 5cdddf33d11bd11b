/*
 * Browser journeys take people into the app and out of it: by password, by a mailed link, from a
 * prompt shown to a guest and through an account at a provider. The first two run once per
 * language, the others in English. The back end is told in advance which request is to fail next,
 * so such a call has to stand before the step that sends the request. Success is mostly read from
 * the tab bar, which shows that the app itself is open. The texts to look for come from one table,
 * and one helper fills in the sign-in form.
 */
import type { Locator, Page } from '@playwright/test';

import { demoPassword } from '../local_backend/market/people.ts';
import { compose } from './support/composed_word.ts';
import { holdNext } from './support/held_request.ts';
import { expect, test } from './support/journey.ts';
import { button, deviceEvent, openApp, opened, settled, signIn } from './support/open_app.ts';
import { toldEvents } from './support/told_events.ts';

/** The texts of the sign-in page by which a member finds their way. */
const words = {
  en: {
    welcome: 'HAVE AN ACCOUNT? SIGN IN',
    email: 'EMAIL ADDRESS*',
    password: 'PASSWORD*',
    signIn: 'SIGN IN',
    show: 'Show password',
    refused: 'The email address or the password is wrong.',
    retry: 'RETRY',
    close: 'CLOSE',
    forgot: 'FORGOT PASSWORD?',
    send: 'SEND',
    linkSent: 'Please check your email',
    unknown: "The email you have provided doesn't exist.",
    ofProvider: 'You signed up using Google.',
    resend: 'Resend email',
    openMail: 'OPEN EMAIL APP',
    newPassword: 'NEW PASSWORD*',
    confirmation: 'CONFIRM NEW PASSWORD*',
    goHome: 'GO TO HOME PAGE',
    spentCode: 'This code has been used already.',
  },
  ar: {
    welcome: 'هل لديك حساب؟ سجل دخول',
    email: 'البريد الإلكتروني*',
    password: 'كلمة المرور*',
    signIn: 'تسجيل دخول',
    show: 'إظهار كلمة المرور',
    refused: 'البريد الإلكتروني أو كلمة المرور غير صحيحة.',
    retry: 'اعادة المحاولة',
    close: 'إغلاق',
    forgot: 'هل نسيت كلمة المرور؟',
    send: 'أرسل',
    linkSent: 'من فضلك تفقد بريدك الالكتروني',
    unknown: 'البريد الالكتروني غير مسجل',
    ofProvider: 'لقد قمت بالتسجيل من خلال Google.',
    resend: 'إعادة إرسال',
    openMail: 'فتح تطبيق البريد الإلكتروني',
    newPassword: 'كلمة مرور جديدة*',
    confirmation: 'تأكيد كلمة المرور الجديدة*',
    goHome: 'العودة الى الصفحة الرئيسية',
    spentCode: 'تم استخدام هذا الرمز سابقاً.',
  },
};
type Language = keyof typeof words;
/**
 * The tests are made from this list, so a language added to the texts gets none until it stands
 * here too.
 */
const languages: Language[] = ['en', 'ar'];

/**
 * Returns once the button is tapped, without waiting for an answer. A caller that needs the answer
 * starts listening before the call, as the journeys with GetUserInfo do.
 */
async function fillIn(page: Page, email: string, password: string, language: Language = 'en'): Promise<void> {
  await compose(page.getByLabel(words[language].email), email);
  await page.getByLabel(words[language].password, { exact: true }).fill(password);
  await button(page, words[language].signIn).click();
}

/**
 * Stands for being inside the app: the journeys wait for it after signing in.
 */
const tabs = (page: Page): Locator => page.getByRole('navigation');

for (const language of languages) {
  const text = words[language];
  const preferences = { ...settled, lanCode: language };

  test(`a wrong password keeps what was typed, the right one opens the tabs (${language})`, async ({
    page,
    backend,
  }) => {
    // No token is given, so the app opens for a guest.
    await openApp(page, { preferences });
    await button(page, text.welcome).click();
    // Phones add a blank after an address that they propose.
    await fillIn(page, 'faisal@zumbal.example ', 'Tovark2025', language);
    await expect(page.getByRole('dialog')).toContainText(text.refused);
    await page.getByRole('dialog').getByRole('button', { name: text.close }).click();
    // The address was typed with a blank at its end and is kept without it, while the password
    // below stays as typed.
    await expect(page.getByLabel(text.email)).toHaveValue('faisal@zumbal.example');
    const password = page.getByLabel(text.password, { exact: true });
    await expect(password).toHaveValue('Tovark2025');
    await button(page, text.show).click();
    await expect(password).toHaveAttribute('type', 'text');
    await password.fill(demoPassword);
    // The right password meets a failing server first, which must lead to a retry and not to a
    // refusal.
    await backend.failNext({ path: 'api/Account/Login', status: 503 });
    await password.press('Enter');
    // It sends again by itself.
    await button(page, text.retry).click();
    await expect(tabs(page)).toBeVisible();
    // Neither the refused attempt nor the failed one is told as a login. The events may arrive a
    // little later than the tabs, hence the polling.
    await expect.poll(() => toldEvents(backend)).toEqual(['Application Opened', 'Login Completed']);
  });

  test(`a mailed link leads to a new password, and into the app (${language})`, async ({ page, backend }) => {
    // Someone whom no other journey signs in as.
    const [email, newPassword] = ['abdulrahman@zumbal.example', 'Pocket of sand'];
    await openApp(page, { preferences, device: { mailApps: ['Gmail', 'Outlook'] } });
    await button(page, text.welcome).click();
    await button(page, text.forgot).click();
    const address = page.locator('[data-page=ForgotPasswordScreen]').getByLabel(text.email);
    await address.fill('nobody@mail.example');
    await button(page, text.send).click();
    await expect(page.getByRole('dialog')).toContainText(text.unknown);
    // No name is given, so this also demands that the dialog has a single button: a click on
    // several matches is an error.
    await page.getByRole('dialog').getByRole('button').click();
    // Who joined with an account at a provider has no password to forget.
    await address.fill('maha@zumbal.example');
    await button(page, text.send).click();
    await expect(page.getByRole('dialog')).toContainText(text.ofProvider);
    await page.getByRole('dialog').getByRole('button').click();
    await address.fill(email);
    await backend.failNext({ path: 'api/Account/ForgotPassword', status: 503 });
    await button(page, text.send).click();
    await button(page, text.retry).click();
    await expect(page.getByRole('dialog')).toContainText(text.linkSent);
    // Reads the outbox anew at each call, and just for the one address, so the others typed into
    // the form don't count.
    const mails = () => backend.read<{ link: string }[]>(`/outbox.json?to=${email}`);
    await button(page, text.resend).click();
    // The first SEND failed and left no mail. The retry made one and the resend another, which
    // gives two.
    await expect.poll(async () => (await mails()).length).toBe(2);
    await expect(page.getByRole('dialog')).toContainText(text.linkSent);
    await page.getByRole('dialog').getByRole('button', { name: text.openMail }).click();
    await button(page, 'Outlook').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // A corrected address gets a link of its own.
    await expect(button(page, text.openMail)).toBeVisible();
    await address.fill('reem@zumbal.example');
    // While the address was the one already written to, the button to open the mail app was
    // offered. Changing the field is enough to bring SEND back.
    await expect(button(page, text.send)).toBeVisible();

    const [mail] = await mails();
    // With the app still open in one language, after a cold start in the other.
    if (language === 'en') await deviceEvent(page, 'link', mail?.link ?? '');
    else await page.goto(mail?.link ?? '');
    // In English the label of the new password is contained in that of its confirmation, so both
    // need `exact` to find one field.
    const confirmation = page.getByLabel(text.confirmation, { exact: true });
    for (const field of [page.getByLabel(text.newPassword, { exact: true }), confirmation])
      await field.fill('short');
    // Both fields hold the same text here, so it is the password itself that keeps the button
    // disabled. Further down, a long enough one is held back because the two differ.
    await expect(button(page, text.send)).toBeDisabled();
    await page.getByLabel(text.newPassword, { exact: true }).fill(newPassword);
    await confirmation.fill('Pocket of salt');
    await expect(button(page, text.send)).toBeDisabled();
    await confirmation.fill(newPassword);
    await button(page, text.send).click();
    await button(page, text.goHome).click();
    // Nobody has typed the new password into the sign-in form: setting it has signed the member
    // in.
    await expect(tabs(page)).toBeVisible();

    // The back end decides about the code, not the phone.
    await deviceEvent(page, 'link', mail?.link ?? '');
    await page.getByLabel(text.newPassword, { exact: true }).fill('Pocket of salt');
    await confirmation.fill('Pocket of salt');
    await button(page, text.send).click();
    // The two passwords match and are long enough, so the form lets them through and the refusal
    // comes as an answer.
    await expect(page.getByRole('dialog')).toContainText(text.spentCode);
    await page.getByRole('dialog').getByRole('button', { name: text.close }).click();

    // A new password ends all sign-ins, this one too. It is over before anybody could be sent away from the good news.
    await backend.send('/api/Account/ForgotPassword', { email });
    // The outbox is read again, and its first mail has to be the one just sent, since the code of
    // the earlier link is spent.
    await deviceEvent(page, 'link', (await mails())[0]?.link ?? '');
    const form = opened(page, 'ResetPasswordScreen');
    await form.getByLabel(text.newPassword, { exact: true }).fill(demoPassword);
    await form.getByLabel(text.confirmation, { exact: true }).fill(demoPassword);
    await form.getByRole('button', { name: text.send, exact: true }).click();
    // The tabs have to be gone while the good news still stands. Checked after the next tap, this
    // would say nothing, as that tap opens them again.
    await expect(page.locator('[data-page="MainShell"]')).toHaveCount(0);
    await button(page, text.goHome).click();
    await expect(tabs(page)).toBeVisible();
  });
}

test('a guest who signs in from a prompt goes on where they were', async ({ page }) => {
  // Has to be in place before the app opens, as it catches the next request for this script and
  // holds it until `letArrive` is called.
  const letArrive = await holdNext(page, 'MainShell-*.js');
  await openApp(page, { preferences: settled });
  await button(page, 'EXPLORE THE APP').click();
  // On a slow line the tap shows that it has arrived.
  await expect(opened(page, 'MainShell').getByText('Loading')).toBeVisible();
  letArrive();
  // The guest leaves a trace to come back to: a tab of the app and, inside it, a second one that
  // isn't preselected. The tap on Post then brings up the prompt.
  await tabs(page).getByRole('button', { name: 'My Rentals' }).click();
  await page.getByRole('tab', { name: "I'm Lending" }).click();
  await tabs(page).getByRole('button', { name: 'Post' }).click();
  await button(page, words.en.signIn).click();
  const memberLoaded = page.waitForResponse(/GetUserInfo/);
  await fillIn(page, 'faisal@zumbal.example', demoPassword);
  await memberLoaded;
  // My Rentals is current, not Post: the prompt interrupted the guest there, and signing in
  // neither resets the tabs nor opens what was tapped. The same tap on Post works afterwards.
  await expect(tabs(page).getByRole('button', { name: 'My Rentals' })).toHaveAttribute(
    'aria-current',
    'page',
  );
  await expect(page.getByRole('tab', { name: "I'm Lending" })).toHaveAttribute('aria-selected', 'true');
  await tabs(page).getByRole('button', { name: 'Post' }).click();
  await expect(opened(page, 'AddItemCategoryStep')).toBeVisible();
});

test('an item that a guest has opened turns out to be a favourite once they have signed in', async ({
  page,
  backend,
}) => {
  // An item that home doesn't show, so that only the member's lists tell of it.
  const favourite = 'hiking-set';
  // The item is put into a collection of the member before the app opens. The token serves this
  // one call and isn't handed to the app, which therefore starts with a guest.
  await page.request.post('/api/Account/AddItemsToCollection', {
    headers: { token: await signIn(page) },
    data: { collectionId: 'collection-desert', productIds: [favourite] },
  });
  // What is still on its way for the guest is asked for again, for the member.
  await backend.failNext({ path: 'api/Product/GetReviews', silent: true });
  await openApp(page, { preferences: settled, path: `/productdetails?productid=${favourite}` });
  const item = page.locator('[data-page=ProductDetailsScreen]');
  // A guest is asked to log in here as well, and GO BACK returns to the item, where the heart can
  // still be tapped.
  await button(page, 'CHECK AVAILABILITY').click();
  await expect(page.getByRole('dialog')).toContainText('Please login to check the availability');
  await button(page, 'GO BACK').click();
  const heart = item.getByRole('button', { name: 'Favorite' });
  await heart.first().click();
  await button(page, words.en.signIn).click();
  // What belongs to the member can be fetched again when it doesn't come at once.
  await backend.failNext({ path: 'api/Product/Home', status: 503 });
  await fillIn(page, 'faisal@zumbal.example', demoPassword);
  await button(page, words.en.retry).click();
  // The item was a favourite beforehand, so the pressed heart shows that the lists of the member
  // were read. A tap carried over as a mere switch would have turned it off.
  await expect(heart.first()).toHaveAttribute('aria-pressed', 'true');
  // The request that the guest's page sent for the reviews was caught by the first failNext, so
  // the text seen here has to come from a later one.
  await item.getByRole('tab', { name: 'Reviews' }).click();
  await expect(item.getByRole('tabpanel', { name: 'reviews' })).toContainText('Top Reviews');
});

test('an account of a provider signs in who it belongs to, and nobody else', async ({ page }) => {
  await openApp(page, { preferences: settled, device: { platform: 'ios' } });
  await button(page, words.en.welcome).click();
  // The page of the provider is shown in a frame, where locators of the page itself don't reach.
  const provider = page.frameLocator('iframe');
  // Opens the provider and picks a button there, which is either an account or the way the attempt
  // ends.
  const choose = async (name: string, choice: string): Promise<void> => {
    await button(page, `SIGN IN WITH ${name}`).click();
    await provider.getByRole('button', { name: choice }).click();
  };
  // Closes the dialog as well, since the buttons beneath it are needed for the next attempt.
  const isTold = async (message: string): Promise<void> => {
    await expect(page.getByRole('dialog').filter({ hasText: message })).toBeVisible();
    await page.getByRole('dialog').getByRole('button').click();
  };

  await choose('GOOGLE', 'Cancel');
  // Whoever doesn't want to wait for the provider any longer goes back to the form.
  await button(page, 'SIGN IN WITH GOOGLE').click();
  await expect(page.locator('iframe')).toBeVisible();
  await page.goBack();
  await expect(page.locator('iframe')).toHaveCount(0);
  // The handler neither answers the request nor passes it on, so the provider never loads. It does
  // so once, and the next attempt with Google gets through.
  await page.route('**/sign-in/google?*', () => {}, { times: 1 });
  await button(page, 'SIGN IN WITH GOOGLE').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await choose('FACEBOOK', 'account-exists-with-different-credential');
  await isTold('Account exists with different credentials');
  await choose('GOOGLE', 'Without an address');
  await isTold('no email address');
  // This address belongs to an account with a password, so Google must not open it, even though
  // the address is the same.
  await choose('GOOGLE', 'faisal@zumbal.example');
  await isTold('You signed up using your email address');
  await choose('APPLE', 'reem@zumbal.example');
  await expect(tabs(page)).toBeVisible();
  const kept = await page.evaluate(() => JSON.stringify(localStorage));
  expect(kept).toContain('reem@zumbal.example');
  // She has no password here that she could change.
  await tabs(page).getByRole('button', { name: 'Account' }).click();
  await button(page, 'Account Settings').click();
  const settings = opened(page, 'AccountSettingsPage');
  // Waiting for the one button makes sure that the settings are drawn. On a page still empty, the
  // missing password entry would prove nothing.
  await expect(settings.getByRole('button', { name: 'Change Email' })).toBeVisible();
  await expect(settings).not.toContainText('Change Password');
});

test('sign-out leaves nothing for the next member but what the last one wanted remembered', async ({
  page,
  backend,
}) => {
  await openApp(page, { preferences: settled });
  // No button is tapped: the reload asks for the member, the answer 401 says that the token no
  // longer counts, and the app falls back to the welcome page. The tabs are awaited first, or the
  // reload could cut off the sign-in.
  const signOut = async (): Promise<void> => {
    await expect(tabs(page)).toBeVisible();
    await backend.failNext({ path: 'api/Account/GetUserInfo', status: 401 });
    await page.reload();
    await button(page, words.en.welcome).click();
  };

  await button(page, words.en.welcome).click();
  await page.getByText('Remember me').click();
  await fillIn(page, 'faisal@zumbal.example', demoPassword);
  await signOut();
  await expect(page.getByLabel(words.en.email)).toHaveValue('faisal@zumbal.example');
  const kept = await page.evaluate(() => JSON.stringify(localStorage));
  // Upper and lower case count here. The remembered address begins with a small letter and may
  // stay, while the name of the member, their id and any token must be gone.
  expect(kept).not.toMatch(/Faisal|member-|token/);

  // The box is still ticked from the last time, so this tap takes the tick away.
  await page.getByText('Remember me').click();
  const login = page.waitForResponse(/Login/);
  const memberLoaded = page.waitForResponse(/GetUserInfo/);
  await fillIn(page, 'noura@zumbal.example', demoPassword);
  const { data } = (await (await login).json()) as { data: { token: string } };
  // The member has to be loaded with the token that this login has just given, not with one left
  // from the member before.
  expect((await memberLoaded).request().headers()['token']).toBe(data.token);
  await signOut();
  // Without the tick, neither the new address nor the one remembered earlier is left in the field.
  await expect(page.getByLabel(words.en.email)).toHaveValue('');
});
