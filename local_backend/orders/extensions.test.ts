/*
 * Follows a request for more time on an agreed rental through its answers, its withdrawal and its
 * clashes with other requests and frozen days. The tests share one backend and its current member,
 * so callAs decides who makes the calls that follow it. Most start from extended, which ends with
 * Faisal as the current member and the extension unanswered. Days are counted from firstDay: the
 * rental covers days 0 to 2, the extension days 3 and 4.
 */
import { afterEach, beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { RentalOrderRequest } from '#backend/models/order.ts';

import { orders, products } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';
import { addDays } from './period.ts';
import { answer, askNoura, camera, cancel, draft, firstDay, orderOf, pay, requestFor } from './testing.ts';
import { letDaysPass } from './time.ts';

const backend = backendForTests();

beforeAll(() => backend.store.remove(orders, '1'));
afterEach(() => {
  backend.store.remove(orders, '1');
  // One test writes frozen days straight into the camera. Left there, they would make the same
  // days unavailable to the tests after it.
  backend.store.update(products, camera, { quantity: 1, frozenPeriods: [] });
});

const day = (count: number) => addDays(firstDay(), count);

/** Three days, paid and accepted, for which Faisal asks for two more with his other card. */
async function extended(): Promise<string> {
  const orderId = await askNoura(backend);
  backend.callAs('noura');
  dataOf(await answer(orderId, true));
  backend.callAs('faisal');
  await askForTwoDays(orderId);
  return orderId;
}

async function askForTwoDays(orderId: string): Promise<void> {
  const payment = { paymentId: 'payment-online', cardId: 'card-8210' };
  // An extension has to begin the day after the rental ends, so day 3 follows the last agreed day,
  // 2. Other dates would be refused before anything is stored.
  const longer = { orderId, fromDate: day(3), toDate: day(4), ...payment, extension: true };
  dataOf(await callBackend('editOrderDetails', { body: requestFor(longer as Partial<RentalOrderRequest>) }));
}

/** What the member was told last about the order. */
async function noticeFor(name: string, orderId: string): Promise<string | null | undefined> {
  // The switch outlasts this call: tests that answer, ask or cancel right after reading a notice
  // do so as the member named here.
  backend.callAs(name);
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications;
  // The list has the newest notice first, so find gives the latest one about this order, or
  // undefined if there is none.
  return list?.find((each) => each.orderId === orderId)?.message;
}

/**
 * A plain date is read as midnight UTC; formatting it in a time zone west of that would name the
 * day before.
 */
const dayName = (count: number) =>
  new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'long', timeZone: 'UTC' }).format(
    new Date(day(count)),
  );

/**
 * Three days at 150 make 450. The two days asked for add 300, which shows in the order's total
 * only after the lender's yes: 750 for five days.
 */
const before = { toDate: day(2), rentalDaysCount: 3, total: 450, cardId: 'card-6035' };

test('an order stays as it was agreed while an extension waits, and names it last', async () => {
  const orderId = await extended();
  expect(await orderOf(orderId)).toMatchObject({
    ...before,
    cancelRequest: true,
    extensionHistoryList: [{ extensionDays: 2, toDay: day(4), total: 300 }],
  });
  expect(dataOf(await callBackend('getRentals', { body: { rentingFlag: true } }))?.rentals).toMatchObject([
    { id: orderId, to: day(2), totalFees: 450 },
  ]);
});

test.each([
  ['refused by the lender', 'noura', (orderId: string) => answer(orderId, false, true)],
  ['taken back by the renter', 'faisal', cancel],
])('an extension that was %s leaves the rental and its payment as before', async (_case, name, end) => {
  const orderId = await extended();
  backend.callAs(name);
  dataOf(await end(orderId));
  backend.callAs('faisal');
  expect(await orderOf(orderId)).toMatchObject({
    ...before,
    orderStatus: 'status-scheduledforrent',
    extensionHistoryList: [],
  });
});

