/*
 * Drives the app through its pages against a local back end and checks that unfinished listings
 * are neither lost, mixed up nor shown twice. Most of the tests start from the same stored draft,
 * the microphone, or from a new listing that is typed in or published straight into the form. A
 * second `app.open` within a test stands for the app being started again, or for another tab, with
 * what the device has kept still there. Results are read from the screen and, past the app, from
 * the back end's store.
 */
import { expect, test, vi } from 'vitest';

import { signOutByMember } from '#app/sign_out.ts';
import {
  appForTests,
  choosePhotos,
  inOneLine,
  photoChooser,
  press,
  pressAll,
  see,
  seeNotice,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { currentRouteName, pushPage, replaceAllPages, systemBack } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { editListing } from '#items/edit_listing.ts';
import { currentListingKey } from '#items/kept_listings.ts';
import { hasDraftItemsFlag, newItemId, openDraftsOrNewListing, startNewListing } from '#items/new_listing.ts';
import { nextOffMarket, noteOffMarket } from '#items/off_market.ts';
import { signOut } from '#member/session.ts';
import { keptPrivately } from '#platform/testing.ts';

import { products } from '../../../local_backend/tables.ts';
import { addItemController } from '../add_item_controller.ts';
import { emptyForm } from '../add_item_form.ts';
import { addItemForm, changeStep } from '../current_listing.ts';
import { marksOf } from '../listing_parts.ts';
import { loadItem } from './load_item.ts';
import { offerOffMarket } from './offer_off_market.ts';
import { beginListing, goOnWithNewListing } from './unsaved_listings.ts';

const app = appForTests();

const microphone = 'microphone-for-interviews';
const camera = 'mirrorless-camera-with-two-lenses';
/**
 * Reads the table itself, so an expectation on it can't be met by what the app merely shows.
 */
const stored = (id: string) => app.backend.store.find(products, id);
/**
 * New listings get their id from the back end, so a test finds them by name. It finds nothing for
 * a listing that was never sent.
 */
const itemCalled = (name: string) => app.backend.store.first(products, 'name = ?', name);

// The kept value has neither tags, photos nor notes of what was saved, and the form has to be
// filled up from blanks. Steps 1 and 2 are done in it, so the listing goes on at the tags.
test('a listing that an earlier version of the app has kept can be finished in this one', async () => {
  await app.open('noura', 'MainShell');
  keptPrivately.set('unsent member-noura: listing/tent/form', {
    ...{ id: newItemId, language: 'en', name: 'Tent with a view', description: 'Has windows to all sides.' },
    ...{ stepNumber: 2, doneSteps: [1, 2], categoryIds: ['tents'] },
    selectedCategories: [{ id: 'camping', name: 'Camping', subCategories: [{ id: 'tents', name: 'Tents' }] }],
  });
  // The value was put into the storage after the app had opened, so it has to be read in before
  // `startNewListing` can find it.
  await restoreUnsent();
  startNewListing();
  await see('Add Item Tags');
  await press('ADD ITEM DETAILS');
  await see('Item Condition');
  await press('SAVE AND EXIT');
  await see('Tabs');
  // The kept value had no tags at all; the empty list comes from the blanks.
  expect(itemCalled('Tent with a view')).toMatchObject({ status: 'draft', tags: [] });
});

// Three answers in turn: a no, a yes whose request fails, and a yes that gets through. The item
// may change its status with the last one alone.
test('a draft is deleted only after a yes', async () => {
  await app.open('noura', 'DraftsSheet');
  await press('Delete Interview mic');
  await see('Are you sure you want to delete this item?');
  await press('NO');
  // The card must still be there after the failure, or the next line would find nothing to press.
  await app.pressInVain('RemoveProduct', 'Delete Interview mic', 'YES');
  expect(stored(microphone)?.status).toBe('draft');
  await pressAll('Delete Interview mic', 'YES');
  await see('You have no draft items');
  expect(text()).not.toContain('Interview mic');
  expect(stored(microphone)?.status).toBe('removed');
  await press('ADD NEW ITEM');
  await see('Where will your item show?');
  await press('Close');
  await see('Tabs');
  // With the last draft gone, this leads straight to a new listing instead of an empty list.
  openDraftsOrNewListing();
  await see('Where will your item show?');
});

// Begins three listings: one with a name, then one from the drafts and one from "My items", both
// left with nothing but a category.
test('another listing begins without a question, and the first one stays among the drafts', async () => {
  await app.open('noura', 'AddItemCategoryStep');
  await pressAll('Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await type('Item Name', 'Tent with a view');
  for (const [page, ...buttons] of [
    ['DraftsSheet', 'ADD NEW ITEM'],
    ['MyItemsScreen', 'ADD A NEW ITEM', 'ADD NEW ITEM'],
  ] as const) {
    void pushPage(page);
    await pressAll(...buttons, 'Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
    await see('Describe your Item');
    // An empty name shows that this is a listing of its own and not the tent again.
    expect(valueOf('Item Name')).toBe('');
  }
  replaceAllPages('MainShell');
  // The text is split at each card's badge, which gives one piece more than there are cards: 3
  // pieces are 2 cards, the microphone and the named tent.
  void pushPage('DraftsSheet');
  // Nobody misses those of which only the category is chosen.
  expect((await see('Interview mic')).split('Draft\n')).toHaveLength(3);
  await press('Tent with a view');
  await see('Describe your Item');
  expect(valueOf('Item Name')).toBe('Tent with a view');
});

// The second value is the status in the back end afterwards; undefined means that no such item was
// ever stored.
test.each([
  ['SAVE AND EXIT', 'draft'],
  ['DELETE IT', undefined],
])('a listing that only this phone has isn’t lost unasked with a sign-out: %s', async (answer, status) => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  // Not awaited yet: the sign-out waits for the answer to its question, and the test would hang
  // here before it could press a button.
  const leaving = signOutByMember();
  await press(answer);
  await leaving;
  expect(isSignedIn()).toBe(false);
  expect(itemCalled('Tent with a view')?.status).toBe(status);
});

// The second value is the stored price per day afterwards: the typed 50 if saved, the 35 from
// before if not.
test.each([
  ['SAVE AND EXIT', 50],
  ["DON'T SAVE", 35],
])('changes to a draft aren’t lost unasked with a sign-out: %s', async (answer, price) => {
  // Sets a known price first, so that 35 at the end can't be mistaken for the typed 50.
  app.backend.store.update(products, microphone, { pricePerDay: 35 });
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('Price');
  await type('Per Day', '50');
  // Leaves the step without "FINISH", so the new price is an unconfirmed change and not yet part
  // of the listing. The sign-out has to ask about those too.
  replaceAllPages('MainShell');
  const leaving = signOutByMember();
  await see('Save your changes? What you changed in Interview mic will be lost');
  await press(answer);
  await leaving;
  expect(isSignedIn()).toBe(false);
  expect(stored(microphone)?.pricePerDay).toBe(price);
});

test('nor is a new listing that was begun before the app was ended', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  // Starts the app again, so the name typed above can come from nowhere but the device's storage.
  await app.open('noura', 'MainShell');
  void signOutByMember();
  await see('Save this listing first?');
});

// Unlike the test before, this is about a stored draft: what is at stake is a changed price, and
// the question names the item.
test('nor are those that were made in another tab of the browser', async () => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('Price');
  await type('Per Day', '50');
  // This one knows nothing of it.
  await app.open('noura', 'MainShell');
  // The question is left open at the end, so the sign-out isn't awaited.
  void signOutByMember();
  await see('Save your changes? What you changed in Interview mic will be lost');
});

