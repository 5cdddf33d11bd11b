import type { Outcome } from '#core/loading.ts';

import { addItemController, type ItemToTakeUp } from '../add_item_controller.ts';
import { openInterruptedStep } from '../steps/step_state.ts';
import { takeUpUnsavedChanges } from './unsaved_listings.ts';

/** Loads an item that the back end has, for the lender to go on with where they left it. */
export async function takeUpItem(item: ItemToTakeUp): Promise<Outcome<true>> {
  const loaded = await addItemController.add({ type: 'DraftProductRequested', ...item });
  if (loaded.type === 'AddItemFailed') return loaded;
  if (item.isWanted()) {
    // What the lender changed before the phone ended the app is there again, and so is the step that they were in.
    takeUpUnsavedChanges();
    openInterruptedStep();
  }
  return { kind: 'done', data: true };
}
