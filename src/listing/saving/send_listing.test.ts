/*
 * Runs sendListing against a local back end and answers its sheets through goBack, as the lender
 * would. Each test first calls changePrices, which leaves 90 and 500 in the store and unsent
 * changes to 80 and 400 in the form.
 */
import { expect, test, vi } from 'vitest';

import { goBack, replaceAllPages } from '#core/navigation/navigation.ts';
import { openOverlays } from '#core/navigation/stack.ts';

import { products } from '../../../local_backend/tables.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { addItemController } from '../add_item_controller.ts';
import { sendListing } from './send_listing.tsx';

const backend = backendForTests();
const id = 'cinema-camera-set';

async function changePrices(): Promise<void> {
  backend.callAs('noura');
  replaceAllPages('MainShell');
  backend.store.update(products, id, { pricePerDay: 90, pricePerWeek: 500 });
  await addItemController.add({ type: 'DraftProductRequested', id, origin: 'draft', isWanted: () => true });
  const changes = { rentalPerDay: '80', rentalPerWeek: '400' };
  await addItemController.add({ type: 'AddItemSaveRequested', step: 5, changes, returnToOverview: true });
}

const save = () => sendListing({ type: 'AddItemSaveAndExitRequested' });
/**
 * The promise of save settles only after the sheets are answered, so tests wait for a sheet before
 * they await the save.
 */
const question = () => vi.waitUntil(() => openOverlays().find(({ kind }) => kind === 'sheet'), 10_000);
const prices = () => {
  const { pricePerDay, pricePerWeek } = backend.store.find(products, id) ?? {};
  return [pricePerDay, pricePerWeek];
};

test('a listing that couldn’t be sent is sent again when the lender says so', async () => {
  await changePrices();
  backend.standIns.failNext({ path: 'api/Product/SaveProduct', status: 503 });
  const saved = save();
  await question();
  expect(prices()).not.toContain(80);
  goBack(true);
  expect(await saved).toEqual({ type: 'AddItemSavedAndExited' });
  expect(prices()).toEqual([80, 400]);
});

// An undefined answer leaves the second conflict undecided. The first answer is then dropped too
// and nothing is sent, so the other device's 70 and 300 remain.
test.each([
  ['here', 'elsewhere', [80, 300]],
  ['elsewhere', 'here', [70, 400]],
  ['here', undefined, [70, 300]],
])('of two prices that were changed on both devices, %s and %s is kept', async (day, week, kept) => {
  await changePrices();
  backend.store.update(products, id, { pricePerDay: 70, pricePerWeek: 300 });
  const saved = save();
  const { key } = await question();
  goBack(day);
  // The first sheet may still be open here, so the second is recognised by its different key.
  await vi.waitUntil(() => openOverlays().some((each) => each.kind === 'sheet' && each.key !== key));
  goBack(week);
  await saved;
  expect(prices()).toEqual(kept);
});
