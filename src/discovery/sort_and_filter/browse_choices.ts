import type { ProductFilters } from '#backend/models/requests.ts';
import type { DayRange } from '#core/day_arithmetic.ts';
import { twoDigits, type PlainDate } from '#core/plain_date.ts';
import type { MyLocation } from '#places/my_location.ts';
import { writeDegrees } from '#places/point.ts';
import type { Sort } from '#ui_kit/sheets/SortSheet.tsx';

export type SortName = 'alphabeticalSort' | 'priceSort' | 'ratingSort';

/** Bounds of the daily rent. */
export interface PriceRange {
  readonly from: number;
  readonly to: number;
}

/** What was never touched is left out, which is not the same as switched off. */
export interface ItemFilters {
  readonly hasSecurityDeposit?: boolean | undefined;
  readonly freeDelivery?: boolean | undefined;
  readonly minOrderQuantity?: number | undefined;
  readonly itemConditionIds?: readonly string[] | undefined;
  readonly dailyPrice?: PriceRange | undefined;
  readonly rentalDates?: DayRange | undefined;
  readonly position?: MyLocation | undefined;
  /** Kilometres around the position. */
  readonly distance?: number | undefined;
}

/** How the member wants a list of items sorted and narrowed down. */
export interface BrowseChoices {
  /** Null: none is wanted. Undefined: the member was never asked, so the sort sheet proposes one. */
  readonly sort?: Sort<SortName> | null;
  readonly filters: ItemFilters;
}

/** The choices as the back end reads them; one that was never made, or taken back, has no key. */
export function buildBrowseFilterBody({ sort, filters }: BrowseChoices): ProductFilters {
  const { hasSecurityDeposit, freeDelivery, minOrderQuantity, itemConditionIds } = filters;
  const { dailyPrice, rentalDates, position, distance } = filters;
  return {
    ...(sort && { [sort.by]: sort.isAscending ? 'asc' : 'desc' }),
    ...(hasSecurityDeposit !== undefined && { hasSecurityDeposit }),
    ...(freeDelivery !== undefined && { freeDelivery }),
    ...(minOrderQuantity && { minOrderQuantity }),
    ...(itemConditionIds?.length && { itemConditionIds: [...itemConditionIds] }),
    ...(dailyPrice && { dailyRentalPriceFrom: dailyPrice.from, dailyRentalPriceTo: dailyPrice.to }),
    ...(rentalDates && { rentalDateRangeFrom: formatFilterDate(rentalDates.first) }),
    ...(rentalDates?.last && { rentalDateRangeTo: formatFilterDate(rentalDates.last) }),
    ...(position && {
      userLatitude: writeDegrees(position.point.latitude),
      userLongitude: writeDegrees(position.point.longitude),
    }),
    ...(distance !== undefined && { distanceFrom: 0, distanceTo: Math.trunc(distance) }),
  };
}

/** "03-05-2025" is the fifth of March. */
function formatFilterDate({ year, month, day }: PlainDate): string {
  return `${twoDigits(month)}-${twoDigits(day)}-${year}`;
}
