import { afterEach, expect, test } from 'vitest';

import { RentalOrder } from '#backend/models/order.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { orderSteps } from './order_steps.tsx';

afterEach(() => answerRequestsWith());

test('a lender reminds the renter of a request that has expired', async () => {
  const sent: string[] = [];
  answerRequestsWith(async ({ body = '' }) => {
    sent.push(body);
    return { status: 200, headers: {}, body: '{"status":200}' };
  });
  await orderSteps.notifyBorrower(RentalOrder.read({ orderId: '7' }), undefined);
  expect(sent).toEqual(['{"orderId":"7","RequestExpiredOrder":true}']);
});
