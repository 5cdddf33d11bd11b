import type { Address } from '#backend/models/member.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductAddress } from '#backend/models/product.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { addressLines } from '#places/addresses/address_lines.ts';

import { agreedExtensionsOf } from '../extension/extensions.ts';
import { stageOf } from '../order_statuses.ts';
import { hourTextsOf, type RentalPeriod } from '../period/rental_period.ts';
import { deliveryKindOfOrder, deliveryTitle, pickupTitle } from '../request/delivery.ts';

type Place = Address | ProductAddress;

/** House and street, area, country, each on its line. Some houses have their floor apart: "12 & 2". */
export function formatFullAddress(place: Place): string {
  const { building, floor, region, state } = place;
  // The mark lets an Arabic reader meet the building first.
  const house = [building, floor !== building && floor].filter(Boolean).join(pair(' & ', ' \u200F& '));
  return addressLines({ ...place, building: house, region: region || state }).join('\n');
}

/** Where about it is, for somebody who needn't know the house yet. No line ends within a name. */
export function formatShortAddress({ region, cityName, countryName }: Place): string {
  return [region, cityName, countryName]
    .flatMap((name) => name?.replaceAll(' ', '\u00A0') || [])
    .join(pair(', ', '، '));
}

/**
 * The item changes hands soon or has done so: now the two must find each other. That is so while the renter waits for the
 * answer to a wish for more time, too, and in a dispute: the item still has to come back.
 */
export function isHandedOver(order: RentalOrder): boolean {
  return stageOf(order) === 'agreed';
}

/** The lender learns the borrower's house when they have to find it, and not before. */
export function knowsDeliveryHouse(order: RentalOrder): boolean {
  const isBroughtByLender = deliveryKindOfOrder(order) === 'lender';
  return !order.isLender || (isBroughtByLender && isHandedOver(order));
}

/** How the item gets from one to the other, in the words of who reads it. */
export function deliveryMethodSideText(order: RentalOrder): string {
  const { isLender } = order;
  const kind = deliveryKindOfOrder(order);
  if (kind === 'other') return deliveryTitle();
  if (kind === 'zumbal') return pair('Zumbal will deliver', 'التوصيل عبر زمبال');
  if (kind === 'lender') {
    return isLender
      ? pair('I will deliver', 'أنا سأقوم بالتوصيل')
      : pair('Lender will deliver', 'المؤجر سيقوم بالتوصيل');
  }
  return isLender ? pair('Borrower will pickup & return', 'المستأجر سيستلم الغرض ويعيده') : pickupTitle();
}

/** How the renter pays; none while nothing was chosen. Nobody can pay for more time in cash. */
export function orderPaymentMethodText(order: RentalOrder): string | null {
  if (order.isPaymentOnline) return pair('Online Payment', 'الدفع الالكتروني');
  if (!order.paymentMethodId) return null;
  const cash = pair('Cash On Delivery', 'الدفع عند الاستلام');
  const isPaidInParts = agreedExtensionsOf(order).some(({ total }) => total);
  return isPaidInParts
    ? `${cash}\n${pair('The extension was paid online.', 'تم دفع رسوم التمديد إلكترونياً.')}`
    : cash;
}

export function flexibleBorrowerText(): string {
  return pair(
    'Borrower is flexible with time to\nreceive and return the item.',
    'المستأجر مرن مع وقت استلام الغرض وإرجاعه',
  );
}

/** When a rental is: from one day to another, or the hours of one day. */
export function periodTexts(period: RentalPeriod) {
  if (period.rentForDays) {
    return [
      { label: pair('from', 'من'), value: formatDisplayDate(period.fromDate) },
      { label: pair('to', 'إلى'), value: formatDisplayDate(period.toDate) },
    ];
  }
  return [
    { label: pair('Date', 'تاريخ'), value: formatDisplayDate(period.rentalDay) },
    { label: pair('Time', 'الوقت'), value: hourTextsOf(period).join(' - ') },
  ];
}
