import { afterEach, expect, test } from 'vitest';

import { RentalOrder } from '#backend/models/order.ts';
import { closeEverything, goBack, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentStack } from '#core/navigation/stack.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { changeRequest, orderSteps } from './order_steps.tsx';

afterEach(() => {
  closeEverything();
  answerRequestsWith();
});

test('a lender reminds the renter of a request that has expired', async () => {
  const sent: string[] = [];
  answerRequestsWith(async ({ body = '' }) => {
    sent.push(body);
    return { status: 200, headers: {}, body: '{"status":200}' };
  });
  await orderSteps.notifyBorrower(RentalOrder.read({ orderId: '7' }), undefined);
  expect(sent).toEqual(['{"orderId":"7","RequestExpiredOrder":true}']);
});

test('whoever changes a request faster than its item comes is asked what they wanted to change', async () => {
  replaceAllPages('MainShell');
  answerRequestsWith(async () => ({
    status: 200,
    headers: {},
    body: '{"status":200,"data":{"details":{"id":"lens"}}}',
  }));
  void changeRequest(RentalOrder.read({ orderId: '7', productId: 'lens' }), 'deliveryMethodEdit');
  await expect.poll(() => currentStack().routes.at(-1)?.name).toBe('DeliveryMethodStep');
});

test('a change begins with the request as it is now, not as this phone has shown it', async () => {
  replaceAllPages('MainShell');
  const lens = { id: 'lens', quantity: 4 };
  answerRequestsWith(async () => ({
    status: 200,
    headers: {},
    body: JSON.stringify({ status: 200, data: { orderId: '7', quantity: 3, details: lens } }),
  }));
  const shown = RentalOrder.read({ orderId: '7', productId: 'lens', quantity: 1 });
  void changeRequest(shown, 'deliveryMethodEdit');
  await expect.poll(() => currentStack().routes.at(-1)?.name).toBe('DeliveryMethodStep');
  expect(currentStack().routes.at(-1)?.arguments).toMatchObject({ draft: { request: { quantity: 3 } } });
});

test.each(['cancelRequest', 'confirmReturn', 'acceptRequest', 'rejectRequest', 'raiseDispute'] as const)(
  '%s: whoever doesn’t say yes has changed nothing',
  async (step) => {
    replaceAllPages('MainShell');
    const sent: string[] = [];
    answerRequestsWith(async ({ address }) => {
      sent.push(address);
      return { status: 200, headers: {}, body: '{"status":200}' };
    });
    const ended = orderSteps[step](RentalOrder.read({ orderId: '7' }));
    goBack();
    await ended;
    expect(sent).toEqual([]);
    expect(currentStack().routes).toHaveLength(1);
  },
);
