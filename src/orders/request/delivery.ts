import { DeliveryMethodOption } from '#backend/models/configuration.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { type DeliveryKind, findDeliveryMethod, kindOfOption } from '#items/delivery_kinds.ts';
import { type MapPoint, metresBetween } from '#places/point.ts';

import { isProperty, type RentalItem } from './rental_item.ts';

/** What a renter chooses from. Where the back end names no way of delivery, nobody could tell the item's own apart. */
export function deliveryOptionsOf({ deliveryMethods }: Pick<RentalItem, 'deliveryMethods'>) {
  const configured = appValues.configuredDeliveryMethods;
  if (configured.length > 0) return configured;
  return deliveryMethods
    .slice(0, 1)
    .map((id) => DeliveryMethodOption.of({ id, borrowerTitle: deliveryTitle() }));
}

/** How the renter gets the item. */
export function deliveryKindOf(id: string | null): DeliveryKind | 'pickup' {
  return id ? kindOfOption(findDeliveryMethod(id)) : 'pickup';
}

type Delivery = Pick<
  RentalOrder,
  'deliveryMethod' | 'borrowerPickupFlag' | 'deliveryFees' | 'productCategories'
>;

/** How the renter of an order gets the item. A place stays where it is; all else that isn't picked up is delivered. */
export function deliveryKindOfOrder({
  deliveryMethod,
  borrowerPickupFlag,
  deliveryFees,
  productCategories,
}: Delivery): DeliveryKind | 'pickup' {
  if (deliveryMethod) return deliveryKindOf(deliveryMethod);
  const isFetched = borrowerPickupFlag ?? deliveryFees === 0;
  return isFetched || isProperty(productCategories) ? 'pickup' : 'other';
}

/** How the item gets to the renter, in the renter's words. */
export function deliveryMethodTitle(id: string | null): string {
  if (!id) return pickupTitle();
  return findDeliveryMethod(id)?.borrowerTitle ?? deliveryTitle();
}

export function deliveryTitle(): string {
  return pair('Delivery', 'توصيل');
}

export function pickupTitle(): string {
  return pair('I will pick up the item', 'استلام وإعادة الغرض شخصيا');
}

/** What the fee is called; empty for a pickup. */
export function deliveryFeeLabel(order: Delivery): string {
  const labels: Record<DeliveryKind | 'pickup', string> = {
    lender: pair('Lender Delivery Fee', 'رسوم توصيل المؤجر'),
    zumbal: pair('Zumbal Delivery Fee', 'رسوم توصيل زمبال'),
    other: pair('Delivery Fees', 'رسوم التوصيل'),
    pickup: '',
  };
  return labels[deliveryKindOfOrder(order)];
}

/** What a choice of delivery costs, before the address is known; empty when there is nothing to say. */
export function deliveryOptionSubtitle(
  option: DeliveryMethodOption,
  item: RentalItem,
  platformFee = feeForRenters(option),
): string {
  const bothRides = pair('for both rides', 'للجولتين');
  if (kindOfOption(option) === 'lender') {
    if (item.freeDelivery) return pair('Free delivery', 'توصيل مجاني');
    const { deliveryFeeUnder25Km: near, deliveryFeeFrom25Km: far } = item;
    return `${amountText(near)} - ${amountText(far)} ${bothRides}`;
  }
  return platformFee === 0 ? '' : `${amountText(platformFee)} ${bothRides}`;
}

/** Where the option names no fee, renters pay none. */
export function feeForRenters(option: DeliveryMethodOption): number {
  return option.deliveryFee ? platformDeliveryFee(option) : 0;
}

export function platformDeliveryFee({ amount }: DeliveryMethodOption): number {
  if (!amount) return 0;
  const markup = Number(appValues.zumbalDeliveryMarkupRateSetting ?? 0);
  return Math.round(Math.trunc(amount) * (1 + (Number.isFinite(markup) ? markup : 0) / 100));
}

const farKilometres = 25;

/** The lender's fee for an address. One whose place isn't known counts as far away. */
export function lenderDeliveryFeeTo(destination: MapPoint | null, item: RentalItem): number {
  if (item.freeDelivery) return 0;
  const isNear =
    destination !== null &&
    item.itemPoint !== null &&
    metresBetween(destination, item.itemPoint) < farKilometres * 1000;
  return isNear ? item.deliveryFeeUnder25Km : item.deliveryFeeFrom25Km;
}

/** The order as it costs when it is brought in another way, or fetched. */
export function withDelivery(
  order: RentalOrder,
  { deliveryMethod, lenderDeliveryFee }: { deliveryMethod: string; lenderDeliveryFee: number },
): RentalOrder {
  const option = findDeliveryMethod(deliveryMethod);
  const feeSoFar = deliveryMethod && deliveryMethod === order.deliveryMethod ? order.deliveryFees : undefined;
  // A code may have made the platform's free. Of a delivery that the app doesn't know only the back end can tell the fee.
  const otherFee = option && feeSoFar !== 0 ? feeForRenters(option) : (feeSoFar ?? 0);
  const deliveryFees = kindOfOption(option) === 'lender' ? lenderDeliveryFee : otherFee;
  return {
    ...order,
    deliveryMethod,
    borrowerPickupFlag: deliveryMethod === '',
    deliveryFees,
    total: order.total - order.deliveryFees + deliveryFees,
  };
}
