/*
 * Runs the profile pages inside the app and checks them by the text they show, the page on top of
 * the stack and the back end's own answers. Two tables carry most cases: the first looks for a run
 * of text on a page, the second taps a button and reads the top route. Both bring their page up
 * through `open`, while the longer tests below add direct back end calls as a second witness. Text
 * and routes settle after an action has returned, so many checks poll instead of reading once.
 */
import { createElement } from 'react';
import { expect, test } from 'vitest';

import { appForTests, buttons, hasPicture, press, pressAll, see, text } from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { currentStack, topRoute } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';
import { homeController } from '#home/home_controller.ts';

import { dataOf } from '../../local_backend/testing.ts';
import { AccountTab } from './account/AccountTab.tsx';

/**
 * One app serves the whole file, so each test begins with `app.open`, directly or through `open`,
 * to choose who is there and where they start.
 */
const app = appForTests();

/**
 * With `null` nobody is signed in: the rows that use it expect the offers to create an account or
 * sign in.
 */
type Who = 'noura' | 'faisal' | 'layan' | 'reem' | null;

/**
 * Short names for the table rows, mapped to route names. `as const` keeps the values as literal
 * types, and `Page` takes its names from the keys, so a new page needs only a new entry here.
 */
const pages = {
  profile: 'EditProfilePage',
  preview: 'PublicProfilePreview',
  settings: 'AccountSettingsPage',
  notifications: 'NotificationSettingsPage',
  addresses: 'AddressesPage',
  favourites: 'FavoritesPage',
  questions: 'FaqPage',
  country: 'CountryCityPage',
} as const;
/**
 * 'the account' stands apart from the map because it has no route of its own here: `open` renders
 * its component directly.
 */
type Page = keyof typeof pages | 'the account';

/** They have come to the app, and to this page in it. */
async function open(who: Who, page: Page): Promise<void> {
  // The main shell comes first, so that a pushed page lies on top of the tabs.
  await app.open(who, 'MainShell');
  await homeController.add({ type: 'HomeRequested', showLoading: false });
  // Nothing waits for `pushPage`, so `open` can return before the page has drawn. A caller that
  // reads at once may still find the page below.
  if (page === 'the account') await app.show(createElement(AccountTab));
  else void pushPage(pages[page]);
}

/**
 * Drops the invisible Unicode direction isolates, which would otherwise sit inside names and
 * numbers and break a plain comparison. Line breaks become bars, so "Noura", a line break and
 * "Al-Otaibi" read as "Noura | Al-Otaibi" and an expectation fits on one line.
 */
const read = (): string =>
  text()
    .replaceAll(/[\u2066-\u2069]/g, '')
    .replaceAll('\n', ' | ');

// Each `part` must appear as one unbroken run, so a row checks order and adjacency as well as
// wording. Several rows may take different runs of the same page. A name in square brackets, such
// as [Edit: Biography], is the button that the next table presses as "Edit: Biography".
test.each<[who: Who, page: Page, part: string]>([
  [
    'noura',
    'the account',
    'Noura | Al-Otaibi | My Profile | My items | Favorites | Past rentals | My Revenue',
  ],
  [
    'noura',
    'the account',
    'My Account | Messages | Something new | My Rewards | Insights | Addresses | Payments | Settings',
  ],
  [
    'noura',
    'profile',
    'Individual | Zumbaler Since 11.02.2024 | Email Verified | Mobile Verified | ID Verified | ID Proof | [Edit: ID Proof] | Mobile Number | [Edit: Mobile Number] | +966523060458 | Biography | [Edit: Biography] | Photographer from Riyadh.',
  ],
  [
    'noura',
    'settings',
    'Change Password | **** | Change Password > | Notification Email | noura@zumbal.example',
  ],
  ['noura', 'notifications', 'Order Emails | to: noura@zumbal.example'],
  ['noura', 'addresses', 'Primary Address | [More] | 12, Olaya St | 12345, Al Olaya, Riyadh | Saudi Arabia'],
  // She lends, and nobody knows where her money should go.
  ['reem', 'the account', 'Payments | Something new'],
  ['reem', 'profile', 'Mobile Verified | ID Verification is required | Verify Now | Mobile Number'],
  ['reem', 'settings', 'Account Settings | Notification Email | reem@zumbal.example'],
  ['layan', 'the account', 'Items Rented | 0 | You have no listed items'],
  ['layan', 'profile', 'Biography | [Edit: Biography] | Describe yourself'],
  ['layan', 'preview', 'Layan A | Zumbaler Since'],
  ['layan', 'preview', 'Rentals Approved | -% | Response Rate | -% | Items for Rent | -'],
  ['layan', 'addresses', 'You currently have no saved addresses. | ADD ADDRESS'],
  ['layan', 'favourites', 'you have no favorite items. | Popular Items | Gaming | [Favorite] | Game console'],
  ['layan', 'favourites', 'Camping | [Favorite] | Kabsa pot for 20'],
  ['faisal', 'favourites', 'My favorites | Desert weekend'],
  [
    null,
    'the account',
    'Account | NEW TO ZUMBAL? CREATE AN ACCOUNT | HAVE AN ACCOUNT? SIGN IN | Settings | Country',
  ],
  [null, 'the account', 'Help | FAQs | About Zumbal | Contact us | [Instagram] | [TikTok] | [WhatsApp]'],
])('%s reads in %s: %s', async (who, page, part) => {
  await open(who, page);
  // `read` is handed over uncalled, so that each try reads the screen afresh until the data has
  // arrived.
  await expect.poll(read).toContain(part);
});

