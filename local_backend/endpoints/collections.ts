/*
 * Serves a member's wish lists: reading, creating, renaming and deleting them, and moving items in
 * and out. A list is looked up by its id and its member together, so another member's list is
 * answered like one that doesn't exist. Where a change answers with lists or items, these are read
 * from the store after the change. The list without a name is made when the lists are first read,
 * and only its translated name is shown.
 */
import { randomUUID } from 'node:crypto';

import type { Collection, CollectionItems } from '#backend/models/collections.ts';
import type { Part } from '#backend/models/record.ts';

import type { MemberRequest } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { listItems } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import type { Row } from '../store.ts';
import { collectionItems, collections, products, type Product } from '../tables.ts';

/**
 * Compared with the string's length, so exactly 100 passes and 101 is refused. An emoji usually
 * counts as two or more.
 */
const longestName = 100;

export const collectionEndpoints = {
  getCollectionsList: forMembers((request) => collectionsOf(request)),

  createCollection: forMembers((request) => {
    const { store, member } = request;
    // The name is checked while the row is being built, so a refused one stores nothing.
    store.insert(collections, {
      id: randomUUID(),
      memberId: member.id,
      name: newName(request),
      createdDate: new Date().toISOString(),
    });
    return collectionsOf(request);
  }),

  getCollection: forMembers((request) => listItems(request, itemsIn(request, requestedList(request).id))),

  editCollection: forMembers((request) => {
    // The first list is refused here, before the new name is looked at.
    const { id } = ownList(request);
    // The id goes along so that the list isn't compared with itself: "Camping" may become
    // "camping".
    request.store.update(collections, id, { name: newName(request, id) });
    return listItems(request, itemsIn(request, id));
  }),

  deleteCollection: forMembers((request) => {
    const { store } = request;
    const { id } = ownList(request);
    // Both removals belong together: item rows left behind would point to a list that can't be
    // opened any more.
    store.transaction(() => {
      store.remove(collectionItems, 'collectionId = ?', id);
      store.remove(collections, 'id = ?', id);
    });
    return null;
  }),

  /** An item lies in one list at a time: here it may come from another one. */
  addItemsToCollection: forMembers((request) => {
    const { store, member, texts } = request;
    // This is the looser lookup, without the check in ownList, because the first list takes items
    // too.
    const { id: collectionId } = requestedList(request);
    // All items are looked up before anything is written, so one unknown id refuses the request
    // with no item moved.
    const added = texts('productIds').map(
      (id) =>
        store.find(products, id) ?? refuse('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.'),
    );
    store.transaction(() => {
      for (const { id: productId } of added) {
        // Matches by member and item, not by list, so it clears the item from whichever list holds
        // it, this one included. Adding an item again therefore gives it a new date and moves it
        // to the front.
        store.remove(collectionItems, 'memberId = ? and productId = ?', member.id, productId);
        const addedDate = new Date().toISOString();
        store.insert(collectionItems, {
          id: randomUUID(),
          collectionId,
          memberId: member.id,
          productId,
          addedDate,
        });
      }
    });
    return changedList(request, collectionId);
  }),

  /** An item that is in no list any more is what was asked for. */
  removeItemsFromCollection: forMembers((request) => {
    const { store, member, text } = request;
    // Shared by the lookup and the removal, so that both mean the same row.
    const place = ['memberId = ? and productId = ?', member.id, text('productId')] as const;
    // Has to be read before the removal, as only this row tells which list the answer should show.
    const kept = store.first(collectionItems, ...place);
    store.remove(collectionItems, ...place);
    return kept ? changedList(request, kept.collectionId) : null;
  }),
} satisfies Handlers;

/** The member's wish lists, the oldest first, each with the photo of the item that was added last. */
function collectionsOf(request: MemberRequest): Part<Collection>[] {
  const { store, member, picture } = request;
  // Comes before the select, so that even a member's very first call finds a list.
  keepFirstList(request);
  return store
    .select(collections, 'where memberId = ? order by createdDate, id', member.id)
    .map((collection) => {
      // The newest item comes first, so items[0] gives the photo. Hidden items aren't counted:
      // three rows with one item withdrawn make a count of 2.
      const items = itemsIn(request, collection.id);
      return {
        ...collection,
        name: shownName(request, collection),
        collectionImage: picture(items[0]?.photos[0]),
        itemsCount: items.length,
        isEmpty: items.length === 0,
      };
    });
}

/** Every member has a first list, which can't be renamed or deleted. It has no name of its own. */
function keepFirstList({ store, member }: MemberRequest): void {
  // Makes repeated calls harmless: once the list is there, nothing is inserted.
  if (store.first(collections, `memberId = ? and name = ''`, member.id)) return;
  // Dated to the day of joining, so that it sorts ahead of the lists made later.
  store.insert(collections, {
    id: randomUUID(),
    memberId: member.id,
    name: '',
    createdDate: member.joinedDate,
  });
}

/**
 * The translation is chosen for each request and never stored, so the first list's name changes
 * with the language.
 */
function shownName({ say }: MemberRequest, { name }: Row<typeof collections>): string {
  return name || say('My favorites', 'مفضلتي');
}

function requestedList({ store, member, text }: MemberRequest): Row<typeof collections> {
  return (
    store.first(collections, 'id = ? and memberId = ?', text('collectionId'), member.id) ??
    refuse('This list no longer exists.', 'هذه القائمة لم تعد موجودة.', 404)
  );
}

function ownList(request: MemberRequest): Row<typeof collections> {
  const list = requestedList(request);
  return list.name ? list : refuse('This list can’t be changed.', 'لا يمكن تغيير هذه القائمة.');
}

function newName(request: MemberRequest, renamedId?: string): string {
  const { store, member, text } = request;
  const name = text('name');
  if (name.length > longestName) {
    refuse(
      `Please choose a name of up to ${longestName} letters.`,
      `الرجاء اختيار اسم لا يتجاوز ${longestName} حرف.`,
    );
  }
  // Compares the names as they are shown, ignoring case, so the first list's translated name is
  // taken as well: in English, "my favorites" is refused. For a new list renamedId is undefined
  // and no list is passed over.
  const isTaken = store
    .select(collections, 'where memberId = ?', member.id)
    .some((each) => each.id !== renamedId && shownName(request, each).toLowerCase() === name.toLowerCase());
  if (isTaken) refuse('You already have a list with this name.', 'لديك قائمة بهذا الاسم.');
  return name;
}

/** Without what its lender has taken off the market. */
function itemsIn({ store }: MemberRequest, collectionId: string): Product[] {
  // Rows whose product isn't found or has another status are skipped but stay stored, so an item
  // that becomes available again is back in its old place.
  return store
    .select(collectionItems, 'where collectionId = ? order by addedDate desc, id', collectionId)
    .flatMap(({ productId }) => store.find(products, productId) ?? [])
    .filter(({ status }) => status === 'available' || status === 'freezed');
}

function changedList(request: MemberRequest, collectionId: string): Part<CollectionItems> {
  const items = itemsIn(request, collectionId);
  return {
    products: listItems(request, items),
    itemsCount: items.length,
    collectionImage: request.picture(items[0]?.photos[0]),
    collectionId,
  };
}
