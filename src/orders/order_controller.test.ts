/*
 * Runs rentals through `orderController` against a local back end and checks both the state that
 * comes back and what the order holds afterwards. A test builds a request, saves it as a draft,
 * reads the order back and pays for it with `reserve`; changes and promo codes start from that
 * order. Failures queued by path in `backend.standIns` tell apart a refusal, a request that got
 * nowhere and a change that was made though its answer got lost. The caller is shared state: tests
 * act as the renter `faisal`, and `requestsFor` becomes a lender for one question.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { currentMember } from '#core/current_member.ts';
import { addDays } from '#core/day_arithmetic.ts';
import { marketTime } from '#core/market_time.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { userInfoController } from '#member/user_info_controller.ts';

import { orders, products } from '../../local_backend/tables.ts';
import { backendForTests, dataOf } from '../../local_backend/testing.ts';
import { breakdownOfOrder } from './fees/fee_breakdown.ts';
import { feesOf } from './fees/order_fees.ts';
import { orderController } from './order_controller.ts';
import { availabilityOf, buildHourCells, calendarDaysOf } from './period/availability.ts';
import { daysPeriod, hoursPeriod } from './period/rental_period.ts';
import { keepRequest } from './request/interrupted_request.ts';
import type { RentalItem } from './request/rental_item.ts';
import { newRentalRequest, pickup, type RentalRequest, requestOfOrder } from './request/rental_request.ts';

const backend = backendForTests();

beforeAll(() => configurationController.add({ type: 'ConfigurationRequested' }));
beforeEach(() => backend.callAs('faisal'));
// One test expects a lender's list to hold a single request, so orders of earlier tests must not
// linger.
afterEach(() => backend.store.remove(orders, '1'));

async function find(productId: string): Promise<RentalItem> {
  const loaded = await orderController.add({ type: 'OrderProductRequested', productId });
  if (loaded.type !== 'OrderLoaded') throw new Error(`${productId}: ${loaded.type}`);
  return loaded.item;
}

/**
 * The controller's state carries only the id, so the order is read back: tests compare what was
 * stored, not what was sent.
 */
async function save(request: RentalRequest): Promise<RentalOrder> {
  const saved = await orderController.add({ type: 'ReservationRequested', request });
  if (saved.type !== 'ReservationCreated') throw new Error(JSON.stringify(saved));
  return detailsOf(saved.orderId);
}

/**
 * Asks through `callBackend` and not `fetchOrder`, so the tests see the order without the gaps
 * that `withoutGaps` would fill.
 */
async function detailsOf(orderId: string): Promise<RentalOrder> {
  const order = dataOf(await callBackend('getOrderDetails', { body: { OrderId: orderId } }));
  if (!order) throw new Error(`There is no order ${orderId}`);
  return order;
}

/**
 * The order passed in is the renter's view of it, and an outdated one matters: its terms may have
 * changed since. Calling this again with the same card stands for a second attempt.
 */
const reserve = (order: RentalOrder, cardId = 'card-6035') =>
  orderController.add({ type: 'OrderPaymentSubmitted', order, paymentId: 'payment-online', cardId });

/**
 * Must be awaited before anything else is sent, since the caller is the lender until the answer is
 * there. An answer without rentals gives an empty list.
 */
async function requestsFor(lender: string): Promise<unknown[]> {
  backend.callAs(lender);
  const rentals = dataOf(await callBackend('getRentals', { body: { rentingFlag: false } }))?.rentals;
  backend.callAs('faisal');
  return rentals?.map((rental) => rental?.id) ?? [];
}

const delivery = {
  deliveryMethod: 'delivery-lender',
  deliveryAddress: Address.of({ cityName: 'Riyadh', latitude: '24.7', longitude: '46.7' }),
};

/**
 * Both ends count as rental days: from day 30 to day 34 after today makes five.
 */
async function tentRequest(): Promise<RentalRequest> {
  const tent = await find('family-tent-for-6');
  const first = addDays(marketTime().today, 30);
  return { ...newRentalRequest(tent), ...delivery, period: daysPeriod(first, addDays(first, 4)) };
}

