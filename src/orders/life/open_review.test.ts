/*
 * Checks which review page an order opens and what that page is handed. Notes are written through
 * `noteReviewed`, then `openOrderReview` runs and the page is read from the navigation stack. Each
 * case has an order id of its own, because notes are kept by order id.
 */
import { expect, test } from 'vitest';

import { RentalOrder } from '#backend/models/order.ts';
import { currentStack } from '#core/navigation/stack.ts';

import { noteReviewed, openOrderReview } from './open_review.ts';

/**
 * Whoever a renter reviews is the lender, hence `isBorrower` false.
 */
const lender = expect.objectContaining({ isBorrower: false }) as unknown;

test.each<[string, string, isLender: boolean, sent: Parameters<typeof noteReviewed>[1][], string, unknown]>([
  ['a lender', 'o1', true, [], 'MemberReviewScreen', expect.objectContaining({ isBorrower: true })],
  ['a renter', 'o2', false, [], 'ItemReviewScreen', lender],
  ['a renter who has sent the item’s', 'o3', false, ['item'], 'MemberReviewScreen', lender],
  ['a renter who has sent the lender’s', 'o4', false, ['lender'], 'ItemReviewScreen', undefined],
])('%s goes on with the review that is missing', (_who, orderId, isLender, sent, page, member) => {
  // A note on a different order must not sway this one; the order id is part of the note's key.
  noteReviewed('another rental', 'item');
  for (const subject of sent) noteReviewed(orderId, subject);
  openOrderReview(RentalOrder.of({ orderId, isLender }));
  // Index 1 is the page just opened as long as the stack held a single route before.
  const { name, arguments: opened } = currentStack().routes[1] ?? {};
  // In the fourth case `member` is undefined: once 'lender' is noted, the item page is opened
  // without one.
  expect([name, (opened as { member?: unknown }).member]).toEqual([page, member]);
});

test('a review names what and whom it is about', () => {
  const names = { productName: 'Tent', memberId: 'noura', memberName: 'Noura O' };
  openOrderReview(RentalOrder.of({ orderId: 'o5', productId: 'tent', ...names }));
  expect(currentStack().routes[1]?.arguments).toMatchObject({
    orderId: 'o5',
    productId: 'tent',
    item: { name: 'Tent' },
    member: { memberId: 'noura', name: 'Noura O' },
  });
});
