import { pair } from '#core/language.ts';
import type { Outcome } from '#core/loading.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { addItemController } from '../add_item_controller.ts';
import { stepsOf } from '../add_item_steps.ts';
import { currentForm, unconfirmedStep } from '../current_listing.ts';
import { openStep } from '../steps/step_state.ts';
import { areUnsavedChangesOutdated, forgetUnsavedChanges, takeUpUnsavedChanges } from './unsaved_listings.ts';

/** Loads an item that the back end has, for the lender to go on with where they left it. */
export async function takeUpItem(
  id: string,
  origin: 'draft' | 'published',
  isWanted: () => boolean,
): Promise<Outcome<true>> {
  const loaded = await addItemController.add({ type: 'DraftProductRequested', id, origin, isWanted });
  if (loaded.type === 'AddItemFailed') return loaded;
  if (isWanted()) void goOnWhereInterrupted(id, isWanted);
  return { kind: 'done', data: true };
}

/** What the lender changed before the phone ended the app is there again, and so is the step that they were in. */
async function goOnWhereInterrupted(id: string, isWanted: () => boolean): Promise<void> {
  const discards = areUnsavedChangesOutdated() && (await askToDiscard());
  if (!isWanted()) return;
  if (discards) return forgetUnsavedChanges(id);
  takeUpUnsavedChanges();
  const form = currentForm();
  const step = stepsOf(form).find(({ number }) => number === unconfirmedStep.value?.step);
  if (step) openStep(form, step);
}

function askToDiscard(): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Discard your changes?', 'هل تريد تجاهل تغييراتك؟'),
    description: pair(
      "What you changed on this phone isn't saved yet. The item may have been saved on another one since.",
      'لم يتم حفظ ما عدلته على هذا الهاتف بعد، وربما تم حفظ الغرض من هاتف آخر بعد ذلك.',
    ),
  });
}
