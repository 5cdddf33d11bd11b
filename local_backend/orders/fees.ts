import { deliveryMethods } from '../market/configuration/options.ts';
import type { Product } from '../product_lists.ts';
import { Refusal } from '../refusal.ts';
import type { Row } from '../store.ts';
import type { orders } from '../tables.ts';
import type { Period } from './period.ts';
import { deliveryFee, type Prices, type RentalFees, rentalFees } from './prices.ts';
import { type Discounts, noDiscounts, redeem } from './promo_codes.ts';

export type Order = Row<typeof orders>;

/** What an order costs, as it was agreed: later changes of the item's prices don't touch it. */
export interface OrderFees extends RentalFees {
  readonly prices: Prices;
  /** Per cent on top of the lender's prices. */
  readonly markup: number;
  readonly delivery: number;
  readonly discounts: Discounts;
  readonly securityDeposit: number;
}

export const noFees: OrderFees = {
  rental: 0,
  lenderRental: 0,
  service: 0,
  prices: { pricePerHour: null, pricePerDay: null, pricePerWeek: null, pricePerMonth: null },
  markup: 0,
  delivery: 0,
  discounts: noDiscounts,
  securityDeposit: 0,
};

/** Days or hours that were added to a rental. */
export interface Extension {
  readonly added: Period;
  readonly fees: RentalFees;
}

/** One that waits for the lender's answer. Until then the order is paid for as before. */
export interface AskedExtension extends Extension {
  /** Absent when it is paid for like the order. */
  readonly payment?: Pick<Order, 'paymentId' | 'cardId'>;
}

type Asked = Period & Pick<Order, 'quantity' | 'deliveryMethodId' | 'deliveryAddress'>;

export const deliveryTypeOf = (id: string | null) => deliveryMethods.find((each) => each.id === id)?.type;

/** A promo code that doesn't fit any more, after a change of the request, is dropped. */
export function computeFees(product: Product, asked: Asked, markup: number, promoCode: string): OrderFees {
  const { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth, securityDeposit } = product;
  const fees: OrderFees = {
    ...noFees,
    ...rentalFees(product, asked, asked.quantity, markup),
    prices: { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth },
    markup,
    delivery: deliveryFee(deliveryTypeOf(asked.deliveryMethodId), product, asked.deliveryAddress),
    securityDeposit,
  };
  const discounts = promoCode && discountsOf(promoCode, product, { ...asked, fees });
  return { ...fees, discounts: !discounts || discounts instanceof Refusal ? noDiscounts : discounts };
}

/** What a promo code takes off, or why it can't be used. */
export function discountsOf(
  promoCode: string,
  { categoryIds }: Product,
  { fees, deliveryMethodId }: Pick<Order, 'fees' | 'deliveryMethodId'>,
): Discounts | Refusal {
  const zumbalDelivery = deliveryTypeOf(deliveryMethodId) === 'Zumbal' ? fees.delivery : 0;
  return redeem(promoCode, { rental: fees.rental, zumbalDelivery, categoryIds });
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
