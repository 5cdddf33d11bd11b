/*
 * Checks which new listings outlive the start of another one, and that saving in one tab keeps
 * what a second tab has written. Both tests publish a form through the shared `addItemForm`, let
 * the code under test run and read the outcome from `newListings`, which goes through the kept
 * listings, not just the open one.
 */
import { expect, test } from 'vitest';

import { currentMemberId } from '#core/current_member.ts';
import { keptPrivately } from '#platform/testing.ts';

import { addItemController } from '../add_item_controller.ts';
import { emptyForm, type FormChanges } from '../add_item_form.ts';
import { addItemForm, changeStep } from '../current_listing.ts';
import { newListings, tellNewListingIsSaved } from './unsaved_listings.ts';

// The changes belong to step 2 and aren't confirmed. In the last row they empty the name, but the
// confirmed "Tent" still names the listing, so it counts as written.
test.each<[typed: FormChanges, count: number, changes?: FormChanges]>([
  [{ name: 'Tent' }, 1],
  [{ description: 'Has windows to all sides' }, 1],
  [{ secondDescription: 'له نوافذ من كل الجهات' }, 1],
  [{ categoryIds: ['tents'] }, 0],
  // Its texts were emptied, but there are photos.
  [{ photos: ['tent.webp'], stepNumber: 7 }, 1],
  // Its lender is about to write another one.
  [{ name: 'Tent' }, 1, { name: '' }],
])('of a listing with %j, %s stays once another one begins', async (typed, count, changes = {}) => {
  addItemForm.publish({ ...emptyForm, ...typed });
  changeStep(2, changes);
  await addItemController.add({ type: 'AddItemFormReset' });
  // The other tabs of the browser are asked first.
  await new Promise((resolve) => setTimeout(resolve, 20));
  // A listing with only a category has no name, text or later step, so its name is null and it is
  // forgotten.
  expect(newListings()).toHaveLength(count);
});

test('what another tab has written in a listing stays when this one saves another', async () => {
  // The member's id is part of the storage key that is written below, so it has to be known before
  // the form is published.
  currentMemberId.publish('noura');
  const sent = { ...emptyForm, name: 'Tent', firstSending: { itemsBefore: [], sent: {} } };
  addItemForm.publish(sent);
  const [listing] = newListings();
  // Written straight to storage, as another tab would do it. The form that this tab holds still
  // says "Tent", and publishing it without `renewListings` would overwrite the longer name.
  keptPrivately.set(`unsent noura: listing/${listing?.key}/form`, { ...sent, name: 'Tent with a view' });
  await tellNewListingIsSaved('chair', 'item-of-chair');
  expect(newListings()).toMatchObject([
    { name: 'Tent with a view', form: { firstSending: { itemsBefore: ['item-of-chair'] } } },
  ]);
});
