import { fetchData } from '#backend/client.ts';
import { present } from '#backend/models/record.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { newItemId } from '#items/new_listing.ts';

import type { AddItemForm } from '../add_item_form.ts';
import { loadItem } from '../drafts/load_item.ts';
import { differingParts, marksOf, tellingParts } from '../listing_parts.ts';

interface EarlierSave {
  /** As one that the back end has, if it has it. */
  form: AddItemForm;
  /** Whether renters see it; only for one that was found. */
  isPublished?: boolean;
  /** The lender's items before it was sent for the first time. */
  itemsBefore?: readonly string[];
  /** Why nobody can tell. */
  failure?: LoadingFailure;
}

/** A new listing that was sent without an answer may be there: as an item that wasn't there before, and says the same. */
export async function findEarlierSave(form: AddItemForm): Promise<EarlierSave> {
  if (form.id !== newItemId) return { form };
  const own = await listOwnItems();
  if (own.kind !== 'done') return { form, failure: own };
  const { itemsBefore, sent } = form.firstSending ?? { itemsBefore: own.ids, sent: {} };
  for (const id of own.ids.filter((each) => !itemsBefore.includes(each))) {
    const item = await loadItem(id);
    if (item.kind !== 'done') return { form, failure: item };
    const there = marksOf(item.data.form);
    const differs = differingParts(there, sent);
    if (!tellingParts.some((name) => differs.includes(name))) {
      const { isPublished } = item.data;
      const found = { ...form, id, lastSaved: { here: sent, there } };
      // Its address came along, unless the lender has moved it since.
      const isMoved = differingParts(marksOf(form), sent).includes('location');
      return { form: isMoved ? found : { ...found, addAddressToMemberAddressesFlag: false }, isPublished };
    }
  }
  return { form, itemsBefore };
}

async function listOwnItems() {
  const [drafts, items] = await Promise.all([
    fetchData('getDraftProducts'),
    fetchData('getMyProducts', { body: {} }),
  ]);
  if (drafts.kind !== 'done') return drafts;
  if (items.kind !== 'done') return items;
  const draftIds = present(drafts.data.draftProducts).map(({ id }) => id);
  const itemIds = present(items.data.products).map(({ productId }) => productId);
  return { kind: 'done', ids: present([...draftIds, ...itemIds]) } as const;
}
