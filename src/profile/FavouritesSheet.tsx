import { pair } from '#core/language.ts';
import { showMessageSheet } from '#ui_kit/feedback.tsx';

export interface FavouriteItem {
  productId: string | null;
  categoryId: string | null;
  title: string | null;
}

/** Lets a member choose the wish list that an item goes into. Until it is built, it says so. */
export async function showFavouritesSheet(item: FavouriteItem): Promise<void> {
  await showMessageSheet({
    title: pair('Add to Favorites', 'أضف الى المفضلة'),
    description: `${item.title ?? ''}\n${pair('We are still building this page.', 'ما زلنا نعمل على هذه الصفحة.')}`,
    showCloseIcon: true,
    draggable: true,
    dismissible: true,
  });
}
