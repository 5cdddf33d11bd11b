import { homeController } from '#home/home_controller.ts';
import { collections, collectionsController } from '#items/wish_lists/collections_controller.ts';
import { failureTexts } from '#ui_kit/feedback/FailureView.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';

/** The open pages were a guest's: they keep their place, and get what belongs to the member. */
export async function showMemberWhereGuestWas(): Promise<void> {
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
