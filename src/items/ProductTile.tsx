import type { ReactNode } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { formatThousands, toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { FavoriteButton } from '#ui_kit/buttons/FavoriteButton.tsx';
import { OpeningName } from '#ui_kit/cards/OpeningName.tsx';
import { ProductPrice, ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { showErrorSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import price from '#ui_kit/cards/ProductPrice.module.css';
import { FeaturedBadge, FreeDeliveryBadge } from './ItemBadges.tsx';
import styles from './ProductTile.module.css';
import { collectionsController } from './wish_lists/collections_controller.ts';
import { isFavourite, useIsFavourite } from './wish_lists/favourites.ts';
import { showAddToCollectionSheet } from './wish_lists/FavouritesSheet.tsx';

interface ItemProps {
  item: ProductListItem;
}

/** An item in a grid: as wide as its place, and equally high whatever it lacks. */
export function ProductTile({ item }: ItemProps): ReactNode {
  return (
    <article className={classNames(opening.card, styles.tile)}>
      <div className={styles.photo}>
        <NetworkImageView url={item.image} />
        <ItemHeart item={item} className={styles.heartAtEnd} />
      </div>
      <ItemFacts item={item} />
    </article>
  );
}

interface ItemCardProps extends ItemProps {
  /** What kind of thing it is, where the row's title doesn't say so. */
  chip?: string | null;
  onOpen?: (() => void) | undefined;
}

/** An item in a row of cards. Chip and heart keep their sides in both languages. */
export function ItemCard({ item, chip, onOpen }: ItemCardProps): ReactNode {
  return (
    <article className={classNames(opening.card, styles.card)}>
      <div className={classNames(styles.photo, styles.ofRow)}>
        <NetworkImageView url={item.image} />
        {chip && (
          <span className={classNames(text.brandBold11, styles.chip)}>
            <span className={text.oneLine}>{chip}</span>
          </span>
        )}
        <ItemHeart item={item} className={styles.heartAtRight} />
      </div>
      <ItemFacts item={item} onOpen={onOpen} />
    </article>
  );
}

function ItemFacts({ item, onOpen }: Pick<ItemCardProps, 'item' | 'onOpen'>): ReactNode {
  return (
    <>
      <ItemTitle item={item} onOpen={onOpen} />
      <div className={classNames(price.facts, styles.facts)}>
        <DailyPrice item={item} />
        <ProductRating rating={item.rating} />
      </div>
      <div className={styles.badges}>
        {item.freeDelivery && <FreeDeliveryBadge ground="purple" />}
        {item.featured && <FeaturedBadge />}
      </div>
    </>
  );
}

interface ItemTitleProps extends ItemProps {
  lines?: 1 | 2;
  onOpen?: (() => void) | undefined;
}

/** The name is the button that opens the item, and the whole card is its ground. */
export function ItemTitle({
  item,
  lines = 1,
  onOpen = () => openProductPage(item),
}: ItemTitleProps): ReactNode {
  return (
    <h3 className={classNames(text.inkRegular17, item.title && styles.title)}>
      <OpeningName lines={lines} label={item.title ? undefined : pair('Item', 'الغرض')} onOpen={onOpen}>
        {item.title}
      </OpeningName>
    </h3>
  );
}

/** By which an item is known again. */
export const idOfItem = ({ productId }: ProductListItem): string | null => productId;

/** For an `EndlessGrid` of items. */
export const itemTiles = { keyOf: idOfItem, Tile: ProductTile, rowHeight: 229.3 };

export function openProductPage(item: ProductListItem): void {
  void pushPage('ProductDetailsScreen', { productId: item.productId ?? '', item });
}

/** "1,234 SAR/day". */
export function DailyPrice({ item: { rentalPerDay } }: ItemProps): ReactNode {
  if (rentalPerDay === null) return null;
  return <ProductPrice price={dailyAmount(rentalPerDay)} />;
}

/** The price without its fraction, unless a tenth more makes it whole. */
export const dailyAmount = (price: number): string => formatThousands(toWholeAmount(price, 1));

/** What a heart needs to know of an item. */
type HeartItem = Pick<ProductListItem, 'productId' | 'isFavorite' | 'categoryId' | 'title'>;

export function ItemHeart({
  item,
  className,
}: {
  item: HeartItem;
  className: string | undefined;
}): ReactNode {
  const isFilled = useIsFavourite(item.productId, item.isFavorite);
  return (
    <FavoriteButton
      isFavorite={isFilled}
      itemName={item.title}
      onTap={() => void toggleTileFavourite(item)}
      className={className}
    />
  );
}

/** A tap on a heart: an item is put into a wish list that the member chooses, or leaves its list at once. */
export async function toggleTileFavourite(item: HeartItem): Promise<void> {
  if (!isFavourite(item.productId, item.isFavorite)) return showAddToCollectionSheet(item);
  const answer = await collectionsController.add({ type: 'CollectionItemRemoved', product: item });
  if (answer.type === 'CollectionsFailed') showErrorSnackbar(answer.failure.message);
}
