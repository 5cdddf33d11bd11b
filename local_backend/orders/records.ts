import type { OrderExtension, RentalOrder } from '#backend/models/order.ts';
import type { Part } from '#backend/models/record.ts';
import type { OrderFees as FeesRecord, RentalListItem } from '#backend/models/rentals.ts';
import { counted } from '#core/counted_words.ts';

import { sayAddress, sayCity } from '../addresses.ts';
import type { ApiRequest, MemberRequest } from '../api_request.ts';
import { listedCategories } from '../endpoints/categories.ts';
import { payoutMethods } from '../market/configuration/options.ts';
import { statusId } from '../market/configuration/statuses.ts';
import { nameOf, ratingOf } from '../members.ts';
import { productName } from '../product_lists.ts';
import { payouts, products, type Order, type Extension, type Product } from '../tables.ts';
import { hourSlots } from './asked_period.ts';
import { longestScheduled } from './availability.ts';
import { billOf, extensionPrice } from './fees.ts';
import { sideOf } from './find_order.ts';
import { deliveryAddressFor } from './houses.ts';
import { canMessage, isOffered, offeredActions } from './life.ts';
import { missingReviews } from './missing_reviews.ts';
import { hourText, isHourly, lengthOf } from './period.ts';
import { markUp, splitDays } from './prices.ts';
import { memberOn, oppositeOf } from './sides.ts';
import { configuredStatus, occupyingStatuses } from './status.ts';

/**
 * The whole order, as this member may see it. An extension that waits for its answer comes last in its list; period and
 * amounts are what was agreed.
 */
export function orderRecord(request: MemberRequest, order: Order): Part<RentalOrder> {
  const { store, say, picture } = request;
  const side = sideOf(request, order);
  const product = store.find(products, order.productId);
  const other = memberOn(oppositeOf(side), order, store);
  const { fees } = order;
  const { discounts, securityDeposit } = fees;
  const address = deliveryAddressFor(side, order);
  const bill = billOf(order, side);
  const status = configuredStatus(order.status);
  const isOnline = order.paymentId === 'payment-online';
  const discounted = discounts.rental + discounts.delivery;
  const renters = billOf(order, 'renter');
  const rental = side === 'lender' ? bill.rental : fees.rental;
  return {
    ...periodRecord(request, order),
    ...pricesRecord(order),
    orderId: order.id,
    orderDate: order.createdDate,
    referenceNumber: order.referenceNumber,
    orderStatus: status.id,
    orderStatusStr: say(status.title, status.arabicTitle),
    ExtensionFlag: order.status === 'extendrequest',
    ...offeredActions(side, order),
    ...permissions(request, order),
    isLender: side === 'lender',
    lenderId: order.lenderId,
    borrowerId: order.renterId,

    productId: order.productId,
    productName: product ? productName(request, product) : null,
    productImage: picture(product?.photos[0]),
    productAddress: product ? placeOf(request, product) : null,
    productCategories: listedCategories(request).filter(({ id }) => id && product?.categoryIds.includes(id)),
    productMaxRentalDays: product && Math.min(product.maximumDays, longestScheduled(product)),
    quantity: order.quantity,

    memberId: other?.id ?? null,
    memberName: other ? nameOf(request, other) : null,
    memberImage: picture(other?.profileImage),
    memberRating: other ? ratingOf(store, other.id) : null,
    rating: other ? ratingOf(store, other.id) : null,
    isVerified: other?.emailVerified ?? false,

    borrowerPickupFlag: order.deliveryMethodId === null,
    deliveryMethod: order.deliveryMethodId,
    deliveryMethods: product?.deliveryMethodIds ?? [],
    deliveryAddress: address && sayAddress(request, address),
    flexibleFlag: order.hasFlexibleTimes,
    preferredRecieveProductTime: order.receiveTimes,
    preferredReturnProductTime: order.returnTimes,

    rentalFees: rental,
    deliveryFees: fees.delivery,
    serviceFees: billOf(order, 'lender').service,
    subTotal: rental,
    total: bill.total,
    securityDepositAmount: securityDeposit,
    extensionHistoryList: [...order.extensions, order.askedExtension]
      .filter((each) => each !== null)
      .map((each) => ({ ...extensionRecord(each), total: extensionPrice(each, side) })),
    // Both sides get the renter's code. Fees come in pairs, before it and after it.
    promoCode: discounts.code,
    discountPercentage: discounts.percent,
    discountedAmount: discounted,
    discountedRentalFee: renters.rental,
    discountedDeliveryFee: renters.delivery,
    discountedSubTotal: renters.rental,
    discountedTotal: renters.total,
    totalWithoutCoupon: discounts.code ? renters.total + discounted : 0,

    paymentId: order.paymentId,
    paymentMethodId: order.paymentId,
    cardId: side === 'renter' ? order.cardId : null,
    ...(side === 'lender' && payoutRecord(request)),
    isPaymentOnline: isOnline,
    isCashOnDelivery: order.paymentId !== null && !isOnline,
    paymentMode: order.paymentId && (isOnline ? 'Online' : 'Cash'),
  };
}