async function drillRequest(): Promise<RentalRequest> {
  const drill = await find('cordless-drill-with-60-bits');
  const availability = availabilityOf(drill, 'hours');
  const { last } = calendarDaysOf(availability, marketTime());
  // Seven days back from the last one offered cover each weekday once, so a weekly pattern of
  // hours is seen whole. More than three cells are asked for, and the first three of them are
  // taken.
  const day = [0, 1, 2, 3, 4, 5, 6]
    .map((days) => addDays(last, -days))
    .find((each) => buildHourCells(availability, each, marketTime()).length > 3);
  if (!day) throw new Error('The drill is never offered by the hour.');
  const hours = buildHourCells(availability, day, marketTime())
    .slice(0, 3)
    .map(({ hour }) => hour);
  return { ...newRentalRequest(drill), ...pickup, period: hoursPeriod(day, hours) };
}

test('a tent for five days and a drill for three hours reach their lenders once they are paid for', async () => {
  const tent = await save(await tentRequest());
  const drill = await save(await drillRequest());
  expect(tent).toMatchObject({ rentalDaysCount: 5, deliveryMethod: 'delivery-lender' });
  expect(drill).toMatchObject({ rentalHoursCount: 3, borrowerPickupFlag: true });
  // A saved order is still a draft, which its lender must not see before it is paid for.
  expect(await requestsFor('abdulrahman')).not.toContain(tent.orderId);

  expect(await reserve(tent)).toEqual({ type: 'OrderStatusChanged' });
  expect(await reserve(drill)).toEqual({ type: 'OrderStatusChanged' });
  expect(await requestsFor('abdulrahman')).toContain(tent.orderId);
  expect(await requestsFor('khalid')).toContain(drill.orderId);
});

test('where an item is brought to can be chosen again at once', async () => {
  await userInfoController.add({ type: 'UserInfoRequested' });
  const deliveryAddress = Address.of({ ...delivery.deliveryAddress, street: 'Oud St' });
  await reserve(await save({ ...(await tentRequest()), deliveryAddress, addToMyAddresses: true }));
  const streets = () => currentMember.value?.addresses?.map((address) => address?.street);
  // `expect.poll` looks again until the street turns up or time runs out, so the addresses needn't
  // be renewed by the moment `reserve` resolves.
  await expect.poll(streets).toContain('Oud St');
});

test('a price that the lender has raised meanwhile is told before anything is sent', async () => {
  const tent = await save(await tentRequest());
  // The old price is kept so that the last line can put it back: the `afterEach` here takes away
  // an order, not a change to a product.
  const { pricePerDay } = backend.store.find(products, tent.productId ?? '') ?? {};
  backend.store.update(products, tent.productId ?? '', { pricePerDay: (pricePerDay ?? 0) + 10 });
  expect(await reserve(tent)).toMatchObject({ type: 'TermsWithdrawn' });
  const now = await detailsOf(tent.orderId);
  // The draft keeps its status, so nothing was sent, yet its total has already followed the new
  // price. That is why paying for `now` goes through where paying for `tent` didn't.
  expect([now.orderStatus, now.total > tent.total]).toEqual([tent.orderStatus, true]);
  expect((await reserve(now)).type).toBe('OrderStatusChanged');
  backend.store.update(products, tent.productId ?? '', { pricePerDay });
});

/** What a member gets who checks the breakdown in the head. */
function addUp(request: RentalRequest, order: RentalOrder): number {
  const { prices, rows } = breakdownOfOrder(order);
  // Only rows that end in "SAR" are amounts. Commas, spaces and the letters are dropped, so "1,250
  // SAR" becomes 1250; a plain minus sign would stay and lower the sum.
  const amounts = rows
    .filter(({ value }) => value.endsWith('SAR'))
    .map(({ value }) => Number(value.replace(/[,SAR ]/g, '')));
  const rental = prices.reduce((sum, { price, times }) => sum + price * times, 0);
  // The prices are for one item, while the other rows count once for the order. With 100 twice and
  // 50 once, two items start the sum at 500, and a row of 30 makes it 530.
  return amounts.reduce((sum, amount) => sum + amount, rental * request.quantity);
}

/**
 * The first day counts too, hence `days - 1`: `lasting(5)` runs from day 60 to day 64 after today.
 * Spread after a request, it replaces that request's period.
 */
