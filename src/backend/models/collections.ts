import { ProductListItem } from './lists.ts';
import { apiReply, bool, dataReply, int, list, type Of, omitNull, record, text, texts } from './record.ts';

/** One wish list of the member. */
export const Collection = record({
  ...texts('name', 'createdDate', 'memberId', 'collectionImage', 'id'),
  itemsCount: int,
  isEmpty: bool,
});
export type Collection = Of<typeof Collection>;

export const CollectionsResponse = apiReply(list(Collection));

/** The items of one collection. */
export const CollectionResponse = apiReply(list(ProductListItem));

/** A collection after items were added or removed. */
export const CollectionItems = record({
  products: list(ProductListItem),
  itemsCount: int,
  ...texts('collectionImage', 'collectionId'),
});
export type CollectionItems = Of<typeof CollectionItems>;

export const CollectionItemsResponse = apiReply(CollectionItems);

/** An account to which a lender is paid; "type" is the "id" of a configured payout method. */
export const LenderPayout = record({
  ...texts('memberId', 'type', 'fullName', 'mobile', 'bankName', 'swiftNumber', 'iban'),
  ...texts('username', 'customerId', 'currency', 'createdDate', 'id'),
  isPrimary: bool,
  isoCode: text,
});
export type LenderPayout = Of<typeof LenderPayout>;

export const LenderPayoutsResponse = dataReply(list(LenderPayout));

/** A card that asks the member to do something. */
export const TodoItem = record({
  title: omitNull(text),
  startImage: text,
  isDefault: bool,
  ...texts('endImage', 'action', 'actionId'),
});
export type TodoItem = Of<typeof TodoItem>;

export const TodoListResponse = dataReply(list(TodoItem));
