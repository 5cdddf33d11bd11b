import { afterEach, beforeEach, expect, test } from 'vitest';

import { RentalOrder } from '#backend/models/order.ts';
import { closeEverything, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentStack } from '#core/navigation/stack.ts';

import { itemReviewedFlag, openOrderReview } from './open_review.ts';

beforeEach(() => replaceAllPages('MainShell'));
afterEach(() => {
  itemReviewedFlag('o1').clear();
  closeEverything();
});

test.each([
  ['a lender', true, null, 'MemberReviewScreen'],
  ['a renter', false, null, 'ItemReviewScreen'],
  ['a renter who has sent the item’s', false, 'o1', 'MemberReviewScreen'],
  ['a renter who has sent that of another rental', false, 'o2', 'ItemReviewScreen'],
])('%s goes on with the review that is missing', (_who, isLender, reviewed, page) => {
  if (reviewed) itemReviewedFlag(reviewed).publish(true);
  openOrderReview(RentalOrder.read({ orderId: 'o1', isLender }));
  expect(currentStack().routes[1]?.name).toBe(page);
});
