import { expect, test } from 'vitest';

import { addItemController } from '../add_item_controller.ts';
import { emptyForm, type FormChanges } from '../add_item_form.ts';
import { addItemForm, changeStep } from '../current_listing.ts';
import { newListings } from './unsaved_listings.ts';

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
  expect(newListings()).toHaveLength(count);
});
