import { useSyncExternalStore } from 'react';

import { favouriteProductIds } from '#core/app_state.ts';
import { memberValue } from '#core/observable.ts';

/** Items that left the wish lists after the lists that still call them favourites had been loaded. */
const droppedProductIds = memberValue<string[]>([]);

/** Fills or empties the heart of an item wherever it is shown. */
export function markFavourite(productId: string, isNowFavourite: boolean): void {
  const others = (ids: string[] | null | undefined): string[] => ids?.filter((id) => id !== productId) ?? [];
  const dropped = others(droppedProductIds.value);
  const kept = others(favouriteProductIds.value);
  droppedProductIds.publish(isNowFavourite ? dropped : [...dropped, productId]);
  favouriteProductIds.publish(isNowFavourite ? [...kept, productId] : kept);
}

/** The second value is what the back end said when it sent the item. */
export function isFavourite(productId: string | null, asLoaded: boolean | null): boolean {
  if (productId === null) return asLoaded === true;
  if (favouriteProductIds.value?.includes(productId)) return true;
  return asLoaded === true && !droppedProductIds.value?.includes(productId);
}

function watchFavourites(listener: () => void): () => void {
  const endings = [droppedProductIds.subscribe(listener), favouriteProductIds.subscribe(listener)];
  return () => endings.forEach((end) => end());
}

/** Draws the view again when this one item's heart changes, and only then. */
export function useIsFavourite(productId: string | null, asLoaded: boolean | null): boolean {
  return useSyncExternalStore(watchFavourites, () => isFavourite(productId, asLoaded));
}
