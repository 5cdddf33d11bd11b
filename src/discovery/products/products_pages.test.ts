/*
 * Uses the products page as a member does, by pressing, typing and scrolling, and reads the
 * outcome mostly from the text on the screen. The tests also write to the store of a local back
 * end, to play a lender or a second phone, and set what the device and the map answer before the
 * step that needs it. Lists change after an answer has come, so a test first waits for something
 * to appear and then reads the rest directly.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  countPhotos,
  dayIn,
  isChosen,
  press,
  pressAll,
  pressEnter,
  pullDown,
  see,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { noteAbsence } from '#backend/changes.ts';
import { callBackend } from '#backend/client.ts';
import { systemBack } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { mapInSight } from '#places/testing.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { collectionItems, products } from '../../../local_backend/tables.ts';
import { dataOf } from '../../../local_backend/testing.ts';

const app = appForTests();

/** The names of the items that are shown, in their order. */
const items = (): string[] => [...text().matchAll(/\[Favorite\]\n(.+)/g)].map(([, name]) => name ?? '');
/**
 * Polls until the names match in number and in order, since the old list can still be there when a
 * step ends.
 */
const seeItems = (...names: string[]) => expect.poll(items).toEqual(names);

const tents = { selectedCategoryId: 'tents', selectedCategoryName: 'Tents' };

/**
 * Returns once an item is there, so that the next step finds a loaded list.
 */
async function openTents(): Promise<void> {
  await app.open('noura', 'ProductsScreen', tents);
  await see('Igloo tent for 3');
}

const jeddah = { latitude: 21.5433, longitude: 39.1728 };

/**
 * The expected lists of the filter tests keep this order, because a filter takes items out without
 * moving the others.
 */
const [family, chairs, generator] = ['Family tent for 6', 'Camping chairs', 'Power generator'];
const [carpets, desert] = ['Majlis carpets', 'Desert tent for 12'];
const [beach, umbrella, igloo] = ['Beach tent for 2', 'Beach umbrella', 'Igloo tent for 3'];

test.each<[choice: string, choose: () => Promise<unknown>, left: string[]]>([
  ['a highest price', () => type('Maximum Daily Rental Price', '40'), [chairs, beach, umbrella]],
  ['several of each', () => press('More'), [family, generator, chairs, beach, umbrella]],
  ['a condition', () => press('Good'), [family, generator, chairs, carpets, desert, beach, umbrella]],
  ['free delivery', () => press('Show items with free delivery'), [family, beach]],
  ['a deposit', () => press('Items with Security Deposit'), [family, generator, carpets, desert]],
  ['what is near', () => type('Show items within', '30'), [beach, umbrella]],
])('a list can be narrowed down to %s', async (_name, choose, left) => {
  // Needed for the distance. It is set before the page opens, so that the answer is ready when the
  // slider moves.
  deviceAnswers.position = jeddah;
  await openTents();
  await press('Filter');
  await choose();
  const switches = ['Show items with free delivery', 'Items with Security Deposit', 'Good', 'Fair'];
  await see('SHOW RESULT');
  // Read before the sheet closes and compared once it is open again, which shows that the sheet
  // starts from the list's choices. For the condition this is ['Good'], for the highest price an
  // empty list.
  const chosen = switches.filter(isChosen);
  await press('SHOW RESULT');
  await seeItems(...left);
  await press('Filter');
  expect(switches.filter(isChosen)).toEqual(chosen);
});

test('what was chosen is there when the filter is opened again, until it is cleared', async () => {
  // Five values of the sheet, followed by the labels of the switches that are on. With two
  // switches on, the list has seven entries.
  const chosen = () => [
    valueOf('Rental Date Range'),
    valueOf('Maximum Daily Rental Price'),
    text().match(/Less\]\n(\d+)/)?.[1],
    valueOf('Show items within'),
    valueOf('My Location'),
    ...['Like new', 'Good', 'Show items with free delivery', 'Items with Security Deposit'].filter(isChosen),
  ];
  deviceAnswers.position = jeddah;
  await openTents();
  await press('Filter');
  // Taken from the untouched sheet, so that the end of the test can compare with it without
  // spelling out what empty fields hold.
  const nothing = chosen();
  await pressAll('Rental Date Range', dayIn(40), dayIn(42), 'SAVE SELECTION');
  await type('Maximum Daily Rental Price', '200');
  await press('More');
  await type('Show items within', '30');
  // The position arrives some time after the distance is typed. Without this wait, the location
  // could be read too early.
  await see('Search everywhere');
  await pressAll('Good', 'Show items with free delivery');
  const all = chosen();
  // The dates come first and are left out here. They are covered when the whole reading is
  // compared after the sheet is opened again.
  expect(all.slice(1)).toEqual([
    '200',
    '2',
    '30',
    'Makkah Province, Saudi Arabia',
    'Good',
    'Show items with free delivery',
  ]);
  await press('SHOW RESULT');
  await seeItems(beach);

  await press('Filter');
  expect(chosen()).toEqual(all);
  // Giving up the place also lifts the distance limit: the family tent, which that limit alone
  // kept out, returns while the other choices stay.
  await pressAll('Search everywhere', 'SHOW RESULT');
  await seeItems(family, beach);

  // Closing the sheet hands over no choices, so the list must stay as it was.
  await pressAll('Filter', 'Close');
  await seeItems(family, beach);
  // Clearing takes effect at once: the whole list is awaited without a press on SHOW RESULT.
  await pressAll('Filter', 'CLEAR SELECTION');
  await see(igloo);
  await press('Filter');
  expect(chosen()).toEqual(nothing);
});

