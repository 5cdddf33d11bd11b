import { hasDraftItemsFlag } from '#core/app_state.ts';
import { pushPage } from '#core/navigation/navigation.ts';

/** Begins a new listing at the wizard's first step. */
export function startNewListing(): void {
  void pushPage('AddItemCategoryStep', { editing: false });
}

/** What the "Post" button opens for a member: the drafts, when there are any. */
export function openDraftsOrNewListing(): void {
  if (hasDraftItemsFlag.value) void pushPage('DraftsPage');
  else startNewListing();
}
