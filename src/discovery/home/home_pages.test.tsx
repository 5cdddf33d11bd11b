/*
 * Runs the home and category tabs against the local back end and checks what a person would see
 * and reach. Each test opens a tab as some member or as a guest, presses by label and reads the
 * page as text. Changes are written straight into the back end's store, then announced or caused
 * by a call, and the page has to follow. Since the feed is drawn in steps and requests take time,
 * the tests wait for a text before they judge.
 */
import type { ReactNode } from 'react';
import { beforeEach, expect, test } from 'vitest';

import { appForTests, press, pressAll, see, text, type, valueOf } from '#app/testing.tsx';
import { noteChange } from '#backend/changes.ts';
import { callBackend } from '#backend/client.ts';
import { applyLanguageCode } from '#core/language.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { homeController } from '#home/home_controller.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { pastRentalsFlag, rentingFlag } from '#orders/shown_rentals.ts';

import { members, products } from '../../../local_backend/tables.ts';
import { CategoriesScreen } from '../categories/CategoriesScreen.tsx';
import { HomeScreen } from './HomeScreen.tsx';

const app = appForTests();
// Only featured items and the four named here remain. A test that needs another item has to have
// its id added to this list.
beforeEach(() => {
  // A few items of each kind are read sooner than a whole market.
  app.backend.store.remove(
    products,
    `featured = 0 and id not in ('kayak-for-two', 'event-hall-for-150-guests', 'meeting-room-for-10', 'rest-house-with-a-football-field')`,
  );
});

/**
 * Reset comes before the request, so the feed is loaded anew for whoever is given, and null stands
 * for a guest. The tab is shown last, when the load has already answered.
 */
async function openTab(who: string | null, tab: ReactNode): Promise<void> {
  await app.open(who, 'MainShell');
  await homeController.add({ type: 'HomeReset' });
  await homeController.add({ type: 'HomeRequested', showLoading: false });
  await app.show(tab);
}

/**
 * A function, because the top route has to be read anew after each press.
 */
const opened = () => [topRoute()?.name, topRoute()?.arguments];

/**
 * The number picks one of several buttons with the same label: the first and the third "VIEW ALL"
 * belong to different sections. The arguments need to name only what matters, as they are matched
 * in part.
 */
const ways: readonly [button: string, which: number, page: string, given?: object][] = [
  ['Riyadh', 1, 'CountryCityPage'],
  ['Notifications', 1, 'NotificationsPage'],
  ['Search', 1, 'GlobalSearchScreen'],
  [
    'Winter nights',
    1,
    'ProductsScreen',
    { selectedCategoryId: 'tents', selectedCategoryName: 'Winter nights in the desert' },
  ],
  ['Your shelf can earn', 1, 'AddItemCategoryStep'],
  ['To your door', 1, 'ProductsScreen', { selectedCategoryId: 'offer-free-delivery', isOffer: true }],
  [
    'VIEW ALL',
    1,
    'ProductsScreen',
    { selectedCategoryId: 'home-recommended', selectedCategoryName: 'Recommended for you' },
  ],
  [
    'VIEW ALL',
    3,
    'ProductsScreen',
    { selectedCategoryId: 'home-new', selectedCategoryName: 'New on Zumbal' },
  ],
  ['Kabsa pot for 20', 1, 'ProductDetailsScreen', { productId: 'kabsa-pot-for-20' }],
  ['Dolphins!', 1, 'ProductDetailsScreen', { productId: 'kayak-for-two' }],
  [
    'All you need for game night',
    1,
    'ProductsScreen',
    { isOffer: true, selectedCategoryName: 'All you need for game night' },
  ],
  ['Photography', 1, 'SubcategoriesScreen', { selectedCategory: { id: 'photography' } }],
  ['Tents', 1, 'ProductsScreen', { selectedCategoryId: 'tents', selectedCategoryName: 'Tents' }],
];

test('each thing on the home page leads to its own page', async () => {
  await openTab('faisal', <HomeScreen />);
  // This section stands near the end of the feed. Once it is there, the buttons above it have been
  // drawn too.
  await see('Property VIEW ALL');
  for (const [button, which, page, given = {}] of ways) {
    await press(button, { which });
    // The label is passed as the message, so a failure names the row it comes from.
    expect(opened(), button).toMatchObject([page, given]);
    // Each row starts from the home page again.
    goBack();
  }
});

test('the home page greets whoever is here, and shows the feed part by part', async () => {
  await openTab('faisal', <HomeScreen />);
  const page = (await see('Property\nVIEW ALL')).split('\n');
  const parts = [
    'Saudi Arabia, Riyadh',
    '[Notifications, some unread]',
    'Faisal',
    'RENT AGAIN',
    'Recommended for you',
    'Featured',
    'Reviews',
    'Offers',
    'New on Zumbal',
    'Projectors',
    'Popular right now',
    'Property',
  ];
  // Checks that each part is there, not in which order. Lines that occur twice do no harm.
  expect(page.filter((line) => parts.includes(line))).toEqual(expect.arrayContaining(parts));
  // Joined into one line, a card can be checked as a whole: category, favorite button, title,
  // price and rating directly after one another.
  expect(page.join(' | ')).toContain(
    'Camping | [Favorite] | Kabsa pot for 20 | 50 | SAR/day | [Rating] | 4.9',
  );
  expect(page.join(' | ')).toContain('there they were. | Noura | [Rating] | 5.0');
});