// The optional fifth entry lists route arguments that must be present. It matters where several
// buttons open the same route: three rows end on `WebContentPage` and only the title tells them
// apart, as when "Terms of Use" leads to "Terms & Conditions".
test.each<[who: Who, page: Page, button: string, opened: string, given?: object]>([
  ['noura', 'the account', 'My Profile', 'EditProfilePage'],
  ['noura', 'the account', 'My items', 'MyItemsScreen'],
  ['noura', 'the account', 'Favorites', 'FavoritesPage'],
  ['noura', 'the account', 'Past rentals', 'PreviousRentalsScreen'],
  ['noura', 'the account', 'Messages', 'MessagesInboxPage'],
  ['noura', 'the account', 'My Rewards', 'RewardsPage'],
  ['noura', 'the account', 'Insights', 'InsightsPage'],
  ['noura', 'the account', 'Addresses', 'AddressesPage'],
  ['noura', 'the account', 'Payments', 'PaymentMenuSection'],
  ['noura', 'the account', 'Account Settings', 'AccountSettingsPage'],
  ['noura', 'the account', 'Notification Settings', 'NotificationSettingsPage'],
  ['noura', 'the account', 'Contact us', 'ContactUsPage', { asMember: true }],
  ['noura', 'profile', 'Account Settings', 'AccountSettingsPage'],
  ['noura', 'profile', 'Edit: Name', 'EditNamePage'],
  ['noura', 'profile', 'Edit: ID Proof', 'AddIdProofPage'],
  ['noura', 'profile', 'Edit: Mobile Number', 'EditMobilePage'],
  ['noura', 'profile', 'Edit: Biography', 'EditBiographyPage'],
  ['noura', 'profile', 'Update your preferences', 'TailorQuestionsScreen'],
  ['noura', 'profile', 'VIEW PROFILE AS PUBLIC', 'PublicProfilePreview'],
  ['noura', 'settings', 'Change Password', 'ChangePasswordPage'],
  ['noura', 'settings', 'Change Email', 'ChangeEmailPage'],
  ['noura', 'addresses', 'ADD ADDRESS', 'LocationPinPicker'],
  ['layan', 'the account', 'You have no listed items', 'AddItemCategoryStep'],
  ['layan', 'profile', 'Verify Now', 'AddIdProofPage'],
  [
    'faisal',
    'favourites',
    'Desert weekend',
    'CollectionDetailsPage',
    { collection: { id: 'collection-desert' } },
  ],
  [null, 'the account', 'CREATE AN ACCOUNT', 'AccountTypeScreen'],
  [null, 'the account', 'SIGN IN', 'SignInScreen'],
  [null, 'the account', 'Country & City', 'CountryCityPage'],
  [null, 'the account', 'Language', 'LanguagePicker'],
  [null, 'the account', 'FAQs', 'FaqPage'],
  [null, 'the account', 'About Zumbal', 'WebContentPage', { item: { title: 'About Zumbal' } }],
  [null, 'the account', 'Terms of Use', 'WebContentPage', { item: { title: 'Terms & Conditions' } }],
  [null, 'the account', 'Privacy & Policy', 'WebContentPage', { item: { title: 'Privacy Policy' } }],
  [null, 'questions', 'GET IN TOUCH', 'ContactUsPage'],
  [null, 'country', 'Saudi Arabia', 'CityPicker', { countryId: 'sa' }],
])('%s, %s: a tap on "%s" opens %s', async (who, page, button, opened, given = {}) => {
  await open(who, page);
  await press(button);
  // The name is polled first, so the arguments on the next line are read from the page that was
  // opened and not from the one below. A row without `given` compares with an empty object, which
  // accepts whatever arguments the route has.
  await expect.poll(() => topRoute()?.name).toBe(opened);
  expect(topRoute()?.arguments).toMatchObject(given);
});

