/*
 * Runs the pages around an item in the whole app, against a local back end whose tables the tests
 * can read and change. A test opens a page as a certain member or as a guest, presses what is on
 * the screen by its words, and checks the visible text, the route on top or the stored rows.
 * Answers arrive later than the taps, so most steps wait with see or expect.poll. Where text is
 * read directly with text(), something before it has already waited for the page.
 */
import { expect, test, vi } from 'vitest';

import { appForTests, countPhotos, isChosen, press, pressAll, see, seeNotice, text } from '#app/testing.tsx';
import { noteAbsence } from '#backend/changes.ts';
import { ProductListItem } from '#backend/models/lists.ts';
import { availabilityCoachMarksFlag } from '#core/hints.ts';
import { goBack, pushPage } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { mapInSight } from '#places/testing.ts';

import { collectionItems, members, products } from '../../../local_backend/tables.ts';

/**
 * One app serves all tests of the file; each of them opens the page that it needs.
 */
const app = appForTests();

const camera = { productId: 'mirrorless-camera-with-two-lenses' };
const coffee = { productId: 'coffee-machine' };

/**
 * A function, so that expect.poll reads the route anew at each attempt.
 */
const opened = () => [topRoute()?.name, topRoute()?.arguments];

test('a renter reads what an item is, costs and asks for, and what others say of it and its lender', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await see('Similar Items');
  // Hearts after the heading are counted as tiles. Their number is taken from the page, so the sum
  // below holds however many similar items the tables have.
  const similar =
    text()
      .split('Similar Items')[1]
      ?.match(/\[Favorite\]/g)?.length ?? 0;
  // Beside the condition's picture there are four of the camera itself.
  expect(countPhotos()).toBe(1 + 4 + similar);
  // Lines are joined with bars so that one string can check which texts follow each other. The
  // second replacement drops the invisible Unicode isolates around mixed-direction text, which
  // would break the comparison.
  const page = text()
    .replaceAll('\n', ' | ')
    .replaceAll(/[\u2066-\u2069]/g, '');
  expect(page).toContain('Free Delivery | [Back] | [Share] | ✓ [Favorite] | Photography | Lumo R5 camera');
  expect(page).toContain('4.8 (12) Reviews | 350 views | Like new | 35 | SAR | an hour | 150 | SAR | a day');
  expect(page).toContain('Description | SKU 252-8547 | Posted on: ');
  expect(page).toContain('500 SAR | Security Deposit | 1 Item | Available | 1 Day | Min. rental period');
  expect(page).toContain('Where is this item located? | Al Nakheel, Riyadh');
  expect(page).toContain(
    'Similar Items | VIEW ALL | Cameras | [Favorite] | Cinema camera set | 690 | SAR/day',
  );

  await press('Reviews');
  expect(await see('Top Reviews')).toMatch(/Top Reviews\n4.8 \(12\) Reviews\nMaha G\n\[Rating\]\n5.0\n/);
  // The overview has left the page and isn't merely hidden behind the reviews.
  expect(text()).not.toContain('Similar Items');
  await press('LENDER');
  expect(await see('Lender items')).toContain(
    '[Verified]\nNoura O\n[Rating]\n4.5\nPhotographer from Riyadh.',
  );
  // The item of this page isn't among the others.
  expect(text().match(/\[Favorite\]\n.*/g)).not.toContain('[Favorite]\nLumo R5 camera');
});

test('no tab waits for an item that nobody has named', async () => {
  await app.open('faisal', 'ProductDetailsScreen', { productId: '' });
  await press('REVIEWS');
  await see('No Reviews available yet');
  await press('LENDER');
  // The attribute marks the spinner of a waiting tab, so finding none means that the tab has
  // settled.
  await expect.poll(() => document.querySelector('[data-late]')).toBeNull();
});

/**
 * Each row holds the presses in their order, the page they lead to, and the part of its arguments
 * that matters. The rows of the overview come first; later ones open their tab themselves or use
 * the action bar, which is there under each tab.
 */
const ways: readonly [way: string[], page: string, given: object][] = [
  [['Show More'], 'ProductDescriptionScreen', { product: { sku: '252-8547' } }],
  [['Have a Question?'], 'ContactUsPage', { asMember: true, ...camera }],
  // Only about where it is.
  [['Al Nakheel'], 'ItemLocationMapScreen', { lat: 24.741, lng: 46.626, canZoom: false }],
  [['Photo 1 of 4'], 'PhotoGalleryScreen', { photos: { length: 4 } }],
  [
    ['VIEW ALL'],
    'ProductsScreen',
    { selectedCategoryIds: ['photography'], selectedCategoryName: 'Similar Items' },
  ],
  [['REVIEWS', 'Maha G'], 'MemberProfilePage', { memberId: 'member-maha' }],
  [['REVIEWS', 'VIEW ALL REVIEWS'], 'ProductReviewsScreen', camera],
  [['LENDER', 'Noura O'], 'MemberProfilePage', { memberId: 'member-noura' }],
  [['LENDER', 'View All'], 'ProductsScreen', { lenderId: 'member-noura', selectedCategoryName: 'Noura O' }],
  [['CHECK AVAILABILITY'], 'RentalPeriodTypeStep', {}],
];

