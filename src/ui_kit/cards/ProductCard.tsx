/*
 * Draws one product of a list as a card: photo, name, price with rating, and badges. Everything
 * shown is worked out from the product on each render, and the card keeps no state of its own. A
 * tap on the heart only calls the caller's handler, so a changed favourite has to come back in a
 * new product.
 */
import type { ReactNode } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

import { FavoriteButton } from '../buttons/FavoriteButton.tsx';
import { NetworkImageView } from '../pictures/NetworkImageView.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { Badge } from './Badge.tsx';
import styles from './ProductCard.module.css';
import price from './ProductPrice.module.css';
import { ProductPrice, ProductRating } from './ProductPrice.tsx';

interface ProductCardProps {
  product: ProductListItem;
  /** Without it the card has no heart. */
  onFavoriteTap?: () => void;
}

/** An item of a list that is only looked at. Cards are equally high, whatever an item lacks. */
export function ProductCard({ product, onFavoriteTap }: ProductCardProps): ReactNode {
  // Several of these may be missing. Without a rental price the card shows 0, and 12.6 is rounded
  // to 13 before it is formatted; a rating of null or 0 draws no star.
  const { image, title, rentalPerDay, rating, featured, freeDelivery, isFavorite } = product;
  // The row of badges is drawn even when it holds none, so its element stays in the layout.
  return (
    <article className={styles.card}>
      <div className={styles.photo}>
        <NetworkImageView url={image} />
        {onFavoriteTap && (
          <FavoriteButton
            isFavorite={isFavorite === true}
            onTap={onFavoriteTap}
            className={styles.plainHeart}
          />
        )}
      </div>
      <h3 className={classNames(text.inkRegular17, text.oneLine, styles.title)}>{title}</h3>
      <div className={classNames(price.facts, styles.facts)}>
        <ProductPrice price={formatThousands(Math.round(rentalPerDay ?? 0))} />
        <ProductRating rating={rating} />
      </div>
      <div className={styles.badges}>
        {featured && (
          <Badge label={pair('Featured', 'مروّج')} color="var(--featured)" labelStyle={text.whiteBold8} />
        )}
        {freeDelivery && (
          <Badge
            label={pair('Free Delivery', 'توصيل مجاني')}
            color="var(--warm-orange)"
            labelStyle={text.whiteBold8}
          />
        )}
      </div>
    </article>
  );
}
