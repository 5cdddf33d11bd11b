/*
 * Takes two newcomers through joining, from the first screen to the place where they end up: a
 * person with an email address in English, and a company in Arabic with an Apple account. Both
 * pass through verifyMobile, which expects the page for the mobile number to be open and the
 * page's clock to be installed before the app starts. Codes are read from what the back end has
 * sent. Requests are caught on their way, to compare what was typed with what is sent.
 */
import type { Locator, Page } from '@playwright/test';

import { userIdAt } from '../local_backend/outside/sign_in.ts';
import { compose } from './support/composed_word.ts';
import { expect, test } from './support/journey.ts';
import type { OwnBackend } from './support/local_backend.ts';
import { button, openApp, opened, settled, tab } from './support/open_app.ts';
import { codeSentTo } from './support/sent_code.ts';
import { toldEvents } from './support/told_events.ts';

const tick = (page: Page, name: string): Locator => page.getByRole('checkbox', { name });

/**
 * Takes the number without its country code and adds +966 to look up the code. It serves both
 * languages, which is why it finds the first button by its type and the second by either text.
 */
async function verifyMobile(page: Page, backend: OwnBackend, number: string): Promise<void> {
  const numberPage = opened(page, 'MobileNumberScreen');
  await numberPage.getByRole('textbox').fill(number);
  await numberPage.locator('button[type=submit]').click();
  const codePage = opened(page, 'MobileOtpPage');
  const latestCode = () => codeSentTo(backend, `+966${number}`);
  const firstCode = await latestCode();
  // Two quick taps send one code: each ends the one before.
  await codePage.getByRole('button', { name: /Resend Now|إعادة الإرسال الآن/ }).dblclick({ delay: 100 });
  await expect.poll(latestCode).not.toBe(firstCode);
  // The plus has to be encoded, since a query reads a bare one as a space. Two messages are right:
  // the first code and a single new one.
  const sent = await backend.read<unknown[]>(`/outbox.json?to=${encodeURIComponent(`+966${number}`)}`);
  expect(sent).toHaveLength(2);
  // A pasted code takes the place of a digit that was typed by mistake.
  await codePage.getByRole('textbox').fill('9');
  // An event made by a script inserts no text by itself, so the digits can only come from the
  // app's own handling of the paste. It is cancelable, as a real one would be.
  await codePage.getByRole('textbox').evaluate(
    (field, code) => {
      const clipboardData = new DataTransfer();
      clipboardData.setData('text/plain', code);
      field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    },
    await latestCode(),
  );
  await expect(codePage.getByRole('status')).toBeVisible();
  // Two seconds pass at once instead of being waited for. The status is awaited first, so that the
  // code has been accepted by then.
  await page.clock.fastForward(2000);
}

