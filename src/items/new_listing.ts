import { pushPage } from '#core/navigation/navigation.ts';
import { memberValue } from '#core/observable.ts';

export const hasDraftItemsFlag = memberValue<boolean>();

/** Begins a new listing at the wizard's first step. */
export function startNewListing(): void {
  void pushPage('AddItemCategoryStep', { editing: false });
}

/** What the "Post" button opens for a member: the drafts, when there are any. */
export function openDraftsOrNewListing(): void {
  if (hasDraftItemsFlag.value) void pushPage('DraftsPage');
  else startNewListing();
}
