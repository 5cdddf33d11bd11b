import type { ProductDetails } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { nameOfItem } from '#items/item_name.ts';
import { longestRentalOf, offeredDaysOf } from '#items/longest_rental.ts';
import { propertyCategoryId } from '#items/property_category.ts';
import { rentersPricesOf } from '#items/renters_prices.ts';
import { inOneLine } from '#places/addresses/address_lines.ts';
import { readArea } from '#places/point.ts';

/** What a request has to know of an item. */
export type RentalItem = Readonly<ReturnType<typeof rentalItemOf>>;

export function isProperty(categories: readonly { readonly id: string | null }[]): boolean {
  return categories.some(({ id }) => id === propertyCategoryId);
}

/** The back end's record with everything that it may leave out filled in. */
export function rentalItemOf(product: ProductDetails) {
  const { details, address, images, deliveryMethods } = product;
  const categories = present(details?.categories);
  return {
    productId: details?.id ?? '',
    productName: nameOfItem(details),
    firstImage: images?.[0] ?? '',
    /** Its street and city. Until a lender accepts, the back end names the district in place of the street. */
    itemPlace: inOneLine([address?.street, address?.cityName]),
    itemRating: details?.rating ?? 0,
    /**
     * About where it is, also for a renter who knows the house: the lender's delivery fee is reckoned from there. Null
     * where the back end doesn't know the place.
     */
    itemPoint: readArea(address),
    categories,

    availableQuantity: details?.quantity || 1,
    isHourly: details?.rentalPerHourFlag ?? false,
    /** A place to stay: nobody hands it over, so nobody is asked how and when. */
    isProperty: isProperty(categories),

    ...rentersPricesOf(details),
    // One that is switched off may still have its value.
    securityDeposit:
      details?.securityDepositFlag === false ? 0 : Math.trunc(details?.securityDepositValue ?? 0),

    minimumHours: details?.minRentalPeriod || 1,
    minRentalDays: details?.minRental || 1,
    // 0 is no limit.
    maxRentalDays: Math.min(
      details?.maxRental === 0 ? Infinity : (details?.maxRental ?? 90),
      longestRentalOf(product),
    ),
    weekdaySchedules: offeredDaysOf(product),
    nonAvailableDates: details?.nonAvailableDates ?? [],
    nonAvailableDateHours: details?.nonAvailableDateHours ?? [],
    /** No new request is taken, whatever the days say. */
    isFrozenForever: details?.isFreezedForever ?? false,

    pickupAllowed: details?.borrowerPickupFlag ?? false,
    freeDelivery: details?.freeDeliveryFlag ?? false,
    deliveryFeeUnder25Km: Math.trunc(details?.deliveryFeesLessThen25 ?? 0),
    deliveryFeeFrom25Km: Math.trunc(details?.deliveryFeesMoreThen25 ?? 0),
    /** The ids of the configured delivery methods that it offers. */
    deliveryMethods: present(deliveryMethods),
    deliveryAddress: details?.deliveryAddress ?? null,
  };
}
