import { useSyncExternalStore } from 'react';

import { onAnswerAbout } from '#backend/changes.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import { memberValue } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';

interface Answered {
  readonly kind: 'done' | 'refused' | 'unreachable';
}

interface Wish {
  readonly productId: string;
  readonly isFavourite: boolean;
}

/** What the member has tapped and the back end hasn't answered yet. Of several for one item the last counts. */
const openWishes = memberValue<readonly Wish[]>([]);

/**
 * What was learned last about an item, from the member's own taps or from the back end: one item can be on many pages,
 * and only some of their replies are of today.
 */
export const favouriteProductIds = memberValue<ReadonlySet<string>>(new Set());
const otherProductIds = memberValue<ReadonlySet<string>>(new Set());

/**
 * Fills or empties the heart of an item at once, wherever it is shown. It stays so when the back end agrees; otherwise
 * the heart is again what it was. Without a yes, `isMade` asks what became of the change.
 */
export async function changeFavourite<Answer extends Answered>(
  productId: string,
  isNowFavourite: boolean,
  request: Promise<Answer>,
  isMade: () => Promise<boolean>,
): Promise<Answer | { kind: 'done'; data: null }> {
  const wish: Wish = { productId, isFavourite: isNowFavourite };
  openWishes.publish([...(openWishes.value ?? []), wish]);
  try {
    const answer = await request;
    const failure = await failureUnlessMade(answer, isMade);
    if (failure) return failure;
    learnFavourites([{ productId, isFavorite: isNowFavourite }]);
    return answer.kind === 'done' ? answer : { kind: 'done', data: null };
  } finally {
    openWishes.publish(openWishes.value?.filter((each) => each !== wish));
  }
}

interface ShownItem {
  readonly productId: string | null;
  readonly isFavorite: boolean | null;
}

// So no list has to think of it. A "no" is no news: some lists are made without the member, and say it of every item.
onAnswerAbout('wishLists', (data) => learnFavourites(itemsIn(data).filter((item) => item.isFavorite)));

/** All items of an answer, wherever they stand in it. */
function itemsIn(data: unknown): ShownItem[] {
  if (typeof data !== 'object' || data === null) return [];
  const inside = Object.values(data).flatMap(itemsIn);
  return 'productId' in data && 'isFavorite' in data ? [data as ShownItem, ...inside] : inside;
}

/** Takes over what a new reply says about the hearts of its items. A guest has none. */
export function learnFavourites(items: readonly (ShownItem | null)[]): void {
  if (!isSignedIn()) return;
  const favourites = new Set(favouriteProductIds.value);
  const others = new Set(otherProductIds.value);
  for (const item of items) {
    if (!item?.productId || item.isFavorite === null) continue;
    const [into, outOf] = item.isFavorite ? [favourites, others] : [others, favourites];
    into.add(item.productId);
    outOf.delete(item.productId);
  }
  otherProductIds.publish(others);
  favouriteProductIds.publish(favourites);
}

/** The second value is what the back end said when it sent the item. */
export function isFavourite(productId: string | null, asLoaded: boolean | null): boolean {
  if (productId === null) return asLoaded === true;
  const wish = openWishes.value?.findLast((each) => each.productId === productId);
  if (wish) return wish.isFavourite;
  if (favouriteProductIds.value?.has(productId)) return true;
  return asLoaded === true && !otherProductIds.value?.has(productId);
}

function watchFavourites(listener: () => void): () => void {
  const endings = [openWishes, favouriteProductIds].map((holder) => holder.subscribe(listener));
  return () => endings.forEach((end) => end());
}

/** Draws the view again when this one item's heart changes, and only then. */
export function useIsFavourite(productId: string | null, asLoaded: boolean | null): boolean {
  const read = () => isFavourite(productId, asLoaded);
  return useSyncExternalStore(watchFavourites, read, read);
}

/** The items of a wish list without those whose hearts were emptied since it was loaded. */
export function useStillFavourites<Item extends ShownItem>(items: readonly Item[]): Item[] {
  const kept = (): Item[] => items.filter(({ productId }) => isFavourite(productId, true));
  // One text that changes exactly when the answer does.
  const read = () =>
    kept()
      .map(({ productId }) => productId)
      .join();
  useSyncExternalStore(watchFavourites, read, read);
  return kept();
}
