import ArrowLeft from 'lucide-react/icons/arrow-left';
import Share from 'lucide-react/icons/share';
import type { ReactNode } from 'react';

import type { ProductDetails } from '#backend/models/product.ts';
import { useIsFavourite } from '#items/wish_lists/favourites.ts';
import { pair } from '#core/language.ts';
import { goBack, pushPage } from '#core/navigation/navigation.ts';
import { shareText } from '#platform/share.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { Badge } from '#ui_kit/cards/Badge.tsx';
import { FavoriteButton } from '#ui_kit/buttons/FavoriteButton.tsx';
import { showErrorSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { PhotoCarousel } from '#ui_kit/pictures/PhotoCarousel.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { toggleTileFavourite } from '#items/ProductTile.tsx';
import styles from './ProductHeader.module.css';

interface ProductHeaderProps {
  product: ProductDetails | null;
  /** Most items have several photos: room for their dots is kept until it is known. */
  isLoading: boolean;
}

/** The photos, and over them what can be done with the item. The buttons keep their sides in both languages. */
export function ProductHeader({ product, isLoading }: ProductHeaderProps): ReactNode {
  const photos = product?.images?.flatMap((photo) => photo || []) ?? [];
  const { id = null, name = null, categories, shareLink, freeDeliveryFlag } = product?.details ?? {};
  const isFavorite = product?.isFavorite ?? null;
  const isFilled = useIsFavourite(id, isFavorite);

  function toggleFavourite(): void {
    const categoryId = categories?.[0]?.id ?? null;
    if (id) void toggleTileFavourite({ productId: id, isFavorite, categoryId, title: name });
  }

  return (
    <header className={styles.header} data-several={isLoading || photos.length > 1} data-loading={isLoading}>
      <div className={styles.photos}>
        {photos.length > 0 ? (
          <PhotoCarousel photos={photos} onTap={() => void pushPage('PhotoGalleryScreen', { photos })} />
        ) : (
          <AssetPicture name="images/ic_default_image" className={styles.defaultPicture ?? ''} />
        )}
      </div>
      {freeDeliveryFlag && (
        <div className={styles.badge}>
          <Badge
            label={pair('Free Delivery', 'توصيل مجاني')}
            color="var(--warm-orange)"
            labelStyle={classNames(text.blackBold9, styles.badgeLabel)}
          />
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
    </header>
  );
}

async function shareLinkOf(link: string | null | undefined): Promise<void> {
  if (!link || (await shareText(link)) !== 'copied') return;
  showErrorSnackbar(link, pair('The link is copied', 'تم نسخ الرابط'));
}