test('a member’s tab and profile tell what the back end knows of them', async () => {
  await open('noura', 'the account');
  const own = dataOf(await callBackend('getUserInfo'));
  // An amount above 1000 makes the thousands formatting count in the next check. It also rules out
  // a missing record, whose amount would otherwise fall back to 0 there.
  expect(own?.zumbalOwedAmount).toBeGreaterThan(1000);
  // The two counts are easily swapped: "My Rentals" shows `rentedItemsCount`, and "Items Rented"
  // shows `lendedItemsCount`.
  expect(read()).toContain(
    `My Revenue | ${formatThousands(own?.zumbalOwedAmount ?? 0)} | SAR | My Rentals | ${own?.rentedItemsCount} | Items Rented | ${own?.lendedItemsCount} |`,
  );
  expect(hasPicture(own?.profileImage)).toBe(true);

  // The same member is now seen by somebody else, through the public record instead of the
  // member's own.
  await app.open('faisal', 'MemberProfilePage', { memberId: 'member-noura' });
  const noura = dataOf(await callBackend('getMemberInfo', { query: { memberId: 'member-noura' } }));
  expect(read()).toContain(
    `Rentals Approved | ${noura?.approvedRentalsPercentage}% | Response Rate | ${noura?.responseRate}% | Items for Rent | ${noura?.itemsForRentCount} | Biography | ${noura?.biography}`,
  );
  expect(hasPicture(noura?.profileImage)).toBe(true);
  // A rating of 5 must read "5.0", so the pattern fits whole ratings only. The date may take
  // whatever form it likes within its own cell, as long as it ends in a year from 2000 to 2099.
  for (const { memberName, rating, review } of noura?.reviews ?? []) {
    expect(read()).toMatch(
      new RegExp(`${memberName} \\| \\[Rating\\] \\| ${rating}\\.0 \\| [^|]*20\\d\\d \\| ${review}`),
    );
  }
  await press('VIEW ALL');
  expect(topRoute()).toMatchObject({
    name: 'ProductsScreen',
    arguments: { lenderId: 'member-noura', selectedCategoryName: 'Noura O' },
  });
  const [first] = noura?.reviews ?? [];
  // Back leaves the product list, and the reviewer's card then replaces the profile with another
  // of the same name. Only the `memberId` shows that the page has changed.
  await pressAll('Back', first?.memberName ?? 'nobody');
  expect(topRoute()).toMatchObject({ name: 'MemberProfilePage', arguments: { memberId: first?.memberId } });
});

test('a member who looks at their own profile as others see it is led nowhere', async () => {
  await open('noura', 'preview');
  // Waiting for an item's title proves that the items are drawn. Without it, the check below could
  // pass on a page that has no buttons yet.
  await see('Qassim Wheels');
  expect(buttons().join()).not.toMatch(/VIEW ALL|Qassim Wheels/);
});

test('a photo that is removed is gone for everybody', async () => {
  await open('reem', 'profile');
  await press('Remove photo');
  // The button changes once the removal has shown on the page, and only then is the back end
  // asked. The query is for the public record, which is what other members get.
  await expect.poll(buttons).toContain('Add a photo');
  const seen = dataOf(await callBackend('getMemberInfo', { query: { memberId: 'member-reem' } }));
  expect(seen?.profileImage).toBeNull();
});

test('a member moves to the city that they tap, and is back among the tabs', async () => {
  // The picker gets its country and cities as arguments, so they are taken from the app's
  // configuration instead of being written out here.
  const [country] = appValues.configuredCountries;
  const given = { countryId: country?.id ?? '', cities: country?.cities ?? [] };
  await app.open('noura', 'CityPicker', given);
  // The tick stands before Riyadh, the city she starts from, so finding 'jeddah' at the end proves
  // a real change.
  expect(read()).toContain('✓ | Riyadh | Jeddah');
  await press('Jeddah');
  await expect.poll(() => topRoute()?.name).toBe('MainShell');
  expect(dataOf(await callBackend('getUserInfo'))?.cityId).toBe('jeddah');
});

test('nobody signs out or leaves for good without a yes', async () => {
  // Each pass opens the app anew. The account tab has to come last, because the sign-out after the
  // loop carries on from the page that this pass leaves behind.
  for (const [page, button] of [
    ['settings', 'Delete Account'],
    ['the account', 'SIGN OUT'],
  ] as const) {
    await open('layan', page);
    await pressAll(button, 'NO');
    // An overlay that is closing can still be in the stack, marked `leaving`, so only those that
    // stay are counted. After "NO" there must be none, and the member must still be signed in.
    expect([currentStack().overlays.filter(({ leaving }) => !leaving), isSignedIn()]).toEqual([[], true]);
  }
  await pressAll('SIGN OUT', 'YES');
  // The session ends some time after the tap, so it is polled before the route is read.
  await expect.poll(isSignedIn).toBe(false);
  expect(topRoute()?.name).toBe('WelcomeScreen');
});
