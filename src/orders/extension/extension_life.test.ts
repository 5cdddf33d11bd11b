/*
 * Takes the extension of a rental through its life against the backend for tests: asked for, lost
 * on the way, taken back, rejected and accepted. Each test starts with rented(), asks for more
 * time through extend() or extended(), and then has the lender answer or the renter cancel. Who is
 * calling is a state of the shared backend, so the order of the callAs() steps matters: accept()
 * hands the call back to the renter.
 */
import { beforeAll, expect, test } from 'vitest';

import type { RentalOrder } from '#backend/models/order.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { configurationController } from '#home/configuration_controller.ts';

import { addDays } from '../../../local_backend/orders/period.ts';
import {
  answer,
  camera,
  draft,
  firstDay,
  orderOf,
  pay,
  offerThreeCameras,
} from '../../../local_backend/orders/testing.ts';
import { orders } from '../../../local_backend/tables.ts';
import { backendForTests, dataOf } from '../../../local_backend/testing.ts';
import { orderController } from '../order_controller.ts';
import { daysPeriod, type RentalPeriod } from '../period/rental_period.ts';
import { requestOfOrder } from '../request/rental_request.ts';
import { askedExtensionOf } from './extensions.ts';

const backend = backendForTests();

beforeAll(async () => {
  await configurationController.add({ type: 'ConfigurationRequested' });
  offerThreeCameras(backend);
});

test('an extension is taken back although the answer gets lost, unless the lender was faster', async () => {
  const { orderId } = await rented();
  const waiting = await extended(await orderOf(orderId));
  // Names the extension of the first snapshot at each call, so the later calls still mean that
  // one, whatever has become of the order since.
  const cancel = () =>
    orderController.add({
      type: 'OrderStatusChangeRequested',
      orderId,
      extension: askedExtensionOf(waiting),
    });
  backend.standIns.failNext({ path: 'api/Order/UpdateStatus', lost: true });
  expect(await cancel()).toEqual({ type: 'OrderStatusChanged' });
  // Nor is it a failure once the rental has ended without it.
  const { status } = backend.store.find(orders, orderId) ?? {};
  // The ended rental is written straight to the store. The old status is put back below, because
  // the order has to take another extension afterwards.
  backend.store.update(orders, orderId, { status: 'pendingreturn' });
  expect(await cancel()).toMatchObject({ wasDoneBefore: true });
  backend.store.update(orders, orderId, { status });

  await extended(await orderOf(orderId));
  // Only the order id is read from the old snapshot, so it serves here as well. Now the extension
  // is agreed to, and a failed cancel must be told as a failure.
  await accept(waiting, true);
  backend.standIns.failNext({ path: 'api/Order/UpdateStatus', status: 503 });
  expect(await cancel()).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
});

test('a rental goes on as agreed when its extension is rejected', async () => {
  const agreed = await rented();
  const order = await extended(agreed);
  backend.callAs('noura');
  const rejected = {
    type: 'RequestDecisionSubmitted',
    accept: false,
    rejectionReason: 'reject-dates',
  } as const;
  expect(await orderController.add({ ...rejected, order })).toMatchObject({ type: 'OrderStatusChanged' });
  backend.callAs('faisal');
  const { orderStatus, toDate } = agreed;
  expect(await orderOf(agreed.orderId)).toMatchObject({ orderStatus, toDate });
});

test('the lender agrees to an extension also where the app doesn’t know its status', async () => {
  // With a status that can't be looked up, isExtensionAsked goes by the ExtensionFlag of the
  // order.
  const order = { ...(await extended(await rented())), orderStatus: 'new to the app' };
  expect(askedExtensionOf(order)).toBeDefined();
  backend.callAs('noura');
  const decision = { type: 'RequestDecisionSubmitted', accept: true, rejectionReason: '' } as const;
  expect(await orderController.add({ ...decision, order })).toMatchObject({ type: 'OrderStatusChanged' });
});

test('an extension that has arrived isn’t told as refused when it is sent again, nor once it is accepted', async () => {
  const agreed = await rented();
  // Both the request and the look at the order afterwards fail, so the first try can only end as
  // unreachable. The second try has to find that the extension is there.
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', lost: true });
  backend.standIns.failNext({ path: 'api/Order/GetOrderDetails', lost: true });
  expect(await extend(agreed)).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  expect(await extend(agreed)).toEqual({ type: 'DatesExtended' });
  await accept(agreed, true);
  expect(await extend(agreed)).toEqual({ type: 'DatesExtended' });
  // A single day, the fourth, ends earlier than the extension that was agreed to, so it doesn't
  // pass for the same one sent again.
  const oneDay = daysPeriod(dateOf(addDays(firstDay(), 3)), dateOf(addDays(firstDay(), 3)));
  expect(await extend(agreed, oneDay)).toMatchObject({ type: 'OrderFailed', kind: 'refused' });
});

/** Noura's camera, which Faisal has from the first day on. He goes on. */
async function rented(): Promise<RentalOrder> {
  backend.store.remove(orders, '1');
  backend.callAs('faisal');
  const orderId = await draft();
  await pay(orderId);
  const order = await orderOf(orderId);
  await accept(order, false);
  // Read again, since the order from before accept() still has the status of an unanswered
  // request.
  return orderOf(orderId);
}

async function accept({ orderId }: RentalOrder, extend: boolean): Promise<void> {
  backend.callAs('noura');
  dataOf(await answer(orderId, true, extend));
  backend.callAs('faisal');
}

async function extended(order: RentalOrder): Promise<RentalOrder> {
  expect(await extend(order)).toEqual({ type: 'DatesExtended' });
  return orderOf(order.orderId);
}

/**
 * Hands back the result unchecked, so that tests can expect failures too. The period holds the
 * added time alone, and its default is computed anew at each call.
 */
async function extend(order: RentalOrder, period: RentalPeriod = fiveMoreDays()) {
  const found = await orderController.add({ type: 'OrderProductRequested', productId: camera });
  if (found.type !== 'OrderLoaded') throw new Error(found.type);
  const request = { ...requestOfOrder(order, found.item), period };
  const payment = { paymentId: 'payment-online', cardId: 'card-6035' };
  return orderController.add({ type: 'DateExtensionSubmitted', request, ...payment });
}

const dateOf = (text: string) => {
  const date = readPlainDate(text);
  if (!date) throw new Error(`"${text}" is no date`);
  return date;
};

/**
 * Both ends count: from 3 to 7 days after the first day makes five days.
 */
const fiveMoreDays = () => daysPeriod(dateOf(addDays(firstDay(), 3)), dateOf(addDays(firstDay(), 7)));
