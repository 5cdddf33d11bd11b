/*
 * Drives the collections controller against a local back end whose next answer on a path can be
 * made to fail, get lost, come late or stay away. The tests look at the returned state, the shared
 * lists and the hearts, since one change can touch all three. They act as faisal with freshly
 * loaded lists, until one of them signs out and goes on as noura.
 */
import { beforeEach, expect, test } from 'vitest';

import { resetMember } from '#core/member_reset.ts';
import { SessionEnded, startSession } from '#core/session.ts';

import { collectionItems, collections as keptLists } from '../../../local_backend/tables.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { collections, collectionsController } from './collections_controller.ts';
import { favouriteProductIds, isFavourite } from './favourites.ts';

const backend = backendForTests();

// The helpers below look lists up in `collections`, so these must have come before a test starts.
beforeEach(async () => {
  backend.callAs('faisal');
  await collectionsController.add({ type: 'CollectionsRequested' });
});

const tent = 'family-tent-for-6';
const kayak = 'kayak-for-two';
/**
 * Undefined for an unknown name and also while no lists are loaded. The name must match exactly,
 * whereas the controller trims both sides.
 */
const listNamed = (name: string) => collections.value?.find((each) => each.name === name);

/**
 * The product's name and category stay the same whatever id is added, as the controller hands them
 * to analytics and nowhere else.
 */
function add(productId: string, list = 'My favorites') {
  return collectionsController.add({
    type: 'CollectionItemsAdded',
    collectionId: listNamed(list)?.id ?? null,
    productId,
    productName: 'Kayak for two',
    categoryId: 'water',
    categoryName: 'Water sports',
  });
}

/**
 * Takes no list, because an item lies in one at most.
 */
function remove(productId: string) {
  return collectionsController.add({ type: 'CollectionItemRemoved', product: { productId } });
}

test('a new list takes an item, is renamed, and goes with all that is in it', async () => {
  await collectionsController.add({ type: 'CollectionCreated', name: 'Summer' });
  expect(listNamed('Summer')).toMatchObject({ itemsCount: 0, isEmpty: true });

  await add(kayak, 'Summer');
  expect(listNamed('Summer')).toMatchObject({ itemsCount: 1, isEmpty: false });
  expect(listNamed('Summer')?.collectionImage).toMatch(/^http/);
  expect([...(favouriteProductIds.value ?? [])]).toEqual([kayak]);

  // Kept now, as the list can't be found by its old name once it is renamed.
  const collectionId = listNamed('Summer')?.id ?? null;
  await collectionsController.add({ type: 'CollectionRenamed', collectionId, name: 'Winter' });
  // Loading also notes what lies in the list. When the list goes, `keepLists` empties the hearts
  // of the items noted for it.
  const loaded = await collectionsController.add({ type: 'CollectionRequested', collectionId });
  expect(loaded).toMatchObject({ products: [{ productId: kayak, isFavorite: true }] });

  const deleted = await collectionsController.add({ type: 'CollectionDeleted', collectionId });
  expect(deleted.type).toBe('CollectionRemoved');
  expect([listNamed('Winter'), listNamed('My favorites')]).toEqual([undefined, expect.anything()]);
  // The opposite of the passed `true` is expected, so a result that merely echoed the argument
  // would fail.
  expect(isFavourite(kayak, true)).toBe(false);
});

test('a heart changes at once, and back when the back end refuses', async () => {
  backend.standIns.failNext({ path: 'api/Account/RemoveItemsFromCollection', status: 503 });
  // Not awaited yet: the heart must have changed before any answer comes.
  const removal = remove(tent);
  expect(isFavourite(tent, true)).toBe(false);
  expect((await removal).type).toBe('CollectionsFailed');
  expect(isFavourite(tent, true)).toBe(true);

  // A refusal has a message of its own, which must reach the caller unchanged.
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', refusal: 'Full' });
  const addition = add(kayak);
  expect(isFavourite(kayak, false)).toBe(true);
  expect(await addition).toMatchObject({ type: 'CollectionsFailed', failure: { message: 'Full' } });
  expect(isFavourite(kayak, false)).toBe(false);
});

test('a heart or a new name whose answer gets lost is no failure', async () => {
  // The change is made but its answer doesn't arrive, so the controller looks for itself: in the
  // list after an add, at the product after a removal, and among the reloaded lists after a
  // renaming.
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', lost: true });
  expect((await add(kayak)).type).toBe('CollectionsUpdated');
  backend.standIns.failNext({ path: 'api/Account/RemoveItemsFromCollection', lost: true });
  expect((await remove(kayak)).type).toBe('CollectionItemDropped');
  await collectionsController.add({ type: 'CollectionCreated', name: 'Spring' });
  const collectionId = listNamed('Spring')?.id ?? null;
  backend.standIns.failNext({ path: 'api/Account/EditCollection', lost: true });
  const renamed = await collectionsController.add({ type: 'CollectionRenamed', collectionId, name: 'May' });
  // The same id under the new name shows that the list was renamed and not made anew.
  expect([renamed.type, listNamed('May')?.id]).toEqual(['CollectionsUpdated', collectionId]);
  await collectionsController.add({ type: 'CollectionDeleted', collectionId });
});