// Each row has a way for the question to end without an answer and the id that the form must have
// then: the microphone's after going back, and that of a blank new listing after a sign-out that
// doesn't ask.
test.each([
  ['stays after all goes on with the draft that was open', systemBack, microphone],
  ['has to sign in anew leaves it to nobody else', () => void signOut({ isAskedFor: false }), newItemId],
])('a lender who is asked about another listing and %s', async (_what, end, open) => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  // Two listings are now in play: the unsaved tent, which the question is about, and the
  // microphone, which is the one open when the sign-out begins.
  replaceAllPages('MainShell');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await see('Finally!');
  const leaving = signOutByMember();
  await see('Save this listing first?');
  end();
  await leaving;
  expect(addItemForm.value.id).toBe(open);
});

// Choosing photos takes a while, and the listing they were meant for can be gone by then. They
// must not end up in whichever listing is current when they arrive.
test.each([
  // The next member would take over what a guest has written.
  ['a sign-out in another tab of the browser', signOut],
  ['a link has opened another listing', () => addItemController.add({ type: 'AddItemFormReset' })],
])('photos that come after %s get nowhere', async (_what, happen) => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await pressAll('Photos', 'FROM GALLERY');
  // The chooser has to be open before anything happens, or the photos wouldn't be late.
  await photoChooser();
  await happen();
  await choosePhotos('tent-1');
  // Unconfirmed changes are kept under names with "/step" in them. No such key means that the
  // photos were written to no listing at all.
  expect([...keptPrivately.keys()].filter((key) => key.includes('/step'))).toEqual([]);
});

