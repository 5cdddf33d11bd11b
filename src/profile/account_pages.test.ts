/*
 * Drives the profile and account pages as a member or guest would, by pressing, typing and reading
 * the text on the screen, with a local backend behind them. Each test opens the app as somebody,
 * or as nobody with null, and then checks the screen, the backend's tables, its outbox or what the
 * device keeps. Failures are arranged before the step that meets them. Order matters within a
 * test, since later steps build on what earlier ones saved or left half done.
 */
import { createElement } from 'react';
import { expect, test, vi } from 'vitest';

import {
  appForTests,
  fields,
  inOneLine,
  isChosen,
  press,
  pressAll,
  see,
  text,
  type,
  whileTimeFlies,
} from '#app/testing.tsx';
import { noteChange } from '#backend/changes.ts';
import { applyLanguageCode } from '#core/language.ts';
import { readCityId } from '#core/member_store.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';
import { homeController } from '#home/home_controller.ts';
import { browserAppInformation } from '#platform/app_information.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { keptPrivately } from '#platform/testing.ts';

import { addresses, memberReviews, members } from '../../local_backend/tables.ts';
import { AccountTab } from './account/AccountTab.tsx';

/**
 * One handle for the whole file: it opens the app, arranges failures and reaches the backend's
 * store and outbox.
 */
const app = appForTests();

// Each row is a page and the words that must be found on it. The words run from the title into the
// content, so a page that shows only its title fails.
test.each([
  ['AccountSettingsPage', 'Account Settings Change Password'],
  ['AddIdProofPage', 'Add ID Proof You can add a copy'],
  ['AddressesPage', 'Addresses Primary Address'],
  ['ChangeEmailPage', 'Notification Email Change the email address'],
  ['ChangePasswordPage', 'Account Settings CURRENT PASSWORD'],
  ['ContactUsPage', 'Contact us FULL NAME'],
  ['CountryCityPage', 'Country Please select your country.'],
  ['EditBiographyPage', 'Biography Tell us more about you.'],
  ['EditMobilePage', 'Edit Mobile Number Enter your new mobile number.'],
  ['EditNamePage', 'Edit Name Enter the name you want to show.'],
  ['FaqPage', 'FAQs I'],
  ['FavoritesPage', 'Favorites Your list is empty'],
  ['LanguagePicker', 'Language Please select your language.'],
  ['LocationPinPicker', 'Address Where are you located?'],
  ['NotificationSettingsPage', 'Notifications Push Notifications'],
  ['RewardsPage', 'My Rewards Our Rewards Program is coming soon.'],
] as const)('%s begins with "%s"', async (page, words) => {
  await app.open('noura', page);
  expect(inOneLine()).toContain(words);
});

