/*
 * Asks the renter to confirm an edit of the request and passes the answer on as a promise.
 */
import { pair } from '#core/language.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { updateLabel } from './next_step_labels.ts';

export function confirmUpdate(): Promise<boolean> {
  return askToConfirm({
    title: updateLabel(),
    description: pair('Are you sure you want to edit the request?', 'هل أنت متأكد أنك تريد تعديل الطلب؟'),
  });
}