// Both tabs share one storage, but this one still has its own copy in memory. Saving from that
// copy would lose the description.
test('what another tab of the browser has written since is saved with the listing', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  replaceAllPages('MainShell');
  // Finds the kept changes of step 2, the description step, by the end of their key, as the
  // listing's own part of it isn't known here.
  const [key = ''] = [...keptPrivately.keys()].filter((each) => each.endsWith('/step 2'));
  const changes = { name: 'Tent with a view', description: 'Has windows to all sides.' };
  // Written past the app, as another tab would do it. The description exists nowhere else, so the
  // saved item can have it only if the storage was read again.
  keptPrivately.set(key, { step: 2, changes, changedAt: 1 });
  void signOutByMember();
  await press('SAVE AND EXIT');
  // Polled, since the sign-out that saves the listing isn't awaited.
  await expect.poll(() => itemCalled('Tent with a view')?.description).toBe(changes.description);
});

// With a change still unconfirmed, the draft opens at that step and not at its overview.
test('what was changed in a draft in another tab of the browser goes on in this one', async () => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('Price');
  await type('Per Day', '50');
  // This one knows nothing of it.
  await app.open('noura', 'MainShell');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await see('Price your item');
  expect(valueOf('Per Day')).toBe('50');
});

// After the loop the camera is both the latest listing and the current one. Making the first key
// current again tells the two rules apart: going by the latest would give "Underwater camera".
test('of two new listings, the one that is open goes on, not the latest', async () => {
  await app.open('noura', 'MainShell');
  const keys: string[] = [];
  for (const name of ['Tent with a view', 'Underwater camera']) {
    // Begins a listing under a key of its own; without it the second name would overwrite the
    // first one.
    await addItemController.add({ type: 'AddItemFormReset' });
    addItemForm.publish({ ...emptyForm, name });
    keys.push(currentListingKey.value ?? '');
  }
  currentListingKey.publish(keys[0]);
  await goOnWithNewListing();
  expect(addItemForm.value.name).toBe('Tent with a view');
});

