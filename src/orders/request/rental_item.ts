import type { CategoryRef } from '#backend/models/catalogue.ts';
import type { DateHours } from '#backend/models/lists.ts';
import type { Address } from '#backend/models/member.ts';
import type { ProductDetails, WeekdaySchedule } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { longestRentalOf } from '#items/longest_rental.ts';
import { propertyCategoryId } from '#items/property_category.ts';
import { inOneLine } from '#places/addresses/address_lines.ts';
import { type MapPoint, readArea } from '#places/point.ts';

/** What a request has to know of the item: the back end's record with everything that it may leave out filled in. */
export interface RentalItem {
  readonly productId: string;
  readonly productName: string;
  readonly firstImage: string;
  /** The item's street and city. */
  readonly itemPlace: string;
  readonly itemRating: number;
  /**
   * About where it is, also for a renter who knows the house: the lender's delivery fee is reckoned from there. Null where
   * the back end doesn't know the place.
   */
  readonly itemPoint: MapPoint | null;
  readonly categories: readonly CategoryRef[];

  readonly availableQuantity: number;
  readonly isHourly: boolean;
  /** A place to stay: nobody hands it over, so nobody is asked how and when. */
  readonly isProperty: boolean;

  readonly pricePerHour: number;
  readonly pricePerDay: number;
  readonly pricePerWeek: number;
  readonly pricePerMonth: number;
  readonly securityDeposit: number;

  readonly minimumHours: number;
  readonly minRentalDays: number;
  readonly maxRentalDays: number;
  readonly weekdaySchedules: readonly WeekdaySchedule[];
  readonly nonAvailableDates: readonly string[];
  readonly nonAvailableDateHours: readonly DateHours[];

  readonly pickupAllowed: boolean;
  readonly freeDelivery: boolean;
  readonly deliveryFeeUnder25Km: number;
  readonly deliveryFeeFrom25Km: number;
  /** The ids of the configured delivery methods that it offers. */
  readonly deliveryMethods: readonly string[];
  readonly deliveryAddress: Address | null;
}

export function isProperty(categories: readonly { readonly id: string | null }[]): boolean {
  return categories.some(({ id }) => id === propertyCategoryId);
}

export function rentalItemOf(product: ProductDetails): RentalItem {
  const { details, address, images, Days, deliveryMethods } = product;
  const categories = present(details?.categories);
  return {
    productId: details?.id ?? '',
    productName: details?.name ?? '',
    firstImage: images?.[0] ?? '',
    itemPlace: inOneLine([address?.street, address?.cityName]),
    itemRating: details?.rating ?? 0,
    itemPoint: readArea(address),
    categories,

    availableQuantity: details?.quantity ?? 1,
    isHourly: details?.rentalPerHourFlag ?? false,
    isProperty: isProperty(categories),

    pricePerHour: details?.rentalPerHour ?? 0,
    pricePerDay: details?.rentalPerDay ?? 0,
    pricePerWeek: details?.rentalPerWeek ?? 0,
    pricePerMonth: details?.rentalPerMonth ?? 0,
    securityDeposit: Math.trunc(details?.securityDepositValue ?? 0),

    minimumHours: details?.minRentalPeriod || 1,
    minRentalDays: details?.minRental || 1,
    // 0 is no limit.
    maxRentalDays: Math.min(
      details?.maxRental === 0 ? Infinity : (details?.maxRental ?? 90),
      longestRentalOf(product),
    ),
    weekdaySchedules: present(Days),
    nonAvailableDates: details?.nonAvailableDates ?? [],
    nonAvailableDateHours: details?.nonAvailableDateHours ?? [],

    pickupAllowed: details?.borrowerPickupFlag ?? false,
    freeDelivery: details?.freeDeliveryFlag ?? false,
    deliveryFeeUnder25Km: Math.trunc(details?.deliveryFeesLessThen25 ?? 0),
    deliveryFeeFrom25Km: Math.trunc(details?.deliveryFeesMoreThen25 ?? 0),
    deliveryMethods: present(deliveryMethods),
    deliveryAddress: details?.deliveryAddress ?? null,
  };
}