test(
  'someone joins from nothing, and lands in the tabs',
  { tag: '@own-device' },
  async ({ page, backend }) => {
    // Comes before the app is opened, so that its timers run on this clock from the start.
    await page.clock.install();
    await openApp(page, { preferences: settled });
    await button(page, 'NEW TO ZUMBAL? CREATE AN ACCOUNT').click();
    await tick(page, 'PERSONAL').click();
    await button(page, 'SIGN UP WITH EMAIL').click();

    const form = opened(page, 'CreateAccountScreen');
    await form.getByLabel('EMAIL ADDRESS').fill('noura@zumbal.example');
    await form.getByLabel('FIRST NAME').fill('Huda');
    // Leaves the form half filled. The first name has to survive this and also the cross further
    // down, where joining begins anew.
    await page.goBack();
    await button(page, 'SIGN UP WITH EMAIL').click();
    for (const [link, title] of [
      ['terms & conditions', 'Terms & Conditions'],
      ['privacy policy', 'Privacy Policy'],
    ] as const) {
      await button(page, link).click();
      await expect(opened(page, 'WebContentPage').getByRole('heading', { level: 1 })).toHaveText(title);
      await page.goBack();
    }
    // The cross gives up joining, not just this step.
    await button(page, 'Close').click();
    await button(page, 'NEW TO ZUMBAL? CREATE AN ACCOUNT').click();
    await tick(page, 'PERSONAL').click();
    await button(page, 'SIGN UP WITH EMAIL').click();
    await expect(form.getByLabel('FIRST NAME')).toHaveValue('Huda');

    await form.getByLabel('FIRST NAME').press('Enter');
    await expect(form.getByLabel('LAST NAME')).toBeFocused();
    await form.getByLabel('LAST NAME').fill('Saleh');
    // The rating stands beside its label, so the parent of the label is what gets read.
    const strength = form.getByText('Password Strength').locator('..');
    // Without exact, "Confirm Password" would match as well.
    await form.getByPlaceholder('Password', { exact: true }).fill('desert');
    await expect(strength).toContainText('Weak');
    await form.getByPlaceholder('Password', { exact: true }).fill('desert hopper');
    await expect(strength).not.toContainText('Weak');
    await form.getByPlaceholder('Confirm Password').fill('desert');
    // The tick is what the button waits for. Passwords that differ don't disable it; they are
    // reported on the tap, with the focus moved to the field to correct.
    await expect(button(page, 'CONTINUE')).toBeDisabled();
    await tick(page, 'I agree with').check();
    await button(page, 'CONTINUE').click();
    await expect(form).toContainText('The passwords entered don’t match');
    await expect(form.getByPlaceholder('Confirm Password')).toBeFocused();
    await form.getByPlaceholder('Confirm Password').fill('desert hopper');
    await button(page, 'CONTINUE').click();
    // The first address belongs to somebody already. This comes out only now, after the passwords
    // agree and the form is sent.
    await expect(page.getByRole('dialog')).toContainText('already has an account');
    await button(page, 'CLOSE').click();
    await form.getByLabel('EMAIL ADDRESS').fill('huda@mail.example');
    await tick(page, 'Yes, keep me updated').check();
    // The browser sends it once more by itself.
    await backend.failNext({ path: 'api/Account/Register', dropped: true });
    const joined = page.waitForRequest('**/Register');
    await button(page, 'CONTINUE').click();
    // The keys are compared as they are sent, the spelling of recievenewsletter included.
    expect((await joined).postDataJSON()).toMatchObject({
      membertype: 'Individual',
      socialtype: 'Email',
      firstname: 'Huda',
      lastname: 'Saleh',
      recievenewsletter: true,
    });

    const emailCode = opened(page, 'EmailVerificationScreen').getByRole('textbox');
    // There is no way around it.
    await emailCode.waitFor();
    await page.goBack();
    // Arabic digits for 012345. The sixth one sends the code without a button.
    await compose(emailCode, '٠١٢٣٤٥');
    await expect(page.getByRole('dialog', { name: 'Verification Error' })).toBeVisible();
    await button(page, 'CLOSE').click();
    // What is typed then takes the place of the wrong code.
    await expect(emailCode).toHaveValue('');
    await emailCode.click();
    const firstCode = await codeSentTo(backend, 'huda@mail.example');
    await button(page, 'Resend Now').click();
    await expect.poll(() => codeSentTo(backend, 'huda@mail.example')).not.toBe(firstCode);
    // The next line types into whatever has the focus, so the field must have it back after the
    // button was tapped.
    await expect(emailCode).toBeFocused();
    await page.keyboard.type(await codeSentTo(backend, 'huda@mail.example'));
    await verifyMobile(page, backend, '512345678');

    // Photography is tapped twice and so taken back. Camping alone remains, as the saved list
    // confirms below.
    for (const tapped of ['Photography', 'Camping', 'Photography']) await tick(page, tapped).click();
    // The second tap lands on "Finish", which must not take it.
    await button(page, 'NEXT').dblclick();
    await page.goBack();
    await expect(tick(page, 'Camping')).toBeChecked();
    await button(page, 'NEXT').click();
    await button(page, 'Choose your Country').click();
    await page.getByRole('dialog').getByRole('searchbox').fill('leb');
    await button(page, 'Lebanon').click();
    const birthday = page.getByLabel('When is your birthday?');
    await birthday.click();
    // One month on and one back ends where the calendar began, in January 1980. CANCEL then has to
    // drop the day that was tapped.
    await button(page, 'Next month').click();
    await button(page, 'Previous month').click();
    await button(page, '14 January 1980').click();
    await button(page, 'CANCEL').click();
    await expect(birthday).toHaveValue('');
    await birthday.click();
    await page.getByLabel('Year').selectOption('1990');
    // Without exact, other labels that contain the word would match, too.
    await page.getByLabel('Month', { exact: true }).selectOption('March');
    await button(page, '14 March 1990').click();
    await button(page, 'OK').click();
    await tick(page, 'Married').click();
    // A second tap takes an answer back.
    for (const isChosen of [true, false]) {
      await tick(page, 'Female').click();
      await expect(tick(page, 'Female')).toBeChecked({ checked: isChosen });
    }
    // The loop ends with the answer taken back, so it is given once more for the request below.
    await tick(page, 'Female').click();
    // One tap on FINISH sends both requests, so both waits have to be in place before it.
    const saved = page.waitForRequest('**/SavePreferredCategories');
    const info = page.waitForRequest('**/UpdatePersonalInfo');
    await button(page, 'FINISH').click();
    const { categoriesList } = (await saved).postDataJSON() as { categoriesList: { id: string }[] };
    expect(categoriesList.map(({ id }) => id)).toEqual(['camping']);
    expect((await info).postDataJSON()).toMatchObject({
      birthDate: '1990-03-14 00:00:00.000',
      maritalStatus: 'Married',
      gender: 'Female',
      nationality: 'Lebanon',
      nationalityCode: 'LB',
      mobile: '512345678',
    });
    await expect(tab(page, 'Categories')).toBeVisible();
    // The steps of joining are gone, not merely covered by the tabs.
    await expect(opened(page, 'EmailVerificationScreen')).toHaveCount(0);
    expect(await toldEvents(backend)).toContain('Registration Started');
  },
);