test('a highest price can be raised again, also beyond what was left by other filters', async () => {
  // Choices are passed as functions, because they can't be made before the sheet is open. They run
  // one after the other, in the order given.
  const filterBy = async (...choices: (() => Promise<unknown>)[]) => {
    await press('Filter');
    for (const choose of choices) await choose();
    await press('SHOW RESULT');
  };
  const limitTo = (price: number) => () => type('Maximum Daily Rental Price', String(price));
  const toggleDelivery = () => press('Show items with free delivery');
  await openTents();
  await filterBy(toggleDelivery);
  await seeItems(family, beach);
  // An answer under this limit must not replace the price chart, which could then end at 50 and
  // leave no way to enter 85 in the next step. `hasPriceLimit` keeps the earlier chart for this
  // reason.
  await filterBy(limitTo(50));
  await seeItems(beach);
  await filterBy(limitTo(85));
  await seeItems(family, beach);
  await filterBy(limitTo(50));
  await seeItems(beach);
  // Both changes are made in one visit to the sheet. The desert tent was kept out by the delivery
  // filter, so it has to appear although a limit is set as well.
  await filterBy(toggleDelivery, limitTo(85));
  await see(desert);
});

test('who tells their place only roughly hears so where they look for what is nearer', async () => {
  // An accuracy of 4800 is too rough for a distance of 3 but good enough for 30, so the hint comes
  // with the first and goes with the second.
  deviceAnswers.position = { ...jeddah, accuracy: 4800 };
  await openTents();
  await press('Filter');
  await type('Show items within', '3');
  await see('Your location is only approximate.');
  await type('Show items within', '30');
  expect(text()).not.toContain('approximate');
});

test('who doesn’t tell their place is asked once, however far they move the distance', async () => {
  deviceAnswers.position = 'refused';
  await openTents();
  await press('Filter');
  await type('Show items within', '3');
  const reason = 'Please enable access to location from your settings.';
  await see(reason);
  await press('CLOSE');
  // Two more moves after the notice was closed: neither may have brought it back by the end.
  await type('Show items within', '4');
  await type('Show items within', '5');
  expect(text()).not.toContain(reason);
});

test('the distance that was tapped stays when the member has been found', async () => {
  deviceAnswers.position = jeddah;
  await openTents();
  await press('Filter');
  const slider = document.querySelector('[aria-label="Show items within"]') as HTMLInputElement;
  // A fixed width of 300 puts a tap at 150 in the middle of the slider, whatever the layout is.
  slider.getBoundingClientRect = () => new DOMRect(0, 0, 300, 20);
  for (const kind of ['pointerdown', 'pointerup']) {
    // It does what a finger does, and the clicks of the next tests aren't taken for quick taps after it.
    const pen = { pointerType: 'pen', isPrimary: true, clientX: 150, bubbles: true };
    // The events have to bubble, since React listens at the root and not on the slider itself.
    slider.dispatchEvent(new PointerEvent(kind, pen));
  }
  await see('Search everywhere');
  // A precision of -1 allows a difference of less than 5, so anything between 45 and 55 passes.
  expect(Number(valueOf('Show items within'))).toBeCloseTo(50, -1);
});

