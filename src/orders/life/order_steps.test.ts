/*
 * These tests run the steps of an order's page with the answers that backendSays sets, and it
 * hands back the list of requests it was asked. A step stops at its question, so a test starts it
 * without awaiting it, answers through reply, and only then waits for its end. What counts is what
 * a member could notice: the requests sent, the text of the open overlay or bar, and the route on
 * top of the stack.
 */
import { expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { goBack, pushPage } from '#core/navigation/navigation.ts';
import { isWaiting } from '#core/navigation/overlays.ts';
import { currentStack, openOverlays, topRoute } from '#core/navigation/stack.ts';
import { readingOf } from '#ui_kit/testing.ts';

import { changeRequest, notifiedOrders, notifiedToday, orderSteps, reportMember } from './order_steps.tsx';

test('a lender reminds the renter of a request that has expired', async () => {
  const asked = backendSays({ status: 200 });
  await orderSteps.notifyBorrower(RentalOrder.of({ orderId: '7' }), undefined);
  // The body is compared as text, so the order of its keys counts as well.
  expect(asked.map(({ body }) => body)).toEqual(['{"orderId":"7","RequestExpiredOrder":true}']);
  expect(notifiedOrders.value).toEqual([notifiedToday('7')]);
});

test('a reminder that didn’t get through can be sent again', async () => {
  backendSays(503);
  const reminded = orderSteps.notifyBorrower(RentalOrder.of({ orderId: '8' }));
  // The failure opens an overlay, which is closed here before the step is awaited. notifyBorrower
  // returns at the failure, ahead of the line that publishes to notifiedOrders.
  await reply();
  await reminded;
  expect(notifiedOrders.value).not.toContain(notifiedToday('8'));
});

test('whoever changes a request faster than its item comes is asked what they wanted to change', async () => {
  // The order and the item are both asked for, and both get this one answer. Neither it nor the
  // shown order names a status, so changeRequest finds no difference and goes on.
  backendSays({ status: 200, data: { details: { id: 'lens' } } });
  void changeRequest(RentalOrder.of({ orderId: '7', productId: 'lens' }), 'deliveryMethodEdit');
  await expect.poll(() => currentStack().routes.at(-1)?.name).toBe('DeliveryMethodStep');
});

test('a change begins with the request as it is now, not as this phone has shown it', async () => {
  // Three quantities tell the sources apart: 4 in the item, 3 in the order as fetched, 1 in the
  // order as shown. Only the fetched order can put 3 into the draft.
  const lens = { id: 'lens', quantity: 4 };
  backendSays({ status: 200, data: { orderId: '7', quantity: 3, details: lens } });
  const shown = RentalOrder.of({ orderId: '7', productId: 'lens', quantity: 1 });
  void changeRequest(shown, 'deliveryMethodEdit');
  await expect.poll(() => currentStack().routes.at(-1)?.name).toBe('DeliveryMethodStep');
  expect(currentStack().routes.at(-1)?.arguments).toMatchObject({ draft: { request: { quantity: 3 } } });
});

/**
 * With this, askedExtensionOf finds an extension, and cancelRequest asks about that instead of the
 * whole request.
 */
const extended = {
  ExtensionFlag: true,
  extensionHistoryList: [{ toDay: '2027-01-09', extensionDays: 2 }],
};

test.each([
  ['cancelRequest', {}, 'Cancel Request\nAre you sure you want to cancel this request?'],
  ['cancelRequest', extended, 'Cancel Request\nAre you sure you want to cancel the extension?'],
  ['confirmReturn', {}, 'Confirm Return\nAre you sure you want to confirm return the item?'],
  ['acceptRequest', {}, 'Accept Request\nAre you sure you want to accept this request?'],
  ['rejectRequest', {}, 'Reject request\nAre you sure you want to reject this request?'],
  [
    'rejectRequest',
    extended,
    'Reject request\nAre you sure you want to reject this request?\nThe rental itself stays as agreed.',
  ],
  ['raiseDispute', {}, 'Raise a dispute\nAre you sure you want to raise a dispute?'],
] as const)('%s %j: whoever doesn’t say yes to "%s" has changed nothing', async (step, shown, question) => {
  const asked = backendSays({ status: 200 });
  const ended = orderSteps[step](RentalOrder.of({ orderId: '7', ...shown }));
  const isWeighty = step === 'cancelRequest' || step === 'acceptRequest';
  // Weighty questions can't be dismissed. The poll is needed because the overlay opens some time
  // after the call.
  await expect.poll(() => openOverlays()[0]?.dismissible).toBe(!isWeighty);
  // No answer is given, which the step must take as a no. The cross is read ahead of the title.
  expect(await reply()).toContain(`[Close]\n${question}`);
  await ended;
  expect(asked).toEqual([]);
  // A single route means that no ReasonSheet was pushed either.
  expect(currentStack().routes).toHaveLength(1);
});

/** Answers the question on the screen, once it is there: true for yes. */
async function reply(answer?: boolean): Promise<string> {
  // While something loads this is false and never 1, so the poll goes on until the loading is over
  // and exactly one overlay is open.
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  // The text is read before goBack takes the overlay away. The empty function is enough for close,
  // as the answer travels through goBack.
  const asked = readingOf(openOverlays()[0]?.content(() => {}));
  goBack(answer);
  return asked;
}

const order = RentalOrder.of({ orderId: '7', productId: 'lens', memberId: 'noura', quantity: 1 });

test.each([
  [
    'rejects a request',
    () => orderSteps.rejectRequest(order, { isFromNotification: true }),
    { kind: 'reject', order, isFromNotification: true },
  ],
  ['raises a dispute', () => orderSteps.raiseDispute(order), { kind: 'dispute', orderId: '7' }],
  ['reports somebody', () => reportMember(order), { kind: 'report', memberId: 'noura' }],
])('whoever %s is asked why', async (_what, step, reason) => {
  void step();
  await reply(true);
  await expect.poll(() => topRoute()?.name).toBe('ReasonSheet');
  expect(topRoute()?.arguments).toMatchObject(reason);
});

test.each([
  ['reviews it', true, false, 'ItemReviewScreen'],
  ['has no time for a review', false, false, 'MainShell'],
  ['has no time for a review, from a notification', false, true, 'NotificationsPage'],
])('who has brought an item back and %s', async (_what, rates, isFromNotification, page) => {
  // With this page above the tabs the two ways back differ: popToFirstRoute ends at MainShell,
  // while a step from a notification leaves the page where it is.
  void pushPage('NotificationsPage');
  backendSays({ status: 200 });
  const returned = orderSteps.confirmReturn(order, { isFromNotification });
  await reply(true);
  // The second question is the prompt to rate, which comes only after the return has been carried
  // out.
  expect(await reply(rates)).toContain('Happy Renting!');
  await returned;
  expect(topRoute()?.name).toBe(page);
});

test('a lender agrees to nothing that the renter has changed a moment ago', async () => {
  // The lender was shown a quantity of 1, and the back end now tells 3.
  const asked = backendSays({ status: 200, data: { ...order, quantity: 3 } });
  const accepted = orderSteps.acceptRequest(order);
  expect(await reply(true)).toContain('Quantity\n1');
  // In this pattern [^] matches line breaks too. The second question is left without a yes, so
  // AcceptRejectOrder is never sent.
  expect(await reply()).toMatch(/^[^]*has changed this request[^]*Quantity\n3/);
  await accepted;
  expect(asked.map(({ name }) => name)).toEqual(['GetOrderDetails']);
});

test('a change that begins on a bad line is tried again', async () => {
  // The function reads this at each request, so setting it to 200 lets the next try succeed.
  let status = 503;
  backendSays(() => (status === 200 ? { status, data: { details: { id: 'lens' } } } : status));
  void changeRequest(order, 'deliveryMethodEdit');
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  status = 200;
  goBack(true);
  await expect.poll(() => topRoute()?.name).toBe('DeliveryMethodStep');
});

test('a lender agrees to nothing before they know how the request stands now', async () => {
  let status = 503;
  const asked = backendSays(() => (status === 200 ? { status, data: order } : status));
  const accepted = orderSteps.acceptRequest(order);
  await reply(true);
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  expect(readingOf(openOverlays()[0]?.content(() => {}))).toContain(
    'No answer yet\nWe can’t tell whether this request is still as you saw it.',
  );
  status = 200;
  // Only what follows the retry is compared: first the order is fetched again, then the decision
  // is sent.
  const countBefore = asked.length;
  goBack(true);
  await accepted;
  expect(asked.slice(countBefore, countBefore + 2).map(({ name }) => name)).toEqual([
    'GetOrderDetails',
    'AcceptRejectOrder',
  ]);
});

test('who comes too late to withdraw a dispute reads that it is done', async () => {
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 's1', value: 'PendingReturn' })];
  // Just the withdrawal is refused. Any other request gets the order as it stands by now, s1 being
  // PendingReturn, so the dispute is over.
  backendSays(({ name }) =>
    name === 'CancelDispute'
      ? { status: 400, message: 'It is settled.' }
      : { status: 200, data: { ...order, orderStatus: 's1' } },
  );
  await orderSteps.cancelDispute(order);
  expect(readingOf(currentStack().bars.at(-1)?.content())).toBe('Already done\nIt is settled.');
});
