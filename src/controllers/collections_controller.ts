import { callBackend } from '#backend/client.ts';
import type { Collection } from '#backend/models/collections.ts';
import type { ProductListItem } from '#backend/models/lists.ts';
import { appController } from '#core/controller.ts';
import { memberValue } from '#core/observable.ts';

import { isFavourite, markFavourite } from './favourites.ts';

type CollectionsEvent = {
  type: 'CollectionItemRemoved';
  product: Pick<ProductListItem, 'productId' | 'isFavorite'>;
};

export type CollectionsState =
  | { type: 'CollectionsInitial' }
  | { type: 'CollectionsBusy' }
  | { type: 'CollectionItemDropped' }
  | { type: 'CollectionsFailed'; message: string };

/** The member's wish lists. */
export const collections = memberValue<Collection[]>([]);

export const collectionsController = appController<CollectionsEvent, CollectionsState>({
  initial: { type: 'CollectionsInitial' },
  on: {
    async CollectionItemRemoved({ product }, { show }) {
      const productId = product.productId ?? '';
      const wasFavourite = isFavourite(productId, product.isFavorite);
      show({ type: 'CollectionsBusy' });
      // The heart doesn't wait for the back end; a refusal fills it again.
      markFavourite(productId, false);
      const answer = await callBackend('removeItemsFromCollection', { body: { productId } });
      if (!answer.ok) {
        if (wasFavourite) markFavourite(productId, true);
        return { type: 'CollectionsFailed', message: answer.message };
      }
      const { collectionId, collectionImage, itemsCount } = answer.data ?? {};
      collections.publish(
        collections.value?.map((each) =>
          each.id === collectionId
            ? {
                ...each,
                collectionImage: collectionImage ?? null,
                itemsCount: itemsCount ?? 0,
                isEmpty: !itemsCount,
              }
            : each,
        ),
      );
      return { type: 'CollectionItemDropped' };
    },
  },
});
