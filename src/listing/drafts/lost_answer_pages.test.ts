/*
 * Plays the app against a local back end that stores a listing while the app reads a failure, so
 * that the app can't tell whether it was saved or published. The tests then leave, delete, reopen,
 * change or sign out, and check that the app finds out what arrived before it acts on a guess.
 * Failures are queued per call before the step that meets them, so their order and number decide
 * which look-up stays without an answer. What the app shows is compared with what the store really
 * holds.
 */
import { expect, test } from 'vitest';

import { signOutByMember } from '#app/sign_out.ts';
import { appForTests, press, pressAll, see, seeNotice, text, type, valueOf } from '#app/testing.tsx';
import { pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { openUnpublished } from '#items/edit_listing.ts';
import { newItemId, openDraftsOrNewListing } from '#items/new_listing.ts';
import { nextOffMarket } from '#items/off_market.ts';
import { keptPrivately } from '#platform/testing.ts';

import { products } from '../../../local_backend/tables.ts';
import { addItemForm } from '../current_listing.ts';
import { loadItem } from './load_item.ts';
import { offerOffMarket } from './offer_off_market.ts';
import { recogniseListings } from './unsaved_listings.ts';

const app = appForTests();

/**
 * A draft that noura has from the start. It is shown as “Interview mic”, which tells the tests
 * that the list of drafts has loaded.
 */
const microphone = 'microphone-for-interviews';
const name = 'Tent with a view';
const unclear = `We don't know yet whether ${name} was saved.`;
/**
 * Read from the store, not from the app, so it tells what really became of the listing.
 */
const status = () => app.backend.store.first(products, 'name = ?', name)?.status;

/** The app can't see what has arrived. */
const failLookUp = (times = 1): void => app.failNext('GetMyProducts', { status: 503, times });

/** The back end gets the listing, and its lender reads a failure. */
async function sendWithoutAnswer(button: 'PUBLISH NOW!' | 'SAVE AND EXIT'): Promise<void> {
  await app.open('noura', 'MainShell');
  const item = await loadItem(microphone);
  if (item.kind !== 'done') throw new Error(item.message);
  // A filled form is borrowed from the microphone, but as a listing that was never saved: the back
  // end has to make a new item, and the app gets no id by which to look it up.
  const unsaved = { id: newItemId, lastSaved: null, addAddressToMemberAddressesFlag: true };
  addItemForm.publish({ ...item.data.form, ...unsaved, name });
  void pushPage('ListingOverviewScreen');
  // A delay of 0 lets the first look-up through unharmed, so that the failure queued below meets
  // the one after the lost answer.
  app.failNext('GetMyProducts', { delay: 0 });
  app.failNext('SaveProduct', { lost: true });
  failLookUp();
  await press(button);
  await see('Please check your internet connection');
  await press('Close');
}

test.each([
  ['at once', 0],
  ['at the next start, when nobody could tell', 1],
])(
  'who leaves a listing that was published without an answer hears that it is live: %s',
  async (_when, failures) => {
    await sendWithoutAnswer('PUBLISH NOW!');
    if (failures > 0) failLookUp();
    await pressAll('Close', 'NO');
    // Runs once more than there are failures, so that after a failed look-up there is still a
    // start that can tell.
    for (let starts = 0; starts <= failures; starts += 1) await offerOffMarket();
    await seeNotice('Your item is published');
    void pushPage('DraftsSheet');
    // Waiting for the other draft first matters: a sheet that is still empty wouldn't contain the
    // name either.
    expect(await see('Interview mic')).not.toContain(name);
  },
);

// Unlike a new listing, this draft has an id, so GetProduct is the call that tells what became of
// it.
test.each([
  ['leaves it', 'Close', 0],
  ['leaves it while nobody can tell', 'Close', 1],
  ['saves it', 'SAVE AND EXIT', 0],
  ['changes and saves it', 'FINISH', 0],
])(
  'of a draft that was published without an answer, who %s never hears that it isn’t',
  async (_what, button, failures) => {
    const failToLook = () => app.failNext('GetProduct', { status: 503 });
    await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
    await see('PUBLISH NOW!');
    // Uses up the first look-up without failing it; the next one, after the lost answer, gets the
    // 503.
    app.failNext('GetProduct', { delay: 0 });
    app.failNext('SaveProduct', { lost: true });
    failToLook();
    await press('PUBLISH NOW!');
    await see('Please check your internet connection');
    await press('Close');
    if (failures > 0) failToLook();
    if (button === 'FINISH') {
      await press('Price');
      await type('Per Day', '50');
      await pressAll(button, 'SAVE AND EXIT');
    } else {
      await press(button);
    }
    await see('Tabs');
    // Waits until each queued failure has been met. One left over would hit the look-up of the
    // next start instead.
    await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
    if (failures > 0) await offerOffMarket();
    await seeNotice('Your item is published');
    // Saving after the lost answer must not take the item off the market again.
    expect(app.backend.store.find(products, microphone)?.status).toBe('available');
  },
);

test('nor does who follows a link to a tab from there', async () => {
  await app.open('noura', 'MainShell');
  void openUnpublished(microphone);
  await see('PUBLISH NOW!');
  app.failNext('GetProduct', { delay: 0 });
  app.failNext('SaveProduct', { lost: true });
  // Two failures, so that it is still unknown after the pages are replaced and the answer comes at
  // the next start.
  app.failNext('GetProduct', { status: 503, times: 2 });
  await press('PUBLISH NOW!');
  await see('Please check your internet connection');
  await press('Close');
  replaceAllPages('MainShell');
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  await offerOffMarket();
  await seeNotice('Your item is published');
});

test.each([
  ['published', 'PUBLISH NOW!', 'available'],
  ['saved', 'SAVE AND EXIT', 'removed'],
] as const)(
  'a listing that was %s without an answer isn’t deleted from My Drafts before that is known',
  async (_how, button, expected) => {
    await sendWithoutAnswer(button);
    replaceAllPages('MainShell');
    // Enough failures to keep the outcome unknown through both attempts to delete, so that RETRY
    // is the first to get an answer.
    failLookUp(3);
    void pushPage('DraftsSheet');
    await pressAll(`Delete ${name}`, 'Close', `Delete ${name}`);
    await see(`${unclear} Service is unavailable.`);
    await press('RETRY');
    if (expected === 'available') {
      await seeNotice('in “My items”');
      // Else the next start would ask about it.
      expect(nextOffMarket.value).toBeUndefined();
    } else {
      await press('NO');
      // Splitting gives one part more than there are drafts: 3 parts are the microphone and this
      // listing, which isn't listed twice.
      await expect.poll(() => text().split('Draft\n')).toHaveLength(3);
      await pressAll(`Delete ${name}`, 'YES');
    }
    await see('Interview mic');
    await expect.poll(text).not.toContain(name);
    expect(status()).toBe(expected);
  },
);

test('nor is it opened as a draft, beside which it would be listed once more', async () => {
  await sendWithoutAnswer('SAVE AND EXIT');
  replaceAllPages('MainShell');
  // The look-up keeps failing until RETRY, so the draft can't open before it is known to be the
  // listing that was sent.
  failLookUp(2);
  void pushPage('DraftsSheet');
  await press(`Draft${name}`, { which: 2 });
  await see(unclear);
  await pressAll('RETRY', 'Description');
  await type('Item Name', 'Tent with two views');
  await pressAll('FINISH', 'SAVE AND EXIT');
  await see('Tabs');
  void pushPage('DraftsSheet');
  // Had the change been saved as a second item, the old name would still be listed beside the new
  // one.
  expect(await see('Tent with two views')).not.toContain(name);
});

test('what another tab of the browser writes while a listing is looked up stays', async () => {
  await sendWithoutAnswer('SAVE AND EXIT');
  const [key = ''] = [...keptPrivately.keys()].filter((each) => each.endsWith('/form'));
  // Holds the look-up open long enough for the write below to fall in the middle of it.
  app.failNext('GetMyProducts', { delay: 100 });
  const recognised = recogniseListings();
  // The queue is empty once the request is under way. Writing earlier would miss the overlap that
  // this test is about.
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  keptPrivately.set(key, { ...(keptPrivately.get(key) as object), quantity: '7' });
  await recognised;
  // The listing has got its real id, and the quantity written meanwhile hasn't been overwritten by
  // a copy read earlier.
  expect(keptPrivately.get(key)).toMatchObject({ id: expect.not.stringContaining(newItemId), quantity: '7' });
});

test('what was changed in several steps meanwhile is saved with the draft that it has become', async () => {
  await sendWithoutAnswer('SAVE AND EXIT');
  replaceAllPages('MainShell');
  void pushPage('AddItemDetailsStep');
  await type('Available Quantity', '7');
  void pushPage('AddItemPriceStep');
  await type('Per Day', '50');
  replaceAllPages('MainShell');
  void pushPage('DraftsSheet');
  await pressAll(name, 'FINISH', 'PUBLISH NOW!');
  await see('Your Item is now live');
  const stored = app.backend.store.first(products, 'name = ?', name);
  // Quantity and price were changed on different pages, so this fails if the later change replaces
  // the earlier one.
  expect(stored).toMatchObject({ quantity: 7, pricePerDay: 50 });
});

test('nor is it mixed up with one that is begun before that is known', async () => {
  await sendWithoutAnswer('SAVE AND EXIT');
  replaceAllPages('MainShell');
  void pushPage('MyItemsScreen');
  await pressAll('ADD A NEW ITEM', 'ADD NEW ITEM', 'Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await see('Describe your Item');
  // An empty name shows that a new form was begun, not the one still waiting for its answer.
  expect(valueOf('Item Name')).toBe('');
  await type('Item Name', 'Underwater camera');
  replaceAllPages('MainShell');
  openDraftsOrNewListing();
  // 4 parts are three drafts: the microphone, the listing that was sent and the one just begun.
  expect((await see(name)).split('Draft\n')).toHaveLength(4);
  expect(text()).toContain('Underwater camera');
  expect(status()).toBe('draft');
});

test.each([
  ['is asked about it while nobody can tell', 1],
  ['isn’t, once it is known', 0],
])('who signs out after a listing was sent without an answer %s', async (_what, failures) => {
  await sendWithoutAnswer('PUBLISH NOW!');
  if (failures > 0) failLookUp();
  // Not awaited yet: while nobody can tell, signing out waits for the answer to its question,
  // which is pressed below.
  const leaving = signOutByMember();
  if (failures > 0) {
    await see(`${unclear} If it was, you will find it in “My items”.`);
    await press("DON'T SAVE");
  }
  await leaving;
  // DON'T SAVE lets go of what the app keeps, not of the item: it stays published.
  expect([isSignedIn(), status()]).toEqual([false, 'available']);
});
