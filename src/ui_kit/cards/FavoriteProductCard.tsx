/*
 * Draws one item as a card with its photo, name, price and rating, and badges for what applies to
 * it. It keeps no state: a tap on the name's button goes to `onTap`, one on the heart to
 * `onFavoriteTap`, and the caller has to pass the new `isFavorite` back before the heart can
 * change.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';

import { FavoriteButton } from '../buttons/FavoriteButton.tsx';
import { NetworkImageView } from '../pictures/NetworkImageView.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { Badge } from './Badge.tsx';
import opening from './OpeningCard.module.css';
import styles from './ProductCard.module.css';
import price from './ProductPrice.module.css';
import { ProductPrice, ProductRating } from './ProductPrice.tsx';

interface FavoriteProductCardProps {
  /**
   * Null is handed on as it is; the card makes no choice of its own about a missing picture.
   */
  imageUrl: string | null;
  name: string;
  rating?: number | null | undefined;
  priceText: string;
  /**
   * Null, undefined and false all leave the badge out, here and for `freeDelivery`.
   */
  featured?: boolean | null;
  freeDelivery?: boolean | null;
  /**
   * Only true counts as a favourite; null and undefined reach the heart as false.
   */
  isFavorite?: boolean | null;
  /** Opens the item: the whole card is its target, but for the heart. */
  onTap: () => void;
  onFavoriteTap: () => void;
}

/** An item of a list, to open or to keep among the favourites. */
export function FavoriteProductCard({
  imageUrl,
  name,
  rating,
  priceText,
  featured,
  freeDelivery,
  isFavorite,
  onTap,
  onFavoriteTap,
}: FavoriteProductCardProps): ReactNode {
  // The heart stands beside the opening button, not inside it: HTML allows no button within
  // another, and a tap on the heart doesn't bubble through `onTap`.
  return (
    <article className={classNames(opening.card, styles.card, styles.favorite)}>
      <div className={styles.photo}>
        <NetworkImageView url={imageUrl} />
        <FavoriteButton isFavorite={isFavorite === true} onTap={onFavoriteTap} className={styles.heart} />
      </div>
      <h3 className={classNames(text.inkRegular17, styles.title)}>
        <button type="button" className={classNames(text.oneLine, opening.open)} onClick={onTap}>
          {name}
        </button>
      </h3>
      <div className={classNames(price.facts, styles.facts)}>
        <ProductPrice price={priceText} />
        <ProductRating rating={rating} />
      </div>
      <div className={styles.badges}>
        {featured && (
          <Badge
            label={upperLabel(pair('Featured', 'مروّج'))}
            color="var(--featured)"
            labelStyle={text.whiteRegular10}
          />
        )}
        {freeDelivery && (
          <Badge
            label={upperLabel(pair('Free Delivery', 'توصيل مجاني'))}
            color="var(--warm-orange)"
            labelStyle={text.whiteRegular10}
          />
        )}
      </div>
    </article>
  );
}
