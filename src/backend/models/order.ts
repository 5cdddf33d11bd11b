import { Category } from './catalogue.ts';
import {
  bool,
  dataReply,
  int,
  list,
  listOrNull,
  num,
  nums,
  object,
  type Of,
  omitNull,
  or,
  type Part,
  record,
  text,
  texts,
} from './record.ts';

const textOrEmpty = or(text, '');
const flag = or(bool, false);
const amount = or(num, 0);

/** One rented or preferred range of hours. */
export const HourSlot = record(texts('fromHour', 'toHour'));
export type HourSlot = Of<typeof HourSlot>;

export const OrderExtension = record({
  ...nums('extensionDays', 'extensionHours'),
  ...texts('fromHour', 'toHour', 'fromDay', 'toDay'),
  ...nums('total', 'lenderEarnings', 'serviceFees'),
});
export type OrderExtension = Of<typeof OrderExtension>;

/**
 * One rental order, as the back end sends it and as a request, an edit or an extension sends it. The flags with a
 * verb, such as "cancelRequest", tell what the member may do; which of it has a button also depends on the status.
 */
export const RentalOrder = record({
  orderDate: text,
  productCategories: or(list(Category), []),
  referenceNumber: textOrEmpty,
  detailsId: textOrEmpty,
  orderId: textOrEmpty,
  productId: text,
  quantity: or(int, 0),
  borrowerPickupFlag: bool,
  deliveryMethod: textOrEmpty,
  rentalFees: amount,
  deliveryFees: amount,
  securityDepositAmount: amount,
  promoCode: textOrEmpty,
  paymentMethodId: textOrEmpty,
  isPaymentOnline: flag,
  productMaxRentalDays: or(num, 1),
  cardDetails: object,
  addToMyAddress: bool,
  deliveryAddress: object,
  flexibleFlag: bool,
  rentForDaysFlag: bool,
  fromDate: textOrEmpty,
  toDate: textOrEmpty,
  day: textOrEmpty,
  rentalHours: list(HourSlot),
  preferredRecieveProductTime: listOrNull(HourSlot),
  preferredReturnProductTime: listOrNull(HourSlot),
  orderStatus: text,
  rentalDaysCount: or(int, 0),
  rentalHoursCount: or(int, 0),
  total: amount,
  subTotal: amount,
  discountedRentalFee: amount,
  discountedDeliveryFee: amount,
  discountPercentage: amount,
  discountedTotal: amount,
  discountedSubTotal: amount,
  memberName: textOrEmpty,
  memberId: textOrEmpty,
  memberRating: amount,
  rating: amount,
  memberImage: textOrEmpty,
  isVerified: flag,
  canMessage: flag,
  canReport: flag,
  canReview: flag,
  extendDates: flag,
  cancelRequest: flag,
  acceptRequest: flag,
  rejectRequest: flag,
  confirmReturnItem: flag,
  raiseDispute: flag,
  hasQRCode: flag,
  cancelDispute: flag,
  ExtensionFlag: flag,
  productName: textOrEmpty,
  productImage: textOrEmpty,
  markedUpPerDay: amount,
  productAddress: omitNull(text),
  markedUpPerWeek: amount,
  markedUpPerMonth: amount,
  changeDates: flag,
  showAddressFlag: flag,
  showReferenceId: flag,
  lenderPayoutName: textOrEmpty,
  lenderPayoutIsPrimary: flag,
  serviceFees: amount,
  discountedAmount: amount,
  orderStatusStr: textOrEmpty,
  totalWithoutCoupon: num,
  isCashOnDelivery: bool,
  extendAndChangeToOnline: bool,
  ...texts('paymentId', 'cardId', 'periodUnit', 'period', 'periodHours'),
  deliveryMethods: listOrNull(text),
  ...texts('lenderId', 'borrowerId', 'paymentMode'),
  extensionHistoryList: list(OrderExtension),
  extension: bool,
  qrCode: text,
  isLender: bool,
  ...nums('xHours', 'xDays', 'xWeeks', 'xMonths'),
  durationText: text,
});
export type RentalOrder = Of<typeof RentalOrder>;

/** What a request, an edit or an extension has to say; every other key of the order goes out as null. */
export type RentalOrderRequest = Part<RentalOrder>;

export const OrderReference = record(texts('orderId', 'referenceNumber'));

export const OrderDetailsResponse = dataReply(RentalOrder);

export const RequestOrderResponse = dataReply(OrderReference);
