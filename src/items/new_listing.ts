import { pushPage } from '#core/navigation/navigation.ts';
import { memberValue } from '#core/observable.ts';

export const hasDraftItemsFlag = memberValue<boolean>();

/** Begins a new listing at the wizard's first step, or goes on with one that was left before it was saved. */
export function startNewListing(): void {
  void pushPage('AddItemCategoryStep');
}

/** Begins a new listing in any case. Whoever finishes it is back at their own items. */
export function startListingFromMyItems(): void {
  void pushPage('AddItemCategoryStep', { openedFromMyItems: true });
}

/** What the "Post" button opens for a member: the drafts, when there are any. */
export function openDraftsOrNewListing(): void {
  if (hasDraftItemsFlag.value) void pushPage('DraftsSheet');
  else startNewListing();
}
