import type { ProductFilters, SortName } from '#backend/models/requests.ts';
import type { DayRange } from '#core/day_arithmetic.ts';
import { twoDigits, type PlainDate } from '#core/plain_date.ts';
import type { MyLocation } from '#places/my_location.ts';
import { writeDegrees } from '#places/point.ts';
import type { Sort } from '#ui_kit/sheets/SortSheet.tsx';

export interface ItemFilters {
  readonly hasSecurityDeposit?: boolean | undefined;
  readonly freeDelivery?: boolean | undefined;
  readonly minOrderQuantity?: number | undefined;
  readonly itemConditionIds?: readonly string[] | undefined;
  readonly highestDailyPrice?: number | undefined;
  readonly rentalDates?: DayRange | undefined;
  readonly position?: MyLocation | undefined;
  /** Kilometres around the position. It is kept while there is none, and counts once there is one. */
  readonly distance?: number | undefined;
}

/** How the member wants a list of items sorted and narrowed down. */
export interface BrowseChoices {
  readonly sort: Sort<SortName> | null;
  readonly filters: ItemFilters;
}

export const noChoices: BrowseChoices = { sort: null, filters: {} };

/** The choices as the back end reads them. What narrows nothing down has no key. */
export function buildBrowseFilterBody({ sort, filters }: BrowseChoices): ProductFilters {
  const { hasSecurityDeposit, freeDelivery, minOrderQuantity = 1, itemConditionIds } = filters;
  const { highestDailyPrice, rentalDates, position, distance = 1 } = filters;
  return {
    ...(sort && { [sort.by]: sort.isAscending ? 'asc' : 'desc' }),
    ...(hasSecurityDeposit && { hasSecurityDeposit }),
    ...(freeDelivery && { freeDelivery }),
    ...(minOrderQuantity > 1 && { minOrderQuantity }),
    ...(itemConditionIds?.length && { itemConditionIds: [...itemConditionIds] }),
    ...(highestDailyPrice !== undefined && {
      dailyRentalPriceFrom: 0,
      dailyRentalPriceTo: highestDailyPrice,
    }),
    ...(rentalDates && { rentalDateRangeFrom: formatFilterDate(rentalDates.first) }),
    ...(rentalDates?.last && { rentalDateRangeTo: formatFilterDate(rentalDates.last) }),
    ...(position && {
      userLatitude: writeDegrees(position.point.latitude),
      userLongitude: writeDegrees(position.point.longitude),
      distanceFrom: 0,
      distanceTo: Math.trunc(distance),
    }),
  };
}

/** The list is shown as it comes, and whole. */
export function areWithoutEffect(choices: BrowseChoices): boolean {
  return Object.keys(buildBrowseFilterBody(choices)).length === 0;
}

/** "03-05-2025" is the fifth of March. */
function formatFilterDate({ year, month, day }: PlainDate): string {
  return `${twoDigits(month)}-${twoDigits(day)}-${year}`;
}