test('what can’t be had on the chosen days isn’t offered, until they are cleared', async () => {
  const [twoDaysAtLeast, anyTime] = ['Cinema camera set', 'Zoom lens 70–200'];
  await app.open('faisal', 'ProductsScreen', { selectedCategoryId: 'cameras', selectedCategoryName: '' });
  await see(twoDaysAtLeast);
  await pressAll('Filter', 'Rental Date Range', dayIn(40));
  // Half a range can't be saved.
  expect(text()).toMatch(/✗\s+SAVE SELECTION/);
  // The same day pressed again ends the range where it began. One day is too short for the camera
  // set, but not for the lens.
  await pressAll(dayIn(40), 'SAVE SELECTION', 'SHOW RESULT');
  // Waiting for the lens comes first: the absence of the camera set would prove nothing while the
  // list is still empty.
  await expect.poll(items).toContain(anyTime);
  expect(items()).not.toContain(twoDaysAtLeast);

  await pressAll('Filter', 'Rental Date Range');
  expect(isChosen(dayIn(40))).toBe(true);
  // A range without any day can be saved, unlike one with only its first day.
  await pressAll('CLEAR SELECTION', 'SAVE SELECTION', 'SHOW RESULT');
  await see(twoDaysAtLeast);
});

test('a list begins with what its order puts first: by price, by rating and by name', async () => {
  await openTents();
  // Price and rating have buttons with the same labels, so their position tells them apart: 1 is
  // the price, 2 the rating.
  for (const [direction, which, first] of [
    ['Low to High', 1, umbrella],
    ['High to Low', 1, desert],
    ['Low to High', 2, beach],
    ['High to Low', 2, desert],
    ['A-Z', 1, beach],
    ['Z-A', 1, generator],
  ] as const) {
    await press('Sort');
    await press(direction, { which });
    await press('SHOW RESULT');
    // The message names the direction in a failure, since all passes of the loop share this line.
    await expect.poll(() => items()[0], { message: `${direction} ${which}` }).toBe(first);
  }
});

test('a word finds items within the list, and each way out of the search leads to the whole list', async () => {
  await openTents();
  // Sorting is a way out as well, because `show` empties the keyword whenever new choices are
  // applied.
  for (const leave of [systemBack, () => press('Close'), sortByPrice]) {
    await press('Search');
    // It begins by itself.
    await type('Search', 'beach');
    // A search has an order of its own: the umbrella comes before the tent here, while the
    // filtered lists have them the other way round.
    await seeItems(umbrella, beach);
    await type('Search', 'piano');
    await pressEnter('Search');
    await see('No results found');
    await leave();
    await see(igloo);
    // The field itself has to be gone, not just emptied.
    expect(valueOf('Search')).toBeUndefined();
  }
});

test('the keyboard’s key also searches for two letters, and for none', async () => {
  await app.open('faisal', 'ProductsScreen', {
    selectedCategoryId: 'gaming',
    selectedCategoryName: 'Games',
  });
  await see('VR headset');
  // Kept from before the search, since an empty word must bring back these names in the same
  // order.
  const all = items();
  await press('Search');
  for (const [typed, found] of [
    ['VR', ['VR headset']],
    ['', all],
  ] as const) {
    await type('Search', typed);
    await pressEnter('Search');
    await seeItems(...found);
  }
});

async function sortByPrice(): Promise<void> {
  await pressAll('Sort', 'High to Low', 'SHOW RESULT');
}

// One row for each source that `sourceOf` tells apart: a lender, an offer, whose id travels as the
// selected category, and a set of categories.
test.each<[PageArguments<'ProductsScreen'>, first: string]>([
  [{ lenderId: 'member-omar', selectedCategoryName: 'Omar' }, 'Padel set for 4'],
  [
    { selectedCategoryId: 'offer-free-delivery', selectedCategoryName: 'Free', isOffer: true },
    'Arabic coffee set',
  ],
  [{ selectedCategoryIds: ['tents', 'hiking'], selectedCategoryName: 'Similar' }, 'Star telescope'],
])('%j lists what it is opened for, under its name', async (list, first) => {
  await app.open(null, 'ProductsScreen', list);
  // The name, the sort button and the first item must follow each other directly, which also
  // proves that no other item comes before it.
  expect(await see(first)).toContain(`${list.selectedCategoryName}\n[Sort]\n[Favorite]\n${first}`);
  expect(countPhotos()).toBe(items().length);
});

test('a long list goes on for who nears its end', async () => {
  await app.open(null, 'ProductsScreen', {
    selectedCategoryId: 'offer-free-delivery',
    selectedCategoryName: 'Free',
    isOffer: true,
  });
  const first = await see('Arabic coffee set');
  const list = document.querySelector('[data-sight="shown"] ul')?.parentElement as HTMLElement;
  list.scrollTop = 1500;
  // Sent by hand, so that the list learns of its new position at once.
  list.dispatchEvent(new Event('scroll'));
  // The worst of them is on the second page.
  await see('Beach tent for 2');
  // `first` is the text from before the scrolling, so the tent can't have been on the first page.
  expect(first).not.toContain('Beach tent for 2');
});