const lasting = (days: number) => {
  const first = addDays(marketTime().today, 60);
  return { period: daysPeriod(first, addDays(first, days - 1)) };
};

// The requests are functions because this table is built while tests are collected, before
// `beforeAll` and `beforeEach` have run, and each of them has to ask for its product first.
test.each([
  ['five days, fetched', () => tentRequest(), { ...lasting(5), ...pickup }, ''],
  ['17 days of two tents, with a code', () => tentRequest(), { ...lasting(17), quantity: 2 }, 'WELCOME10'],
  ['30 days', () => tentRequest(), lasting(30), ''],
  ['three hours', () => drillRequest(), {}, ''],
  ['a telescope brought by its lender', () => telescopeRequest('delivery-lender'), lasting(8), ''],
  ['one brought by Zumbal for nothing', () => telescopeRequest('delivery-zumbal'), lasting(2), 'FREERIDE'],
])('what is shown adds up to the total: %s', async (_case, begin, changes, code) => {
  const request = { ...(await begin()), ...changes };
  let order = await save(request);
  if (code) {
    const redeemed = await orderController.add({ type: 'PromoCodeSubmitted', order, code });
    if (redeemed.type !== 'PromoCodeApplied') throw new Error(JSON.stringify(redeemed));
    expect(redeemed.order.total).toBeLessThan(order.total);
    // The fees below have to be those after the code, so the redeemed order takes the place of the
    // draft.
    order = redeemed.order;
  }
  const { rentalFee, deliveryFee, totalAmount } = feesOf(order);
  // Were everything zero, the two sums below would agree without proving anything.
  expect(totalAmount).toBeGreaterThan(0);
  expect(rentalFee + deliveryFee).toBe(totalAmount);
  expect(addUp(request, order)).toBe(totalAmount);
});

/**
 * `deliveryMethod` comes after `delivery` so that it wins over the lender's delivery there, while
 * the address stays. Callers add the period.
 */
async function telescopeRequest(deliveryMethod: string): Promise<RentalRequest> {
  return { ...newRentalRequest(await find('star-telescope')), ...delivery, deliveryMethod };
}

test('a code that can’t be used changes nothing, and says why', async () => {
  const order = await save({ ...(await tentRequest()), ...lasting(2) });
  expect(await orderController.add({ type: 'PromoCodeSubmitted', order, code: 'SUMMER15' })).toEqual({
    type: 'PromoCodeRejected',
    message: 'This code has expired.',
  });
  // This refusal comes inside an answer with status 200, so `approved` has to be looked at. Its
  // total of 0 must not end up as the order's, which the last line checks.
  const body = { status: 200, message: 'This code isn’t valid.', data: { approved: false, total: 0 } };
  backend.standIns.failNext({ path: 'api/Order/SubmitPromoCode', body });
  expect(await orderController.add({ type: 'PromoCodeSubmitted', order, code: 'WELCOME' })).toEqual({
    type: 'PromoCodeRejected',
    message: 'This code isn’t valid.',
  });
  expect((await detailsOf(order.orderId)).total).toBe(order.total);
});

test('a code counts although the answer to it gets lost, unless it never got there', async () => {
  const order = await save({ ...(await tentRequest()), ...lasting(2) });
  // Small letters and a trailing space are deliberate: the code has to count as WELCOME10 all the
  // same.
  const redeem = () => orderController.add({ type: 'PromoCodeSubmitted', order, code: 'welcome10 ' });
  const path = 'api/Order/SubmitPromoCode';
  backend.standIns.failNext({ path, status: 503 });
  expect(await redeem()).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  backend.standIns.failNext({ path, lost: true });
  // WELCOME10 takes off a tenth of the total before the code: 200 would become 180. The answer was
  // lost, so the reduced total shows that the code was redeemed nonetheless.
  expect(await redeem()).toMatchObject({ type: 'PromoCodeApplied', order: { total: order.total * 0.9 } });
});

test('an answer that gets lost after "Reserve" is no failure, and makes no second order', async () => {
  const order = await save({ ...(await tentRequest()), ...lasting(3) });
  backend.standIns.failNext({ path: 'api/Order/SaveOrderPayment', lost: true });
  expect(await reserve(order)).toEqual({ type: 'OrderStatusChanged' });
  // Counts the id instead of using `toContain`, which would also pass if the request were listed
  // twice.
  expect((await requestsFor('abdulrahman')).filter((id) => id === order.orderId)).toHaveLength(1);
});

