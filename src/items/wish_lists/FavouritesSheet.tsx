/*
 * Asks a signed-in member which wish list an item should go into and passes the choice to the
 * collections controller; others get the sign-in prompt. The lists have to be there before the
 * sheet opens, so they are requested first if need be. The sheet itself changes nothing: it hands
 * the chosen list back to the code that opened it.
 */
import type { ReactNode } from 'react';

import type { Collection } from '#backend/models/collections.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { isSignedIn } from '#core/session.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { showErrorSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { categoriesFullList } from '../categories_controller.ts';
import { collections, collectionsController } from './collections_controller.ts';
import styles from './FavouritesSheet.module.css';
import { WishListsGrid } from './WishListsGrid.tsx';

interface FavouriteItem {
  productId: string | null;
  categoryId: string | null;
  title: string | null;
}

/** What the heart of an item does that is no favourite yet. */
export function showAddToCollectionSheet(item: FavouriteItem): Promise<void> {
  if (isSignedIn()) return chooseWishList(item);
  return showSignInPromptSheet(
    pair('Please login to add items to your favorites', 'الرجاء تسجيل الدخول لإضافة الغرض'),
  );
}

async function chooseWishList({ productId, categoryId, title }: FavouriteItem): Promise<void> {
  if (!(await hasWishLists())) return;
  const chosen = await showSheet<Collection>(
    (close) => <FavouritesSheet onChoose={close} onClose={() => close()} />,
    { draggable: true },
  );
  // Closing the sheet with its button brings no list, and nothing is added.
  if (!chosen) return;
  // An item without an id can't be added, so the page of favourites opens and the chosen list
  // isn't used.
  if (!productId) return void pushPage('FavoritesPage');

  // The controller uses the name just for analytics, so null will do when the categories haven't
  // come or none has this id.
  const category = categoriesFullList.value?.find(({ id }) => id === categoryId);
  const added = await collectionsController.add({
    type: 'CollectionItemsAdded',
    collectionId: chosen.id,
    productId,
    productName: title,
    categoryId,
    categoryName: category?.name ?? null,
  });
  if (added.type === 'CollectionsFailed') showErrorSnackbar(added.failure.message);
}

/** Right after a sign-in the home load may still be on its way with them. */
async function hasWishLists(): Promise<boolean> {
  // An empty array is not enough here: the lists are then requested again.
  if (collections.value?.length) return true;
  const loaded = await whileLoading(collectionsController.add({ type: 'CollectionsRequested' }));
  if (loaded.type === 'CollectionsFailed') showErrorSnackbar(loaded.failure.message);
  // Also true when the loaded array is empty; the sheet then offers the tile for a new list.
  return loaded.type === 'CollectionsUpdated';
}

interface FavouritesSheetProps {
  onChoose: (list: Collection) => void;
  onClose: () => void;
}

function FavouritesSheet({ onChoose, onClose }: FavouritesSheetProps): ReactNode {
  return (
    <div className={styles.sheet}>
      <header className={styles.top}>
        <h2 className={text.brandBold20}>{pair('Add to Favorites', 'أضف الى المفضلة')}</h2>
        <CloseButton onPressed={onClose} />
      </header>
      <div className={styles.lists}>
        <WishListsGrid columns={3} onChoose={onChoose} />
      </div>
    </div>
  );
}
