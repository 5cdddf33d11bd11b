import { randomInt, randomUUID } from 'node:crypto';
import type { DraftProductList } from '#backend/models/drafts.ts';
import type { Part } from '#backend/models/record.ts';
import type { MemberRequest } from '../api_request.ts';
import { type Handlers, members as forMembers } from '../handling.ts';
import { countryId } from '../market/cities.ts';
import { confirmComplete, type ListedItem, readListedItem } from '../listed_item.ts';
import { fileProduct, type Product } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { addresses, products } from '../tables.ts';

/** Sent for an item that isn't stored yet. */
const newItemId = '00000000-0000-0000-0000-000000000000';

export const listingEndpoints = {
  saveProduct: forMembers((request) => {
    const { store, member, optionalFlag, text } = request;
    const before = text('id') === newItemId ? undefined : ownItem(request, text('id'));
    const publishes = optionalFlag('Published') ?? false;
    return store.transaction(() => {
      const item = readListedItem(request, before);
      if (publishes) confirmComplete(item);
      const status = publishes ? 'available' : 'draft';
      const id = before?.id ?? randomUUID();
      if (before) store.update(products, id, { ...item, status });
      else {
        const sku = `${randomInt(101, 500)}-${randomInt(1000, 10_000)}`;
        const createdDate = new Date().toISOString();
        store.insert(products, { ...item, id, status, memberId: member.id, sku, createdDate });
      }
      fileProduct(store, ownItem(request, id));
      if (optionalFlag('AddAddressToMemberAddressesFlag')) addToOwnAddresses(request, item);
      return id;
    });
  }),

  getDraftProducts: forMembers(draftsOf),

  removeDraftProduct: forMembers((request) => {
    request.store.update(products, ownItem(request, request.text('Id')).id, { status: 'removed' });
    return draftsOf(request);
  }),

  removeProduct: forMembers((request) => {
    request.store.update(products, ownItem(request, request.text('id')).id, { status: 'removed' });
    return null;
  }),

  publishProduct: forMembers((request) => {
    const { id } = ownItem(request, request.text('id'));
    request.store.update(products, id, { status: request.optionalFlag('publish') ? 'available' : 'draft' });
    return null;
  }),
} satisfies Handlers;

function ownItem({ store, member }: MemberRequest, id: string): Product {
  const product = store.find(products, id);
  const isOwn = product?.memberId === member.id && product.status !== 'removed';
  return isOwn ? product : refuse('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.', 404);
}

/** The latest first. */
function draftsOf({ store, member, say, picture }: MemberRequest): Part<DraftProductList> {
  const drafts = store.select(
    products,
    `where memberId = ? and status = 'draft' order by createdDate desc, id`,
    member.id,
  );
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

function addToOwnAddresses({ store, member }: MemberRequest, item: ListedItem): void {
  const { cityId, region, street, building, zipCode, latitude, longitude } = item;
  store.insert(addresses, {
    id: randomUUID(),
    memberId: member.id,
    isDefault: store.count(addresses, 'where memberId = ?', member.id) === 0,
    addressName: `${building}, ${street}`,
    address: `${building}, ${street}`,
    countryId,
    floor: building,
    ...{ cityId, region, street, building, zipCode, latitude, longitude },
  });
}