test('who searches by ear hears how many items there are, not how many have come', async () => {
  await app.open(null, 'ProductsScreen', {
    selectedCategoryId: 'offer-free-delivery',
    selectedCategoryName: 'Free',
    isOffer: true,
  });
  await press('Search');
  await type('Search', 'a');
  await pressEnter('Search');
  // The same query as the page's own, asked directly to learn the total.
  const body = { offerId: 'offer-free-delivery', keyword: 'a', pageNumber: 0 };
  const firstPage = dataOf(await callBackend('getProducts', { body }));
  const total = firstPage?.totalProductsRecords ?? 0;
  // If the first page already held everything, the two numbers would be equal and the test would
  // show nothing.
  expect(firstPage?.products?.length).toBeLessThan(total);
  await see(`${total} items`);
});

/**
 * Looked up at each call, so that it belongs to the page that is in sight at that moment.
 */
const list = () => document.querySelector('[data-sight="shown"] ul')?.parentElement as HTMLElement;

function scrollTo(place: number): void {
  list().scrollTop = place;
  list().dispatchEvent(new Event('scroll'));
}

/** Where a tile is on the screen: how far from the list's upper edge, and in which column. */
function placeOf(name: string): [number, string] {
  const tile = [...list().querySelectorAll('li')].find((each) => each.textContent.includes(name));
  const { insetBlockStart, insetInlineStart } = tile?.style ?? {};
  // The tile's offset counts from the start of the content, so the scrolled distance is taken off:
  // 229 in a list scrolled by 300 gives -71, a tile that begins above the edge. A name without a
  // tile gives NaN and an empty column.
  return [Math.round(parseFloat(insetBlockStart ?? '') - list().scrollTop), insetInlineStart ?? ''];
}

test.each<[what: string, gone: string[], back: string[], inSight: string, first: string]>([
  ['one more', [], ['family-tent-for-6'], carpets, family],
  ['two more', [], ['family-tent-for-6', 'power-generator-3-kw'], desert, family],
  ['one less', ['family-tent-for-6'], [], chairs, generator],
  ['another one', ['power-generator-3-kw'], ['family-tent-for-6'], carpets, family],
  ['one more, and less below', ['beach-tent-for-2'], ['family-tent-for-6'], carpets, family],
])('what is in sight stays there when above it is %s', async (_what, gone, back, inSight, first) => {
  // The status is given first, so that the function it returns can be handed to `forEach` with the
  // ids.
  const setStatus = (status: 'draft' | 'available') => (id: string) =>
    app.backend.store.update(products, id, { status });
  // What is to come back must be missing from the list when it opens, so it is taken out
  // beforehand.
  back.forEach(setStatus('draft'));
  await openTents();
  scrollTo(300);
  const place = placeOf(inSight);
  gone.forEach(setStatus('draft'));
  back.forEach(setStatus('available'));
  const [seen] = app.backend.store.select(products, 'where name = ?', inSight);
  // The new price is the sign that the renewed list has been drawn. The place can't serve as one,
  // since it is expected not to change.
  app.backend.store.update(products, seen?.id ?? '', { pricePerDay: 222 });
  // Plays a return to the app, after which the list is asked for anew.
  noteAbsence();
  await see('222 SAR/day');
  expect(placeOf(inSight)).toEqual(place);
  // At the top the change itself becomes visible, for example the generator in first place once
  // the family tent is gone.
  scrollTo(0);
  await expect.poll(() => items()[0]).toBe(first);
});

test('who looks at a grid doesn’t follow an item that rises to its top', async () => {
  await openTents();
  scrollTo(300);
  // The chairs begin above the edge, 229 from the start of the content, while the carpets are the
  // tile whose place has to hold.
  expect(placeOf(chairs)).toEqual([-71, expect.any(String)]);
  const place = placeOf(carpets);
  app.backend.store.update(products, 'camping-chairs-set-of-4', { featured: true });
  noteAbsence();
  // Now at the very start of the content, the chairs are at 0 less the scrolled 300. Had the list
  // followed them, they would still be at -71.
  await expect.poll(() => placeOf(chairs)[0]).toBe(-300);
  expect(placeOf(carpets)).toEqual(place);
});

test('a list without items says that some will come, and has no map', async () => {
  // There is neither a lender nor a category here, so `sourceOf` finds no source and the page has
  // no query to send.
  await app.open(null, 'ProductsScreen', { selectedCategoryName: 'New things' });
  expect(await see('Coming Soon')).toContain('✗ [Map]');
});

