/*
 * Sends events to the order controller and checks what reaches the back end and what the member is
 * told. The first test looks at the requests themselves, with a canned answer; the others run
 * against a local back end that keeps orders, lets days pass and can fail or lose an answer on
 * demand. They share that back end, and whoever was named last with callAs is the one who acts.
 * Most of them are about doubt: an answer that never came, or somebody else who was quicker.
 */
import { afterEach, beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { backendSays } from '#backend/testing.ts';
import { currentMemberId } from '#core/current_member.ts';
import { configurationController } from '#home/configuration_controller.ts';

import { askNoura, camera, firstDay, orderOf, requestFor } from '../../../local_backend/orders/testing.ts';
import { letDaysPass } from '../../../local_backend/orders/time.ts';
import { orders } from '../../../local_backend/tables.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { orderController } from '../order_controller.ts';
import type { LifeEvent } from './life_events.ts';
import { changedTerms } from './terms.ts';

const backend = backendForTests();

beforeAll(() => configurationController.add({ type: 'ConfigurationRequested' }));
// The back end and its store are shared by all tests here, so this order is taken out before the
// next one begins.
afterEach(() => backend.store.remove(orders, '1'));

const orderId = 'order-7';
/**
 * Not a whole event yet: accept and rejectionReason are added where it is used. Tests with a real
 * order spread this first, so that theirs replaces the placeholder.
 */
const decision = { type: 'RequestDecisionSubmitted', order: RentalOrder.of({ orderId }) } as const;
const photo = { filename: 'lens.jpg', base64: 'AAAA' };

// Some fields are filled in on the way: a status change without a reason sends null, and a report
// without photos sends an empty list. A reasonId that isn't given is left out of the body.
test.each<[LifeEvent, path: string, body: object]>([
  [
    { type: 'OrderStatusChangeRequested', orderId },
    'Order/UpdateStatus',
    { orderId, orderStatus: 'status-cancelled', reason: null, Extension: false, cancel: true },
  ],
  [
    { ...decision, accept: true, rejectionReason: '' },
    'Order/AcceptRejectOrder',
    { orderId, accept: true, extend: false, rejectionReason: '' },
  ],
  [
    { ...decision, accept: false, rejectionReason: 'reason-2', reasonId: 'reason-2' },
    'Order/AcceptRejectOrder',
    { orderId, accept: false, extend: false, rejectionReason: 'reason-2', reasonId: 'reason-2' },
  ],
  [{ type: 'ReturnConfirmationSubmitted', orderId }, 'Order/ConfirmReturn', { orderId }],
  [{ type: 'DisputeCancellationSubmitted', orderId }, 'Order/CancelDispute', { orderId }],
  [
    { type: 'DisputeSubmitted', orderId, reason: 'Damaged', reasonId: '4', uploadedImages: [photo] },
    'Order/RaiseDispute',
    { orderId, reason: 'Damaged', reasonId: '4', uploadedImages: [photo] },
  ],
  [
    { type: 'MemberReportSubmitted', reportedMember: 'member-3', reason: 'Rude', reasonId: '1' },
    'Account/ReportMember',
    { reportedMember: 'member-3', reason: 'Rude', reasonId: '1', UploadedImages: [] },
  ],
  [
    { type: 'ItemReviewSubmitted', productId: 'lens', rating: 4, review: 'Sharp', orderId },
    'Product/ReviewItem',
    { productId: 'lens', rating: 4, review: 'Sharp', orderId },
  ],
  [
    { type: 'MemberReviewSubmitted', memberId: 'member-3', rating: 5, review: '', orderId: null },
    'Account/ReviewMember',
    { memberId: 'member-3', rating: 5, review: '', orderId: null },
  ],
])('%o sends what the back end expects', async (event, path, body) => {
  const asked = backendSays({ status: 200, message: 'Done' });
  expect(await orderController.add(event)).toEqual({ type: 'OrderStatusChanged', message: 'Done' });
  // The whole list is compared, so a second request for the same event would fail the test too.
  expect(asked.map(({ address, json }) => [new URL(address).pathname, json])).toEqual([
    [`/api/${path}`, body],
  ]);
});

/** A rental that she has accepted, so many days ago. She goes on. */
async function rentFromNoura(daysAgo: number): Promise<string> {
  const rental = await askNoura(backend);
  backend.callAs('noura');
  // The acceptance has to come before the days pass, because the tests need a rental that was
  // agreed on and has then run for a while.
  await orderController.add({ ...decision, order: await orderOf(rental), accept: true, rejectionReason: '' });
  letDaysPass(backend, daysAgo);
  return rental;
}

// The same confirmation is sent three times. The renter's is taken, but it doesn't count as the
// lender's: when hers fails with 503, she is told of a failure and not that the item is back.
test('the lender has the item back once the back end has heard of it, whatever the renter says', async () => {
  const rental = await rentFromNoura(4);
  const confirm = () => orderController.add({ type: 'ReturnConfirmationSubmitted', orderId: rental });
  backend.callAs('faisal');
  expect(await confirm()).toMatchObject({ type: 'OrderStatusChanged' });

  backend.callAs('noura');
  backend.standIns.failNext({ path: 'api/Order/ConfirmReturn', status: 503 });
  expect(await confirm()).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  // Here the request is carried out and only its answer is lost. The result is a success without a
  // message, since there was no answer to take one from.
  backend.standIns.failNext({ path: 'api/Order/ConfirmReturn', lost: true });
  expect(await confirm()).toEqual({ type: 'OrderStatusChanged' });
});

test('when the lender accepts and the renter cancels at once, each learns what became of the order', async () => {
  const request = await askNoura(backend);
  // Read before the renter cancels, so the lender decides on an order that looks open to her.
  const accept = { ...decision, order: await orderOf(request), accept: true, rejectionReason: '' };
  const cancel = { type: 'OrderStatusChangeRequested', orderId: request } as const;

  // The cancellation takes effect although its answer is lost. Everything below relies on that.
  backend.standIns.failNext({ path: 'api/Order/UpdateStatus', lost: true });
  expect(await orderController.add(cancel)).toEqual({ type: 'OrderStatusChanged' });

  backend.callAs('noura');
  // The back end did answer this time, and said no. That is told apart from an answer that never
  // came.
  expect(await orderController.add(accept)).toMatchObject({ type: 'OrderFailed', kind: 'refused' });
  // A lost answer to what was never done is a failure too.
  backend.standIns.failNext({ path: 'api/Order/AcceptRejectOrder', lost: true });
  expect(await orderController.add(accept)).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  expect((await orderOf(request)).orderStatus).toBe('status-cancelled');
});

test('who does the same a moment later, on another phone or on the other side, learns that it is done', async () => {
  // The order is kept as it was before the acceptance, so the second accept is sent just like the
  // first, as from a phone that hasn't loaded it again.
  const order = await orderOf(await askNoura(backend));
  const { orderId: rental } = order;
  const accept = { ...decision, order, accept: true, rejectionReason: '' };
  const confirm = { type: 'ReturnConfirmationSubmitted', orderId: rental } as const;
  backend.callAs('noura');
  expect(await orderController.add(accept)).toMatchObject({ type: 'OrderStatusChanged' });
  // Still a success, but marked, so that the caller can say it was done already. The message tells
  // how the order stands.
  expect(await orderController.add(accept)).toMatchObject({
    type: 'OrderStatusChanged',
    wasDoneBefore: true,
    message: 'This request has been accepted.',
  });
  letDaysPass(backend, 6);
  // The lender confirms first and completes the rental. The renter's confirmation, sent after it,
  // finds that done.
  await orderController.add(confirm);
  backend.callAs('faisal');
  expect(await orderController.add(confirm)).toMatchObject({
    wasDoneBefore: true,
    message: 'This rental is completed.',
  });
});

// An order can carry two decisions: one on the rental and one on an extension. The order passed
// with the event shows which of them is meant, so a stale copy and a fresh one give different
// answers here.
test('a wish for more time that was rejected isn’t told as accepted, nor the other way round', async () => {
  const rental = await rentFromNoura(3);
  const added = firstDay();
  backend.callAs('faisal');
  const body = { ...requestFor({ orderId: rental, fromDate: added, toDate: added }), extension: true };
  // Has to be read before the extension is asked for, so that it stands for the rental alone.
  const rented = await orderOf(rental);
  await callBackend('editOrderDetails', { body });
  backend.callAs('noura');
  // The rental itself was accepted, although it has another status by now.
  const accept = { ...decision, order: rented, accept: true, rejectionReason: '' };
  expect(await orderController.add(accept)).toMatchObject({ wasDoneBefore: true });
  // Read again, now with the open extension, so the answers below are about that.
  const order = await orderOf(rental);
  const answerWith = (accept: boolean) =>
    orderController.add({ ...decision, order, accept, rejectionReason: accept ? '' : 'reject-dates' });
  expect(await answerWith(false)).toMatchObject({ type: 'OrderStatusChanged' });
  // The wish was rejected a moment ago. Accepting it now is refused, while rejecting it once more
  // counts as done before.
  expect(await answerWith(true)).toMatchObject({ type: 'OrderFailed', kind: 'refused' });
  expect(await answerWith(false)).toMatchObject({ wasDoneBefore: true });
  // Nor once the rental has ended.
  letDaysPass(backend, 3);
  expect(await answerWith(true)).toMatchObject({ type: 'OrderFailed', kind: 'refused' });
  expect(await answerWith(false)).toMatchObject({ wasDoneBefore: true });
});

// Each review is sent three times, and the order matters: the 503 leaves nothing behind, the lost
// answer leaves the review in place, and the third attempt then meets it.
test('a review whose answer got lost is told as sent when it is there, and as failed when it isn’t', async () => {
  const rental = await rentFromNoura(6);
  // The lender is still the one calling, so this ends the rental before anybody reviews it.
  await orderController.add({ type: 'ReturnConfirmationSubmitted', orderId: rental });

  const written = { orderId: rental, rating: 4, review: 'Sharp and light ' };
  // The renter reviews the item and the lender, the lender reviews the renter. Each is paired with
  // the path on which its answer will fail.
  const reviews: [string, path: string, LifeEvent][] = [
    ['faisal', 'api/Product/ReviewItem', { type: 'ItemReviewSubmitted', productId: camera, ...written }],
    [
      'faisal',
      'api/Account/ReviewMember',
      { type: 'MemberReviewSubmitted', memberId: 'member-noura', ...written },
    ],
    [
      'noura',
      'api/Account/ReviewMember',
      { type: 'MemberReviewSubmitted', memberId: 'member-faisal', ...written },
    ],
  ];
  for (const [name, path, event] of reviews) {
    backend.callAs(name);
    // callAs changes only who the back end takes the caller for. The app's own idea of the current
    // member has to follow, or the two would disagree about whose review it is.
    currentMemberId.publish(`member-${name}`);
    backend.standIns.failNext({ path, status: 503 });
    expect(await orderController.add(event)).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
    backend.standIns.failNext({ path, lost: true });
    // No sign of the trouble is left in the result: the review was found, so it is neither a
    // failure nor done before.
    expect(await orderController.add(event)).toEqual({ type: 'OrderStatusChanged' });
    // Others have read it: other words don't take its place.
    expect(await orderController.add({ ...event, review: 'Blurred' } as LifeEvent)).toMatchObject({
      wasDoneBefore: true,
      message: 'You have reviewed this already. That review stays.',
    });
  }
});

// Two readings of an untouched order have to compare as equal, or a lender would be asked again
// for no reason.
test('a lender learns that the renter has changed what they were shown', async () => {
  const orderId = await askNoura(backend);
  backend.callAs('noura');
  const shown = await orderOf(orderId);
  expect(changedTerms(shown, await orderOf(orderId))).toEqual([]);

  backend.callAs('faisal');
  const { fromDate } = requestFor();
  // Sent with the id of the existing order and without the extension flag, this changes the
  // request itself. It now ends on the day it begins.
  await callBackend('editOrderDetails', { body: requestFor({ orderId, toDate: fromDate }) });
  backend.callAs('noura');
  expect(changedTerms(shown, await orderOf(orderId))).toEqual(['period']);
});
