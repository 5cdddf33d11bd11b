import { type BackendAnswer, callBackend } from '#backend/client.ts';
import type { Collection } from '#backend/models/collections.ts';
import type { ProductListItem } from '#backend/models/lists.ts';
import { trackFavoriteAdded } from '#core/analytics_events.ts';
import { appController } from '#core/controller.ts';
import { onMemberReset } from '#core/member_reset.ts';
import { memberValue } from '#core/observable.ts';

import { changeFavourite, keepFavourite } from './favourites.ts';

type Text = string | null;

type CollectionsEvent =
  /** For whoever needs the wish lists before the home load has brought them. */
  | { type: 'CollectionsRequested' }
  | { type: 'CollectionCreated'; name: string }
  /** The items of one list. */
  | { type: 'CollectionRequested'; collectionId: Text }
  | { type: 'CollectionRenamed'; collectionId: Text; name: string }
  /** "products" are the list's items as shown. */
  | { type: 'CollectionDeleted'; collectionId: Text; products: readonly ProductListItem[] }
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
  | { type: 'CollectionsFailed'; message: string };

/** The member's wish lists. The first one is there from the start, and stays. */
export const collections = memberValue<Collection[]>([]);

export const collectionsController = appController<CollectionsEvent, CollectionsState>({
  initial: { type: 'CollectionsInitial' },
  on: {
    async CollectionsRequested() {
      return keepLists(await inTurn(() => callBackend('getCollectionsList')));
    },

    async CollectionCreated({ name }) {
      return keepLists(await inTurn(() => callBackend('createCollection', { body: { name } })));
    },

    async CollectionRequested({ collectionId }) {
      const loaded = await inTurn(() => callBackend('getCollection', { body: { collectionId } }));
      if (!loaded?.ok) return failed(loaded);
      return { type: 'CollectionLoaded', products: loaded.data ?? [] };
    },

    async CollectionRenamed({ collectionId, name }) {
      const renamed = await inTurn(() => callBackend('editCollection', { body: { name, collectionId } }));
      if (!renamed?.ok) return failed(renamed);
      changeList(collectionId, { name });
      return { type: 'CollectionsUpdated' };
    },

    async CollectionDeleted({ collectionId, products }) {
      const deleted = await inTurn(() => callBackend('deleteCollection', { body: { collectionId } }));
      if (!deleted?.ok) return failed(deleted);
      collections.publish(deleted.data ?? []);
      for (const { productId } of products) keepFavourite(productId ?? '', false);
      return { type: 'CollectionRemoved' };
    },

    async CollectionItemsAdded({ collectionId, productId, ...item }) {
      const body = { collectionId, productIds: [productId] };
      const request = inTurn(() => callBackend('addItemsToCollection', { body }));
      const added = await changeFavourite(productId, true, request);
      if (!added?.ok) return failed(added);
      const { itemsCount = null, collectionImage = null } = added.data ?? {};
      changeList(collectionId, { itemsCount, collectionImage, isEmpty: false });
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
      const request = inTurn(() => callBackend('removeItemsFromCollection', { body: { productId } }));
      const removed = await changeFavourite(productId, false, request);
      if (!removed?.ok) return failed(removed);
      const { collectionId = null, itemsCount = null, collectionImage = null } = removed.data ?? {};
      changeList(collectionId, { itemsCount, collectionImage, isEmpty: !itemsCount });
      return { type: 'CollectionItemDropped' };
    },
  },
});

type ListsAnswer = BackendAnswer<'getCollectionsList' | 'createCollection'>;

/** A refusal leaves the lists as they were. */
function keepLists(answer: ListsAnswer | null): CollectionsState {
  if (!answer?.ok) return failed(answer);
  collections.publish(answer.data ?? []);
  return { type: 'CollectionsUpdated' };
}

function changeList(collectionId: Text, changes: Partial<Collection>): void {
  collections.publish(
    collections.value?.map((each) => (each.id === collectionId ? { ...each, ...changes } : each)),
  );
}

/** No answer at all means that the member has signed out: nobody is left to be told. */
function failed(answer: { message: string } | null): CollectionsState {
  return answer ? { type: 'CollectionsFailed', message: answer.message } : { type: 'CollectionsInitial' };
}

/** The last request of the member who is signed in. */
let line: { end: Promise<unknown> } = { end: Promise.resolve() };
onMemberReset(() => {
  line = { end: Promise.resolve() };
});

/**
 * Requests reach the back end in the order of the member's taps: a heart that is filled and emptied at once ends up
 * empty there too. After a sign-out the waiting ones aren't sent, and a late answer counts as none.
 */
function inTurn<Answer>(request: () => Promise<Answer>): Promise<Answer | null> {
  const own = line;
  const answer = own.end
    .then(() => (own === line ? request() : null))
    .then((given) => (own === line ? given : null));
  own.end = answer;
  return answer;
}
