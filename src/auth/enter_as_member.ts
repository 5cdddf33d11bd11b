import { closePages, isPageOpen, replaceAllPages, replacePages } from '#core/navigation/navigation.ts';
import type { MobileNumber } from '#core/navigation/pages.ts';
import { homeController } from '#home/home_controller.ts';
import { collections, collectionsController } from '#items/wish_lists/collections_controller.ts';
import { failureTexts } from '#ui_kit/feedback/FailureView.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';

import { pagesOfVisitors } from './pages_of_visitors.ts';

/** Whoever has come from the tabs is back where they were, now as a member. For all others the tabs open. */
export async function enterAsMember(): Promise<void> {
  if (isPageOpen('MainShell')) {
    closePages(pagesOfVisitors);
    await showMemberWhereGuestWas();
  } else {
    // Its end has to come before the load, which would begin anew otherwise.
    await homeController.add({ type: 'HomeReset' });
    void homeController.add({ type: 'HomeRequested', showLoading: true });
    replaceAllPages('MainShell');
  }
}

/** The account is there. The questions about the new member are the last step; there is no way back from them. */
export function askNewMember(mobile: MobileNumber): void {
  replacePages(pagesOfVisitors, 'RegistrationTailorScreen', mobile);
}

/** The pages below were a guest's: they keep their place, and get what belongs to the member. */
async function showMemberWhereGuestWas(): Promise<void> {
  const home = await homeController.add({ type: 'HomeRequested', showLoading: false });
  if (home.type === 'HomeLoaded') return fillHearts();
  if (home.type !== 'HomeFailed') return;
  const triesAgain = await showErrorSheet({ ...failureTexts(home.failure), showCloseIcon: true });
  if (triesAgain) await showMemberWhereGuestWas();
}

/** An item that was loaded for a guest doesn't tell whether the member likes it; the wish lists do. */
async function fillHearts(): Promise<void> {
  for (const { id, isEmpty } of collections.value ?? []) {
    if (!isEmpty) await collectionsController.add({ type: 'CollectionRequested', collectionId: id });
  }
}