test('each thing on an item’s page leads to its own page', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  for (const [way, page, given] of ways) {
    // Waits until the item's page is back in front after the previous round, before anything is
    // pressed.
    await see('CHECK AVAILABILITY');
    await pressAll(...way);
    // Only the given arguments are compared, so an empty object accepts whatever the page was
    // opened with. The message names the row that failed.
    await expect.poll(opened, { message: way.join() }).toMatchObject([page, given]);
    goBack();
  }
});

// After the second item, a single step back leads to the start page and not to the camera.
test('another item takes the place of the first one, so that the way back stays short', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await pressAll('LENDER', 'Coffee machine');
  expect(opened()).toMatchObject(['ProductDetailsScreen', coffee]);
  await see('436 views');
  goBack();
  await see('Tabs');
});

test('the pages behind an item show all photos, the whole description and every review', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await press('Photo 1 of 4');
  expect(await see('Photos')).toContain('1/4');
  await press('View up close');
  expect(opened()).toMatchObject(['PhotoViewerScreen', { photo: expect.stringContaining('camera') }]);
  await see('[Photo]');
  const photo = document.querySelector<HTMLImageElement>('[alt="Photo"]')?.src;
  // Compared in full: the viewer gets the address of the one photo and nothing else.
  expect(topRoute()?.arguments).toEqual({ photo });
  goBack();
  await see('1/4');
  goBack();
  await press('Show More');
  await see('It records 4K for about 90 minutes with one battery.');
  goBack();
  await pressAll('REVIEWS', 'VIEW ALL REVIEWS');
  // The tab shows three reviews at most, so twelve ratings can only come from the screen with all
  // of them.
  await expect.poll(() => text().match(/\[Rating\]/g)?.length).toBe(12);
});

test('the heart puts an item into the list that the member chooses, and takes it out again', async () => {
  // Reads the stored rows anew at each call, so that the test sees the effect in the back end and
  // not just a filled heart.
  const lists = () => app.backend.store.select(collectionItems, 'where productId = ?', coffee.productId);
  await app.open('faisal', 'ProductDetailsScreen', coffee);
  await pressAll('Favorite', 'Desert weekend');
  await expect.poll(() => isChosen('Favorite')).toBe(true);
  await expect.poll(lists).toMatchObject([{ memberId: 'member-faisal', collectionId: 'collection-desert' }]);
  // Taking out needs no choice of a list: one press empties both the heart and the table.
  await press('Favorite');
  await expect.poll(() => isChosen('Favorite')).toBe(false);
  await expect.poll(lists).toEqual([]);
});

// Each row is a button and the words that a guest gets to see after pressing it.
test.each([
  ['Favorite', 'Please login to add items to your favorites'],
  ['CHECK AVAILABILITY', 'Please login to check the availability of this item'],
])('a guest who taps on "%s" is asked to sign in', async (button, words) => {
  // Null in place of a name opens the app without a member.
  await app.open(null, 'ProductDetailsScreen', camera);
  await press(button);
  await see(words);
});

// The camera belongs to this member, so the page has no action bar and thus no button to ask with.
test('a lender doesn’t ask for their own item', async () => {
  await app.open('noura', 'ProductDetailsScreen', camera);
  expect(text()).not.toContain('CHECK AVAILABILITY');
});

test('a new renter is shown once where a rental begins', async () => {
  // Switched on by hand, as the mark depends on this flag.
  availabilityCoachMarksFlag.publish(true);
  await app.open('faisal', 'ProductDetailsScreen', camera);
  expect(text()).toContain('follow the steps to complete your rental request');
  await press('GOT IT');
  // A different item on purpose: the mark is dismissed for all items and not only for the one it
  // was seen on.
  await app.open('faisal', 'ProductDetailsScreen', coffee);
  expect(text()).not.toContain('follow the steps');
});

test('an item’s address can be handed on', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await press('Share');
  // The notice's title and the link are compared as one string, which is why no space stands
  // between them.
  await seeNotice(`Link copied${app.backend.url}/productdetails?productid=${camera.productId}`);
  expect(await navigator.clipboard.readText()).toContain(camera.productId);
  goBack();
  // Lets the clipboard refuse exactly once, which leads to the notice that shows the link instead
  // of reporting a copy.
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('No certificate'));
  await press('Share');
  await seeNotice('Link to this itemhttp');
});

test('from an item that is gone there is only the way back; one that got no answer is asked for again', async () => {
  await app.open('faisal', 'ProductDetailsScreen', { productId: 'gone' });
  await see('This item is no longer available.');
  await press('GO BACK');
  await see('Tabs');

  // The failure applies to the next request only, so pressing the retry button gets a proper
  // answer.
  app.failNext('GetProduct', { status: 503 });
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await press('RETRY');
  await see('350 views');

  // The same failure again, this time to leave the page instead of asking once more.
  app.failNext('GetProduct', { status: 503 });
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await press('Close');
  await see('Tabs');
});