test('an address that is saved at last is one of the member’s, and one of them is the primary one', async () => {
  // The place that the device reports, for the press on My Location.
  deviceAnswers.position = { latitude: 24.7, longitude: 46.7 };
  await app.open('noura', 'AddressesPage');
  await pressAll('ADD ADDRESS', 'My Location', 'CONFIRM LOCATION');
  await see('Zip Code');
  // The ✗ marks a button that can't be used yet: the building is still missing.
  expect(text()).toContain('✗\nSAVE LOCATION');
  await type('Building', '77');
  // One step back leaves the form and the other leaves the map, with nothing saved.
  await pressAll('Back', 'Back');
  // The map begins where the address was left.
  deviceAnswers.position = undefined;
  // My Location isn't pressed this time, and the device has no position to give. The place can
  // only come from the address that was left.
  await pressAll('ADD ADDRESS', 'CONFIRM LOCATION');
  await see('Zip Code');
  // City carries the ✗ because it follows from the place, and the building typed earlier is back.
  expect(fields()).toEqual(expect.arrayContaining(['✗ City: Riyadh', 'Building & floor: 77']));
  // The save fails first and is then pressed again without new typing, so the form has to keep its
  // values through a failure.
  await app.pressInVain('AddAddress', 'SAVE LOCATION');
  await press('SAVE LOCATION');
  await see('Secondary Address [More] 77');
  const saved = app.backend.store.first(addresses, `building = '77'`);
  // The coordinates went in as numbers and are stored as text.
  expect(saved).toMatchObject({ memberId: 'member-noura', latitude: '24.7', longitude: '46.7' });
  // Once the address is saved, the unfinished one is no longer kept on the device.
  expect(keptPrivately.size).toBe(0);

  // The first More belongs to the primary address, which can't be made primary again.
  await press('More');
  await see('✗ MAKE PRIMARY');
  systemBack();
  // The second More belongs to the new address.
  await press('More', { which: 2 });
  await app.pressInVain('MakeAddressPrimary', 'MAKE PRIMARY');
  await press('More', { which: 2 });
  await press('MAKE PRIMARY');
  await see('Primary Address [More] 77');
  // The list keeps its order: the second More is still that of 77, although it is now the primary
  // address.
  await press('More', { which: 2 });
  await pressAll('DELETE ADDRESS', 'NO');
  await see('Primary Address [More] 77');
  await press('More', { which: 2 });
  await press('DELETE ADDRESS');
  await see('Delete this address? Are you sure');
  await press("YES, I'M SURE");
  // When the primary address is deleted, the one that remains takes its place.
  await see('Primary Address [More] 12, Olaya St');
  expect(text()).not.toContain('77');
});

test('addresses that didn’t come can be asked for again', async () => {
  // Arranged before the page opens, because opening it already sends the request. The retry then
  // gets through.
  app.failNext('GetAllAddresses', { status: 503 });
  await app.open('layan', 'AddressesPage');
  await see('Service is unavailable.');
  await press('RETRY');
  await see('You currently have no saved addresses.');
});

test('support reads what a member asks about an item, and the member finds it among their messages', async () => {
  const productId = 'star-telescope';
  await app.open('noura', 'ContactUsPage', { asMember: true, productId });
  // Name, email and mobile number come from the member's record, and the subject is set because a
  // product came along.
  expect(fields()).toEqual([
    'FULL NAME*: Noura Al-Otaibi',
    'EMAIL ADDRESS*: noura@zumbal.example',
    'MOBILE NUMBER*: 523060458',
    'HOW CAN WE HELP YOU?: A question about an item',
    'MESSAGE*: [Please write your message]',
  ]);
  expect(text()).toContain('✗\nSUBMIT');
  // A lone space doesn't count as a message: after the press the form is still there.
  await type('MESSAGE', ' ');
  await press('SUBMIT');
  await see('Contact us');
  await type('MESSAGE', 'Does it show Saturn?');
  // The question has 20 characters with its spaces, so the lone space was replaced and not added
  // to.
  await see('(20/500)');
  // It is still there for who has looked something up.
  systemBack();
  // The push isn't awaited; the next see waits for the page.
  void pushPage('ContactUsPage', { asMember: true, productId });
  await see('(20/500)');
  expect(fields()).toContain('MESSAGE*: Does it show Saturn?');
  // The first try fails and the second goes through with the same message.
  await app.pressInVain('SubmitContactUs', 'SUBMIT');
  await press('SUBMIT');
  await see('Inquiry sent You will hear back from us within 1-3 business days.');
  const [mail] = app.backend.outbox.messages('support@zumbal.example');
  // The product's title is added to the subject, though the page was given only its id.
  expect(mail?.subject).toBe('A question about an item: Star telescope');
  expect(mail?.text).toMatch(
    /^Does it show Saturn\?\nNoura Al-Otaibi, noura@zumbal.example, \+966 523060458\nMember member-noura/,
  );
  await press('GO TO MESSAGES');
  await see('Zumbal Support');
  systemBack();
  await see('SUBMIT');
  // After sending, the message is empty again, while the page itself was still open under the
  // messages.
  expect(fields().at(-1)).toBe('MESSAGE*: [Please write your message]');
  // The next one has no faults yet.
  expect(inOneLine()).toContain('FULL NAME* EMAIL ADDRESS* MOBILE NUMBER* [Country');
  expect(keptPrivately.size).toBe(0);
});

