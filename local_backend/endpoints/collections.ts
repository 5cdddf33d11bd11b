import type { Collection } from '#backend/models/collections.ts';
import type { Part } from '#backend/models/record.ts';
import type { MemberRequest } from '../api_request.ts';
import { type Handlers, members } from '../handling.ts';
import { collectionItems, collections, products } from '../tables.ts';

export const collectionEndpoints = {
  getCollectionsList: members((request) => collectionsOf(request)),
} satisfies Handlers;

/** The member's wish lists, each with the photo of the item that was added last. */
export function collectionsOf({ store, member, picture }: MemberRequest): Part<Collection>[] {
  return store
    .select(collections, 'where memberId = ? order by createdDate desc, id', member.id)
    .map((collection) => {
      const items = store.select(
        collectionItems,
        'where collectionId = ? order by addedDate desc, id',
        collection.id,
      );
      const latest = store.find(products, items[0]?.productId);
      return {
        ...collection,
        collectionImage: picture(latest?.photos[0]),
        itemsCount: items.length,
        isEmpty: items.length === 0,
      };
    });
}
