import type { ReactNode } from 'react';

import type { ProductDetails } from '#backend/models/product.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { PhotoCarousel } from '#ui_kit/pictures/PhotoCarousel.tsx';

import styles from './ItemPhotos.module.css';

interface ItemPhotosProps {
  product: ProductDetails | null;
  /** Most items have several photos: room for their dots is kept until it is known. */
  isLoading: boolean;
  /** What lies over the photos. */
  children?: ReactNode;
}

/** The top of an item's page. A tap shows the photos in full. */
export function ItemPhotos({ product, isLoading, children }: ItemPhotosProps): ReactNode {
  const photos = product?.images?.flatMap((photo) => photo || []) ?? [];
  return (
    <header className={styles.header} data-several={isLoading || photos.length > 1} data-loading={isLoading}>
      <div className={styles.photos}>
        {photos.length > 0 ? (
          <PhotoCarousel photos={photos} onTap={() => void pushPage('PhotoGalleryScreen', { photos })} />
        ) : (
          <AssetPicture name="images/ic_default_image" className={styles.defaultPicture} />
        )}
      </div>
      {children}
    </header>
  );
}
