/*
 * Walks through the search pages and the subcategories page as a member would, against a local
 * back end, and checks the visible text and the top route. Two helpers do the common start:
 * openSearch brings up the search screen with its proposals, and search enters a word and waits
 * for the results. The expected names, prices and counts are those of the local data, so changing
 * that data can break these tests.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  countPhotos,
  press,
  pressAll,
  pressEnter,
  see,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import { goBack, systemBack } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { homeController } from '#home/home_controller.ts';

import { dataOf } from '../../../local_backend/testing.ts';

const app = appForTests();

/**
 * The trending words are part of the home feed, so the feed is requested here and awaited by its
 * heading; tests that press a proposal depend on it.
 */
async function openSearch(): Promise<void> {
  await app.open('faisal', 'GlobalSearchScreen');
  await homeController.add({ type: 'HomeRequested', showLoading: false });
  await see('Trending Searches');
}

/**
 * Enter submits at once, so the test needn't wait until typing counts as finished.
 */
async function search(words: string): Promise<string> {
  await type('Search...', words);
  await pressEnter('Search...');
  return see('VIEW ALL');
}

test('who takes up a proposal finds an item, and it is proposed again as recently viewed', async () => {
  await openSearch();
  // Checked before an item is opened, so that the section at the end can be put down to that
  // visit.
  expect(text()).not.toContain('Recently viewed');
  await press('Telescope');
  const found = await see('Star telescope');
  // This is the order of ItemRow: category, price, title, rating, badge.
  expect(found).toContain('Hiking\n95\nSAR/day\nStar telescope\n[Rating]\n4.8\nFeatured');
  expect(countPhotos()).toBe(1);
  // There are no others.
  expect(found).not.toContain('VIEW ALL RESULT');
  expect(valueOf('Search...')).toBe('Telescope');
  await press('Star telescope');
  expect(topRoute()).toMatchObject({
    name: 'ProductDetailsScreen',
    arguments: { productId: 'star-telescope' },
  });
  await see('Details');
  goBack();
  // Going back leads to the results of the old word. The proposals return once the field is empty.
  await press('Clear');
  expect(await see('Recently viewed')).toMatch(/Recently viewed\n.*\nStar telescope/);
});

test('what nobody offers leads to what others like', async () => {
  await openSearch();
  await type('Search...', 'helicopter');
  await pressEnter('Search...');
  await see('No results found');
  // This button belongs to the popular items shown under the message, as the route's category
  // tells.
  await press('VIEW ALL');
  expect(topRoute()).toMatchObject({
    name: 'ProductsScreen',
    arguments: { selectedCategoryId: 'home-popular', selectedCategoryName: 'Popular right now' },
  });
});

test('all that a search finds can be sorted and narrowed down', async () => {
  await openSearch();
  await search('set');
  await pressAll('VIEW ALL RESULT', 'Filter');
  expect(text()).toContain('18 SAR\n1,250 SAR');
  await pressAll('Show items with free delivery', 'SHOW RESULT');
  await see('(5) Items');
  // Sorting has to keep the filter: the map at the end still gets 5 items.
  await pressAll('Sort', 'High to Low', 'SHOW RESULT');
  await see('Items\n[Sort]\n[Favorite]\nBirthday set for 20');
  await pressAll('Sort', 'Low to High', 'SHOW RESULT');
  await see('Items\n[Sort]\n[Favorite]\nPadel set for 4');
  await press('Map');
  expect(topRoute()).toMatchObject({ name: 'MapSearchScreen', arguments: { items: { length: 5 } } });
});

test('members are found by their names, and lead to their profiles', async () => {
  await openSearch();
  await search('a');
  await press('PEOPLE');
  expect(text()).toContain('[Verified]\nYousef M\n[Rating]\n5.0\nQuick Replies');
  // One avatar for each of the 5 rows. The items of the other tab aren't drawn, or their photos
  // would count as well.
  expect(countPhotos()).toBe(5);
  await press('Yousef M');
  expect(topRoute()).toMatchObject({ name: 'MemberProfilePage', arguments: { memberId: 'member-yousef' } });
  await see('Zumbaler Since');
  goBack();
  // The people tab is still chosen after coming back, so this button leads to the members and not
  // to the items.
  await press('VIEW ALL RESULT');
  // The last one hasn't been reviewed yet.
  await expect.poll(() => text().match(/\[Rating\]/g)?.length).toBe(11);
  expect(text()).toContain('(12) People');
  await press('Hessa S');
  // Compared exactly: the id is all that the profile page is given.
  expect(topRoute()?.arguments).toEqual({ memberId: 'member-hessa' });
});

test('a category shows what it has first, and opens nothing that is empty', async () => {
  app.backend.callAs(null);
  const { categoriesList } = dataOf(await callBackend('getAllCategories')) ?? {};
  const health = categoriesList?.find(({ id }) => id === 'health') as Category;
  // toReversed makes a copy and leaves the back end's answer alone. The text expected below fixes
  // the order on the screen: Mobility before Care, which is marked as coming soon.
  const selectedCategory = { ...health, subCategories: health.subCategories.toReversed() };
  await app.open('faisal', 'SubcategoriesScreen', { selectedCategory });
  expect(text()).toMatch(/Health\nMobility\n✗\s+Care\nComing Soon/);
  await press('Search');
  // The keyboard is there at once.
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Search');
  await type('Search', 'care');
  expect(text()).not.toContain('Mobility');
  // The first tap only empties the field.
  await press('Close');
  expect([valueOf('Search'), text()]).toEqual(['', expect.stringContaining('Mobility')]);
  await press('Close');
  // No value at all means that the field itself is gone, unlike the empty text after the first
  // tap.
  expect(valueOf('Search')).toBeUndefined();
  await press('Search');
  await type('Search', 'sofa');
  await see('No subcategories found');
  // Ends the search but stays on this page, whose buttons are pressed next.
  systemBack();
  for (const [button, id, name] of [
    ['Mobility', 'mobility', 'Mobility'],
    ['VIEW ALL', 'health', 'Health'],
  ] as const) {
    await press(button);
    expect(topRoute()).toMatchObject({
      name: 'ProductsScreen',
      arguments: { selectedCategoryId: id, selectedCategoryName: name },
    });
    // Each round has to return to the subcategories, where the next button is.
    goBack();
  }
});