test('a guest tells support how to reach them, and what it is about', async () => {
  await app.open(null, 'FaqPage');
  await press('GET IN TOUCH');
  await see('SUBMIT');
  // The same five fields as for a member, but nothing is known of a guest, so each shows its
  // placeholder.
  expect(fields()).toEqual([
    'FULL NAME*: [Enter Full Name]',
    'EMAIL ADDRESS*: [Enter Email Address]',
    'MOBILE NUMBER*: [Enter Mobile Number]',
    'HOW CAN WE HELP YOU?: [Select Subject]',
    'MESSAGE*: [Please write your message]',
  ]);
  await type('FULL NAME', 'Huda Saleh');
  // Not a full address, and left so on purpose for the first SUBMIT below.
  await type('EMAIL', 'huda');
  await type('MOBILE NUMBER', '512345678');
  await type('MESSAGE', 'More boats, please');
  // Every field has something in it now except the subject, which still holds the button back.
  await see('✗\nSUBMIT');
  await press('HOW CAN WE HELP YOU?');
  await see('Select Subject');
  // The list is first closed without a choice, which must leave the subject open, and then opened
  // again to choose.
  await pressAll('Close', 'HOW CAN WE HELP YOU?', 'A suggestion');
  systemBack();
  await press('GET IN TOUCH');
  // The form was left and opened anew, and 'More boats, please' still counts 18 characters.
  await see('(18/500)');
  expect(fields()).toContain('HOW CAN WE HELP YOU?: A suggestion');
  // This press sends nothing because of the email. The first mail in the outbox, read below, has
  // the corrected one.
  await press('SUBMIT');
  await type('EMAIL', 'huda@mail.example');
  await pressAll('SUBMIT', 'OK');
  await see('Have a Question?');
  const [mail] = app.backend.outbox.messages('support@zumbal.example');
  expect(mail?.subject).toBe('A suggestion');
  // Compared as a whole, so a guest's mail must not have the line with a member's id.
  expect(mail?.text).toBe('More boats, please\nHuda Saleh, huda@mail.example, +966 512345678');
  // Catches the call, so that no real window opens.
  const opening = vi.spyOn(window, 'open').mockReturnValue(null);
  await pressAll('GET IN TOUCH', 'CHAT WITH US');
  expect(opening).toHaveBeenCalledWith(expect.stringContaining('wa.me'), '_blank', 'noopener');
});

test('renters and lenders have questions of their own', async () => {
  await app.open(null, 'FaqPage');
  // The page's text holds both lists at once, so it is cut at the first question for lenders. The
  // defaults turn a missing half into a failed match instead of an error.
  const [renting = '', lending = ''] = text().split('What can I lend?');
  expect(renting).toMatch(/How do I rent an item\?\nOpen the item, check its availability/);
  expect(lending).toMatch(/When do I get my money\?\nWithin three working days/);
  // Both lists stay in the document, and the one that isn't chosen lies within something inert.
  // The first question outside of that shows which list can be reached.
  const firstWithinReach = () =>
    [...document.querySelectorAll('[data-sight="shown"] details')].find((each) => !each.closest('[inert]'));
  expect(firstWithinReach()?.textContent).toContain('How do I rent an item?');
  await press("I'm Lending");
  expect(firstWithinReach()?.textContent).toContain('What can I lend?');
  expect([isChosen("I'm Renting"), isChosen("I'm Lending")]).toEqual([false, true]);
  applyLanguageCode('ar');
  await app.open(null, 'FaqPage');
  expect(text()).toMatch(/كيف .*؟\n/);
  // One waits for its translation.
  expect(text().match(/.*[a-z]{4}.*/g)).toEqual([
    expect.stringContaining('Who may rent from me?'),
    expect.stringContaining('Every member can'),
  ]);
});