test('once the lender agrees, the order is longer and each part of it keeps its own payment', async () => {
  const orderId = await extended();
  backend.callAs('noura');
  dataOf(await answer(orderId, true, true));
  backend.callAs('faisal');
  expect(await orderOf(orderId)).toMatchObject({
    toDate: day(4),
    rentalDaysCount: 5,
    total: 750,
    cardId: 'card-6035',
  });
  // The order names only the first card, but the second one paid for the added days. Both must
  // therefore be refused for removal.
  for (const id of ['card-6035', 'card-8210']) {
    expect(await callBackend('removeCard', { body: { id } })).toMatchObject({ kind: 'refused', status: 409 });
  }
});

test('notices keep the day that they were written with', async () => {
  const orderId = await extended();
  const wish = `would like to extend the rental of your (Lumo R5 camera) until ${dayName(4)}`;
  expect(await noticeFor('noura', orderId)).toContain(wish);
  dataOf(await answer(orderId, false, true));
  expect(await noticeFor('noura', orderId)).toContain(wish);
  expect(await noticeFor('faisal', orderId)).toContain(
    `can’t be extended. The end stays as agreed: ${dayName(2)}`,
  );
  // A second request gives the order a new asked end, day 4. The earlier refusal must still name
  // day 2, so its text can't follow the order's present state.
  await askForTwoDays(orderId);
  expect(await noticeFor('faisal', orderId)).toContain(
    `can’t be extended. The end stays as agreed: ${dayName(2)}`,
  );
  dataOf(await cancel(orderId));
  expect(await noticeFor('noura', orderId)).toContain('no longer wants to extend');
});

test('what the lender has read of the request stays as it was', async () => {
  const orderId = await extended();
  backend.callAs('noura');
  dataOf(await answer(orderId, true, true));
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications;
  const told = list?.filter((each) => each.orderId === orderId).map(({ message }) => message);
  // With the newest first, at(-1) is the oldest notice, the one about the original request. It
  // keeps three days and the lender's 405, though the order now has five days.
  expect(told?.at(-1)).toContain('3 days, 405 SAR');
});

test('it ends the requests that are in its way, but only once it is agreed', async () => {
  backend.callAs('lama');
  // This request shares only day 4 with the extension, and there is one camera. It is paid before
  // the extension is asked for, so both wait for an answer at once.
  const late = await draft({ fromDate: day(4), toDate: day(5) });
  await pay(late);
  const orderId = await extended();
  backend.callAs('noura');
  expect(await answer(late, true)).toMatchObject({
    kind: 'refused',
    message: `Faisal H would like to extend their rental until ${dayName(4)}. Please answer that first.`,
  });
  dataOf(await answer(orderId, true, true));
  backend.callAs('lama');
  expect((await orderOf(late)).orderStatus).toBe('status-cancelledbyzumbal');
});

test('a request stays open while only an extension is in its way', async () => {
  backend.callAs('lama');
  const late = await draft({ fromDate: day(4), toDate: day(5) });
  await pay(late);
  backend.callAs('lama');
  const elsewhere = await draft({ fromDate: day(8), toDate: day(8) });
  await pay(elsewhere);
  await extended();
  backend.callAs('noura');
  // Accepting a request for day 8, which overlaps neither of the others, must not end the one for
  // days 4 and 5: what stands in its way is merely asked for, not agreed.
  dataOf(await answer(elsewhere, true));
  expect((await orderOf(late)).orderStatus).toBe('status-pendingapproval');
});

test('its days can’t be frozen, and are looked at again when the lender agrees', async () => {
  const orderId = await extended();
  backend.callAs('noura');
  const dateRanges = [{ fromDate: day(4), toDate: day(4) }];
  const frozen = await callBackend('freezeProduct', {
    body: { productId: camera, dateRanges, freezeForever: false, unfreezeAll: false },
  });
  expect(frozen).toMatchObject({ kind: 'refused', status: 210 });
  // Writing to the store goes around the refusal just checked, so the day becomes frozen while the
  // extension waits. The lender's yes must then fail, as the days are checked anew.
  backend.store.update(products, camera, { frozenPeriods: dateRanges });
  expect((await answer(orderId, true, true)).kind).toBe('refused');
});

test('time moves what a notice names with the order', async () => {
  const orderId = await extended();
  letDaysPass(backend, 1);
  // What day() counted as 4 when the extension was asked for is day 3 once a day has passed.
  expect(await noticeFor('noura', orderId)).toContain(`until ${dayName(3)}`);
});
