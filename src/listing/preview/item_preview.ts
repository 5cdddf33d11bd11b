import { pushPage } from '#core/navigation/navigation.ts';
import { memberValue } from '#core/observable.ts';

import type { AddItemForm } from '../add_item_form.ts';

/** What the open preview shows: the listing with what isn't confirmed yet. */
export const previewedForm = memberValue<AddItemForm>();

export function openItemPreview(form: AddItemForm): void {
  previewedForm.publish(form);
  void pushPage('ItemPreviewScreen');
}