test('who asks for an item that has gone meanwhile is told so, and loses no page but its own', async () => {
  // Changes the table behind the app's back, so that pages already on the screen still believe in
  // the item.
  const remove = () => app.backend.store.query(`update products set status = 'removed'`);
  await app.open('faisal', 'NotificationsPage');
  remove();
  await press('OTHER DATES');
  // Asking again wouldn't bring the item back, so no retry is offered.
  expect(await see('This item is no longer available.')).not.toContain('RETRY');
  await press('CLOSE');
  await see('My Notifications');

  // The update above has removed every product, so the tables must be restored before the camera
  // can be opened again.
  await app.restore();
  await app.open('faisal', 'FavoritesPage');
  // Pushed on top of the favourites, so that closing has a page to return to: only the item's own
  // page may go.
  void pushPage('ProductDetailsScreen', camera);
  await see('350 views');
  remove();
  await press('CHECK AVAILABILITY');
  await see('This item is no longer available.');
  await press('CLOSE');
  await see('My favorites');
});

test('what an item’s card knows is on its page at once', async () => {
  await app.open('faisal', 'ProductsScreen', { selectedCategoryId: 'cameras', selectedCategoryName: '' });
  // The delay leaves time to look at the page while the card's knowledge is all it has.
  app.failNext('GetProduct', { delay: 300 });
  await press('Lumo');
  expect(await see('150\nSAR\na day')).toMatch(
    /Free Delivery\n.*\n.*\n✓ \[Favorite\]\nPhotography\nLumo R5 camera/,
  );
  // The figures are still a placeholder here. They appear only with the delayed answer, which the
  // next line waits for.
  expect(text()).not.toContain('views');
  await see('350 views');
});

test('the lender is asked for again each time that their tab is opened', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  await press('LENDER');
  await see('Photographer from Riyadh.');
  await press('OVERVIEW');
  // Changed between two visits to the tab, so the new words can't come from the first answer.
  app.backend.store.update(members, 'member-noura', { biography: 'On a journey.' });
  await press('LENDER');
  await see('On a journey.');
});

test('a new price is on the page when the member comes back to the app', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  app.backend.store.update(products, camera.productId, { pricePerDay: 333 });
  // Stands for the member's return to the app after a while, which makes the open page load its
  // data again.
  noteAbsence();
  await see('333\nSAR\na day');
  // It can be had for 14 days.
  expect(text()).not.toContain('a month');
  // With 28 days instead of 14 the item can be rented long enough for a monthly price to be shown.
  app.backend.store.update(products, camera.productId, { maximumDays: 28 });
  noteAbsence();
  await see('a month');
});

/** The app's own drawings, by their names. */
const drawings = (): string[] =>
  [...document.querySelectorAll('[data-sight="shown"] img')].flatMap(
    (picture) => (picture as HTMLImageElement).src.match(/assets\/icons\/(\w+)/)?.[1] ?? [],
  );

test('nobody but who may know it is shown an item’s very place', async () => {
  await app.open('faisal', 'ProductDetailsScreen', camera);
  // The small map on the item's page marks an area and not a point.
  expect(drawings()).toEqual(['ic_location_area']);
  // The flag alone decides between area and pin; the coordinates are the same in both rounds.
  for (const [canZoom, drawing] of [
    [false, 'ic_location_area'],
    [true, 'ic_map_pin'],
  ] as const) {
    await app.open('faisal', 'ItemLocationMapScreen', { lat: 24.7, lng: 46.6, canZoom });
    expect(drawings()).toEqual([drawing]);
    // The camera starts at the same point and distance for both, so only the drawing tells them
    // apart.
    expect(mapInSight.camera).toEqual({ point: { latitude: 24.7, longitude: 46.6 }, zoom: 10 });
  }
});

test('a back end that tells everybody the house shows nobody more than its surroundings', async () => {
  // The coordinates as the table holds them, to be given to the map below without any change.
  const { latitude, longitude } = app.backend.store.find(products, camera.productId) ?? {};
  // To its lender, the local one tells it too.
  await app.open('noura', 'ProductDetailsScreen', camera);
  await press('Al Nakheel');
  // Even the lender, who is told the stored place, is taken to the same coarser point that a
  // renter gets.
  expect(opened()).toMatchObject(['ItemLocationMapScreen', { lat: 24.741, lng: 46.626 }]);
  // The item is built directly from the stored coordinates, as if the back end had sent them to a
  // guest. The map has to arrive at the coarser point by itself.
  await app.open(null, 'MapSearchScreen', { items: [ProductListItem.of({ latitude, longitude })] });
  expect(mapInSight.camera?.point).toEqual({ latitude: 24.741, longitude: 46.626 });
});
