import type { Outcome } from '#core/loading.ts';

import { addItemController, type ItemToTakeUp } from '../add_item_controller.ts';
import { openInterruptedStep } from '../steps/step_state.ts';

/** Loads an item that the back end has, for the lender to go on with where they left it. */
export async function takeUpItem(item: ItemToTakeUp): Promise<Outcome<true>> {
  const loaded = await addItemController.add({ type: 'DraftProductRequested', ...item });
  if (loaded.type === 'AddItemFailed') return loaded;
  if (item.isWanted()) openInterruptedStep();
  return { kind: 'done', data: true };
}