test('of quick taps the last one counts, also when some of them fail', async () => {
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', delay: 50 });
  const taps = [add(kayak), remove(kayak)];
  expect(isFavourite(kayak, false)).toBe(false);
  taps.push(add(kayak));
  // Set up after the removal was tapped, this still hits it: requests for one heart go out in
  // turn, and the first add takes 50 ms.
  backend.standIns.failNext({ path: 'api/Account/RemoveItemsFromCollection', status: 503 });
  expect(isFavourite(kayak, false)).toBe(true);
  await Promise.all(taps.slice(0, 2));
  // The removal has failed by now, but a newer tap stands, so its failure must not decide what the
  // heart shows.
  expect(isFavourite(kayak, false)).toBe(true);
  await taps[2];
  expect(isFavourite(kayak, false)).toBe(true);
  // Added twice with a failed removal in between, the item still counts once.
  expect(listNamed('My favorites')).toMatchObject({ itemsCount: 1 });
  await remove(kayak);
  expect(listNamed('My favorites')).toMatchObject({ itemsCount: 0, isEmpty: true });
});

test('a heart that gets no answer holds up no other one', async () => {
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', silent: true });
  // The first add gets no answer, so waiting for both would hang. The other heart has a queue of
  // its own and gets through.
  const answered = await Promise.race([add(kayak), add('star-telescope')]);
  expect(answered.type).toBe('CollectionsUpdated');
});

test('a refused list or name leaves the lists as they were', async () => {
  const names = () => collections.value?.map(({ name }) => name);
  const before = names();
  // Differs from "Desert weekend" in its capitals alone, which is still the same name to the back
  // end.
  const refused = await collectionsController.add({ type: 'CollectionCreated', name: 'desert WEEKEND' });
  expect(refused).toMatchObject({
    type: 'CollectionsFailed',
    failure: { message: 'You already have a list with this name.' },
  });
  const collectionId = listNamed('Desert weekend')?.id ?? null;
  const renamed = { type: 'CollectionRenamed', collectionId, name: 'My favorites' } as const;
  expect((await collectionsController.add(renamed)).type).toBe('CollectionsFailed');
  expect(names()).toEqual(before);
});

test('after a sign-out nothing more is sent, and no late answer is kept', async () => {
  // Both are still under way when the session ends below.
  const late = [add(kayak), collectionsController.add({ type: 'CollectionCreated', name: 'Too late' })];
  startSession('');
  resetMember();
  // From here on the back end sees another member, who must get nothing of what faisal's late
  // requests bring.
  backend.callAs('noura');
  for (const answer of late) await expect(answer).rejects.toThrow(SessionEnded);
  // Undefined means that the lists haven't come, which is not the same as having none.
  expect([collections.value, favouriteProductIds.value?.size, isFavourite(kayak, false)]).toEqual([
    undefined,
    0,
    false,
  ]);
  await collectionsController.add({ type: 'CollectionsRequested' });
  expect(collections.value?.map(({ name, itemsCount }) => [name, itemsCount])).toEqual([['My favorites', 0]]);
});

test('a change whose answer is lost is told as what it was', async () => {
  // To recognise the list without an answer, the controller looks in the reloaded lists for this
  // name under an id that it didn't have before.
  backend.standIns.failNext({ path: 'api/Account/CreateCollection', lost: true });
  const created = await collectionsController.add({ type: 'CollectionCreated', name: 'Lost and found' });
  expect([created.type, listNamed('Lost and found')?.itemsCount]).toEqual(['CollectionsUpdated', 0]);

  await add(kayak, 'Lost and found');
  const collectionId = listNamed('Lost and found')?.id ?? null;
  // Here the reloaded lists decide: the deletion counts as done if the id is no longer among them.
  backend.standIns.failNext({ path: 'api/Account/DeleteCollection', lost: true });
  // The page is left before its items have come: their hearts go with the list all the same.
  const deleted = await collectionsController.add({ type: 'CollectionDeleted', collectionId });
  expect([deleted.type, listNamed('Lost and found')]).toEqual(['CollectionRemoved', undefined]);
  expect(isFavourite(kayak, true)).toBe(false);
});

