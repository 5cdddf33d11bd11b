import { CategoryRef } from './catalogue.ts';
import { DateRange } from './product.ts';
import {
  apiReply,
  bool,
  bools,
  int,
  list,
  listOrNull,
  num,
  nums,
  type Of,
  record,
  text,
  texts,
} from './record.ts';

/** An item that the lender hasn't finished listing. */
export const DraftProduct = record({ ...texts('id', 'name', 'image'), draft: bool, stepNumber: int });
export type DraftProduct = Of<typeof DraftProduct>;

export const DraftProductList = record({ draftProducts: listOrNull(DraftProduct) });
export type DraftProductList = Of<typeof DraftProductList>;

export const DraftProductsResponse = record({
  data: DraftProductList,
  message: text,
  status: int,
  errors: list(text),
});

/** Its data is the saved item's identifier. */
export const SaveProductResponse = record({ message: text, status: int, errors: list(text), data: text });

export const MyProductItem = record({
  ...texts('productId', 'title'),
  categories: list(CategoryRef),
  ...texts('id', 'name', 'statusId'),
  ...nums('pricePerDay', 'securityDeposit'),
  image: text,
  rating: num,
  ...bools('freeDelivery', 'featured', 'canDelete'),
  statusName: text,
});
export type MyProductItem = Of<typeof MyProductItem>;

export const MyProductsPage = record({
  products: list(MyProductItem),
  ...nums('pageNumber', 'totalRecords', 'pageSize'),
});

export const MyProductsReply = apiReply(MyProductsPage);

/** After a freeze or an unfreeze, a reply inside the reply's data. An item itself says "freezedDatesRanges". */
export const ProductAvailability = record({
  message: text,
  status: int,
  success: bool,
  freezedDatesRange: list(DateRange),
  nonAvailableDates: list(text),
});

export const FreezeResponse = apiReply(ProductAvailability);
