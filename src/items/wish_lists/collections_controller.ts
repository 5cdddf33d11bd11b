import { callBackend } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { Collection } from '#backend/models/collections.ts';
import type { ProductListItem } from '#backend/models/lists.ts';
import { trackFavoriteAdded } from '#core/analytics_events.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { memberValue } from '#core/observable.ts';

import { changeFavourite, learnFavourites } from './favourites.ts';

type Text = string | null;

type CollectionsEvent =
  /** For whoever needs the wish lists before the home load has brought them. */
  | { type: 'CollectionsRequested' }
  | { type: 'CollectionCreated'; name: string }
  /** The items of one list. */
  | { type: 'CollectionRequested'; collectionId: Text }
  | { type: 'CollectionRenamed'; collectionId: Text; name: string }
  /** "products" are the list's items as shown; absent when they haven't come yet. */
  | { type: 'CollectionDeleted'; collectionId: Text; products?: readonly ProductListItem[] | undefined }
  | {
      type: 'CollectionItemsAdded';
      collectionId: Text;
      productId: string;
      productName: Text;
      categoryId: Text;
      categoryName: Text;
    }
  | { type: 'CollectionItemRemoved'; product: Pick<ProductListItem, 'productId'> };

export type CollectionsState =
  | { type: 'CollectionsInitial' }
  | { type: 'CollectionsUpdated' }
  | { type: 'CollectionLoaded'; products: ProductListItem[] }
  | { type: 'CollectionRemoved' }
  | { type: 'CollectionItemDropped' }
  | { type: 'CollectionsFailed'; failure: LoadingFailure };

/** The member's wish lists. The first one is there from the start, and stays. Undefined until they have come. */
export const collections = memberValue<Collection[]>();

export const collectionsController = appController<CollectionsEvent, CollectionsState>({
  initial: { type: 'CollectionsInitial' },
  on: {
    async CollectionsRequested() {
      const loaded = await callBackend('getCollectionsList');
      return loaded.kind === 'done' ? keepLists(loaded.data) : failed(loaded);
    },

    async CollectionCreated({ name }) {
      const before = collections.value?.length ?? 0;
      const created = await callBackend('createCollection', { body: { name }, line: 'wish lists' });
      if (created.kind === 'done') return keepLists(created.data);
      const failure = await failureUnlessMade(created, () => hasNewLists((lists) => lists.length > before));
      return failure ? failed(failure) : { type: 'CollectionsUpdated' };
    },

    async CollectionRequested({ collectionId }) {
      const loaded = await callBackend('getCollection', { body: { collectionId } });
      if (loaded.kind !== 'done') return failed(loaded);
      const products = loaded.data ?? [];
      learnFavourites(products.map(({ productId }) => ({ productId, isFavorite: true })));
      return { type: 'CollectionLoaded', products };
    },

    async CollectionRenamed({ collectionId, name }) {
      const renamed = await callBackend('editCollection', {
        body: { name, collectionId },
        line: 'wish lists',
      });
      if (renamed.kind !== 'done') return failed(renamed);
      changeList(collectionId, { name });
      return { type: 'CollectionsUpdated' };
    },

    async CollectionDeleted({ collectionId, products }) {
      const dropped = products ?? (await productsOf(collectionId));
      const deleted = await callBackend('deleteCollection', { body: { collectionId }, line: 'wish lists' });
      const isGone = (lists: Collection[]): boolean => lists.every(({ id }) => id !== collectionId);
      const failure = await failureUnlessMade(deleted, () => hasNewLists(isGone));
      if (failure) return failed(failure);
      if (deleted.kind === 'done') keepLists(deleted.data);
      learnFavourites(dropped.map(({ productId }) => ({ productId, isFavorite: false })));
      return { type: 'CollectionRemoved' };
    },

    async CollectionItemsAdded({ collectionId, productId, ...item }) {
      const countsLists = nextCount();
      const request = callBackend('addItemsToCollection', {
        body: { collectionId, productIds: [productId] },
        line: heartOf(productId),
      });
      const added = await changeFavourite(productId, true, request);
      if (added.kind !== 'done') return failed(added);
      const { itemsCount = null, collectionImage = null } = added.data ?? {};
      if (countsLists()) changeList(collectionId, { itemsCount, collectionImage, isEmpty: false });
      trackFavoriteAdded({
        category_name: item.categoryName,
        category_id: item.categoryId,
        product_name: item.productName,
        product_id: productId,
      });
      return { type: 'CollectionsUpdated' };
    },

    async CollectionItemRemoved({ product }) {
      const productId = product.productId ?? '';
      const countsLists = nextCount();
      const request = callBackend('removeItemsFromCollection', {
        body: { productId },
        line: heartOf(productId),
      });
      const removed = await changeFavourite(productId, false, request);
      if (removed.kind !== 'done') return failed(removed);
      const { collectionId = null, itemsCount = null, collectionImage = null } = removed.data ?? {};
      if (countsLists()) changeList(collectionId, { itemsCount, collectionImage, isEmpty: !itemsCount });
      return { type: 'CollectionItemDropped' };
    },
  },
});

/** A heart that is filled and emptied at once ends up empty at the back end too. Other hearts don't wait for it. */
function heartOf(productId: string): string {
  return `heart ${productId}`;
}

let lastCount = 0;
let newestCount = 0;

/** Answers may come in another order than their requests: only the newest one knows how many items a list has. */
function nextCount(): () => boolean {
  lastCount += 1;
  const count = lastCount;
  return () => {
    if (count < newestCount) return false;
    newestCount = count;
    return true;
  };
}

/** Loads the lists again, which tell whether a change was made. */
async function hasNewLists(isChanged: (lists: Collection[]) => boolean): Promise<boolean> {
  const loaded = await callBackend('getCollectionsList');
  if (loaded.kind !== 'done') return false;
  keepLists(loaded.data);
  return isChanged(loaded.data ?? []);
}

async function productsOf(collectionId: Text): Promise<readonly ProductListItem[]> {
  const loaded = await callBackend('getCollection', { body: { collectionId } });
  return (loaded.kind === 'done' && loaded.data) || [];
}

function keepLists(lists: Collection[] | null): CollectionsState {
  collections.publish(lists ?? []);
  return { type: 'CollectionsUpdated' };
}

function changeList(collectionId: Text, changes: Partial<Collection>): void {
  collections.publish(
    collections.value?.map((each) => (each.id === collectionId ? { ...each, ...changes } : each)),
  );
}

function failed(failure: LoadingFailure): CollectionsState {
  return { type: 'CollectionsFailed', failure };
}
