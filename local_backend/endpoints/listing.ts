/*
 * Takes an item from a lender's form to the market and back: saving it as a draft or published,
 * listing and removing drafts, and switching an existing item between the two states. Changes to a
 * stored item begin with `findOwnItem`, and what renters currently want from it decides what is
 * allowed. A wanted item can't be withdrawn, and it can't be saved with parts missing.
 */
import { randomInt, randomUUID } from 'node:crypto';

import type { DraftProductList } from '#backend/models/drafts.ts';
import type { Part } from '#backend/models/record.ts';

import { keepAddress } from '../addresses.ts';
import type { MemberRequest } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { confirmComplete, type ListedItem, readListedItem } from '../listed_item.ts';
import { confirmUnwanted, currentOrders, findOwnItem } from '../own_items.ts';
import { fileProduct } from '../product_lists.ts';
import { products } from '../tables.ts';

/** Sent for an item that isn't stored yet. */
const newItemId = '00000000-0000-0000-0000-000000000000';

export const listingEndpoints = {
  saveProduct: forMembers((request) => {
    const { store, member, optionalFlag, text, pictures } = request;
    // `before` tells the two cases apart from here on: undefined means a new item to insert,
    // anything else an existing one to update.
    const before = text('id') === newItemId ? undefined : findOwnItem(request, text('id'));
    const publishes = optionalFlag('Published') ?? false;
    return store.transaction(() => {
      const item = readListedItem(request, before);
      // What others have asked for or rented stays where they found it, whatever an outdated page takes it for.
      const isWanted = before !== undefined && currentOrders(store, before).length > 0;
      // A draft may have gaps, but one that is on the market may not. This runs before the first
      // write, so an incomplete item changes nothing.
      if (publishes || isWanted) confirmComplete(item);
      // With `Published` false and one current order the item still ends up 'available'. With no
      // such order it becomes a draft.
      const status = publishes || isWanted ? 'available' : 'draft';
      const id = before?.id ?? randomUUID();
      if (before) {
        store.update(products, id, { ...item, status });
        // All photos came anew.
        for (const photo of before.photos) pictures.forget(photo);
      } else {
        // The upper bound of `randomInt` is exclusive, so the number runs from 101-1000 to
        // 499-9999.
        const sku = `${randomInt(101, 500)}-${randomInt(1000, 10_000)}`;
        const createdDate = new Date().toISOString();
        // The owner, number and creation date are set on insert alone. An update leaves them as
        // they were, so editing a draft doesn't move it in the list of drafts.
        store.insert(products, { ...item, id, status, memberId: member.id, sku, createdDate });
      }
      // Read back from the store, so that filing works on the whole row with its id and status,
      // not just on the fields of the form.
      fileProduct(store, findOwnItem(request, id));
      if (optionalFlag('AddAddressToMemberAddressesFlag')) addToOwnAddresses(request, item);
      return id;
    });
  }),

  getDraftProducts: forMembers(draftsOf),

  removeDraftProduct: forMembers((request) => {
    const product = findOwnItem(request, request.text('Id'));
    // The page may be outdated and show a draft that has long been published and rented, so the
    // orders are asked, not the page.
    confirmUnwanted(currentOrders(request.store, product));
    // The row stays and only changes its status, and `draftsOf` then no longer picks it up for the
    // answer.
    request.store.update(products, product.id, { status: 'removed' });
    return draftsOf(request);
  }),

  publishProduct: forMembers((request) => {
    const product = findOwnItem(request, request.text('id'));
    const publishes = request.optionalFlag('publish') ?? false;
    // Each direction has its own condition: going on the market needs a complete item, leaving it
    // needs one that nobody is waiting for. A missing flag counts as leaving.
    if (publishes) confirmComplete(product);
    else confirmUnwanted(currentOrders(request.store, product));
    request.store.update(products, product.id, { status: publishes ? 'available' : 'draft' });
    return null;
  }),
} satisfies Handlers;

/** The latest first. */
function draftsOf({ store, member, say, picture }: MemberRequest): Part<DraftProductList> | null {
  // The id settles the order of drafts created at the same moment, so the list doesn't shuffle
  // between calls.
  const drafts = store.select(
    products,
    `where memberId = ? and status = 'draft' order by createdDate desc, id`,
    member.id,
  );
  // Without drafts the answer is null, not an empty list.
  if (drafts.length === 0) return null;
  return {
    draftProducts: drafts.map(({ id, name, arabicName, photos, stepNumber }) => ({
      id,
      name: say(name || arabicName, arabicName || name),
      image: picture(photos[0]),
      draft: true,
      stepNumber,
    })),
  };
}

function addToOwnAddresses(request: MemberRequest, item: ListedItem): void {
  const { cityId, cityName, region, street, building, zipCode, latitude, longitude } = item;
  // Serves as both name and address of the entry: building 7 in Olaya St gives "7, Olaya St".
  const inShort = `${building}, ${street}`;
  const place = { cityId, cityName, region, street, building, floor: building, zipCode, latitude, longitude };
  keepAddress(request, { ...place, addressName: inShort, address: inShort });
}
