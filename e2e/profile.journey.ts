/*
 * Walks through a member's account pages in a browser and checks that what is entered there
 * outlives mistakes, failed requests and a reload. The long first journey is one chain: the name,
 * number, email address and password changed early on are what its later steps look for, and
 * deleting the account has to come last. Failures are armed through backend.failNext before the
 * step that sends the request. Locators such as profile are looked up anew at each use, so they
 * outlive closed pages. Two shorter journeys cover the birthday wheels and the public preview.
 */
import type { Page } from '@playwright/test';

import { demoPassword } from '../local_backend/market/people.ts';
import { figuresIn } from './support/figures.ts';
import { expect, test } from './support/journey.ts';
import { closeKeyboard, openApp, opened, openKeyboard, settled, signIn, tab } from './support/open_app.ts';
import { codeSentTo } from './support/sent_code.ts';
import { sidewaysPhoto } from './support/sideways_photo.ts';
import { unsentTexts } from './support/unsent_texts.ts';

/**
 * Its first five letters, "Tovar", serve below as the confirmation that doesn't match. Signing in
 * with the whole of it later proves that the change was stored.
 */
const newPassword = 'Tovark hops far';

/**
 * When several buttons have the name, the last one in the document is taken, as a click on two
 * matches would throw. For a pattern, exact has no effect.
 */
const press = (page: Page, name: string | RegExp): Promise<void> =>
  page.getByRole('button', { name, exact: true }).last().click();

/**
 * The Account tab has to be within reach, so callers first go back from whatever page they have
 * opened on top of it.
 */
async function openSettings(page: Page, row: string): Promise<void> {
  await tab(page, 'Account').click();
  await press(page, row);
}

