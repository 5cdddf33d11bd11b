import { fetchData } from '#backend/client.ts';
import { present } from '#backend/models/record.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { memberValue } from '#core/observable.ts';

import { currentListingKey, itemIdOf, listingKeys } from './kept_listings.ts';

/** A listing that the back end doesn't know yet has this id. */
export const newItemId = '00000000-0000-0000-0000-000000000000';

/** What tells a listing from all others: before it is saved, that is the key under which this device keeps it. */
export const ownIdOf = (id: string, key = currentListingKey.value ?? ''): string =>
  id === newItemId ? key : id;

export const hasDraftItemsFlag = memberValue<boolean>();

/** Begins a new listing at the wizard's first step, or goes on with one that was left before it was saved. */
export function startNewListing(): void {
  void pushPage('AddItemCategoryStep');
}

/** Begins a new listing in any case. */
export function startAnotherListing(): void {
  void pushPage('AddItemCategoryStep', { isAnother: true });
}

/** Also notes whether there are any, for "Post". */
export async function loadDrafts() {
  const drafts = await fetchData('getDraftProducts');
  if (drafts.kind === 'done') hasDraftItemsFlag.publish(present(drafts.data.draftProducts).length > 0);
  return drafts;
}

/** After one of the lender's items is gone, which may have been the last draft. */
export async function recountDrafts(): Promise<void> {
  if (hasDraftItemsFlag.value) await loadDrafts();
}

/** What the "Post" button opens for a member: the drafts, unless it is known that there are none to choose from. */
export function openDraftsOrNewListing(): void {
  const begun = listingKeys().filter((key) => (itemIdOf(key) ?? newItemId) === newItemId);
  if (hasDraftItemsFlag.value === false && begun.length < 2) startNewListing();
  else void pushPage('DraftsSheet');
}