test('each list counts its own items, in whatever order the answers come', async () => {
  await collectionsController.add({ type: 'CollectionCreated', name: 'First' });
  await collectionsController.add({ type: 'CollectionCreated', name: 'Second' });
  // The older request is answered last. Since `newestCounts` is kept for each list, the newer
  // answer for Second doesn't make the one for First outdated.
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', delay: 100 });
  await Promise.all([add(kayak, 'First'), add('star-telescope', 'Second')]);
  const listed = ['First', 'Second'].map((name) =>
    collectionsController.add({
      type: 'CollectionRequested',
      collectionId: listNamed(name)?.id ?? null,
    }),
  );
  expect([listNamed('First'), listNamed('Second')]).toMatchObject([{ itemsCount: 1 }, { itemsCount: 1 }]);
  // Both lists were requested at once, and each answer must bring the items of its own list.
  expect(await Promise.all(listed)).toMatchObject([
    { products: [{ productId: kayak }] },
    { products: [{ productId: 'star-telescope' }] },
  ]);
});

test('a list isn’t taken for empty when the back end gets two changes in another order', async () => {
  await add(kayak);
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', delay: 100 });
  // The removal is the newer request but is answered first, with 0 items. The add's answer then
  // counts as outdated, so `changeCounts` loads the lists again, which say 1.
  await Promise.all([add('star-telescope'), remove(kayak)]);
  // Polled because `changeCounts` doesn't wait for the lists that it requests.
  await expect.poll(() => listNamed('My favorites')).toMatchObject({ itemsCount: 1, isEmpty: false });
  await remove('star-telescope');
});

test('a list counts an item also where the answer doesn’t say which list it is', async () => {
  // Without the id `changeCounts` can't tell which list to change, and loads them all again.
  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', without: 'collectionId' });
  await add(kayak);
  await expect.poll(() => listNamed('My favorites')).toMatchObject({ itemsCount: 1, isEmpty: false });
  await remove(kayak);
});

test('an item that has moved to another list keeps its heart when the first list goes', async () => {
  await collectionsController.add({ type: 'CollectionCreated', name: 'Before' });
  const collectionId = listNamed('Before')?.id ?? null;
  await add(kayak, 'Before');
  // Makes the controller note the kayak as an item of this list.
  await collectionsController.add({ type: 'CollectionRequested', collectionId });
  // `putInto` takes the kayak out of what is noted for the first list. Otherwise the deletion
  // below would empty its heart.
  await add(kayak);
  await collectionsController.add({ type: 'CollectionDeleted', collectionId });
  expect(isFavourite(kayak, false)).toBe(true);
  await remove(kayak);
});

test('a list that was deleted on another phone is no longer offered, and its hearts are empty', async () => {
  await collectionsController.add({ type: 'CollectionCreated', name: 'Elsewhere' });
  await add(kayak, 'Elsewhere');
  const collectionId = listNamed('Elsewhere')?.id ?? null;
  await collectionsController.add({ type: 'CollectionRequested', collectionId });
  // Removed straight from the tables, so the controller still has the list and its item noted.
  backend.store.remove(keptLists, 'id = ?', collectionId);
  backend.store.remove(collectionItems, 'collectionId = ?', collectionId);

  // The back end refuses, upon which `refused` loads the lists again, and `keepLists` drops the
  // missing one together with its hearts.
  const { type } = await collectionsController.add({ type: 'CollectionRequested', collectionId });
  expect([type, listNamed('Elsewhere'), isFavourite(kayak, true)]).toEqual([
    'CollectionsFailed',
    undefined,
    false,
  ]);
});

test('nothing is told as done that wasn’t, and nothing as failed that was', async () => {
  // With no lists known, a creation has no earlier ids to compare with, and any list of that name
  // would pass for new.
  collections.clear();
  backend.standIns.failNext({ path: 'api/Account/CreateCollection', status: 503 });
  const created = await collectionsController.add({ type: 'CollectionCreated', name: 'Never made' });
  expect(created.type).toBe('CollectionsFailed');

  await collectionsController.add({ type: 'CollectionCreated', name: 'Old name' });
  const collectionId = listNamed('Old name')?.id ?? null;
  backend.standIns.failNext({ path: 'api/Account/EditCollection', lost: true });
  // `isCalled` trims both names, so the space at the end doesn't keep the renamed list from being
  // recognised.
  await collectionsController.add({ type: 'CollectionRenamed', collectionId, name: 'New name ' });
  expect(listNamed('Old name')).toBeUndefined();

  backend.standIns.failNext({ path: 'api/Account/AddItemsToCollection', lost: true });
  expect([(await add(kayak)).type, isFavourite(kayak, false)]).toEqual(['CollectionsUpdated', true]);
  backend.standIns.failNext({ path: 'api/Account/RemoveItemsFromCollection', lost: true });
  expect([(await remove(kayak)).type, isFavourite(kayak, true)]).toEqual(['CollectionItemDropped', false]);
});
