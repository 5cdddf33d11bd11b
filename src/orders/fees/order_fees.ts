import type { RentalOrder } from '#backend/models/order.ts';
import type { PromoCodeResult } from '#backend/models/rentals.ts';
import { toWholeAmount } from '#core/formatting.ts';

import { agreedExtensionsOf } from '../extension/extensions.ts';
import { deliveryKindOf } from '../request/delivery.ts';

/** What the renter pays, or the lender gets, in whole riyals. The security deposit stands apart: it is only held. */
export interface Fees {
  readonly rentalFee: number;
  readonly deliveryFee: number;
  readonly totalAmount: number;
}

export function feesOf(order: RentalOrder): Fees {
  const { total, rentalFees, deliveryFees, serviceFees } = order;
  const extensions = agreedExtensionsOf(order).map((extension) => extension.total ?? 0);
  const amounts = [total, rentalFees, deliveryFees, -serviceFees, ...extensions];
  const [totalAmount = 0, rentalFee = 0, deliveryFee = 0, ...others] = amounts.map((amount) =>
    toWholeAmount(amount, 1),
  );
  // Decimals that were cut off on their own may be missing from the sum: the rental fee takes them up.
  const missing = others.reduce((rest, amount) => rest - amount, totalAmount - rentalFee - deliveryFee);
  const mostMissing = 1 + others.filter((amount) => amount !== 0).length;
  const isCutOff = Math.abs(missing) <= mostMissing;
  return { rentalFee: isCutOff ? rentalFee + missing : rentalFee, deliveryFee, totalAmount };
}

/**
 * The order after a promo code. The platform's delivery may become cheaper with it, the lender's doesn't. The new
 * amounts lose their decimals; the others are rounded.
 */
export function withPromoCode(
  order: RentalOrder,
  { code, rentalFee, zumbalDeliveryFee, subTotal, total }: PromoCodeResult,
  typedCode: string,
): RentalOrder {
  const totalWithoutCoupon = order.totalWithoutCoupon ?? order.total;
  const discountedTotal = Math.trunc(total ?? order.total);
  const isPlatformDelivery = order.deliveryMethod !== '' && deliveryKindOf(order.deliveryMethod) !== 'lender';
  return {
    ...order,
    promoCode: code || typedCode,
    discountedAmount: totalWithoutCoupon - discountedTotal,
    totalWithoutCoupon,
    rentalFees: Math.trunc(rentalFee ?? order.rentalFees),
    deliveryFees: isPlatformDelivery
      ? Math.trunc(zumbalDeliveryFee ?? order.deliveryFees)
      : order.deliveryFees,
    subTotal: subTotal ?? order.subTotal,
    total: discountedTotal,
  };
}

/** What the order's code takes off another rental fee. Some codes make the platform's delivery free instead. */
export function savingOnRental(order: RentalOrder, rental: number): number {
  const { promoCode, discountPercentage, discountedAmount, total, deliveryFees } = order;
  if (!promoCode || isDeliveryFree(order)) return 0;
  if (discountPercentage) return Math.round((rental * discountPercentage) / 100);
  // A fixed amount may be for dearer rentals only. Nobody pays more than they were shown.
  const rentalSoFar = total + discountedAmount - deliveryFees;
  return rental < rentalSoFar ? 0 : discountedAmount;
}

export function isDeliveryFree({
  deliveryMethod,
  deliveryFees,
}: Pick<RentalOrder, 'deliveryMethod' | 'deliveryFees'>): boolean {
  return deliveryKindOf(deliveryMethod) === 'zumbal' && deliveryFees === 0;
}

/** Written without decimals, but never a riyal short: 1499.996 is 1500. */
export function securityDepositAmount(order: Pick<RentalOrder, 'securityDepositAmount'>): number {
  return toWholeAmount(order.securityDepositAmount, 2);
}
