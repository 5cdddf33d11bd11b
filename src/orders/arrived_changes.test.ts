/*
 * Checks that a review with the member's own stars and words counts as arrived only if it was
 * written since the rental began.
 */
import { expect, test } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import { currentMemberId } from '#core/current_member.ts';

import { isAmongReviews } from './arrived_changes.ts';

// In the last row fromDate holds the year 1, after which any review would count. The answer is no
// only because the start is taken from day: 1 March is before 5 March.
test.each([
  ['by the day', { fromDate: '2027-03-05' }, '2027-03-06T10:00:00Z', true],
  ['by the hour', { day: '2027-03-05' }, '2027-03-06T10:00:00Z', true],
  [
    'by the hour, of which the review is older',
    { fromDate: '0001-01-01T00:00:00', day: '2027-03-05' },
    '2027-03-01T10:00:00Z',
    false,
  ],
])('a review is found for a rental %s', async (_case, order, createdDate, isFound) => {
  currentMemberId.publish('faisal');
  backendSays({ status: 200, data: { orderId: 'order-1', ...order } });
  const written = { orderId: 'order-1', rating: 4, review: 'Sharp' };
  const listed = [{ memberId: 'faisal', rating: 4, review: 'Sharp', createdDate }];
  expect(await isAmongReviews(written, listed)).toBe(isFound);
});
