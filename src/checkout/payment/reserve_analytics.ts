import type { RentalOrder } from '#backend/models/order.ts';
import { trackEvent } from '#core/analytics.ts';
import { categoryFacts, renterAndLender } from '#orders/analytics_facts.ts';

/** Tells of a request that the back end has accepted, not of a tap. */
export function trackReserveClicked(order: RentalOrder): void {
  void trackEvent('Reserve Button Clicked', {
    user_id: renterAndLender(order),
    ...categoryFacts(order),
    product_name: order.productName,
    product_id: order.productId,
    dailyrent_price: order.markedUpPerDay,
    selling_price: order.subTotal,
    purchase_amount: order.total,
    coupon_code_applied: order.promoCode !== '',
    coupon_code_applied_value: order.promoCode,
  });
}