test('in Arabic the member’s city has its Arabic name', async () => {
  // The language is set before the tab opens, so the page is drawn in Arabic from the start. The
  // expected text has the Arabic comma as well.
  applyLanguageCode('ar');
  await openTab('faisal', <HomeScreen />);
  await see('المملكة العربية السعودية، الرياض');
});

test('only who has rented before is led to their past rentals', async () => {
  for (const who of ['layan', null]) {
    await openTab(who, <HomeScreen />);
    // The entry for past rentals comes before the recommended items in the feed, so when these are
    // seen its absence is certain.
    expect(await see('Recommended for you')).not.toContain('RENT AGAIN');
  }
  await openTab('faisal', <HomeScreen />);
  await press('RENT AGAIN');
  // This way leads to another tab and not to a page on the stack, so the flags and the tab index
  // are checked instead of the top route.
  expect([pastRentalsFlag.value, rentingFlag.value, mainTabsController.state]).toEqual([
    true,
    true,
    expect.objectContaining({ index: tabIndex.myRentals }),
  ]);
});

test('what is still to do is on the home page until it is done', async () => {
  await openTab('faisal', <HomeScreen />);
  await press('HERE’S WHAT U HAVE TO DO');
  await see('ID proof');
  await press('Close');
  // Looking at the list and closing it must not remove the entry.
  await see('HERE’S WHAT U HAVE TO DO');
  app.backend.store.update(members, 'member-faisal', { idProofImage: 'proof.webp' });
  // Writing to the store alone tells the app nothing. This note makes the entry ask for the list
  // again, which comes back without the proof of identity.
  noteChange('member');
  await expect.poll(text).not.toContain('HERE’S WHAT');
});

// Two things are changed but only one kind of change is noted, and both the greeting and the feed
// have to show the new state.
test('the home page follows what the member changes elsewhere', async () => {
  await openTab('noura', <HomeScreen />);
  await see('Popular right now');
  app.backend.store.update(products, 'kabsa-pot-for-20', { status: 'draft' });
  app.backend.store.update(members, 'member-noura', { firstName: 'Nora' });
  noteChange('ownItems');
  await see('Nora');
  await expect.poll(text).not.toContain('Kabsa pot for 20');
});

test('an item’s new stars are on the home page once it is reviewed', async () => {
  await openTab('faisal', <HomeScreen />);
  // The rating before the review, so that its disappearance below means something.
  await see('Lumo R5 camera 150 SAR/day [Rating] 4.8');
  const [productId, orderId] = [
    'mirrorless-camera-with-two-lenses',
    'order-completed-mirrorless-camera-with-two-lenses-faisal',
  ];
  // No change is noted by the test here: the call for the review has to bring about the new feed
  // by itself. One star is far enough from 4.8 to move the average.
  await callBackend('reviewItem', { body: { productId, orderId, rating: 1, review: '' } });
  await expect.poll(text).not.toContain('Lumo R5 camera\n150\nSAR/day\n[Rating]\n4.8');
});

test('a guest is greeted, and asked to sign in for what only members have', async () => {
  await openTab(null, <HomeScreen />);
  // For a guest the greeting is the very first text, with the mark on a line of its own because it
  // is a separate element.
  expect(text()).toMatch(/^Hello\n!/);
  for (const [button, words] of [
    ['Notifications', 'Please login to access the notification page'],
    ['Your shelf can earn', 'Please login to start posting items'],
  ] as const) {
    await press(button);
    await see(words);
    // Closes the prompt, so that the next button can be reached.
    await press('GO BACK');
  }
});

test('a member ends the pause of their account on the home page', async () => {
  // Reads the store at each call, which lets it be polled further down.
  const isActive = () => app.backend.store.find(members, 'member-faisal')?.isActive;
  app.backend.store.update(members, 'member-faisal', { isActive: false });
  await openTab('faisal', <HomeScreen />);
  // First the refusal: the question is answered with no, and the account must still be paused.
  await pressAll('Holiday Mode ON', 'NO');
  expect(isActive()).toBe(false);
  await pressAll('Holiday Mode ON', "YES, I'M SURE");
  // The back end is checked before the page, since the banner goes only when the new member data
  // has arrived.
  await expect.poll(isActive).toBe(true);
  await expect.poll(text).not.toContain('Holiday Mode');
});

// Both tabs share one course: refused, shown as a failure, asked again, loaded. The last entry is
// a text that only the loaded tab shows.
test.each([
  ['Home', <HomeScreen key="home" />, 'Recommended for you'],
  ['GetAllCategories', <CategoriesScreen key="categories" />, 'Photography'],
] as const)('what can’t be had from %s can be asked for again', async (endpoint, tab, part) => {
  // Set before the tab opens, and for nine calls, so that repeated requests on the way are refused
  // as well.
  app.failNext(endpoint, { refusal: 'Not today', times: 9 });
  await openTab('faisal', tab);
  await see('Not today');
  // From here on the endpoint answers normally, and the retry can succeed.
  app.backend.standIns.reset();
  await press('RETRY');
  await see(part);
});

test('a category is found by its name, and opened', async () => {
  await openTab('faisal', <CategoriesScreen />);
  await see('Camping');
  await type('Search for category', 'boat');
  // The full list is loaded, so a search without hits shows the empty text and not the loader.
  await see('No categories found');
  await type('Search for category', 'phot');
  expect(valueOf('Search for category')).toBe('phot');
  // The title is only heard.
  expect(text()).toBe('Categories\n[Search for category]\nPhotography');
  await press('Photography');
  expect(opened()).toMatchObject(['SubcategoriesScreen', { selectedCategory: { id: 'photography' } }]);
});