// The name is typed but not confirmed, so the listing has to come back at the description with the
// text in its field, not at the first step.
test('a new listing goes on where its lender has left it', async () => {
  await app.open('noura', 'AddItemCategoryStep');
  await pressAll('Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await type('Item Name', 'Tent with a view');
  replaceAllPages('MainShell');
  await see('Tabs');
  startNewListing();
  await see('Describe your Item');
  expect(valueOf('Item Name')).toBe('Tent with a view');
});

// Follows one listing that was never sent through its whole life on the device: it is listed,
// opened again and deleted.
test('a new listing that was left before it was saved is among the drafts', async () => {
  await app.open('noura', 'AddItemCategoryStep');
  await pressAll('Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await type('Item Name', 'Tent with a view');
  replaceAllPages('MainShell');
  // Takes the stored draft away, so that the tent is the one card left and deleting it empties the
  // list.
  app.backend.store.update(products, microphone, { status: 'removed' });
  void pushPage('DraftsSheet');
  await press('Tent with a view');
  await see('Describe your Item');
  expect(valueOf('Item Name')).toBe('Tent with a view');

  replaceAllPages('MainShell');
  void pushPage('DraftsSheet');
  await pressAll('Delete Tent with a view', 'YES');
  await see('You have no draft items');
  await press('ADD NEW ITEM');
  await see('Where will your item show?');
});

// While the list is loaded again, an empty one from before says nothing about now. The page has to
// show that it is loading instead of claiming that there are no drafts.
test('the first draft isn’t missed while it is still on its way', async () => {
  app.backend.store.update(products, microphone, { status: 'removed' });
  await app.open('noura', 'DraftsSheet');
  await see('You have no draft items');
  void pushPage('AddItemDescriptionStep');
  await see('Describe your Item');
  app.backend.store.update(products, microphone, { status: 'draft' });
  // No status is given, just a delay: the answer is a good one but takes long enough for the
  // loading view to be seen.
  app.failNext('GetDraftProducts', { delay: 100 });
  systemBack();
  expect(await see('Loading...')).not.toContain('You have no draft items');
  await see('Interview mic');
});

// The failure and the begun listing stand on the page together. With steps 1 and 2 done, the
// listing goes on at the tags.
test('without a connection, what is begun on this device goes on', async () => {
  await app.open('noura', 'MainShell');
  addItemForm.publish({ ...emptyForm, name: 'Tent with a view', stepNumber: 2, doneSteps: [1, 2] });
  app.failNext('GetDraftProducts', { status: 503 });
  void pushPage('DraftsSheet');
  await see('Service is unavailable.');
  await press('Tent with a view');
  await see('Add Item Tags');
});

test('a new listing is known by its first photo, also before that is confirmed', async () => {
  await app.open('noura', 'MainShell');
  addItemForm.publish({ ...emptyForm, name: 'Tent with a view' });
  // The photo goes into the unconfirmed changes of step 7 and not into the form, so the card has
  // to look there as well.
  changeStep(7, { photos: [new File(['tent'], 'tent.jpg')] });
  void pushPage('DraftsSheet');
  await see('Tent with a view');
  // A "blob:" address shows that the picture comes from the file on this device. It may be set
  // after the name is on the screen, hence the polling.
  await expect
    .poll(() => document.querySelectorAll('[data-page="DraftsSheet"] img[src^="blob:"]'))
    .toHaveLength(1);
});

// The listing was sent, but the answer never came. An item that says the same may be that listing,
// unless it is among those noted before the sending. So the microphone gives 1 card when nothing
// was noted, and 2 when it was there already.
test.each([
  ['is the draft that says the same', [], 1],
  ['isn’t the one that was there before', [microphone], 2],
])('a new listing that was sent as the phone ended the app %s', async (_what, itemsBefore, count) => {
  // The form is built from the stored item itself, so that the marks of what was sent match it
  // exactly. The id and `lastSaved` are then set back to those of a listing that was never saved.
  await app.open('noura', 'MainShell');
  const item = await loadItem(microphone);
  if (item.kind !== 'done') throw new Error(item.message);
  const form = { ...item.data.form, id: newItemId, lastSaved: null };
  // Its lender may have renamed it since.
  addItemForm.publish({ ...form, name: 'Studio mic', firstSending: { itemsBefore, sent: marksOf(form) } });
  void pushPage('DraftsSheet');
  // One piece more than cards, hence `count + 1`.
  expect((await see('Interview mic')).split('Draft\n')).toHaveLength(count + 1);
  addItemForm.clear();
});

// Two equal listings wait for an answer, and an item may be claimed by one of them. With one item
// stored, one listing stays on the device; with two stored, both are found. Either way there are 2
// cards.
test.each([
  ['has arrived', []],
  ['was the first to arrive', [microphone]],
])('of two that say the same, and were sent without an answer, one %s', async (_which, itemsBefore) => {
  await app.open('noura', 'MainShell');
  const item = await loadItem(microphone);
  if (item.kind !== 'done') throw new Error(item.message);
  const form = { ...item.data.form, id: newItemId, lastSaved: null };
  // In the second case the first listing knew the microphone when it was sent and the second
  // didn't. The microphone can thus only be the second one, which leaves the later item for the
  // first. Matching the other way round would give a third card.
  for (const before of [itemsBefore, []]) {
    beginListing();
    addItemForm.publish({ ...form, firstSending: { itemsBefore: before, sent: marksOf(form) } });
  }
  const { store } = app.backend;
  // In the first case the id is empty and nothing is found, so no second item is added.
  const [first] = store.select(products, 'where id = ?', itemsBefore[0] ?? '');
  if (first) store.insert(products, { ...first, id: 'later', createdDate: new Date().toISOString() });
  void pushPage('DraftsSheet');
  // Each is there once.
  await see('Interview mic');
  await expect.poll(() => text().split('Draft\n')).toHaveLength(3);
});

// Both chairs have the same name and differ in their quantity: the 7 fails to be sent, the 2 is
// stored afterwards. Taking the stored one for the first would make the unsent chair disappear.
test('a new listing that never arrived isn’t taken for a later one that says the same', async () => {
  await app.open('noura', 'MainShell');
  const item = await loadItem(microphone);
  if (item.kind !== 'done') throw new Error(item.message);
  const form = { ...item.data.form, id: newItemId, name: 'Folding chair', lastSaved: null };
  for (const quantity of ['7', '2']) {
    await addItemController.add({ type: 'AddItemFormReset' });
    addItemForm.publish({ ...form, quantity });
    if (quantity === '7') app.failNext('SaveProduct', { status: 503 });
    await addItemController.add({ type: 'AddItemSaveAndExitRequested' });
  }
  void pushPage('DraftsSheet');
  // 4 pieces are 3 cards: the microphone, the chair that wasn't sent and the one that was.
  expect((await see('Interview mic')).split('Draft\n')).toHaveLength(4);
});

test('"Post" goes on with the only new listing at once, also after another one was published', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  replaceAllPages('MainShell');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await pressAll('PUBLISH NOW!', 'LATER');
  await see('Tabs');
  // Says that no stored drafts are left, so that the tent on this device is the one thing to go on
  // with.
  hasDraftItemsFlag.publish(false);
  openDraftsOrNewListing();
  // Nothing is awaited between the call and this line: the page has to be open at once, without a
  // stop at the drafts.
  expect(currentRouteName()).toBe('AddItemCategoryStep');
});

// The tags are confirmed without choosing one, so no content changes, just the progress. That has
// to be kept on the device too, or "CONTINUE" would lead back to the tags.
test('a step of a draft that was only confirmed is done, also when the lender comes back later', async () => {
  app.backend.store.update(products, microphone, { stepNumber: 2, doneSteps: [1, 2], tags: [] });
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('CONTINUE');
  await see('Add Item Tags');
  await press('ADD ITEM DETAILS');
  await see('Item Condition');
  // Left without saving: the back end still has step 2 as the last one, and it gets the 3 with
  // "SAVE AND EXIT" below.
  replaceAllPages('MainShell');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await press('CONTINUE');
  await see('Item Condition');
  await press('Back');
  await press('SAVE AND EXIT');
  await see('Tabs');
  expect(stored(microphone)).toMatchObject({ stepNumber: 3 });
});

// Unconfirmed changes are kept under the key of their listing. Beginning the tent therefore
// neither drops the 50 nor takes it over, and opening the microphone again leads back to the
// price.
test('what was being changed in a draft waits there while its lender is at another one', async () => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('Price');
  await type('Per Day', '50');
  replaceAllPages('MainShell');
  startNewListing();
  await pressAll('Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await see('Describe your Item');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await see('Price your item');
  expect(valueOf('Per Day')).toBe('50');
  await pressAll('FINISH', 'SAVE AND EXIT');
  await see('Tabs');
  expect(stored(microphone)?.pricePerDay).toBe(50);
});

// The price was changed on both sides, so the lender has to choose. The quantity was changed on
// the other one alone and is taken over without a question, whatever is chosen: it is 4 in both
// rows.
test.each([
  ['OTHER DEVICE', 40],
  ['THIS DEVICE', 50],
])('a price that was changed on two phones is the one that its lender chooses: %s', async (choice, price) => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('Price');
  await type('Per Day', '50');
  await press('FINISH');
  await see('Finally!');
  // Comes after this device has loaded the draft and confirmed its 50, so the app learns of the 40
  // only when it publishes.
  app.backend.store.update(products, microphone, { pricePerDay: 40, quantity: 4 });
  await press('PUBLISH NOW!');
  await see('Price per day You changed this on this device and on another one.');
  expect(inOneLine()).toContain('Other device 40 SAR This device 50 SAR');
  await press(choice);
  await see('Your Item is now live');
  expect(stored(microphone)).toMatchObject({ status: 'available', pricePerDay: price, quantity: 4 });
});

