/*
 * Follows a published item as its lender takes it off the market to edit it, and what they are
 * told on leaving it. The tests run the real functions against a local back end, make single
 * requests fail, and read the outcome from the stored status, the open pages and sheets, the bars
 * and the off-market note. Each test starts as the same lender.
 */
import { beforeEach, expect, test } from 'vitest';

import { systemBack } from '#core/navigation/navigation.ts';
import { closeOverlay, currentStack, openOverlays, topRoute, untilStack } from '#core/navigation/stack.ts';

import { products } from '../../local_backend/tables.ts';
import { backendForTests } from '../../local_backend/testing.ts';
import { editDraft, editListing } from './edit_listing.ts';
import { hasDraftItemsFlag } from './new_listing.ts';
import { isNotedOffMarket, noteOffMarket, tellItStaysOffMarket } from './off_market.ts';

const backend = backendForTests();

beforeEach(() => backend.callAs('noura'));

const productId = 'mirrorless-camera-with-two-lenses';

/**
 * Read straight from the store, so it shows what the back end holds and not what the app believes.
 */
const statusOf = () => backend.store.find(products, productId)?.status;

/** Answers the sheet that says what went wrong. */
async function answerSheet(answer: () => void): Promise<void> {
  // The sheet opens some time after the request fails. Answering sooner would act on whatever is
  // on top then.
  await untilStack(() => openOverlays().at(-1)?.kind === 'sheet');
  answer();
}

test('an item is taken off the market before it is edited, and nothing is opened when it can’t be', async () => {
  // Starts at false, so that true at the end can come from the edit alone.
  hasDraftItemsFlag.publish(false);
  backend.standIns.failNext({ path: 'api/Product/PublishProduct', status: 503 });
  // Not awaited yet: it doesn't end until the sheet is answered.
  const givenUp = editListing(productId);
  // Going back gives up, so editListing returns before it sets the flag or opens the wizard.
  await answerSheet(systemBack);
  await givenUp;
  expect([topRoute()?.name, statusOf(), hasDraftItemsFlag.value]).toEqual(['MainShell', 'available', false]);

  backend.standIns.failNext({ path: 'api/Product/PublishProduct', status: 503 });
  const triedAgain = editListing(productId);
  // Closing the sheet with true sends the request again. One failure was set up, so this time it
  // gets through and the item becomes a draft.
  await answerSheet(() => closeOverlay(openOverlays().at(-1)?.key ?? 0, true));
  await triedAgain;
  expect(topRoute()).toMatchObject({
    name: 'ListingOverviewScreen',
    arguments: { productId, openedFromMyItems: true, editingPublishedItem: true },
  });
  expect([statusOf(), hasDraftItemsFlag.value]).toEqual(['draft', true]);

  // Also who leaves it before it is loaded knows that it doesn't come back by itself.
  expect([currentStack().bars, isNotedOffMarket(productId)]).toEqual([[], true]);
  // Leaving the wizard ends the wait in openUnpublished, which then tells the lender with a bar,
  // and the note is gone.
  systemBack();
  await untilStack(() => currentStack().bars.length === 1);
  expect(isNotedOffMarket(productId)).toBe(false);
});

// The note is made first and the status changed behind it, so the words have to come from the item
// as it is now. A removed item gets no bar.
test.each([
  ['published', 'available', ['Your item is published']],
  ['deleted', 'removed', []],
  ['left as it was', 'draft', ['Your item is unpublished']],
] as const)(
  'of an item that was %s on another phone its lender hears what is true',
  async (_what, status, told) => {
    noteOffMarket(productId);
    backend.store.update(products, productId, { status });
    await tellItStaysOffMarket(productId);
    expect(currentStack().bars.map(({ words }) => words)).toEqual(
      told.map((each) => expect.stringContaining(each)),
    );
  },
);

test('who leaves an item on a bad line doesn’t wait to hear that it is off the market', async () => {
  noteOffMarket(productId);
  backend.standIns.failNext({ path: 'api/Product/GetProduct', silent: true });
  await tellItStaysOffMarket(productId);
  expect(currentStack().bars).toHaveLength(1);
});

test('an item of which the back end doesn’t say whether it is published counts as off the market', async () => {
  noteOffMarket(productId);
  // The answer succeeds but its details hold nothing except the id.
  backend.standIns.failNext({
    path: 'api/Product/GetProduct',
    body: { status: 200, data: { details: { id: productId } } },
  });
  await tellItStaysOffMarket(productId);
  expect(currentStack().bars).toHaveLength(1);
});

// editListing makes the note before it asks, so a refusal has to take it back.
test('an item that the back end doesn’t give for editing isn’t noted as off the market', async () => {
  backend.store.update(products, productId, { status: 'available' });
  backend.standIns.failNext({ path: 'api/Product/PublishProduct', refusal: 'It is rented' });
  const refused = editListing(productId);
  await answerSheet(systemBack);
  await refused;
  expect([statusOf(), isNotedOffMarket(productId)]).toEqual(['available', false]);
});

// A draft is off the market already, so it opens at once, without the argument that marks a
// published item.
test('a draft is opened as it is', () => {
  editDraft('draft');
  expect(topRoute()).toMatchObject({ name: 'ListingOverviewScreen', arguments: { productId: 'draft' } });
  expect(topRoute()?.arguments).not.toHaveProperty('editingPublishedItem');
});