test('who moves to a city is in its country, too', async () => {
  const { store } = app.backend;
  // Read before the next line overwrites it, to compare with at the end.
  const { countryId } = store.find(members, 'member-layan') ?? {};
  store.update(members, 'member-layan', { countryId: 'elsewhere' });
  await app.open('layan', 'CountryCityPage');
  // Choosing the city is enough, with no button to save it, and both ids are then written
  // together.
  await pressAll('Saudi Arabia', 'Taif');
  await see('Tabs');
  expect(store.find(members, 'member-layan')).toMatchObject({ countryId, cityId: 'taif' });
});

test('a guest’s city stays on the device', async () => {
  await app.open(null, 'CountryCityPage');
  await pressAll('Saudi Arabia', 'Taif');
  await see('Tabs');
  // With no member record to hold it, the city is read from the device's own store.
  expect(await readCityId()).toBe('taif');
  await app.open(null, 'CountryCityPage');
  await press('Saudi Arabia');
  expect(await see('Taif')).toContain('✓\nTaif');
  // Closing the list without a choice also leads back to the tabs.
  await press('Close');
  await see('Tabs');
});

test('the account tab asks again for a record that didn’t come, and follows what is new in it', async () => {
  // Two refusals in a row, so that the record is still missing after a first attempt and one more.
  app.failNext('GetUserInfo', { refusal: 'Not today', times: 2 });
  await app.open('layan', 'MainShell');
  app.failNext('Home', { refusal: 'Not today' });
  // Awaited, so the tab is drawn only after the refused home load.
  await homeController.add({ type: 'HomeRequested', showLoading: false });
  await app.show(createElement(AccountTab));
  // Nothing is pressed before this: the tab gets the record by itself.
  await see('Layan Al-Amri');
  app.backend.store.update(members, 'member-layan', { firstName: 'Lulu', biography: 'I paint.' });
  // The row was changed directly in the store, which the app can't notice. This note is what makes
  // the tab fetch the record again.
  noteChange('messages');
  await see('Lulu Al-Amri');
  await see(`Version ${browserAppInformation.version}`);

  const opening = vi.spyOn(window, 'open').mockReturnValue(null);
  for (const [name, site] of [
    ['Instagram', 'instagram.com'],
    ['TikTok', 'tiktok.com'],
    ['WhatsApp', 'wa.me'],
  ] as const) {
    await press(name);
    // The spy gathers the calls of all three presses, so only the last one is compared.
    expect(opening).toHaveBeenLastCalledWith(expect.stringContaining(site), '_blank', 'noopener');
  }
  await press('SIGN OUT');
  await see('Sign Out Are you sure you want to logout?');
  // After the NO the member is still signed in, and the prompt is there to press. It also needs
  // the biography that was set above.
  await pressAll('NO', 'Complete your profile');
  await see('Personalization');
});

test('a member’s profile can be asked for again, and has the review that was just written', async () => {
  await app.open('faisal', 'MainShell');
  // Arranged after the shell has opened, so that the failure is left for the profile and not spent
  // on the member's own record.
  app.failNext('GetUserInfo', { status: 503 });
  void pushPage('MemberProfilePage', { memberId: 'member-noura' });
  await press('RETRY');
  // Only the first letter of the surname is shown to other members.
  expect(inOneLine(await see('Available Items'))).toMatch(/^Noura O \[Close\] Noura O/);
  expect(text()).toContain('✓ [Favorite]\nLumo R5 camera');
  const { store } = app.backend;
  const review = store.first(memberReviews, `memberId = 'member-noura'`);
  // Changes a review that is already in the table, so the page has to fetch it anew to show these
  // words.
  if (review) store.update(memberReviews, review.id, { review: 'Always on time.' });
  noteChange('orders');
  await see('Always on time.');
});

test('the app starts again in the language that is chosen', async () => {
  await app.open('layan', 'LanguagePicker');
  // Choosing the language already in use leaves the page where it is.
  await press('English');
  await see('Please select your language.');
  // The new start takes its time, and the helper passes it quickly while the greeting is awaited.
  await whileTimeFlies(async () => {
    await press('العربية');
    await see('اهلا بك في زمبال');
  });
});