// In the first row nothing conflicts, but the first try to save fails; in the second both sides
// have changed the name. Either way the saving takes a second go, and that must not put the old
// quantity back.
test.each([
  ['tries again', 'RETRY', {}],
  ['has chosen between two names', 'THIS DEVICE', { name: 'Interview microphone' }],
])(
  'what another phone has changed in the step that is saved stays once its lender %s',
  async (_what, button, conflict) => {
    app.backend.store.update(products, microphone, { stepNumber: 3, doneSteps: [1, 2, 3] });
    await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
    await press('Description');
    await type('Item Name', 'Studio mic');
    await pressAll('FINISH', 'CONTINUE');
    await see('Item Condition');
    // The quantity belongs to the step that is open and about to be saved, where the form on this
    // device still has the old value.
    app.backend.store.update(products, microphone, { quantity: 4, ...conflict });
    if (button === 'RETRY') app.failNext('SaveProduct', { status: 503 });
    await pressAll('SAVE AND EXIT', button);
    await see('Tabs');
    expect(stored(microphone)).toMatchObject({ name: 'Studio mic', quantity: 4 });
  },
);

// Publishing and unfreezing are two requests that can fail one without the other. An item can thus
// be available and still frozen, and the page has to say so instead of calling it live.
test('an item that its lender has frozen can be had again once they say so', async () => {
  const { store } = app.backend;
  store.update(products, camera, { frozenForever: true });
  await app.open('noura', 'MainShell');
  await editListing(camera);
  await see('Your item is now unpublished');
  app.failNext('SaveProduct', { status: 503 });
  await pressAll('PUBLISH NOW!', 'RETRY');
  await see('Saved, and still frozen');
  expect(stored(camera)).toMatchObject({ status: 'available', frozenForever: true });
  // The first try to unfreeze fails, and the button has to be there for a second one.
  await app.pressInVain('UnfreezeProduct', 'UNFREEZE');
  await press('UNFREEZE');
  await see('Your Item is now live');
  expect(stored(camera)).toMatchObject({ status: 'available', frozenForever: false });
  await press('LATER');
  await see('My items');
});

