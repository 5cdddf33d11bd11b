import type { RentalOrder } from '#backend/models/order.ts';
import type { PromoCodeResult } from '#backend/models/rentals.ts';
import { toWholeAmount } from '#core/formatting.ts';
import { findDeliveryMethod, kindOfOption } from '#items/delivery_kinds.ts';

import { agreedExtensionsOf } from '../extension/extensions.ts';
import { deliveryKindOf, feeForRenters } from '../request/delivery.ts';

/** What the renter pays, or the lender gets, in whole riyals. The security deposit stands apart: it is only held. */
export interface Fees {
  readonly rentalFee: number;
  readonly deliveryFee: number;
  /** What is kept back from the lender. */
  readonly serviceFee: number;
  readonly totalAmount: number;
}

export function feesOf(order: RentalOrder): Fees {
  const { total, rentalFees, deliveryFees, serviceFees } = order;
  const extensions = agreedExtensionsOf(order).map((extension) => extension.total ?? 0);
  const amounts = [total, rentalFees, deliveryFees, serviceFees, ...extensions];
  const [totalAmount = 0, rentalFee = 0, deliveryFee = 0, serviceFee = 0, ...added] = amounts.map((amount) =>
    toWholeAmount(amount, 1),
  );
  const fees = { rentalFee, deliveryFee, serviceFee, totalAmount };
  // Decimals that were cut off on their own may be missing from the sum.
  const missing = added.reduce(
    (rest, amount) => rest - amount,
    totalAmount - rentalFee - deliveryFee + serviceFee,
  );
  const mostMissing = 1 + [serviceFee, ...added].filter((amount) => amount !== 0).length;
  if (Math.abs(missing) > mostMissing) return fees;
  // 126 less 12.6 is 113, so a service fee of 12.6 is told as 13. All else that is missing goes to the rental fee.
  return missing < 0 && serviceFee > 0
    ? { ...fees, serviceFee: serviceFee - missing }
    : { ...fees, rentalFee: rentalFee + missing };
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
  const saving = discountedAmount - savingOnDelivery(order);
  if (!promoCode || saving <= 0) return 0;
  if (discountPercentage) return Math.round((rental * discountPercentage) / 100);
  // A fixed amount may be for dearer rentals only. Nobody pays more than they were shown.
  const rentalSoFar = total + saving - deliveryFees;
  return rental < rentalSoFar ? 0 : saving;
}

/** What the order's code takes off the platform's delivery, which may be free for everybody. */
export function savingOnDelivery(order: RentalOrder): number {
  const { promoCode, discountPercentage, deliveryFees, discountedAmount } = order;
  const option = findDeliveryMethod(order.deliveryMethod);
  if (order.isLender || !promoCode || !option || kindOfOption(option) !== 'zumbal') return 0;
  const saving = Math.min(feeForRenters(option) - deliveryFees, discountedAmount);
  // A code for the rental leaves the agreed fee as it is, also when the configured one has risen since.
  if (deliveryFees > 0 && (discountPercentage > 0 || saving < discountedAmount)) return 0;
  return Math.max(0, saving);
}

/** Written without decimals, but never a riyal short: 1499.996 is 1500. */
export function securityDepositAmount(order: Pick<RentalOrder, 'securityDepositAmount'>): number {
  return toWholeAmount(order.securityDepositAmount, 2);
}
