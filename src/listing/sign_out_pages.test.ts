/*
 * Drives the whole app against a local backend and checks what a sign-out does with listings that
 * were begun or changed but not saved. A test opens the app, leaves work behind, and calls
 * `signOutByMember` without awaiting it, because the promise settles only once the questions on
 * screen are answered. It then presses the answers, awaits the promise, and compares the session
 * and the stored rows with what was chosen. The backend's store is also edited directly, to play
 * the part of another device.
 */
import { expect, test } from 'vitest';

import { signOutByMember } from '#app/sign_out.ts';
import { appForTests, press, pressAll, see, type, valueOf } from '#app/testing.tsx';
import { pushPage, replaceAllPages, systemBack } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { startNewListing } from '#items/new_listing.ts';

import { products } from '../../local_backend/tables.ts';

const app = appForTests();

const microphone = 'microphone-for-interviews';
const stored = (id: string) => app.backend.store.find(products, id);
/**
 * Removed rows are left out, so an item that was deleted and then saved anew counts once, as the
 * new row.
 */
const itemsCalled = (name: string) =>
  app.backend.store.select(products, "where name = ? and status <> 'removed'", name);

const aboutMicrophone = 'Save your changes? What you changed in Interview mic will be lost';
/**
 * With two begun listings the question goes on to name the one that would be deleted, so the last
 * sentence is added where it is expected.
 */
const aboutNewListing = 'Save this listing first?';

/**
 * Leaves a finished but unsaved price of 50 behind: FINISH ends the step, and the pages are then
 * replaced without saving the item.
 */
async function changePriceOfMicrophone(): Promise<void> {
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await press('Price');
  await type('Per Day', '50');
  await press('FINISH');
  await see('Finally!');
  replaceAllPages('MainShell');
}

test('who has saved a listing and stays after all isn’t asked about it again', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  await changePriceOfMicrophone();
  const leaving = signOutByMember();
  await see(aboutMicrophone);
  await press('SAVE AND EXIT');
  await see(aboutNewListing);
  // Going back answers the second question with staying. The first answer has been carried out by
  // then, so the price is 50 although the member is still signed in.
  systemBack();
  await leaving;
  expect([isSignedIn(), stored(microphone)?.pricePerDay]).toEqual([true, 50]);

  // 60 stands apart from the 50 that was saved. If the second sign-out sent the old change again,
  // the row would be back at 50.
  app.backend.store.update(products, microphone, { pricePerDay: 60 });
  const leavingAgain = signOutByMember();
  await see(aboutNewListing);
  await press('SAVE AND EXIT');
  await leavingAgain;
  expect([isSignedIn(), stored(microphone)?.pricePerDay]).toEqual([false, 60]);
  expect(itemsCalled('Tent with a view')).toHaveLength(1);
});

test('an item that was deleted on another phone is a new listing from then on', async () => {
  await app.open('noura', 'MainShell');
  await changePriceOfMicrophone();
  // The app isn't told, so it still holds a change to a row that is gone and finds out only when
  // it saves.
  app.backend.store.update(products, microphone, { status: 'removed' });
  const leaving = signOutByMember();
  await see(aboutMicrophone);
  await press('SAVE AND EXIT');
  await see('This item was deleted on another device. To keep it, save it again.');
  await press('CLOSE');
  await leaving;
  expect(isSignedIn()).toBe(true);

  const leavingAgain = signOutByMember();
  await see(aboutNewListing);
  await press('SAVE AND EXIT');
  await leavingAgain;
  expect(isSignedIn()).toBe(false);
  // The old row is removed and filtered out, so the single match is a new draft that carries over
  // the price of 50.
  expect(itemsCalled('Interview mic')).toMatchObject([{ status: 'draft', pricePerDay: 50 }]);
});

/** The second one was an item until it was deleted on another phone. */
async function beginTwoListings(): Promise<void> {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  await changePriceOfMicrophone();
  app.backend.store.update(products, microphone, { status: 'removed' });
  const leaving = signOutByMember();
  // CLOSE answers the message about the deleted item. That ends this sign-out with the member
  // still signed in and both listings unsaved.
  await pressAll('SAVE AND EXIT', 'CLOSE');
  await leaving;
}

test('each new listing is asked about before a sign-out deletes it', async () => {
  await beginTwoListings();
  const leaving = signOutByMember();
  // The order matters: the listing that was an item comes first, and the tent's question appears
  // only after it is answered.
  await see(`${aboutNewListing} If you don't, Interview mic will be deleted.`);
  await press('DELETE IT');
  await see(`${aboutNewListing} If you don't, Tent with a view will be deleted.`);
  await press('SAVE AND EXIT');
  await leaving;
  expect(isSignedIn()).toBe(false);
  expect(itemsCalled('Tent with a view')).toHaveLength(1);
  expect(itemsCalled('Interview mic')).toEqual([]);
});

test('a new listing is still there after the item that was changed since is deleted', async () => {
  await app.open('noura', 'AddItemCategoryStep');
  await pressAll('Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await type('Item Name', 'Tent with a view');
  replaceAllPages('MainShell');
  await changePriceOfMicrophone();
  void pushPage('MyItemsScreen');
  await pressAll('Delete Item', "YES, I'M SURE");
  // The press returns before the row has to be changed, so the store is polled.
  await expect.poll(() => stored(microphone)?.status).toBe('removed');
  replaceAllPages('MainShell');
  startNewListing();
  await see('Describe your Item');
  expect(valueOf('Item Name')).toBe('Tent with a view');
});

// Each row holds the words for the test's title, the page to open, the text that shows the
// deletion is through, and the presses that lead there.
test.each([
  ['My Items', 'MyItemsScreen', 'My items', ['Delete Item', "YES, I'M SURE"]],
  ['its own page', 'MyItemsScreen', 'My items', ['Interview mic', 'DELETE ITEM', "YES, I'M SURE"]],
  ['the drafts', 'DraftsSheet', 'You have no draft items', ['Delete Interview mic', 'YES']],
] as const)(
  'an item that its lender deletes from %s takes along what was changed in it',
  async (_from, page, seen, presses) => {
    await app.open('noura', 'MainShell');
    await changePriceOfMicrophone();
    void pushPage('ListingOverviewScreen', { productId: microphone });
    await press('Description');
    // Typed but not finished, so there is an open edit besides the finished price.
    await type('Item Name', 'Studio mic');
    // Another tab of the browser knows nothing of it.
    await app.open('noura', 'MainShell');
    void pushPage(page);
    // The removal call is made to fail for the app, yet the row must end up removed and the page
    // must move on.
    app.failNext('RemoveProduct', { lost: true });
    await pressAll(...presses);
    await see(seen);
    expect(stored(microphone)?.status).toBe('removed');
    // Awaited with no press in between: a question about the deleted item would leave this
    // hanging.
    await signOutByMember();
    expect(isSignedIn()).toBe(false);
  },
);