// The notice follows a failed try to publish, once the lender leaves. Opening the item again and
// publishing it has to take the note back, so that nobody is told about it later.
test('who leaves an item that couldn’t be published hears that it isn’t', async () => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await app.pressInVain('GetProduct', 'PUBLISH NOW!');
  await press('Close');
  await seeNotice('It stays off the market until you publish it.');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await press('PUBLISH NOW!');
  await see('Your Item is now live');
  expect(nextOffMarket.value).toBeUndefined();
});

test('so does who takes an item off the market that another phone has published', async () => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await pressAll('Item Details', 'Needs A Truck', 'FINISH');
  // Changed behind the app's back: on this device the microphone is still a draft, so saving it
  // takes a published item off the market.
  app.backend.store.update(products, microphone, { status: 'available' });
  // Zumbal can't deliver it any longer, so its lender has to say how renters get it.
  await press('SAVE AND EXIT');
  await seeNotice('It stays off the market until you publish it.');
  expect(stored(microphone)?.status).toBe('draft');
});

// The listing has no item in the back end yet, as its first sending is the one that fails. Saving
// it then stores a draft, which isn't what the lender had asked for, so they are told.
test('so does who then saves a new one', async () => {
  await app.open('noura', 'MainShell');
  // `as const` keeps the numbers as literals; they would otherwise widen to `number`, which is
  // more than a step number can be.
  const doneSteps = [1, 2, 4, 5, 7, 8, 9] as const;
  addItemForm.publish({ ...emptyForm, name: 'Tent with a view', stepNumber: 9, doneSteps });
  void pushPage('ListingOverviewScreen');
  await app.pressInVain('SaveProduct', 'PUBLISH NOW!');
  await press('SAVE AND EXIT');
  await seeNotice('It stays off the market until you publish it.');
  // Once the lender has been told, the note is gone and the notice doesn't come again.
  expect(nextOffMarket.value).toBeUndefined();
});