test('when nobody knew what became of "Reserve", the next attempt doesn’t send it once more', async () => {
  const order = await save({ ...(await telescopeRequest('delivery-lender')), ...lasting(4) });
  backend.standIns.failNext({ path: 'api/Order/SaveOrderPayment', lost: true });
  // After a lost answer the order itself is asked what became of the payment. Losing that answer
  // too leaves nothing to decide by, hence `OrderUnclear` and neither success nor failure.
  backend.standIns.failNext({ path: 'api/Order/GetOrderDetails', lost: true });
  expect(await reserve(order)).toMatchObject({ type: 'OrderUnclear' });

  // A tripwire: if the payment were sent again, this refusal would be met and told. It must still
  // be waiting at the end.
  backend.standIns.failNext({ path: 'api/Order/SaveOrderPayment', refusal: 'Sent twice' });
  expect(await reserve(await detailsOf(order.orderId))).toEqual({ type: 'OrderStatusChanged' });
  // Nobody has met the refusal.
  expect(backend.standIns.takeFailure('api/Order/SaveOrderPayment')).toBeDefined();
});

test.each([
  ['although nobody knew it', true],
  ['from another phone', false],
])('a request that has arrived %s isn’t made a second one by a change of its days', async (_case, isLost) => {
  const tent = await tentRequest();
  const order = await save(tent);
  // It names the order that was paid for but asks for three days in place of five, as a renter
  // would who still takes it for a draft.
  const request = { ...tent, ...lasting(3), orderId: order.orderId };
  keepRequest(request);
  if (isLost) {
    backend.standIns.failNext({ path: 'api/Order/SaveOrderPayment', lost: true });
    backend.standIns.failNext({ path: 'api/Order/GetOrderDetails', lost: true });
  }
  expect((await reserve(order)).type).toBe(isLost ? 'OrderUnclear' : 'OrderStatusChanged');
  const change = () => orderController.add({ type: 'ReservationRequested', request });
  if (isLost) {
    // As long as it is unclear whether the request was sent, a change has to ask for the order
    // first. When that fails as well, the change stops there, and only the next attempt finds the
    // request.
    backend.standIns.failNext({ path: 'api/Order/GetOrderDetails', status: 503 });
    expect(await change()).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  }
  expect(await change()).toEqual({ type: 'RequestFoundSent', orderId: order.orderId });
  // `toEqual` on the whole list rules out a second order under another id, which `toContain` would
  // let pass.
  expect(await requestsFor('abdulrahman')).toEqual([order.orderId]);
});

test.each([
  ['waits', 'pendingapproval'],
  ['was accepted on its first day', 'onrent'],
] as const)('a request that %s isn’t told as paid with another card', async (_case, status) => {
  const order = await save(await tentRequest());
  await reserve(order);
  const { orderId } = order;
  // The status is set in the store directly, which spares the test the lender's steps.
  backend.store.update(orders, orderId, { status });
  // Success here would make the renter believe that the second card is charged. With the first
  // card the same call counts as paid, since that is what the order holds.
  expect(await reserve(order, 'card-8210')).toEqual({ type: 'RequestFoundSent', orderId });
  expect((await detailsOf(orderId)).cardId).toBe('card-6035');
  expect(await reserve(order)).toEqual({ type: 'OrderStatusChanged' });
});

