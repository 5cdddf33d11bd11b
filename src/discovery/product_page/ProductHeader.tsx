/*
 * Lays the back, share and favourite buttons and the free delivery badge over an item's photos.
 * The heart's look comes from the favourites' shared state, with the item's own flag handed in
 * beside it, and a tap goes through the same function that the tiles use. Sharing ends in a notice
 * only for the outcomes that need one.
 */
import ArrowLeft from 'lucide-react/icons/arrow-left';
import Share from 'lucide-react/icons/share';
import type { ReactNode } from 'react';

import type { ProductDetails } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { ItemPhotos } from '#items/details/ItemPhotos.tsx';
import { FreeDeliveryBadge } from '#items/ItemBadges.tsx';
import { toggleTileFavourite } from '#items/ProductTile.tsx';
import { useIsFavourite } from '#items/wish_lists/favourites.ts';
import { shareText } from '#platform/share.ts';
import { FavoriteButton } from '#ui_kit/buttons/FavoriteButton.tsx';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { showSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';

import styles from './ProductHeader.module.css';

interface ProductHeaderProps {
  product: ProductDetails | null;
  isLoading: boolean;
}

/** The photos, and over them what can be done with the item. The buttons keep their sides in both languages. */
export function ProductHeader({ product, isLoading }: ProductHeaderProps): ReactNode {
  // Before anything is known of the item, the empty object leaves the id null and the link
  // undefined. The buttons are drawn all the same, and their handlers do nothing then.
  const { id = null, name = null, categories, shareLink, freeDeliveryFlag } = product?.details ?? {};
  const isFavorite = product?.isFavorite ?? null;
  const isFilled = useIsFavourite(id, isFavorite);

  function toggleFavourite(): void {
    // The first category stands for the item; without any, null is passed on.
    const categoryId = categories?.[0]?.id ?? null;
    if (id) void toggleTileFavourite({ productId: id, isFavorite, categoryId, title: name });
  }

  return (
    <ItemPhotos product={product} isLoading={isLoading}>
      {freeDeliveryFlag && (
        <div className={styles.badge}>
          <FreeDeliveryBadge />
        </div>
      )}
      <IconButton
        label={pair('Back', 'رجوع')}
        className={classNames(styles.disc, styles.back)}
        onPressed={() => goBack()}
      >
        <ArrowLeft size="20rem" strokeWidth={2.4} aria-hidden data-mirrored />
      </IconButton>
      <div className={styles.actions}>
        <IconButton
          label={pair('Share', 'مشاركة')}
          className={styles.disc}
          onPressed={() => void shareLinkOf(shareLink)}
        >
          <Share size="19rem" strokeWidth={2.4} aria-hidden />
        </IconButton>
        <FavoriteButton isFavorite={isFilled} onTap={toggleFavourite} className={styles.disc} />
      </div>
    </ItemPhotos>
  );
}

/**
 * Shares the link and tells the member what became of it. Outcomes other than the two below pass
 * without a notice.
 */
async function shareLinkOf(link: string | null | undefined): Promise<void> {
  if (!link) return;
  const outcome = await shareText(link);
  if (outcome === 'copied') showSnackbar(pair('Link copied', 'تم نسخ الرابط'), link);
  // When copying has failed, the link itself is put on the screen, so that the member still gets
  // to it.
  if (outcome === 'not copied') showSnackbar(pair('Link to this item', 'رابط هذا الغرض'), link);
}