// Here the back end does answer, but with a no. To the lender it comes to the same: the listing
// isn't published, and leaving it has to say so.
test('so does who leaves a new one that the back end has refused', async () => {
  await app.open('noura', 'MainShell');
  await addItemController.add({ type: 'AddItemFormReset' });
  const doneSteps = [1, 2, 4, 5, 7, 8, 9] as const;
  addItemForm.publish({ ...emptyForm, name: 'Tent with a view', stepNumber: 9, doneSteps });
  void pushPage('ListingOverviewScreen');
  await see('PUBLISH NOW!');
  app.failNext('SaveProduct', { refusal: 'Not today' });
  await press('PUBLISH NOW!');
  await see('Not today');
  await pressAll('CLOSE', 'Close', 'NO');
  await seeNotice('It stays off the market until you publish it.');
  expect(nextOffMarket.value).toBeUndefined();
});

// The camera is begun last and is the current listing, but the note is on the tent. The offer has
// to go by the note and make the tent current again.
test('of two new listings, only the one that couldn’t be published is said to be off the market', async () => {
  await app.open('noura', 'MainShell');
  for (const name of ['Tent with a view', 'Underwater camera']) {
    await addItemController.add({ type: 'AddItemFormReset' });
    addItemForm.publish({ ...emptyForm, name });
    // Noted while the tent's key is still the current one; the next round replaces it.
    if (name.startsWith('Tent')) noteOffMarket(currentListingKey.value ?? '');
  }
  void offerOffMarket();
  await see('Tent with a view stays off the market');
  await press('CONTINUE');
  await see('Where will your item show?');
  expect(addItemForm.value.name).toBe('Tent with a view');
});

// The note goes by the listing's key. Left behind after the deletion, it would offer to go on with
// a listing that doesn't exist any longer.
test('a new listing that couldn’t be published is forgotten with that once it is deleted', async () => {
  await app.open('noura', 'MainShell');
  noteOffMarket(currentListingKey.value ?? '');
  addItemForm.publish({ ...emptyForm, name: 'Tent with a view' });
  void pushPage('DraftsSheet');
  await pressAll('Delete Tent with a view', 'YES');
  await expect.poll(() => nextOffMarket.value).toBeUndefined();
});

// The device still has it as a new listing with a note on it, while the back end has it as a
// draft, here the microphone. Going on has to open that item; going on with the new listing could
// store it twice.
test('a listing that was published without an answer, and taken off elsewhere since, is the item that goes on', async () => {
  await app.open('noura', 'MainShell');
  const item = await loadItem(microphone);
  if (item.kind !== 'done') throw new Error(item.message);
  const form = { ...item.data.form, id: newItemId, lastSaved: null };
  addItemForm.publish({ ...form, firstSending: { itemsBefore: [], sent: marksOf(form) } });
  noteOffMarket(currentListingKey.value ?? '');
  void offerOffMarket();
  await press('CONTINUE');
  await see('Your item is now unpublished');
});

// Finding out what became of a sent listing takes a request, and the lender may begin another one
// meanwhile. The answer must not replace the form that is open by then.
test('a listing that is begun while the app asks what became of another one stays as it is', async () => {
  await app.open('noura', 'MainShell');
  const item = await loadItem(microphone);
  if (item.kind !== 'done') throw new Error(item.message);
  const form = { ...item.data.form, id: newItemId, lastSaved: null };
  await addItemController.add({ type: 'AddItemFormReset' });
  addItemForm.publish({ ...form, firstSending: { itemsBefore: [], sent: marksOf(form) } });
  noteOffMarket(currentListingKey.value ?? '');
  app.failNext('GetDraftProducts', { delay: 100 });
  void offerOffMarket();
  // The planned delay is used up as soon as the request takes it, so from here on the app is
  // waiting for its answer. Beginning the tent earlier wouldn't test the overlap.
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  await addItemController.add({ type: 'AddItemFormReset' });
  addItemForm.publish({ ...emptyForm, name: 'Tent with a view' });
  await see('Interview mic stays off the market');
  // The question is about the microphone, yet the form still holds the tent: asking alone doesn't
  // switch the listing.
  expect(addItemForm.value.name).toBe('Tent with a view');
});

