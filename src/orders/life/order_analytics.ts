/*
 * Turns an order into the properties of an analytics event and sends it. Two functions cover the
 * lender's decisions and the renter's cancellation; they share small helpers for delivery, coupon
 * and flexibility, but differ in key names and in whether sums are text or numbers. Neither waits
 * for the sending to finish.
 */
import type { RentalOrder } from '#backend/models/order.ts';
import { trackEvent } from '#core/analytics.ts';
import { appValues } from '#core/app_values.ts';
import { deliveryWords } from '#items/delivery_kinds.ts';

import { categoryFacts, periodFacts, renterAndLender } from '../analytics_facts.ts';
import { feesOf, securityDepositAmount } from '../fees/order_fees.ts';
import { deliveryKindOf } from '../request/delivery.ts';
import { addressOfOrder } from '../request/rental_request.ts';

/**
 * The lender's three events share one set of properties, so only the name varies.
 */
type OrderEventName = 'Request Accepted' | 'Request Rejected' | 'Lender Cancelled Request';

/** What a lender has done with a request, once the back end has confirmed it. */
export function trackOrderEvent(event: OrderEventName, order: RentalOrder): void {
  // Sums go out as text with the currency, such as '300 SAR'. Only the rental fees and the total
  // are rounded here; the others are written as they stand.
  void trackEvent(event, {
    product_id: order.productId,
    product_name: order.productName,
    ...categoryFacts(order),
    price: money(order.subTotal),
    order_id: order.orderId,
    order_amount: money(Math.round(order.rentalFees)),
    purchase_amount: money(Math.round(order.total)),
    quantity: order.quantity,
    ...periodFacts(order),
    pickup_time: flexibilityOf(order),
    user_id: `Borrower: ${order.borrowerId} - Lender: ${order.lenderId}`,
    ...deliveryOf(order),
    delivery_fees: money(feesOf(order).deliveryFee),
    security_deposit_amount: money(securityDepositAmount(order)),
    ...couponOf(order),
    coupon_code_applied_amount: money(order.discountedAmount),
    payment_mode: order.paymentMode,
    purchase_date: order.orderDate,
    lender_id: order.lenderId,
    borrower_id: order.borrowerId,
  });
}

/** A renter takes a request back. This event has keys of its own. */
export function trackBorrowerCancelledRequest(order: RentalOrder): void {
  // Of the sums named here only `purchase_amount` is text with a currency; the rest are bare
  // numbers. Keys differ from the lender's events too: `pick_up_time` instead of `pickup_time`,
  // `selling_price` instead of `price`.
  void trackEvent('Borrower Cancelled Request', {
    user_id: renterAndLender(order),
    ...categoryFacts(order),
    product_name: order.productName,
    product_id: order.productId,
    dailyrent_price: order.markedUpPerDay,
    selling_price: order.subTotal,
    purchase_amount: money(Math.round(order.total)),
    quantity: order.quantity,
    ...periodFacts(order),
    pick_up_time: flexibilityOf(order),
    ...deliveryOf(order),
    delivery_fees: feesOf(order).deliveryFee,
    security_deposit_amount: securityDepositAmount(order),
    ...couponOf(order),
    coupon_code_applied_amount: Math.round(order.discountedAmount),
    purchase_date: order.orderDate,
  });
}

/**
 * Doesn't round, so callers do it first where they need whole amounts. The currency is read at
 * each call, not when the module loads.
 */
const money = (amount: number) => `${amount} ${appValues.currencyCode}`;

const flexibilityOf = ({ flexibleFlag }: RentalOrder) => (flexibleFlag ? 'Flexible' : 'Not Flexible');

/**
 * Gives the delivery method in words and the place as city and region, joined by a comma without a
 * space, as in 'Riyadh,Al Olaya'.
 */
function deliveryOf(order: RentalOrder) {
  const address = addressOfOrder(order);
  // Without an address both parts are empty and `my_address` is a lone comma.
  return {
    delivery_method: deliveryWords[deliveryKindOf(order.deliveryMethod)],
    my_address: `${address?.cityName ?? ''},${address?.region ?? ''}`,
  };
}

/**
 * An empty promo code gives false and null, so the value is never sent as an empty string.
 */
const couponOf = ({ promoCode }: RentalOrder) => ({
  coupon_code_applied: promoCode !== '',
  coupon_code_applied_value: promoCode || null,
});
