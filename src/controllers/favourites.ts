import { useSyncExternalStore } from 'react';

import { favouriteProductIds } from '#core/app_state.ts';
import { memberValue } from '#core/observable.ts';

interface Wish {
  readonly productId: string;
  readonly isFavourite: boolean;
}

/** What the member has tapped and the back end hasn't answered yet. Of several for one item the last counts. */
const openWishes = memberValue<readonly Wish[]>([]);

/** Items that left the wish lists after the lists that still call them favourites had been loaded. */
const droppedProductIds = memberValue<readonly string[]>([]);

/**
 * Fills or empties the heart of an item at once, wherever it is shown. It stays so when the back end agrees; otherwise
 * the heart is again what it was.
 */
export async function changeFavourite<Answer extends { ok: boolean } | null>(
  productId: string,
  isNowFavourite: boolean,
  request: Promise<Answer>,
): Promise<Answer> {
  const wish: Wish = { productId, isFavourite: isNowFavourite };
  openWishes.publish([...(openWishes.value ?? []), wish]);
  const answer = await request;
  if (answer?.ok) keepFavourite(productId, isNowFavourite);
  openWishes.publish(openWishes.value?.filter((each) => each !== wish));
  return answer;
}

export function keepFavourite(productId: string, isNowFavourite: boolean): void {
  const others = (ids: readonly string[] | null | undefined): string[] =>
    ids?.filter((id) => id !== productId) ?? [];
  const dropped = others(droppedProductIds.value);
  const kept = others(favouriteProductIds.value);
  droppedProductIds.publish(isNowFavourite ? dropped : [...dropped, productId]);
  favouriteProductIds.publish(isNowFavourite ? [...kept, productId] : kept);
}

/** The second value is what the back end said when it sent the item. */
export function isFavourite(productId: string | null, asLoaded: boolean | null): boolean {
  if (productId === null) return asLoaded === true;
  const wish = openWishes.value?.findLast((each) => each.productId === productId);
  if (wish) return wish.isFavourite;
  if (favouriteProductIds.value?.includes(productId)) return true;
  return asLoaded === true && !droppedProductIds.value?.includes(productId);
}

function watchFavourites(listener: () => void): () => void {
  const endings = [openWishes, droppedProductIds, favouriteProductIds].map((holder) =>
    holder.subscribe(listener),
  );
  return () => endings.forEach((end) => end());
}

/** Draws the view again when this one item's heart changes, and only then. */
export function useIsFavourite(productId: string | null, asLoaded: boolean | null): boolean {
  return useSyncExternalStore(watchFavourites, () => isFavourite(productId, asLoaded));
}

interface FavouriteItem {
  readonly productId: string | null;
  readonly isFavorite: boolean | null;
}

/** The items of a wish list without those whose hearts were emptied since it was loaded. */
export function useStillFavourites<Item extends FavouriteItem>(items: readonly Item[]): Item[] {
  const kept = (): Item[] => items.filter((item) => isFavourite(item.productId, item.isFavorite));
  // One text that changes exactly when the answer does.
  useSyncExternalStore(watchFavourites, () =>
    kept()
      .map(({ productId }) => productId)
      .join(),
  );
  return kept();
}
