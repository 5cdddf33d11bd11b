/*
 * Checks which texts a list entry's raw dates and hours lead to, and when its label calls for
 * action.
 */
import { expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { RentalListItem } from '#backend/models/rentals.ts';
import { appValues } from '#core/app_values.ts';
import { periodTexts } from '#orders/records/order_texts.ts';

import { periodOf, statusActionLabel } from './rental_texts.ts';

// A time after the date is dropped, and what can't be read becomes an empty text. The third row
// has a rentDay, but not one that counts, so the days win; in the last row it does count, and the
// hours appear.
test.each([
  [{ from: '2027-03-05T00:00:00', to: '2027-03-08' }, '5 March 2027', '8 March 2027'],
  [{ from: '', to: 'soon' }, '', ''],
  // Some back ends write "none" as the first day of all.
  [{ from: '2027-03-05', to: '2027-03-08', rentDay: '0001-01-01T00:00:00' }, '5 March 2027', '8 March 2027'],
  [{ rentDay: '2027-03-05', fromHour: '09:00', toHour: '12:00' }, '5 March 2027', '09:00 - 12:00'],
])('the period of %o', (rental, ...expected) => {
  expect(periodTexts(periodOf(RentalListItem.of(rental))).map(({ value }) => value)).toEqual(expected);
});

test.each([
  ['renting', null, 'Take Action'],
  ['renting', true, 'Take Action'],
  // They have brought the item back.
  ['renting', false, 'View Details'],
  ['lending', true, 'View Details'],
] as const)('%s what is to come back, with a return to confirm: %s', (list, confirmReturnItem, label) => {
  // The id could be any text: the configured value behind it is what marks the item as due back.
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 'now', value: 'PendingReturn' })];
  expect(statusActionLabel({ orderStatus: 'now', confirmReturnItem }, list)).toBe(label);
});
