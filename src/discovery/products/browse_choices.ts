/*
 * Holds the sorts and filters of a list as separate observables, and translates them into the body
 * of a request. Controls publish into the holders one by one; `buildBrowseFilterBody` reads them
 * all at the moment it is called and keeps no link to them. A holder has no choice in it when its
 * value is undefined, as at the start, or null, as after clearing.
 */
import type { ProductFilters } from '#backend/models/requests.ts';
import { ObservableValue } from '#core/observable.ts';
import { twoDigits, type PlainDate } from '#core/plain_date.ts';

/** Bounds of the daily rent. */
export interface PriceRange {
  from: number;
  to: number;
}

/**
 * Either end may be missing, and each is sent without the other.
 */
export interface RentalDateRange {
  start: PlainDate | null;
  end: PlainDate | null;
}

/** Sorts are true for ascending and false for descending. */
export function makeBrowseChoices() {
  // Each call makes new holders, so two lists don't share their choices.
  return {
    alphabeticalSort: new ObservableValue<boolean>(),
    priceSort: new ObservableValue<boolean>(),
    ratingSort: new ObservableValue<boolean>(),

    securityDepositFilter: new ObservableValue<boolean>(),
    freeDeliveryFilter: new ObservableValue<boolean>(),
    minOrderQuantityFilter: new ObservableValue<number>(),
    itemConditionFilter: new ObservableValue<string[]>(),
    userPositionFilter: new ObservableValue<{ latitude: number; longitude: number }>(),
    /** Kilometres. */
    distanceLimitFilter: new ObservableValue<number>(),
    dailyPriceRangeFilter: new ObservableValue<PriceRange>(),
    rentalDateRangeFilter: new ObservableValue<RentalDateRange>(),
  };
}

/** How the member wants a list of items sorted and narrowed down. */
export type BrowseChoices = ReturnType<typeof makeBrowseChoices>;

/**
 * Goes through whatever `makeBrowseChoices` returns, so a choice added there is cleared here too.
 * The sorts become null as well, which the sort sheet tells apart from never touched.
 */
export function clearChoices(choices: BrowseChoices): void {
  for (const choice of Object.values(choices)) choice.publish(null);
}

/** The choices as the back end reads them; one that was never made, or taken back, has no key. */
export function buildBrowseFilterBody(choices: BrowseChoices): ProductFilters {
  const alphabeticalSort = sortOrder(choices.alphabeticalSort);
  const priceSort = sortOrder(choices.priceSort);
  const ratingSort = sortOrder(choices.ratingSort);
  const hasSecurityDeposit = choices.securityDepositFilter.value;
  const freeDelivery = choices.freeDeliveryFilter.value;
  const minOrderQuantity = choices.minOrderQuantityFilter.value;
  const itemConditionIds = choices.itemConditionFilter.value;
  const price = choices.dailyPriceRangeFilter.value;
  const dates = choices.rentalDateRangeFilter.value;
  const position = choices.userPositionFilter.value;
  const distance = choices.distanceLimitFilter.value;
  // Spreading null, undefined, false or 0 adds no key. Where false or 0 is a choice of its own, as
  // for the deposit, the delivery and the distance, the test is against null; a quantity of 0 and
  // an empty list of conditions are left out. A distance of 12.9 is sent as 0 to 12.
  return {
    ...(alphabeticalSort && { alphabeticalSort }),
    ...(priceSort && { priceSort }),
    ...(ratingSort && { ratingSort }),
    ...(hasSecurityDeposit != null && { hasSecurityDeposit }),
    ...(freeDelivery != null && { freeDelivery }),
    ...(minOrderQuantity && { minOrderQuantity }),
    ...(itemConditionIds?.length && { itemConditionIds }),
    ...(price && { dailyRentalPriceFrom: price.from, dailyRentalPriceTo: price.to }),
    ...(dates?.start && { rentalDateRangeFrom: formatFilterDate(dates.start) }),
    ...(dates?.end && { rentalDateRangeTo: formatFilterDate(dates.end) }),
    ...(position && {
      userLatitude: decimalText(position.latitude),
      userLongitude: decimalText(position.longitude),
    }),
    ...(distance != null && { distanceFrom: 0, distanceTo: Math.trunc(distance) }),
  };
}

/**
 * False means descending, so a missing choice has to be sorted out before the value is tested for
 * truth.
 */
function sortOrder({ value }: ObservableValue<boolean>): 'asc' | 'desc' | null {
  if (value == null) return null;
  return value ? 'asc' : 'desc';
}

/** "03-05-2025" is the fifth of March. */
export function formatFilterDate({ year, month, day }: PlainDate): string {
  // The month comes first, and both it and the day are padded to two digits.
  return `${twoDigits(month)}-${twoDigits(day)}-${year}`;
}

/** 46 gives "46.0". */
function decimalText(number: number): string {
  // `String` would write a whole number without a fraction, while 24.5 comes out right as it is.
  return Number.isInteger(number) ? number.toFixed(1) : String(number);
}
