import {
  bool,
  bools,
  dataReply,
  int,
  ints,
  listOrNull,
  num,
  nums,
  type Of,
  or,
  record,
  text,
  texts,
} from './record.ts';

/** Which rentals a list asks for: as renter or as lender, of one item, of one status, past ones. */
export const RentalsQuery = record({
  rentingFlag: bool,
  ...texts('productId', 'orderStatus'),
  pageNumber: int,
  pastRentalsFlag: bool,
  orderId: text,
});
export type RentalsQuery = Of<typeof RentalsQuery>;

export const RentalListItem = record({
  referenceNumber: or(text, ''),
  ...texts('name', 'secondName', 'orderStatus'),
  totalFees: num,
  from: or(text, ''),
  to: or(text, ''),
  rentDay: or(text, ''),
  fromHour: or(text, ''),
  toHour: or(text, ''),
  ...texts('productId', 'image'),
  requestCount: int,
  ...texts('id', 'orderStatusName'),
  /** As in the order. False: the member has done their part. */
  confirmReturnItem: bool,
});
export type RentalListItem = Of<typeof RentalListItem>;

export const RentalsPage = record({
  rentals: listOrNull(RentalListItem),
  ...ints('pageNumber', 'pageSize', 'totalRecords'),
  ...bools('hasPastRentals', 'hasLendingPastRentals', 'hasRentingPastRentals'),
});
export type RentalsPage = Of<typeof RentalsPage>;

export const RentalsResponse = dataReply(RentalsPage);

/** The service fee's key is misspelt on the wire. */
export const OrderFees = record({
  ...nums('rentalFees', 'deliveryFees', 'serviceFess', 'total'),
  ...nums('rentalPerHour', 'rentalPerDay', 'rentalPerWeek', 'rentalPerMonth'),
  orderStatus: text,
});
export type OrderFees = Of<typeof OrderFees>;

export const OrderFeesResponse = dataReply(OrderFees);

export const PromoCodeResult = record({
  ...nums('rentalFee', 'zumbalDeliveryFee'),
  code: text,
  discountedPercentage: num,
  approved: bool,
  ...nums('subTotal', 'total'),
});
export type PromoCodeResult = Of<typeof PromoCodeResult>;

export const PromoCodeResponse = record({ data: PromoCodeResult, status: int, message: text });