/** Where the lender's money goes. */
function payoutRecord({ store, member, say }: MemberRequest): Part<RentalOrder> {
  const payout = store.first(payouts, 'memberId = ? and isPrimary = 1', member.id);
  const method = payoutMethods.find(({ id }) => id === payout?.type);
  return {
    lenderPayoutName: payout?.bankName || (method && say(...method.title)) || null,
    lenderPayoutIsPrimary: payout !== undefined,
  };
}

/** What the member may do besides moving the order on. */
function permissions(request: MemberRequest, order: Order): Part<RentalOrder> {
  const { status } = order;
  return {
    canMessage: canMessage(request, order),
    canReport: status !== 'draft',
    canReview: missingReviews(request.store, sideOf(request, order), order).length > 0,
    showAddressFlag: order.deliveryAddress !== null && occupyingStatuses.includes(status),
  };
}

function periodRecord({ say }: ApiRequest, order: Order): Part<RentalOrder> {
  const length = lengthOf(order);
  if (isHourly(order)) {
    return {
      rentForDaysFlag: false,
      day: order.fromDate,
      rentalHours: hourSlots(order),
      rentalHoursCount: length,
      rentalDaysCount: 0,
      xHours: length,
      period: String(length),
      periodUnit: 'Hours',
      periodHours: hourSlots(order)
        .map(({ fromHour }) => fromHour)
        .join(', '),
    };
  }
  const { months, weeks, days } = splitDays(length);
  const parts = [
    months > 0 && say(...counted(months, 'Month')),
    weeks > 0 && say(...counted(weeks, 'Week')),
    days > 0 && say(...counted(days, 'Day')),
  ];
  return {
    rentForDaysFlag: true,
    fromDate: order.fromDate,
    toDate: order.toDate,
    rentalHours: [],
    rentalDaysCount: length,
    xHours: 0,
    xDays: days,
    xWeeks: weeks,
    xMonths: months,
    // Below a week it would repeat the count of days.
    durationText: months + weeks > 0 ? parts.filter(Boolean).join(' + ') : null,
    period: String(length),
    periodUnit: 'Days',
  };
}

export function pricesRecord({ fees: { prices, markup } }: Order): Part<RentalOrder> {
  return {
    markedUpPerDay: markUp(prices.pricePerDay ?? 0, markup),
    markedUpPerWeek: markUp(prices.pricePerWeek ?? 0, markup),
    markedUpPerMonth: markUp(prices.pricePerMonth ?? 0, markup),
  };
}

function extensionRecord({ added, fees }: Extension): Part<OrderExtension> {
  const times = isHourly(added)
    ? {
        extensionHours: lengthOf(added),
        fromHour: hourText(added.fromHour ?? 0),
        toHour: hourText(added.toHour ?? 0),
      }
    : { extensionDays: lengthOf(added) };
  return {
    ...times,
    fromDay: added.fromDate,
    toDay: added.toDate,
    lenderEarnings: fees.lenderRental - fees.service,
    serviceFees: fees.service,
  };
}

function placeOf(request: ApiRequest, product: Product): string {
  const { say } = request;
  const { region, arabicRegion } = product;
  return [say(region, arabicRegion || region), sayCity(request, product)]
    .filter(Boolean)
    .join(say(', ', '، '));
}

/** A row of "My Rentals". `requestCount` tells how many requests for the item stand behind it. */
export function rentalRow(request: MemberRequest, order: Order, requestCount = 1): Part<RentalListItem> {
  const { store, say, picture } = request;
  const product = store.find(products, order.productId);
  const status = configuredStatus(order.status);
  const days = isHourly(order)
    ? {
        rentDay: order.fromDate,
        fromHour: hourText(order.fromHour ?? 0),
        toHour: hourText(order.toHour ?? 0),
      }
    : { from: order.fromDate, to: order.toDate };
  return {
    ...days,
    id: order.id,
    referenceNumber: order.referenceNumber,
    name: product && say(product.name, product.arabicName),
    secondName: product && say(product.arabicName, product.name),
    productId: order.productId,
    image: picture(product?.photos[0]),
    orderStatus: status.id,
    orderStatusName: say(status.title, status.arabicTitle),
    totalFees: billOf(order, sideOf(request, order)).total,
    requestCount,
    confirmReturnItem: isOffered('confirmReturnItem', sideOf(request, order), order),
  };
}

/** What an edit or an extension answers. */
export function feesRecord(order: Order): Part<FeesRecord> {
  const bill = billOf(order, 'renter');
  const { prices } = order.fees;
  return {
    rentalFees: bill.rental,
    deliveryFees: bill.delivery,
    serviceFess: bill.service,
    total: bill.total,
    rentalPerHour: prices.pricePerHour,
    rentalPerDay: prices.pricePerDay,
    rentalPerWeek: prices.pricePerWeek,
    rentalPerMonth: prices.pricePerMonth,
    orderStatus: statusId(order.status),
  };
}