test('who comes back to the app no longer finds what was taken off the market', async () => {
  await openTents();
  app.backend.store.update(products, 'igloo-tent-for-3', { status: 'draft' });
  noteAbsence();
  await expect.poll(items).not.toContain(igloo);
  // An empty list would lack the igloo tent as well, so another item has to be there.
  expect(items()).toContain(desert);
});

test('a list shows an item’s new stars once it is reviewed', async () => {
  await app.open('faisal', 'ProductsScreen', { lenderId: 'member-noura', selectedCategoryName: 'Noura' });
  // Undefined until the tile is drawn with its price and its rating, hence the polling.
  const stars = () => /Lumo R5 camera\n150\nSAR\/day\n\[Rating\]\n(.*)/.exec(text())?.[1];
  await expect.poll(stars).toBe('4.8');
  const [productId, orderId] = [
    'mirrorless-camera-with-two-lenses',
    'order-completed-mirrorless-camera-with-two-lenses-faisal',
  ];
  // Sent without the page's help. The page renews its items through `useChanges`, which listens
  // for ratings.
  await callBackend('reviewItem', { body: { productId, orderId, rating: 1, review: '' } });
  await expect.poll(() => Number(stars())).toBeLessThan(4.8);
});

test('a list that is pulled down begins anew, and without a filter', async () => {
  await openTents();
  // Changed behind the page's back, so the new price can't show before the list has been asked for
  // again.
  app.backend.store.update(products, 'desert-tent-for-12', { pricePerDay: 222 });
  await pullDown();
  await see('222 SAR/day');
  await pressAll('Filter', 'Show items with free delivery', 'SHOW RESULT');
  await seeItems(family, beach);
  // With a filter in effect, pulling down doesn't reload the same query but starts a new list
  // without choices.
  await pullDown();
  await see(igloo);
  await press('Filter');
  expect(isChosen('Show items with free delivery')).toBe(false);
});

test('a heart that was emptied here and filled on another phone is full again', async () => {
  const heart = {
    memberId: 'member-faisal',
    productId: 'family-tent-for-6',
    collectionId: 'collection-desert',
  };
  await app.open('faisal', 'ProductsScreen', tents);
  await see(`✓ [Favorite]\n${family}`);
  await press('Favorite');
  await see(`[Sort]\n[Favorite]\n${family}`);
  // The removal must have reached the back end before the other phone's heart is stored, or it
  // could take that one away too.
  await expect
    .poll(() => app.backend.store.count(collectionItems, 'where productId = ?', heart.productId))
    .toBe(0);
  app.backend.store.insert(collectionItems, { id: 'other phone', ...heart });
  await pullDown();
  await see(`✓ [Favorite]\n${family}`);
});

test('the map shows what each item of the list costs, closer and closer', async () => {
  await openTents();
  await press('Map');
  expect(await see('2 items here')).toContain('[Power generator, 130 SAR]');
  expect(text()).toContain('8 Items\nto show in this area');
  // The two items are still grouped after the first press, so it takes a second one to part them.
  await pressAll('2 items here', '2 items here');
  expect(text()).toContain('[Igloo tent for 3, 55 SAR]');
  await type('Search for location', 'Jeddah', { staysInField: true });
  await press('Jeddah');
  // Without decimals, `closeTo` accepts a latitude less than half a degree away from 21.5.
  await expect
    .poll(() => mapInSight.camera)
    .toMatchObject({ point: { latitude: expect.closeTo(21.5, 0) }, zoom: 10 });
  await press('Close');
  await see('[Sort]');
});

test('a place that was found before the map came is shown on it', async () => {
  await openTents();
  mapInSight.condition = 'not loaded';
  await press('Map');
  await type('Search for location', 'Jeddah', { staysInField: true });
  await press('Jeddah');
  // Set before RETRY, so that the new attempt succeeds. The place chosen meanwhile must have been
  // kept for the map.
  mapInSight.condition = 'open';
  await press('RETRY');
  await expect.poll(() => mapInSight.camera?.point.latitude).toBeCloseTo(21.5, 0);
});

test('the map has room for thirty items', async () => {
  app.backend.callAs(null);
  // Two pages without any category, to have enough items to fill the map's list.
  const pages = [0, 1].map((pageNumber) =>
    callBackend('getProducts', { body: { categoriesIds: [], pageNumber } }),
  );
  const all = (await Promise.all(pages)).flatMap((answer) => dataOf(answer)?.products ?? []);
  await app.open(null, 'MapSearchScreen', { items: all });
  await see('30 Items');
  // The first thirty are shown, in the order in which they were handed over.
  expect(items()).toEqual(all.slice(0, 30).map(({ title }) => title));
});