test(
  'a company joins in Arabic with an account at a provider, for an item that it is then back at',
  { tag: '@own-device' },
  async ({ page, backend }) => {
    await page.clock.install();
    await openApp(page, {
      preferences: { ...settled, lanCode: 'ar' },
      device: { platform: 'ios' },
      path: '/productdetails?productid=family-tent-for-6',
    });
    await button(page, 'رزنامة التوفر').click();
    await button(page, 'تسجيل دخول').click();
    await button(page, 'مستخدم جديد؟ انشئ حساب').click();
    await tick(page, 'شركة').click();
    await button(page, 'التسجيل عن طريق آبل').click();
    await page.frameLocator('iframe').getByRole('button', { name: 'Badr' }).click();

    const form = opened(page, 'CreateAccountScreen');
    await expect(form.getByLabel('البريد الإلكتروني')).toHaveValue('badr@mail.example');
    // Who comes from a provider is asked for no password.
    await expect(form.getByLabel('كلمة المرور')).toHaveCount(0);
    await form.getByLabel('اسم الشركة').fill('خيام الشمال');
    // Arabic digits again; they are sent as 30012.
    await form.getByLabel('رقم الترخيص').fill('٣٠٠١٢');
    await tick(page, 'موافق على').check();
    const sent = page.waitForRequest('**/Register');
    await button(page, 'المتابعة').click();
    expect((await sent).postDataJSON()).toMatchObject({
      membertype: 'Corporate',
      corporatename: 'خيام الشمال',
      vATNumber: '30012',
      socialtype: 'Apple',
      password: userIdAt('apple', { name: 'Badr Al Enezi', email: 'badr@mail.example' }),
      firstname: 'Badr',
      lastname: 'Al Enezi',
      languageid: 'ar',
      recievenewsletter: false,
    });

    await verifyMobile(page, backend, '598765432');
    await tick(page, 'تخييم').click();
    // Nobody is kept here for answers that can't be saved.
    await backend.failNext({ path: 'api/Account/SavePreferredCategories', refusal: 'ليس اليوم' });
    await button(page, 'تم').click();
    await expect(page.getByRole('dialog')).toContainText('ليس اليوم');
    await page.getByRole('dialog').getByRole('button').click();
    // After the refusal the step can be skipped, and the way still ends at the item.
    await button(page, 'تخطى').click();
    await expect(opened(page, 'ProductDetailsScreen')).toBeVisible();
    // The item and the page below it: nothing of joining is left in between.
    await expect(page.locator('[data-page]')).toHaveCount(2);
    await page.goBack();
    await tab(page, 'حسابي').click();
    await button(page, 'حسابي').first().click();
    const profile = opened(page, 'EditProfilePage');
    await expect(profile).toContainText('خيام الشمال');
    await expect(profile).toContainText('شركة');
    // What stands there is the company's name, which isn't changed with a person's.
    await expect(profile.getByRole('button', { name: 'تعديل: السيرة الذاتية' })).toBeVisible();
    await expect(profile.getByRole('button', { name: 'تعديل: الاسم' })).toHaveCount(0);
  },
);
