import { deliveryMethods } from '../market/configuration/options.ts';
import { Refusal } from '../refusal.ts';
import {
  type Discounts,
  type Extension,
  noDiscounts,
  noFees,
  type Order,
  type OrderFees,
  type Product,
} from '../tables.ts';
import type { Period } from './period.ts';
import { deliveryFee, rentalFees } from './prices.ts';
import { redeem } from './promo_codes.ts';

type Asked = Period & Pick<Order, 'quantity' | 'deliveryMethodId' | 'deliveryAddress'>;

export const deliveryTypeOf = (id: string | null) => deliveryMethods.find((each) => each.id === id)?.type;

/** A promo code that doesn't fit any more, after a change of the request, is dropped. */
export function computeFees(product: Product, asked: Asked, markup: number, promoCode: string): OrderFees {
  return withCode(feesWithoutCode(product, asked, markup), promoCode, product, asked);
}

/**
 * What a request costs once it is changed that the lender has. Nobody agrees to another price for what stays: as long as
 * it waits for its answer, it keeps its rental for the same time and quantity, and its delivery fee for the same way and
 * address. Its code goes on counting, also after that has ended.
 */
export function changedFees(order: Order, product: Product, asked: Asked, markup: number): OrderFees {
  const { discounts, delivery, ...rental } = order.fees;
  const isWaiting = order.status === 'pendingapproval';
  const isSameTime = (['fromDate', 'toDate', 'fromHour', 'toHour', 'quantity'] as const).every(
    (key) => asked[key] === order[key],
  );
  const isSameDelivery =
    asked.deliveryMethodId === order.deliveryMethodId &&
    asked.deliveryAddress?.id === order.deliveryAddress?.id;
  const fees = {
    ...feesWithoutCode(product, asked, markup),
    ...(isWaiting && isSameTime && rental),
    ...(isWaiting && isSameDelivery && { delivery }),
  };
  return withCode(fees, discounts.code, product, asked, order.status !== 'draft');
}

function feesWithoutCode(product: Product, asked: Asked, markup: number): OrderFees {
  const { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth, securityDeposit } = product;
  return {
    ...noFees,
    ...rentalFees(product, asked, asked.quantity, markup),
    prices: { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth },
    markup,
    delivery: deliveryFee(deliveryTypeOf(asked.deliveryMethodId), product, asked.deliveryAddress),
    securityDeposit,
  };
}

function withCode(
  fees: OrderFees,
  code: string,
  product: Product,
  { deliveryMethodId }: Asked,
  isAgreed = false,
): OrderFees {
  const discounts = code && discountsOf(code, product, { fees, deliveryMethodId }, isAgreed);
  return { ...fees, discounts: !discounts || discounts instanceof Refusal ? noDiscounts : discounts };
}

/** What a promo code takes off, or why it can't be used. */
export function discountsOf(
  promoCode: string,
  { categoryIds }: Product,
  { fees, deliveryMethodId }: Pick<Order, 'fees' | 'deliveryMethodId'>,
  isAgreed = false,
): Discounts | Refusal {
  const zumbalDelivery = deliveryTypeOf(deliveryMethodId) === 'Zumbal' ? fees.delivery : 0;
  return redeem(promoCode, { rental: fees.rental, zumbalDelivery, categoryIds, isAgreed });
}

/** What one side pays or gets. The amounts add up to the total; the deposit stands apart. */
export interface Bill {
  readonly rental: number;
  readonly delivery: number;
  /** Kept back from the lender. */
  readonly service: number;
  readonly total: number;
}

export function billOf({ fees, extensions, deliveryMethodId }: Order, side: 'renter' | 'lender'): Bill {
  const { discounts } = fees;
  const isLender = side === 'lender';
  const deliversThemselves = deliveryTypeOf(deliveryMethodId) === 'Lender';
  const added = extensions.reduce((sum, each) => sum + extensionPrice(each, side), 0);
  const parts = {
    rental: isLender ? fees.lenderRental : fees.rental - discounts.rental,
    delivery: isLender ? (deliversThemselves ? fees.delivery : 0) : fees.delivery - discounts.delivery,
    service: isLender ? extensions.reduce((sum, each) => sum + each.fees.service, fees.service) : 0,
  };
  return { ...parts, total: parts.rental + parts.delivery - parts.service + added };
}

export function extensionPrice({ fees }: Extension, side: 'renter' | 'lender'): number {
  return side === 'lender' ? fees.lenderRental : fees.rental;
}
