/*
 * Plays through the wish list pages against the local back end: making, renaming and deleting
 * lists, losing an item by its heart, and what is shown when a request fails. The tests act as a
 * member would, by pressing and typing what is on the screen, and look at the store where the
 * screen alone wouldn't prove the change. Failures are set by request name just before the step
 * that sends the request, so the order of these lines matters.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  isChosen,
  press,
  pressAll,
  pressEnter,
  see,
  seeNotice,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import { goBack, pushPage } from '#core/navigation/navigation.ts';

import { collections } from '../../../local_backend/tables.ts';
import { dataOf } from '../../../local_backend/testing.ts';

const app = appForTests();

/**
 * Sorted, so that the expectations don't depend on the order of the rows in the store.
 */
const names = () =>
  app.backend.store
    .select(collections, `where memberId = 'member-faisal'`)
    .map(({ name }) => name)
    .toSorted();

test('a new list gets a name that no other one has, another name later, and goes again', async () => {
  await app.open('faisal', 'FavoritesPage');
  await press('New List');
  // Blanks close the sheet without a request, which is why "New List" can be pressed again right
  // after DONE.
  await type('New List', '  ');
  await pressAll('DONE', 'New List');
  await type('New List', 'Desert weekend');
  await press('DONE');
  await see('You already have a list with this name.');
  await press('RETRY');
  // What was typed can be mended.
  expect(valueOf('New List')).toBe('Desert weekend');
  await type('New List', 'Summer');
  await pressEnter('New List');
  await press('Summer');
  await see('You have not added any product to this collection');
  expect(names()).toEqual(['', 'Desert weekend', 'Summer']);

  await pressAll('More', 'RENAME LIST');
  expect(valueOf('Rename List')).toBe('Summer');
  await type('Rename List', 'Winter');
  await press('DONE');
  await see('Winter');
  await pressAll('More', 'DELETE LIST', "YES, I'M SURE");
  // Polled, because the row may still be there at the moment the press returns.
  await expect.poll(names).toEqual(['', 'Desert weekend']);
  expect(await see('My favorites')).not.toContain('Winter');
});

test('a list that was deleted on another phone can’t be renamed, and no other name is asked for', async () => {
  await app.open('faisal', 'FavoritesPage');
  await press('Desert weekend');
  await see('Family tent for 6');
  // Taken out of the store behind the app's back, so the open page still offers to rename the
  // list.
  app.backend.store.remove(collections, `name = 'Desert weekend'`);
  await pressAll('More', 'RENAME LIST');
  await type('Rename List', 'Winter');
  await press('DONE');
  // CLOSE without RETRY shows that `saveName` found the list gone and ended there, instead of
  // opening the sheet again.
  expect(await see('CLOSE')).not.toContain('RETRY');
});

test('a half-typed name is there again, but not once its list is made', async () => {
  await app.open('faisal', 'FavoritesPage');
  await press('New List');
  await type('New List', 'For the sea');
  // Leaves the sheet without a name being handed over; what was typed stays in its holder.
  goBack();
  await see('My favorites');
  await press('New List');
  expect(valueOf('New List')).toBe('For the sea');
  await press('DONE');
  await see('For the sea');
  await press('New List');
  expect(valueOf('New List')).toBe('');
});

test('a list loses an item at the tap on its heart, gets another name, and goes with the rest of them', async () => {
  await app.open('faisal', 'FavoritesPage');
  await press('My favorites');
  await see('You have not added any product to this collection');
  // Every member has a first list, which stays.
  expect(text()).not.toContain('[More]');
  goBack();
  await press('Desert weekend');
  await see('Star telescope');
  // A filled heart is printed as "✓ [Favorite]" with the item's name on the next line, and the
  // group catches that name. An item whose heart is empty doesn't match.
  const items = () => [...text().matchAll(/✓ \[Favorite\]\n(.+)/g)].map(([, name]) => name);
  const [first, ...others] = items();
  expect([first, others.length]).toEqual(['Family tent for 6', 2]);
  await press('Favorite');
  // The remaining two must keep their order, as the whole arrays are compared.
  await expect.poll(items).toEqual(others);
  await pressAll('More', 'RENAME LIST');
  await type('Rename List', 'Dunes');
  await press('DONE');
  await see('Dunes');
  await pressAll('More', 'DELETE LIST');
  await see('All items will be removed.');
  await press('NO');
  await expect.poll(items).toEqual(others);
  // Fails one request: the first confirmation meets the 503, and RETRY then gets through.
  app.failNext('DeleteCollection', { status: 503 });
  await pressAll('More', 'DELETE LIST', "YES, I'M SURE", 'RETRY');
  await see('Your list is empty, you have no favorite items.');
});

test('a member’s only list is there with its first item', async () => {
  await app.open('layan', 'MainShell');
  const [list] = dataOf(await callBackend('getCollectionsList')) ?? [];
  const body = { collectionId: list?.id ?? null, productIds: ['star-telescope'] };
  // Added by a direct call before the page is opened, so no tap in the app has told it of this
  // item.
  await callBackend('addItemsToCollection', { body });
  void pushPage('FavoritesPage');
  await press('My favorites');
  await see('Star telescope');
});

test('lists that didn’t come can be asked for again', async () => {
  // Has to come before the page opens, because opening it is what asks for the lists.
  app.failNext('GetCollectionsList', { status: 503 });
  await app.open('faisal', 'FavoritesPage');
  await press('RETRY');
  app.failNext('GetCollection', { status: 503 });
  await pressAll('Desert weekend', 'RETRY');
  await see('Star telescope');
});

test('a heart that can’t be filled or emptied says why', async () => {
  await app.open('faisal', 'ProductDetailsScreen', { productId: 'coffee-machine' });
  // Set once the product page is open, so that the refusal meets the request set off by the tap on
  // the heart.
  app.failNext('GetCollectionsList', { refusal: 'No lists today' });
  await press('Favorite');
  await seeNotice('No lists today');
  goBack();
  await pressAll('Favorite', 'Close');
  await see('Coffee machine');
  // The lists arrive this time, and it is the adding to the chosen one that is refused.
  app.failNext('AddItemsToCollection', { refusal: 'The list is full' });
  await pressAll('Favorite', 'My favorites');
  await seeNotice('The list is full');
  goBack();
  // The same steps with no failure set fill the heart, which the refused removal below needs as
  // its starting point.
  await pressAll('Favorite', 'My favorites');
  await expect.poll(() => isChosen('Favorite')).toBe(true);
  app.failNext('RemoveItemsFromCollection', { refusal: 'Not now' });
  await press('Favorite');
  await seeNotice('Not now');
  // A refused removal must leave the heart as the successful adding made it.
  expect(isChosen('Favorite')).toBe(true);
});