test('what members tell about themselves and choose is there after a restart, and gone once they have left', async ({
  page,
  backend,
}) => {
  await openApp(page, { preferences: settled, token: await signIn(page, 'newcomer') });
  await openSettings(page, 'My Profile');
  const profile = opened(page, 'EditProfilePage');
  // One pattern instead of three checks, so that the order of the three counts as well.
  await expect(profile).toContainText(/Individual.*Zumbaler Since.*Email Verified/);

  // The wait begins before the tap, since the event could otherwise pass unseen. It is awaited
  // further down, once there is a photo to hand over.
  const choosing = page.waitForEvent('filechooser');
  await press(page, 'Add a photo');
  const buffer = await sidewaysPhoto(page, 1200, 800);
  await (await choosing).setFiles({ name: 'me.jpg', mimeType: 'image/jpeg', buffer });
  // Armed before CROP, which sends the photo. The failure is used up by that one request, so RETRY
  // gets through and "Remove photo" appears.
  await backend.failNext({ path: 'api/Account/UpdatePersonalInfo', status: 503 });
  await press(page, 'CROP');
  await press(page, 'RETRY');
  await expect(profile.getByRole('button', { name: 'Remove photo' })).toBeVisible();

  // Who goes back by accident finds what they wrote.
  await press(page, 'Edit: Name');
  await page.getByLabel('FIRST NAME*').fill('Lulu');
  await page.goBack();
  await press(page, 'Edit: Name');
  await expect(page.getByLabel('FIRST NAME*')).toHaveValue('Lulu');
  await press(page, 'SAVE');
  // The whole section can be tapped, not its pencil alone.
  await profile.getByText('Describe yourself').click({ force: true });
  const about = page.getByLabel('Describe yourself');
  // A field without a box counts as infinitely high, so the comparison below can't pass by
  // accident.
  const heightBefore = (await about.boundingBox())?.height ?? Infinity;
  // Nine characters times 30 make 270, so the counter has to stop at the limit of 200. The same
  // long text must make the field grow.
  await about.fill('I paint. '.repeat(30));
  await expect(page.getByText('(200/200)')).toBeVisible();
  expect((await about.boundingBox())?.height).toBeGreaterThan(heightBefore);
  // Two lines, to see that the line break comes back unchanged from the draft and, after saving,
  // from the profile.
  await page.getByLabel('Describe yourself').fill('I paint.\nAnd I climb.');
  await page.goBack();
  await press(page, 'Edit: Biography');
  await expect(page.getByLabel('Describe yourself')).toHaveValue('I paint.\nAnd I climb.');
  await press(page, 'SAVE');

  // Others see how the last name begins.
  await press(page, 'VIEW PROFILE AS PUBLIC');
  const preview = opened(page, 'PublicProfilePreview');
  await expect(preview).toContainText('And I climb.');
  // The whole text is compared. A check for "contains" would also accept the full "Lulu Al-Amri",
  // which others aren't to see.
  await expect(preview.getByRole('heading', { level: 1 })).toHaveText('Lulu A');
  await press(page, 'Close');

  await press(page, 'Edit: Mobile Number');
  const newNumber = page.getByLabel('NEW MOBILE NUMBER*');
  // Nothing is wrong with a number that is being typed.
  await newNumber.fill('5');
  await expect(newNumber).toHaveAttribute('aria-invalid', 'false');
  await newNumber.blur();
  await expect(newNumber).toHaveAttribute('aria-invalid', 'true');
  // Well-formed, but refused because it isn't new. The number that goes through below differs from
  // it in the last two digits.
  await newNumber.fill('551203344');
  await press(page, 'VERIFY MOBILE NUMBER');
  await expect(page.getByRole('dialog')).toContainText('Please enter a new mobile number');
  await press(page, 'OK');
  // Typed with Arabic digits and left unsent. On return the draft reads 551203355, and the code
  // goes to that number with +966 before it.
  await newNumber.fill('٥٥١٢٠٣٣٥٥');
  await page.goBack();
  await press(page, 'Edit: Mobile Number');
  await expect(newNumber).toHaveValue('551203355');
  await press(page, 'VERIFY MOBILE NUMBER');
  const codeField = page.getByLabel('Verification code');
  const code = await codeSentTo(backend, '+966551203355');
  // Wrong whatever code was sent: 1234 is tried unless that is the real one, and then 4321.
  // Filling in the fourth digit is enough to send it, as no button is pressed.
  await codeField.fill(code === '1234' ? '4321' : '1234');
  await expect(page.getByRole('dialog')).toContainText('This code is wrong.');
  await press(page, 'CLOSE');
  await expect(codeField).toHaveValue('');
  // The code is good for one time: when only the number can't be saved, it isn't asked for again.
  await backend.failNext({ path: 'api/Account/UpdatePersonalInfo', status: 503 });
  await codeField.fill(code);
  await press(page, 'RETRY');
  await expect(profile).toContainText('+966551203355');

  await press(page, 'Account Settings');
  await press(page, 'Change Email >');
  await expect(page.getByLabel('CURRENT EMAIL ADDRESS')).toHaveValue('layan@zumbal.example');
  await page.getByLabel('NEW EMAIL ADDRESS*').fill('layan@zumbal.example');
  await press(page, 'UPDATE');
  await expect(page.getByRole('dialog')).toContainText('Please enter a new email address');
  await press(page, 'OK');
  await page.getByLabel('NEW EMAIL ADDRESS*').fill('lulu@zumbal.example');
  await page.goBack();
  await press(page, 'Change Email >');
  // A refusal carries a message of the back end, which the dialog has to show word for word. The
  // address isn't typed again before either UPDATE, so it must come from the draft.
  await backend.failNext({ path: 'api/Account/UpdatePersonalInfo', refusal: 'Not today' });
  await press(page, 'UPDATE');
  await expect(page.getByRole('dialog')).toContainText('Not today');
  await press(page, 'CLOSE');
  await press(page, 'UPDATE');
  await press(page, 'BACK TO ACCOUNT SETTINGS');
  // The address that she signs in with stays.
  await expect(opened(page, 'AccountSettingsPage')).toContainText(
    /lulu@zumbal.example.*layan@zumbal.example/,
  );
  // Once everything is saved, no draft may be left over. It is polled because the clearing may
  // come a moment after the page has changed.
  await expect.poll(() => unsentTexts(page)).toBe('[]');

  await press(page, 'Change Password >');
  await page.getByLabel('CURRENT PASSWORD*').fill('not this one');
  // Without exact, the label would also match "CONFIRM NEW PASSWORD*", which contains it.
  await page.getByLabel('NEW PASSWORD*', { exact: true }).fill(newPassword);
  await page.getByLabel('CONFIRM NEW PASSWORD*').fill(newPassword.slice(0, 5));
  const save = opened(page, 'ChangePasswordPage').getByRole('button', { name: 'SAVE' });
  await openKeyboard(page);
  // An open keyboard takes the button away. The click after closing it waits until the button is
  // back.
  await expect(save).toHaveCount(0);
  await closeKeyboard(page);
  await save.click();
  await expect(opened(page, 'ChangePasswordPage')).toContainText('The passwords entered don’t match');
  await page.getByLabel('CONFIRM NEW PASSWORD*').fill(newPassword);
  await press(page, 'SAVE');
  // The page itself notices that two entries differ. That the current password is wrong shows in a
  // dialog, once the two agree.
  await expect(page.getByRole('dialog')).toContainText('The current password is wrong.');
  await press(page, 'CLOSE');
  await page.getByLabel('CURRENT PASSWORD*').fill(demoPassword);
  // The browser sends it once more by itself, when the current password is the new one already.
  await backend.failNext({ path: 'api/Account/ResetPassword', dropped: true });
  await press(page, 'SAVE');
  await expect(opened(page, 'AccountSettingsPage')).toBeVisible();
  await expect(page.getByRole('alert')).toContainText('Password changed');
  expect(await signIn(page, 'newcomer', newPassword)).toBeTruthy();

  // The first step back leaves the account settings, the second one the profile that they were
  // opened from.
  await page.goBack();
  await page.goBack();
  await tab(page, 'Account').click();
  await press(page, 'Complete your profile');
  await expect(profile).toBeVisible();
  await page.goBack();
  await openSettings(page, 'Notification Settings');
  await expect(opened(page, 'NotificationSettingsPage')).toContainText('lulu@zumbal.example');
  const pushes = page.getByRole('switch', { name: 'Push Notifications' });
  const orderMails = page.getByRole('switch', { name: 'Order Emails' });
  await orderMails.click();
  await expect(orderMails).not.toBeChecked();
  const offers = page.getByRole('switch', { name: 'Promotional Emails' });
  // The starting state is read, not assumed. Later checks expect its opposite, whichever it was.
  const wantsOffers = await offers.isChecked();
  await offers.click();
  await expect(offers).toBeChecked({ checked: !wantsOffers });
  // Meant for two taps: the order emails and then the pushes. The refused order emails go back to
  // off, whereas the pushes are expected to be off even after the reload below, although their
  // request is refused as well.
  await backend.failNext({ path: 'api/Account/UpdatePersonalInfo', refusal: 'Not today', times: 2 });
  await orderMails.click();
  await press(page, 'CLOSE');
  await expect(orderMails).not.toBeChecked();
  const told = page.waitForRequest('**/UpdatePersonalInfo');
  await pushes.click();
  // Compared as a whole: the request may carry nothing but the switch that was tapped, so that it
  // can't overwrite other settings.
  expect((await told).postDataJSON()).toEqual({ pushNotifications: false });
  await press(page, 'CLOSE');

  const opening = page.waitForEvent('popup');
  // Opened from the page itself, so both tabs share one local storage. void keeps the window
  // object from being returned, which couldn't be passed out of the browser.
  await page.evaluate(() => void window.open('/'));
  const otherTab = await opening;
  await page.reload();
  await openSettings(page, 'Notification Settings');
  await expect(pushes).not.toBeChecked();
  await expect(orderMails).not.toBeChecked();
  await expect(offers).toBeChecked({ checked: !wantsOffers });
  await page.goBack();
  await press(page, 'My Profile');
  await expect(profile).toContainText('Lulu Al-Amri');
  await expect(profile).toContainText('And I climb.');
  await expect(profile).toContainText('+966551203355');
  await press(page, 'Remove photo');
  await expect(profile.getByRole('button', { name: 'Add a photo' })).toBeVisible();

  await tab(otherTab, 'Account').click();
  await expect(otherTab.getByRole('heading', { name: 'Lulu Al-Amri' })).toBeVisible();

  await press(page, 'Account Settings');
  await expect(opened(page, 'AccountSettingsPage')).toContainText('lulu@zumbal.example');
  await press(page, 'Delete Account');
  await press(page, 'NO');
  await backend.failNext({ path: 'api/Account/DeleteAccount', refusal: 'You still rent something' });
  await press(page, 'Delete Account');
  await press(page, "YES, I'M SURE");
  await press(page, 'CONTACT SUPPORT');
  await opened(page, 'ContactUsPage').getByRole('textbox').last().fill('Why can’t I leave?');
  // Typed in one tab and read in the other. It also gives the last check its worth: there was a
  // draft to be removed.
  await expect.poll(() => unsentTexts(otherTab)).toContain('Why can’t I leave?');
  await page.goBack();
  // The browser sends it once more by itself, when nobody is signed in any more.
  await backend.failNext({ path: 'api/Account/DeleteAccount', dropped: true });
  await press(page, 'Delete Account');
  await press(page, "YES, I'M SURE");
  await expect(page.getByRole('dialog')).toContainText('Your account has been deleted successfully');
  await press(page, 'OK');
  // The account was deleted in one tab, but the other one has to leave it, too.
  for (const each of [page, otherTab]) await expect(opened(each, 'WelcomeScreen')).toBeVisible();
  const kept = await otherTab.evaluate(() => JSON.stringify(localStorage));
  // Keys and values are searched together in one string: neither names and addresses nor the token
  // may stay on the device.
  expect(kept).not.toMatch(/Lulu|lulu@|token|memberID|notification"/);
  expect(await unsentTexts(otherTab)).toBe('[]');
});

test('a birthday can be turned past shorter months, and corrected until it is saved', async ({ page }) => {
  const categories = '**/api/Category/GetAllCategories';
  // Set before the app opens, so that no list of categories arrives from the start. It has to be
  // lifted before RETRY, which would fail again otherwise.
  await page.route(categories, (route) => route.abort());
  await openApp(page, {
    preferences: settled,
    token: await signIn(page, 'newcomer'),
    device: { platform: 'ios' },
  });
  await page.getByRole('alert').click();
  await openSettings(page, 'My Profile');
  await press(page, 'Update your preferences');
  await expect(page.getByRole('dialog')).toContainText('Please check your');
  await page.unroute(categories);
  await press(page, 'RETRY');
  const camping = page.getByRole('checkbox', { name: 'Camping' });
  await expect(camping).not.toBeChecked();
  await camping.click();
  await press(page, 'NEXT');
  const birthday = page.getByLabel('When is your birthday?').first();
  // A wheel shows five rows, so a fifth of its height is one row, and rows count from 0. In a
  // wheel 200 pixels high, row 30 is at 1200 and stands for day 31; year row 85 is 1985.
  const turn = async (wheel: string, row: number, date: string): Promise<void> => {
    await page
      .getByRole('group', { name: wheel })
      .evaluate((element, to) => element.scrollTo({ top: (to * element.clientHeight) / 5 }), row);
    await expect(birthday).toHaveValue(date);
  };
  await birthday.click();
  // The chosen day 31 is remembered, not the shortened one: February of the leap year 1980 shows
  // 29, and March shows 31 again. April makes it 30, and 1985 leaves it there.
  await turn('Day', 30, '1980-01-31');
  await turn('Month', 1, '1980-02-29');
  await turn('Month', 2, '1980-03-31');
  await page.goBack();
  await birthday.click();
  await turn('Month', 3, '1980-04-30');
  await turn('Year', 85, '1985-04-30');
  await page.goBack();
  await press(page, 'FINISH');
  await press(page, 'Update your preferences');
  await expect(camping).toBeChecked();
  await expect(birthday).toHaveValue('1985-04-30');
  // From now on it can only be read.
  await expect(birthday).not.toHaveAttribute('aria-haspopup');

  // Who has just joined finds out what these pages are for.
  for (const _ of ['preferences', 'profile']) await page.goBack();
  await press(page, 'Insights');
  await expect(opened(page, 'InsightsPage')).toContainText('Add your items to make some extra cash!');
  await page.goBack();
  await press(page, 'Favorites');
  await expect(opened(page, 'FavoritesPage')).toContainText('you have no favorite items');
  // Someone without favorites still gets items to look at.
  await expect(opened(page, 'FavoritesPage').getByRole('article')).not.toHaveCount(0);
  await page.goBack();
  await page.getByRole('button', { name: 'You have no listed items' }).click();
  await expect(opened(page, 'AddItemCategoryStep')).toBeVisible();
  // What is recommended to them follows.
  for (let pages = 0; pages < 2; pages += 1) await page.goBack();
  await tab(page, 'Home').click();
  const recommended = page.locator('section').filter({ hasText: 'Recommended for you' });
  // Camping is what was ticked in the preferences above.
  await expect(recommended.getByRole('article').first()).toContainText('Camping');
});

test('the preview of a profile leads nowhere, and has room for the date beside a long name', async ({
  page,
}) => {
  await page.route('**/GetUserInfo*', async (route) => {
    const answer = await route.fetch();
    const reply = (await answer.json()) as { data: { reviews: { memberName: string }[] } };
    // Eleven letters six times make a name of 66 without a space, so it can't wrap between words.
    for (const review of reply.data.reviews) review.memberName = 'Abdulrahman'.repeat(6);
    await route.fulfill({ json: reply });
  });
  const token = await signIn(page, 'lender');
  await openApp(page, { preferences: settled, token });
  await tab(page, 'Account').click();
  // Asked for outside the page, to compare the figures shown with what the back end says about the
  // same member.
  const own = await (await page.request.get('/api/Account/GetUserInfo', { headers: { token } })).json();
  // Fractions are cut off, not rounded: 1234.9 becomes "1,234 SAR". Mind the crossing names: "My
  // Rentals" is rentedItemsCount, while "Items Rented" is lendedItemsCount.
  expect(await figuresIn(opened(page, 'MainShell'))).toMatchObject({
    'My Revenue': `${Math.trunc(own.data.zumbalOwedAmount).toLocaleString('en')} SAR`,
    'My Rentals': String(own.data.rentedItemsCount),
    'Items Rented': String(own.data.lendedItemsCount),
  });
  await press(page, 'My Profile');
  await press(page, 'VIEW PROFILE AS PUBLIC');
  const preview = opened(page, 'PublicProfilePreview');
  await expect(preview).toContainText('Available Items');
  await expect(preview.getByRole('heading', { level: 1 })).toHaveText('Noura O');
  await expect(preview).toContainText(/Email Verified.*Mobile Verified.*ID Verified/);
  // Looks for buttons that aren't inside anything inert. The check accepts a single match, so a
  // second usable button would fail it.
  await expect(preview.locator('button:not([inert] *)')).toHaveAccessibleName('Close');
  await preview.getByRole('heading', { name: 'Top Reviews' }).scrollIntoViewIfNeeded();
  const review = preview.getByRole('article').filter({ hasText: 'Abdulrahman' }).first();
  const name = await review.getByText('Abdulrahman').boundingBox();
  const date = await review.getByText(/20\d\d$/).boundingBox();
  // The right edge of the name has to end before the left edge of the date. If the date has no
  // box, 0 takes its place and the check fails.
  expect((name?.x ?? 0) + (name?.width ?? 0)).toBeLessThan(date?.x ?? 0);
});
