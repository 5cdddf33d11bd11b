import { orNull } from '#core/blank_form.ts';
import { unsentValue } from '#core/unsent.ts';

/**
 * Where the listing wizard keeps what a lender hasn't saved: the open listing with the steps that they haven't confirmed,
 * and each other one by its id. Its code comes only when they list something.
 */
export const unsavedChanges = { open: 'listing', steps: 'listing steps', others: 'listing ' };

const open = unsentValue<{ id: string } | null>(unsavedChanges.open, orNull({ id: '' }));
const steps = unsentValue<unknown>(unsavedChanges.steps, null);

/** Its lender has deleted the item. They want nothing of it back. */
export function forgetDeletedItem(id: string): void {
  unsentValue<unknown>(unsavedChanges.others + id, null).clear();
  if (open.value?.id !== id) return;
  open.clear();
  steps.clear();
}