test('a change to a request that waits is no failure when only its answer gets lost', async () => {
  const tent = await tentRequest();
  const order = await save(tent);
  await reserve(order);
  const deliveryAddress = Address.of({ ...delivery.deliveryAddress, street: 'Olaya St' });
  const request = { ...requestOfOrder(order, tent.item), ...lasting(3), quantity: 2, deliveryAddress };
  // Other days cost what the lender asks for by now.
  const dearer = { securityDeposit: 770, deliveryFeeUnder25: 77, deliveryFeeFrom25: 77 };
  backend.store.update(products, tent.item.productId, dearer);
  // Without arguments it sends the same change each time, so only the failure queued before it and
  // the state of the order decide what comes back.
  const change = (changes: Partial<RentalRequest> = {}, cardId = 'card-6035') =>
    orderController.add({
      type: 'OrderEditSubmitted',
      request: { ...request, ...changes },
      paymentId: 'payment-online',
      cardId,
    });
  // With a 503 the order still has its old days, so the failure stands. With the lost answer it
  // has the new ones, which proves that the change was made.
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', status: 503 });
  expect(await change()).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', lost: true });
  expect(await change()).toEqual({ type: 'OrderEdited' });
  // Another card may be all that changes.
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', status: 503 });
  expect(await change({}, 'card-8210')).toMatchObject({ type: 'OrderFailed', kind: 'unreachable' });
  // A refusal of what changes nothing is one: the card may have expired.
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', refusal: 'Not today' });
  expect(await change()).toMatchObject({ message: 'Not today' });
  // Nor when nobody could tell, and the lender has accepted it since.
  backend.store.update(orders, order.orderId, { status: 'scheduledforrent' });
  expect(await change()).toEqual({ type: 'OrderEdited' });
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', status: 503 });
  // The same 503 was a failure at first. Now the order already is what the request asks for, card
  // included, so there is nothing left to fail.
  expect(await change()).toEqual({ type: 'OrderEdited' });
  // One item instead of two is a real change again, and the back end refuses it after acceptance.
  expect(await change({ quantity: 1 })).toMatchObject({ message: 'This request has been accepted.' });
});

test('so is one of hours before ten, whatever way they are written', async () => {
  const hours = [{ from: '08:00', to: '20:00' }];
  // All seven weekdays get the same hours, so whichever day `drillRequest` picks starts at eight.
  // An hour below ten can be written "08:00" or "8:00", and comparing the texts would take the
  // same hour for two.
  backend.store.update(products, 'cordless-drill-with-60-bits', {
    weekHours: [0, 1, 2, 3, 4, 5, 6].map((dayNumber) => ({ dayNumber, hours })),
  });
  // They begin at eight.
  const drill = await drillRequest();
  const order = await save(drill);
  await reserve(order);
  const request = { ...requestOfOrder(order, drill.item), period: drill.period };
  backend.standIns.failNext({ path: 'api/Order/EditOrderDetails', lost: true });
  expect(
    await orderController.add({ type: 'OrderEditSubmitted', request, paymentId: null, cardId: null }),
  ).toEqual({ type: 'OrderEdited' });
});

test('a draft whose change has only lost its answer is told as saved', async () => {
  const tent = await tentRequest();
  const { orderId } = await save(tent);
  // With its `orderId` the request changes the draft instead of making another. Three days in
  // place of five let the stored order show whether the change arrived: not after the 503, but
  // after the lost answer.
  const request = { ...tent, ...lasting(3), orderId };
  const path = 'api/Order/RequestOrder';
  backend.standIns.failNext({ path, status: 503 });
  expect(await orderController.add({ type: 'ReservationRequested', request })).toMatchObject({
    type: 'OrderFailed',
    kind: 'unreachable',
  });
  backend.standIns.failNext({ path, lost: true });
  expect(await orderController.add({ type: 'ReservationRequested', request })).toEqual({
    type: 'ReservationCreated',
    orderId,
  });
});

test('a draft that is refused isn’t told as saved, though it was like this before', async () => {
  const tent = await tentRequest();
  const { orderId } = await save(tent);
  backend.standIns.failNext({ path: 'api/Order/RequestOrder', refusal: 'Somebody was faster.' });
  // Nothing differs from the draft, so comparing the two would suggest success. A refusal is an
  // answer, though, and has to be passed on with its message.
  const request = { ...tent, orderId };
  expect(await orderController.add({ type: 'ReservationRequested', request })).toMatchObject({
    type: 'OrderFailed',
    message: 'Somebody was faster.',
  });
});

test('a refused "Reserve" says so and leaves the draft', async () => {
  // `lasting(1)` replaces the three hours by a period whose first and last day are the same.
  const order = await save({ ...(await drillRequest()), ...lasting(1) });
  backend.standIns.failNext({ path: 'api/Order/SaveOrderPayment', refusal: 'Your card was declined.' });
  expect(await reserve(order)).toMatchObject({ type: 'OrderFailed', message: 'Your card was declined.' });
  expect(await requestsFor('khalid')).not.toContain(order.orderId);
});
