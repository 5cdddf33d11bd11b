import type { AddItemForm } from '../add_item_form.ts';
import { differingParts, marksOf, tellingParts } from '../listing_parts.ts';

/** The listing as one that the back end has, when this item is what came of a first save without an answer. */
export function savedAs(form: AddItemForm, item: AddItemForm): AddItemForm | undefined {
  const { firstSending } = form;
  if (!firstSending || firstSending.itemsBefore.includes(item.id)) return undefined;
  const there = marksOf(item);
  const differs = differingParts(there, firstSending.sent);
  if (tellingParts.some((name) => differs.includes(name))) return undefined;
  return { ...form, id: item.id, lastSaved: { here: firstSending.sent, there } };
}
