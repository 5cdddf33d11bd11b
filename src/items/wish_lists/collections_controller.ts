import { type BackendAnswer, callBackend, fetchData } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { Collection, CollectionItems } from '#backend/models/collections.ts';
import type { ProductListItem } from '#backend/models/lists.ts';
import { trackFavoriteAdded } from '#core/analytics_events.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { onMemberReset } from '#core/member_reset.ts';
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
  | { type: 'CollectionDeleted'; collectionId: Text }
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

/** What lies in each list, as far as it has been seen: with a list go the hearts of its items. */
const productIdsByList = new Map<Text, Set<string>>();
onMemberReset(() => productIdsByList.clear());

export const collectionsController = appController<CollectionsEvent, CollectionsState>({
  initial: { type: 'CollectionsInitial' },
  on: {
    async CollectionsRequested() {
      const loaded = await callBackend('getCollectionsList');
      return loaded.kind === 'done' ? keepLists(loaded.data) : failed(loaded);
    },

    async CollectionCreated({ name }) {
      const before = collections.value?.map(({ id }) => id) ?? [];
      const created = await callBackend('createCollection', { body: { name }, queue: 'wish lists' });
      if (created.kind === 'done') return keepLists(created.data);
      const isNew = (list: Collection): boolean => isCalled(name)(list) && !before.includes(list.id);
      const failure = await failureUnlessMade(created, () => hasNewLists((lists) => lists.some(isNew)));
      return failure ? failed(failure) : { type: 'CollectionsUpdated' };
    },

    async CollectionRequested({ collectionId }) {
      const loaded = await loadList(collectionId);
      return loaded.kind === 'done'
        ? { type: 'CollectionLoaded', products: loaded.data ?? [] }
        : refused(loaded);
    },

    async CollectionRenamed({ collectionId, name }) {
      const renamed = await callBackend('editCollection', {
        body: { name, collectionId },
        queue: 'wish lists',
      });
      const isRenamed = (list: Collection): boolean => list.id === collectionId && isCalled(name)(list);
      const failure = await failureUnlessMade(renamed, () => hasNewLists((lists) => lists.some(isRenamed)));
      if (failure) return refused(failure);
      changeList(collectionId, { name });
      return { type: 'CollectionsUpdated' };
    },

    async CollectionDeleted({ collectionId }) {
      if (!productIdsByList.has(collectionId)) await loadList(collectionId);
      const deleted = await callBackend('deleteCollection', { body: { collectionId }, queue: 'wish lists' });
      if (deleted.kind === 'done') keepLists(deleted.data);
      // It may have been deleted on another phone.
      else if (!(await hasNewLists((lists) => lists.every(({ id }) => id !== collectionId)))) {
        return failed(deleted);
      }
      return { type: 'CollectionRemoved' };
    },

    async CollectionItemsAdded({ collectionId, productId, ...item }) {
      const isNewest = nextCount();
      const request = callBackend('addItemsToCollection', {
        body: { collectionId, productIds: [productId] },
        queue: heartOf(productId),
      });
      const added = await changeFavourite(productId, true, request, async () => {
        const list = await loadList(collectionId);
        return list.kind === 'done' && (list.data ?? []).some((each) => each.productId === productId);
      });
      if (added.kind !== 'done') return refused(added);
      putInto(collectionId, productId);
      changeCounts(added.data, isNewest);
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
      const isNewest = nextCount();
      const request = callBackend('removeItemsFromCollection', {
        body: { productId },
        queue: heartOf(productId),
      });
      const removed = await changeFavourite(productId, false, request, async () => {
        const item = await fetchData('getProduct', { body: { Id: productId } });
        return item.kind === 'done' && item.data.isFavorite === false;
      });
      if (removed.kind !== 'done') return failed(removed);
      putInto(null, productId);
      changeCounts(removed.data, isNewest);
      return { type: 'CollectionItemDropped' };
    },
  },
});

/** A heart that is filled and emptied at once ends up empty at the back end too. Other hearts don't wait for it. */
function heartOf(productId: string): string {
  return `heart ${productId}`;
}

function isCalled(name: string): (list: Collection) => boolean {
  return (list) => list.name?.trim() === name.trim();
}

let lastCount = 0;
const newestCounts = new Map<Text, number>();

/** Tells of each list whether no newer request than this one has been answered yet. */
function nextCount(): (collectionId: Text) => boolean {
  lastCount += 1;
  const count = lastCount;
  return (collectionId) => {
    if (count < (newestCounts.get(collectionId) ?? 0)) return false;
    newestCounts.set(collectionId, count);
    return true;
  };
}

/**
 * The lists themselves tell how many items they have when there is no answer, and when two come in another order than
 * their requests: nobody knows then which of them was made last.
 */
function changeCounts(answer: CollectionItems | null, isNewest: (collectionId: Text) => boolean): void {
  if (!answer?.collectionId || !isNewest(answer.collectionId)) return void hasNewLists(() => true);
  const { collectionId, itemsCount, collectionImage } = answer;
  changeList(collectionId, { itemsCount, collectionImage, isEmpty: !itemsCount });
}

/** An item lies in one list at most. */
function putInto(collectionId: Text, productId: string): void {
  for (const [id, productIds] of productIdsByList) {
    if (id === collectionId) productIds.add(productId);
    else productIds.delete(productId);
  }
}

/** Loads the lists again, which tell whether a change was made. */
async function hasNewLists(isChanged: (lists: Collection[]) => boolean): Promise<boolean> {
  const loaded = await callBackend('getCollectionsList');
  if (loaded.kind !== 'done') return false;
  keepLists(loaded.data);
  return isChanged(loaded.data ?? []);
}

async function loadList(collectionId: Text): Promise<BackendAnswer<'getCollection'>> {
  const loaded = await callBackend('getCollection', { body: { collectionId } });
  if (loaded.kind !== 'done') return loaded;
  const productIds = (loaded.data ?? []).flatMap(({ productId }) => productId ?? []);
  productIdsByList.set(collectionId, new Set(productIds));
  learnFavourites(productIds.map((productId) => ({ productId, isFavorite: true })));
  return loaded;
}

function keepLists(lists: Collection[] | null): CollectionsState {
  const kept = lists ?? [];
  for (const [id, productIds] of productIdsByList) {
    if (kept.some((list) => list.id === id)) continue;
    learnFavourites([...productIds].map((productId) => ({ productId, isFavorite: false })));
    productIdsByList.delete(id);
  }
  collections.publish(kept);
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

/** The list may have been deleted on another phone: it isn't offered any longer. */
async function refused(failure: LoadingFailure): Promise<CollectionsState> {
  if (failure.kind === 'refused') await hasNewLists(() => true);
  return failed(failure);
}
