/*
 * Checks which query each status chip leads to, and in which statuses a member is asked to act.
 * The statuses of the local backend are put into appValues before the tests run.
 */
import { beforeAll, expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { RentalListItem } from '#backend/models/rentals.ts';
import { appValues } from '#core/app_values.ts';
import { type RentalsList, statusChips } from '#orders/order_statuses.ts';

import { orderStatuses } from '../../../local_backend/market/configuration/statuses.ts';
import { statusActionLabel } from '../cards/rental_texts.ts';
import { rentalsQuery } from './rentals_list.ts';

// The added status has just an id and a value. It is in neither list of chips expected below.
beforeAll(() => {
  const nameless = { id: 'status-nameless', value: 'Inspection' };
  appValues.configuredOrderStatuses = [...orderStatuses, nameless].map((status) =>
    OrderStatusItem.of(status),
  );
});

test('current and past rentals have the chips of their own statuses, and those ask for their own rentals', () => {
  const asked = (isPast: boolean) =>
    statusChips(isPast).map((status) => {
      // The chip goes through the real query: 'status-onrent' with a false flag reads 'onrent
      // false'.
      const { orderStatus, pastRentalsFlag } = rentalsQuery({ isRenting: true, isPast }, status);
      return `${orderStatus?.replace('status-', '')} ${pastRentalsFlag}`;
    });
  expect(asked(false)).toEqual([
    'pendingapproval false',
    'scheduledforrent false',
    'onrent false',
    'pendingreturn false',
    'ondispute false',
  ]);
  // Expired and void are chips of the past but ask with false: once a status is chosen,
  // rentalsQuery takes the flag from it and not from isPast.
  expect(asked(true)).toEqual([
    'completed true',
    'cancelled true',
    'rejected true',
    'expired false',
    'void false',
  ]);
});

test.each<[RentalsList, statuses: string[]]>([
  ['renting', ['pendingreturn']],
  ['lending', ['pendingapproval', 'onrent', 'ondispute']],
  ['requests', ['pendingapproval', 'onrent']],
])('in the list "%s" the member is asked to act on %o', (list, expected) => {
  const words = orderStatuses.map(({ id }) => id.replace('status-', ''));
  // Filtering keeps the configured order, so the expected words must stand in that order too.
  const urgent = words.filter((word) => {
    const rental = RentalListItem.of({ orderStatus: `status-${word}` });
    return statusActionLabel(rental, list) === 'Take Action';
  });
  expect(urgent).toEqual(expected);
});