// Reading the storage takes time, and by the end of it the lender may have gone back. The page
// that was to follow must not open then.
test('who goes back before the browser has told what is begun isn’t led on', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Tent with a view');
  replaceAllPages('MainShell');
  const store = await import('#platform/private_store.ts');
  // Taken before the spy is in place, so that the held-up read can still call the real function
  // and not the spy.
  const { readAllPrivately } = store;
  let answer = (): void => {};
  // Holds up the next read alone, until `answer` is called; later ones go through as usual.
  const asked = vi.spyOn(store, 'readAllPrivately').mockImplementationOnce(async (start) => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return readAllPrivately(start);
  });
  startNewListing();
  // Going back before the read has begun would test nothing, so this waits for the call.
  await expect.poll(() => asked.mock.calls).toHaveLength(1);
  systemBack();
  answer();
  // Gives a page that opens wrongly the time to show up before the text is compared.
  await new Promise((resolve) => {
    setTimeout(resolve, 100);
  });
  expect(text()).toBe('Tabs');
});

// A failed request and a deleted item are told apart: the first offers another try, the second
// just the way back.
test('an item that was deleted on another phone can’t be opened', async () => {
  app.backend.store.update(products, microphone, { status: 'removed' });
  await app.open('noura', 'MainShell');
  app.failNext('GetProduct', { status: 503 });
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await see('Service is unavailable.');
  await press('RETRY');
  await see('This item is no longer available.');
  await press('GO BACK');
  await see('Tabs');
});

// What counts is where the lender goes on, not where the listing was begun. The last row begins at
// "My items" as well, but goes on from "Post" and has to end at the tabs.
test.each([
  ['their own items', 'My items', 'Tent with a view'],
  ['their own items', 'My items', 'Interview mic'],
  ['"Post"', 'Tabs', 'Tent with a view'],
])('who goes on from %s is back at %s: %s', async (_from, page, listing) => {
  await app.open('noura', 'MyItemsScreen');
  await pressAll('ADD A NEW ITEM', 'Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  await type('Item Name', 'Tent with a view');
  await type('Item Description', 'Has windows to all sides.');
  // Removes "My items" from the open pages, so that the way back can't be left over from the
  // beginning.
  replaceAllPages('MainShell');
  if (page === 'Tabs') openDraftsOrNewListing();
  else {
    void pushPage('MyItemsScreen');
    await press('ADD A NEW ITEM');
    await see('My Drafts');
    // Goes back from the drafts and opens them a second time, which must not change where the
    // lender ends up.
    systemBack();
    await press('ADD A NEW ITEM');
  }
  await pressAll(listing, 'SAVE AND EXIT');
  await see(page);
});

// Two new listings, of which the second is begun from "My items" and saved. The first one stays on
// the device and must neither lend its name to the second nor appear among the items.
test('who lists another item from their own ones is back there, and finds it', async () => {
  await app.open('noura', 'AddItemDescriptionStep');
  await type('Item Name', 'Forgotten tent');
  void pushPage('MyItemsScreen');
  await pressAll('ADD A NEW ITEM', 'ADD NEW ITEM', 'Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
  expect(valueOf('Item Name')).toBe('');
  await type('Item Name', 'Tent with a view');
  await type('Item Description', 'Has windows to all sides.');
  await press('SAVE AND EXIT');
  expect(await see('My items')).not.toContain('Forgotten');
  await pressAll('Tent with a view', 'EDIT ITEM');
  await see("Let's Set up your Listing");
  // One may go on to the next step, and no further.
  expect(text()).toContain('[Done]\nDescription\nTags\n✗\nItem Details');
  // The saved listing has neither tags nor details yet, so confirming its description leads on
  // through the steps that are missing.
  await pressAll('Description', 'FINISH', 'CONTINUE', 'ADD ITEM DETAILS');
  await see('Package Dimensions');
});
