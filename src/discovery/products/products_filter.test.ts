/*
 * Publishes choices one by one, builds the body of a products request from them and compares it
 * with what the back end is to receive. The same choices are then cleared and given values that
 * narrow nothing, to show what stays out of the body.
 */
import { expect, test } from 'vitest';

import { buildBrowseFilterBody, clearChoices, makeBrowseChoices } from './browse_choices.ts';
import { productsBody } from './products_list.ts';

test('sorts and filters travel as the back end reads them', () => {
  const choices = makeBrowseChoices();
  const bodyOf = (source: { lenderId: string } | { offerId: string }, keyword = '') =>
    productsBody({ source, keyword, filters: buildBrowseFilterBody(choices) }, 0);
  // False is a choice too: it has to arrive as 'desc' and as false instead of being dropped.
  choices.ratingSort.publish(false);
  choices.securityDepositFilter.publish(false);
  choices.freeDeliveryFilter.publish(true);
  choices.minOrderQuantityFilter.publish(2);
  choices.itemConditionFilter.publish(['new']);
  choices.dailyPriceRangeFilter.publish({ from: 10, to: 99.5 });
  choices.rentalDateRangeFilter.publish({ start: { year: 2025, month: 3, day: 5 }, end: null });
  choices.userPositionFilter.publish({ latitude: 24.5, longitude: 46 });
  choices.distanceLimitFilter.publish(12.9);
  // Comparing entries also checks the order of the keys, and that the open end of the dates leaves
  // no entry.
  expect(Object.entries(bodyOf({ lenderId: 'noura' }))).toEqual([
    ['lenderId', 'noura'],
    ['pageNumber', 0],
    ['ratingSort', 'desc'],
    ['hasSecurityDeposit', false],
    ['freeDelivery', true],
    ['minOrderQuantity', 2],
    ['itemConditionIds', ['new']],
    ['dailyRentalPriceFrom', 10],
    ['dailyRentalPriceTo', 99.5],
    ['rentalDateRangeFrom', '03-05-2025'],
    ['userLatitude', '24.5'],
    ['userLongitude', '46.0'],
    ['distanceFrom', 0],
    ['distanceTo', 12],
  ]);

  clearChoices(choices);
  choices.minOrderQuantityFilter.publish(0);
  choices.itemConditionFilter.publish([]);
  expect(bodyOf({ offerId: '' }, 'tent')).toEqual({ offerId: '', keyword: 'tent', pageNumber: 0 });
});
