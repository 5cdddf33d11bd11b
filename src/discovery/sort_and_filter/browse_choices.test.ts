/*
 * Checks the request body that productsBody makes of a list's source, the keyword, the page and
 * the member's choices. One case fills in every choice, the other gives values that narrow nothing
 * down.
 */
import { expect, test } from 'vitest';

import { productsBody } from '../products/products_list.ts';
import type { BrowseChoices } from './browse_choices.ts';

test('sorts and filters travel as the back end reads them', () => {
  // The entries are compared as an array, so the order of the keys counts too. The distance of
  // 12.9 is cut to 12, the price of 99.5 keeps its fraction, and the longitude of 46 is written as
  // '46.0'.
  const choices: BrowseChoices = {
    sort: { by: 'ratingSort', isAscending: false },
    filters: {
      hasSecurityDeposit: true,
      freeDelivery: true,
      minOrderQuantity: 2,
      itemConditionIds: ['new'],
      highestDailyPrice: 99.5,
      rentalDates: { first: { year: 2025, month: 3, day: 5 }, last: { year: 2025, month: 3, day: 7 } },
      position: { point: { latitude: 24.5, longitude: 46 }, description: 'Riyadh' },
      distance: 12.9,
    },
  };
  // The same on every page of the list.
  expect(Object.entries(productsBody({ source: { lenderId: 'noura' }, keyword: '', choices }, 3))).toEqual([
    ['lenderId', 'noura'],
    ['pageNumber', 3],
    ['ratingSort', 'desc'],
    ['hasSecurityDeposit', true],
    ['freeDelivery', true],
    ['minOrderQuantity', 2],
    ['itemConditionIds', ['new']],
    ['dailyRentalPriceFrom', 0],
    ['dailyRentalPriceTo', 99.5],
    ['rentalDateRangeFrom', '03-05-2025'],
    ['rentalDateRangeTo', '03-07-2025'],
    ['userLatitude', '24.5'],
    ['userLongitude', '46.0'],
    ['distanceFrom', 0],
    ['distanceTo', 12],
  ]);

  // What is switched off, or can't count yet, isn't asked for.
  const without: BrowseChoices = {
    sort: null,
    filters: {
      hasSecurityDeposit: false,
      freeDelivery: false,
      minOrderQuantity: 1,
      itemConditionIds: [],
      distance: 5,
    },
  };
  // A quantity of 1 excludes nothing, and the distance of 5 has no position to be measured from,
  // so neither leaves a key.
  expect(productsBody({ source: { offerId: 'party' }, keyword: 'tent', choices: without }, 0)).toEqual({
    offerId: 'party',
    keyword: 'tent',
    pageNumber: 0,
  });
});
