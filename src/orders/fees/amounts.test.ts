import { afterAll, beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { configurationController } from '#home/configuration_controller.ts';

import { earningsOf } from '../../../local_backend/orders/earnings.ts';
import { addDays } from '../../../local_backend/orders/period.ts';
import {
  askNoura,
  camera,
  firstDay,
  orderOf,
  pay,
  offerThreeCameras,
  setMarkupRate,
  cameraPrices,
} from '../../../local_backend/orders/testing.ts';
import { noFees, orders } from '../../../local_backend/tables.ts';
import { backendForTests, dataOf } from '../../../local_backend/testing.ts';
import { orderController } from '../order_controller.ts';
import { daysPeriod, hoursPeriod, lengthOf } from '../period/rental_period.ts';
import { computeMarkedUpRentalPrice } from '../period/rental_price.ts';
import { orderAfter, rentalDraft } from '../request/rental_draft.ts';
import { newRentalRequest, pickup, requestOfOrder } from '../request/rental_request.ts';
import { breakdownOfOrder, type FeeBreakdown } from './fee_breakdown.ts';
import { feesOf } from './order_fees.ts';

const backend = backendForTests();

const { pricePerHour, pricePerDay, pricePerWeek } = cameraPrices;

beforeAll(async () => {
  await configurationController.add({ type: 'ConfigurationRequested' });
  offerThreeCameras(backend);
});
afterAll(() => {
  setMarkupRate('0');
  setMarkupRate('0', 'ZumbalDeliveryMarkupRate');
  appValues.configuredMarkupRate = null;
});

const dateOf = (text: string) => readPlainDate(text) ?? { year: 1, month: 1, day: 1 };
const periods = {
  'ten days': () => daysPeriod(dateOf(firstDay()), dateOf(addDays(firstDay(), 9))),
  'three hours': () => hoursPeriod(dateOf(firstDay()), [9, 10, 11]),
};

const cases = ['0', '15'].flatMap((markup) =>
  [1, 3].flatMap((quantity) =>
    (['ten days', 'three hours'] as const).flatMap((length) =>
      ['', 'WELCOME10'].map((code) => ({ length, quantity, markup, code })),
    ),
  ),
);

/** In riyals, as a row of the breakdown tells it. */
const rowOf = ({ rows }: FeeBreakdown, name: string) =>
  Number(rows.find(({ label }) => label === name)?.value.replace(/[,SAR ]/g, '') ?? 0);

/** What a member gets who checks the prices in the head. */
const priced = ({ prices }: FeeBreakdown) => prices.reduce((sum, { price, times }) => sum + price * times, 0);

test.each(cases)(
  'an order costs the same wherever it stands: $length, $quantity of them, markup $markup, code "$code"',
  async ({ length, quantity, markup, code }) => {
    setMarkupRate(markup);
    appValues.configuredMarkupRate = markup;
    backend.store.remove(orders, '1');
    backend.callAs('faisal');

    const found = await orderController.add({ type: 'OrderProductRequested', productId: camera });
    if (found.type !== 'OrderLoaded') throw new Error(found.type);
    const period = periods[length]();
    const request = { ...newRentalRequest(found.item), ...pickup, quantity, period };
    const calendar = computeMarkedUpRentalPrice(found.item, lengthOf(period)) * quantity;
    const saved = await orderController.add({ type: 'ReservationRequested', request });
    if (saved.type !== 'ReservationCreated') throw new Error(JSON.stringify(saved));
    let order: RentalOrder = await orderOf(saved.orderId);
    expect(order.total).toBe(calendar);

    if (code) {
      const redeemed = await orderController.add({ type: 'PromoCodeSubmitted', order, code });
      if (redeemed.type !== 'PromoCodeApplied') throw new Error(JSON.stringify(redeemed));
      order = redeemed.order;
    }
    const saving = code ? Math.round(calendar / 10) : 0;
    const total = calendar - saving;
    expect(order.discountedAmount).toBe(saving);
    expect(feesOf(order)).toMatchObject({ rentalFee: total, totalAmount: total });

    dataOf(await pay(order.orderId));
    const sent = await orderOf(order.orderId);
    expect([sent.total, sent.discountedAmount]).toEqual([total, saving]);
    const listed = dataOf(await callBackend('getRentals', { body: { rentingFlag: true } }))?.rentals;
    expect(listed).toMatchObject([{ totalFees: total }]);
    const chat = dataOf(await callBackend('getMessages', { body: { OrderId: order.orderId } }));
    expect(chat?.orderSummary?.rentalPerDay).toBe(sent.markedUpPerDay);
    const breakdown = breakdownOfOrder(order);
    expect(breakdownOfOrder(sent)).toEqual(breakdown);
    expect(priced(breakdown) * quantity + rowOf(breakdown, 'Rounding')).toBe(calendar);
    expect([rowOf(breakdown, 'Coupon Code') + saving, breakdown.total]).toEqual([0, total]);

    backend.callAs('noura');
    const lent = await orderOf(order.orderId);
    const lenders = breakdownOfOrder(lent);
    expect(priced(lenders)).toBe(length === 'ten days' ? pricePerWeek + 3 * pricePerDay : 3 * pricePerHour);
    expect(rowOf(lenders, 'Rounding')).toBe(0);
    expect(priced(lenders) * quantity + rowOf(lenders, 'Service Fees')).toBe(lent.total);
    backend.store.update(orders, order.orderId, { status: 'completed' });
    expect(earningsOf(backend.store, 'member-noura')).toMatchObject([{ amount: lent.total }]);
  },
);

test('what stays of a sent request costs what was agreed, though rates have risen and its code has ended', async () => {
  const { store } = backend;
  store.remove(orders, '1');
  setMarkupRate('0');
  const deliveryAddress = Address.of({ cityName: 'Riyadh', street: 'Sari St' });
  const brought = { borrowerPickupFlag: false, deliveryMethod: 'delivery-zumbal', deliveryAddress };
  const orderId = await askNoura(backend, brought);
  const { fees = noFees } = store.find(orders, orderId) ?? {};
  const discounts = { code: 'SUMMER15', percent: 15, rental: Math.round(fees.rental * 0.15), delivery: 0 };
  store.update(orders, orderId, { fees: { ...fees, discounts } });
  const order = await orderOf(orderId);

  setMarkupRate('15');
  setMarkupRate('20', 'ZumbalDeliveryMarkupRate');
  Object.assign(appValues, { configuredMarkupRate: '15', zumbalDeliveryMarkupRateSetting: '20' });
  const found = await orderController.add({ type: 'OrderProductRequested', productId: camera });
  if (found.type !== 'OrderLoaded') throw new Error(found.type);
  const draft = rentalDraft(requestOfOrder(order, found.item), 'change of order', order);
  const payment = { paymentId: 'payment-online', cardId: 'card-6035' };
  const totals: (number | undefined)[] = [];
  for (const change of [{ flexibleTimes: false }, { quantity: 2 }, pickup]) {
    draft.answer(change);
    const { request } = draft;
    const asked = orderAfter(draft)?.total;
    await orderController.add({ type: 'OrderEditSubmitted', request, ...payment });
    expect((await orderOf(orderId)).total).toBe(asked);
    totals.push(asked);
  }
  expect(totals[0]).toBe(order.total);
});
