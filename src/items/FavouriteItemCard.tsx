/*
 * Fits a listed item to the shared favourite card, and leaves opening it and toggling its heart to
 * the functions that the tiles use. The price is rounded to the nearest whole number, and a
 * missing one shows as 0.
 */
import type { ReactNode } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { formatThousands } from '#core/formatting.ts';
import { FavoriteProductCard } from '#ui_kit/cards/FavoriteProductCard.tsx';

import { openProductPage, toggleTileFavourite } from './ProductTile.tsx';
import { useIsFavourite } from './wish_lists/favourites.ts';

/** An item in a row of cards, to open or to keep among the favourites. */
export function FavouriteItemCard({ item }: { item: ProductListItem }): ReactNode {
  // The heart follows this hook and not item.isFavorite alone, which is only what the list said
  // when it was loaded.
  const isFavorite = useIsFavourite(item.productId, item.isFavorite);
  return (
    <FavoriteProductCard
      imageUrl={item.image}
      name={item.title ?? ''}
      priceText={formatThousands(Math.round(item.rentalPerDay ?? 0))}
      rating={item.rating}
      featured={item.featured}
      freeDelivery={item.freeDelivery}
      isFavorite={isFavorite}
      onTap={() => openProductPage(item)}
      onFavoriteTap={() => void toggleTileFavourite(item)}
    />
  );
}
