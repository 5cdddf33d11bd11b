import { collections, collectionsController } from '#controllers/collections_controller.ts';
import { keepFavourite } from '#controllers/favourites.ts';
import { homeController } from '#controllers/home_controller.ts';
import { showErrorSheet } from '#ui_kit/feedback.tsx';
import { poorConnectionMessage } from '#ui_kit/PoorConnectionView.tsx';

/** The open pages were a guest's: they keep their place, and get what belongs to the member. */
export async function showMemberWhereGuestWas(): Promise<void> {
  const home = await homeController.add({ type: 'HomeRequested', showLoading: false });
  if (home.type === 'HomeLoaded') return fillHearts();
  if (home.type !== 'HomeFailed' || home.signInExpired) return;
  if (await showErrorSheet({ message: poorConnectionMessage() })) await showMemberWhereGuestWas();
}

/** An item that was loaded for a guest doesn't tell whether the member likes it; the wish lists do. */
async function fillHearts(): Promise<void> {
  for (const { id, isEmpty } of collections.value ?? []) {
    if (isEmpty) continue;
    const list = await collectionsController.add({ type: 'CollectionRequested', collectionId: id });
    if (list.type !== 'CollectionLoaded') continue;
    for (const { productId } of list.products) if (productId) keepFavourite(productId, true);
  }
}
