/*
 * Reports to analytics that a renter has reached the summary, with the answers taken from the
 * request and the amounts from the order.
 */
import type { RentalOrder } from '#backend/models/order.ts';
import { trackEvent } from '#core/analytics.ts';
import { deliveryWords } from '#items/delivery_kinds.ts';
import { categoryFacts, periodFacts, renterAndLender } from '#orders/analytics_facts.ts';
import { feesOf } from '#orders/fees/order_fees.ts';
import { deliveryKindOf } from '#orders/request/delivery.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';

export function trackOrderSummaryReached(request: RentalRequest, order: RentalOrder): void {
  const { item, quantity, period, deliveryAddress } = request;
  // Not awaited, so the summary doesn't wait for analytics. The amounts differ in form: a daily
  // price of 85.9 is sent as "85", a subtotal of 849.5 as "850 SAR", and the total as a plain
  // number. Without an address, my_address is a lone comma.
  void trackEvent('Order Summary Reached', {
    ...categoryFacts(order),
    product_name: item.productName,
    product_id: item.productId,
    user_id: renterAndLender(order),
    dailyrent_price: String(Math.trunc(item.pricePerDay)),
    selling_price: `${Math.round(order.subTotal)} SAR`,
    purchase_amount: order.total,
    quantity,
    ...periodFacts(order),
    pick_up_time: period?.rentForDays && request.flexibleTimes ? 'Flexible' : 'Not Flexible',
    delivery_method: deliveryWords[deliveryKindOf(request.deliveryMethod)],
    my_address: `${deliveryAddress?.cityName ?? ''},${deliveryAddress?.region ?? ''}`,
    delivery_fees: `${feesOf(order).deliveryFee} SAR`,
    securityDeposit: `${order.securityDepositAmount} SAR`,
  });
}
