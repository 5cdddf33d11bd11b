/*
 * Plays orders through from request to review against one backend, and checks what each side is
 * offered, told and refused on the way. The tests share that backend and its current caller:
 * callAs decides who makes the calls that follow, and helpers such as accepted leave their last
 * caller in place. Time moves only through letDaysPass, and a status is read through the order's
 * page, where findOrder first brings the order up to the moment. Orders are removed after each
 * test, while mails and reviews are compared with counts taken beforehand.
 */
import { afterEach, describe, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { RentalOrder, RentalOrderRequest } from '#backend/models/order.ts';

import { orderStatuses } from '../market/configuration/statuses.ts';
import { addresses, members, notifications, orders, products } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';
import { addDays } from './period.ts';
import { answer, askNoura, camera, cancel, draft, firstDay, orderOf, pay, requestFor } from './testing.ts';
import { letDaysPass } from './time.ts';

const backend = backendForTests();

// The condition 1 holds for every row, so no order of one test takes days from the next. The demo
// orders go with them, which is why the test that looks for those has to run first.
afterEach(() => backend.store.remove(orders, '1'));

/**
 * Reads as the current caller, who has to be one of the order's two members. "status-onrent" comes
 * back as "onrent".
 */
const statusOf = async (orderId: string) => (await orderOf(orderId)).orderStatus?.replace('status-', '');

/**
 * Both dates belong to the extension, so the last day is days - 1 after the first: two days from
 * the 10th end on the 11th.
 */
const extend = (orderId: string, days: number, from = addDays(firstDay(), 3)) =>
  callBackend('editOrderDetails', {
    body: requestFor({
      orderId,
      fromDate: from,
      toDate: addDays(from, days - 1),
      extension: true,
    } as Partial<RentalOrderRequest>),
  });

const confirmReturn = (orderId: string) => callBackend('confirmReturn', { body: { orderId } });

/**
 * Leaves noura as the caller. A test that goes on as the renter has to call as faisal again.
 */
async function accepted(asked?: Partial<RentalOrderRequest>): Promise<string> {
  const orderId = await askNoura(backend, asked);
  backend.callAs('noura');
  dataOf(await answer(orderId, true));
  return orderId;
}

/** The flags of an order that are on, of those that put a button on the page. */
const offers = (order: RentalOrder) =>
  (
    [
      'acceptRequest',
      'rejectRequest',
      'cancelRequest',
      'changeDates',
      'extendDates',
      'confirmReturnItem',
      'raiseDispute',
      'cancelDispute',
    ] as const
  ).filter((flag) => order[flag]);

test('a new market shows the demo members an order in every status', async () => {
  for (const [name, rentingFlag] of [
    ['faisal', true],
    ['noura', false],
  ] as const) {
    backend.callAs(name);
    // A draft is known to its renter alone, so the lender's half of this test could never open
    // one.
    const statuses = orderStatuses.filter((status) => status.value !== 'Draft');
    const shown = statuses.map(async ({ id, value }) => {
      const page = dataOf(await callBackend('getRentals', { body: { rentingFlag, orderStatus: id } }));
      expect(page?.rentals, `${name}: ${value}`).not.toEqual([]);
      const order = await orderOf(page?.rentals?.[0]?.id ?? '');
      expect(order).toMatchObject({ orderStatus: id, isLender: !rentingFlag });
    });
    // All pages of one member have to be in before the loop goes on, because callAs changes the
    // caller for the whole backend.
    await Promise.all(shown);
  }
});

test('from the request to the reviews', async () => {
  const orderId = await askNoura(backend);
  // Still asked as the renter, since askNoura has made the request as faisal.
  expect(offers(await orderOf(orderId))).toEqual(['cancelRequest', 'changeDates']);
  backend.callAs('noura');
  expect(offers(await orderOf(orderId))).toEqual(['acceptRequest', 'rejectRequest']);
  expect((await answer(orderId, true)).kind).toBe('done');
  expect(await statusOf(orderId)).toBe('scheduledforrent');

  letDaysPass(backend, 3);
  backend.callAs('faisal');
  const running = await orderOf(orderId);
  expect(running.orderStatusStr).toBe('On rent');
  expect(offers(running)).toEqual(['extendDates', 'confirmReturnItem']);
  // An extension has to follow the rental without a gap: it is refused two days after the last
  // day, and accepted as a request one day after it.
  expect((await extend(orderId, 2, addDays(running.toDate, 2))).kind).toBe('refused');
  expect((await extend(orderId, 2, addDays(running.toDate, 1))).kind).toBe('done');
  expect(await statusOf(orderId)).toBe('extendrequest');

  backend.callAs('noura');
  // The last argument says that the answer is to the extension and not to the first request.
  expect((await answer(orderId, true, true)).kind).toBe('done');
  // Three days and two more make 5. The end is compared with the one read before the extension, so
  // it lies two days later.
  expect(await orderOf(orderId)).toMatchObject({
    rentalDaysCount: 5,
    toDate: addDays(running.toDate, 2),
    rentalFees: 450,
    extensionHistoryList: [{ extensionDays: 2, total: 300 }],
    serviceFees: 75,
    total: 675,
  });

  backend.callAs('faisal');
  // The renter's word alone doesn't complete the order. It waits in pendingreturn until the lender
  // confirms too, or disputes.
  expect((await confirmReturn(orderId)).kind).toBe('done');
  expect(await statusOf(orderId)).toBe('pendingreturn');
  backend.callAs('noura');
  expect(offers(await orderOf(orderId))).toEqual(['confirmReturnItem', 'raiseDispute']);
  expect((await confirmReturn(orderId)).kind).toBe('done');
  expect(await orderOf(orderId)).toMatchObject({ orderStatusStr: 'Completed', canReview: true });

  // The camera may have reviews already, so only the difference counts.
  const reviewsBefore = backend.store.find(products, camera)?.reviewsCount ?? 0;
  const review = { rating: 4, review: 'Sharp and light', orderId };
  backend.callAs('faisal');
  expect((await callBackend('reviewItem', { body: { ...review, productId: camera } })).kind).toBe('done');
  // Sent again after a lost answer, it is still one review.
  expect((await callBackend('reviewItem', { body: { ...review, productId: camera } })).kind).toBe('done');
  // Only the rating differs from the review that was sent twice above. The same review again is
  // accepted, but another one for the same order is refused.
  const others = { ...review, rating: 1, productId: camera };
  expect(await callBackend('reviewItem', { body: others })).toMatchObject({ kind: 'refused' });
  expect((await callBackend('reviewMember', { body: { ...review, memberId: 'member-noura' } })).kind).toBe(
    'done',
  );
  expect((await orderOf(orderId)).canReview).toBe(false);
  // Three reviews of the item were sent, and one is counted.
  expect(backend.store.find(products, camera)?.reviewsCount).toBe(reviewsBefore + 1);
});

/** The rental that was to begin in three days is under way, and ends in two. */
async function running(): Promise<string> {
  const orderId = await accepted();
  // The rental covers three days from the third day on, so this is its first day. The caller is
  // still noura.
  letDaysPass(backend, 3);
  return orderId;
}

const accept = (orderId: string) => answer(orderId, true);
/**
 * firstDay is taken when this is called. After running() the rental lasts from today to the day
 * after tomorrow, and firstDay, three days ahead, is just the day that follows it.
 */
const askForADay = (orderId: string) => extend(orderId, 1, firstDay());
const waiting = () => askNoura(backend);

// Each pair of steps is tried in both orders. The texts in truth are parts of those that refuseFor
// gives for the status the first step has led to.
test.each([
  { prepare: waiting, first: ['faisal', cancel], second: ['noura', accept], truth: 'has been cancelled' },
  { prepare: waiting, first: ['noura', accept], second: ['faisal', cancel], truth: 'has been accepted' },
  {
    prepare: running,
    first: ['faisal', askForADay],
    second: ['noura', confirmReturn],
    truth: 'asked to extend',
  },
  {
    prepare: running,
    first: ['noura', confirmReturn],
    second: ['faisal', askForADay],
    truth: 'is completed',
  },
] as const)('who comes second is told: $truth', async ({ prepare, first, second, truth }) => {
  const orderId = await prepare();
  backend.callAs(first[0]);
  expect(await first[1](orderId)).toMatchObject({ kind: 'done' });
  // Read before the second member acts, so that the last line can show that the refused step has
  // changed nothing.
  const status = await statusOf(orderId);
  backend.callAs(second[0]);
  const late = await second[1](orderId);
  expect(late).toMatchObject({ kind: 'refused', message: expect.stringContaining(truth) as unknown });
  expect(await statusOf(orderId)).toBe(status);
});

test('the other requests for accepted days are cancelled by Zumbal', async () => {
  backend.callAs('lama');
  const late = await draft();
  // Lama's request has to be sent before the other one is accepted, as a draft isn't waiting for
  // an answer.
  await pay(late);
  await accepted();
  backend.callAs('lama');
  expect(await statusOf(late)).toBe('cancelledbyzumbal');
});

test('a dispute needs a reason, and photos of what is broken', async () => {
  const orderId = await running();
  // Three days after its first day the rental is over and in pendingreturn, the one status in
  // which a lender can raise a dispute. Noura is still the caller from accepted.
  letDaysPass(backend, 3);
  const raise = (uploadedImages: { filename: string; base64: string }[]) =>
    callBackend('raiseDispute', {
      body: { orderId, reason: 'Item is damaged', reasonId: 'dispute-damaged', uploadedImages },
    });
  expect((await raise([])).kind).toBe('refused');
  const pixel = 'R0lGODlhAQABAAAAACwAAAAAAQABAAA=';
  expect((await raise([{ filename: 'lens.gif', base64: pixel }])).kind).toBe('done');
  expect(offers(await orderOf(orderId))).toEqual(['cancelDispute']);
  expect((await callBackend('cancelDispute', { body: { orderId } })).kind).toBe('done');
  expect(await statusOf(orderId)).toBe('pendingreturn');
});

describe('time', () => {
  // The days of a step count from the step before it, not from the start: the unanswered request
  // is looked at after 1, 2 and 9 days.
  test.each<{ does: string; prepare: () => Promise<string>; steps: [days: number, status: string][] }>([
    {
      does: 'lets a request expire that nobody answered',
      prepare: waiting,
      steps: [
        [1, 'pendingapproval'],
        [1, 'expired'],
        [7, 'void'],
      ],
    },
    {
      does: 'begins a rental and ends it, but doesn’t say that the item is back',
      prepare: accepted,
      steps: [
        [2, 'scheduledforrent'],
        [1, 'onrent'],
        [3, 'pendingreturn'],
        [30, 'pendingreturn'],
      ],
    },
    {
      does: 'closes a rental that the renter has brought back',
      // The renter confirms on the first day of the rental. Five days later the order still waits
      // for the lender, and on the sixth it completes without their answer.
      async prepare() {
        const orderId = await running();
        backend.callAs('faisal');
        dataOf(await confirmReturn(orderId));
        return orderId;
      },
      steps: [
        [5, 'pendingreturn'],
        [1, 'completed'],
      ],
    },
  ])('$does', async ({ prepare, steps }) => {
    const orderId = await prepare();
    for (const [days, status] of steps) {
      letDaysPass(backend, days);
      expect(await statusOf(orderId)).toBe(status);
    }
  });

  test('lets an extension go that nobody answered', async () => {
    const orderId = await running();
    backend.callAs('faisal');
    await askForADay(orderId);
    // This is the last day of the rental, so the order is back on rent and not yet in
    // pendingreturn, and nothing is left of the extension.
    letDaysPass(backend, 2);
    expect(await orderOf(orderId)).toMatchObject({ orderStatusStr: 'On rent', extensionHistoryList: [] });
  });
});

/**
 * Without the extension flag this changes the dates or delivery of the request itself.
 */
const edit = (orderId: string, asked: Partial<RentalOrderRequest>) =>
  callBackend('editOrderDetails', { body: requestFor({ orderId, ...asked }) });

test('a rental that began while an extension waited is told as begun', async () => {
  // firstDay is three days ahead, so two days before it is tomorrow. The rental takes four days,
  // and the extension asks for the fifth.
  const tomorrow = addDays(firstDay(), -2);
  const orderId = await accepted({ fromDate: tomorrow, toDate: addDays(tomorrow, 3) });
  backend.callAs('faisal');
  dataOf(await extend(orderId, 1, addDays(tomorrow, 4)));
  letDaysPass(backend, 1);
  // Counts by order and not by member, straight from the store, so that counting doesn't open the
  // order's page.
  const told = () => backend.store.count(notifications, `where kind = 'begun' and orderId = ?`, orderId);
  expect(told()).toBe(0);
  backend.callAs('noura');
  // Turning the extension down is enough for the news of the beginning to go out.
  dataOf(await answer(orderId, false, true));
  expect(told()).toBe(2);
});

test('an expired request that is changed is a new one to the lender', async () => {
  const orderId = await waiting();
  // A request expires on the second day without an answer.
  letDaysPass(backend, 2);
  const mails = () => backend.outbox.messages('noura@zumbal.example').length;
  const before = mails();
  const from = addDays(firstDay(), 9);
  dataOf(await edit(orderId, { fromDate: from, toDate: from }));
  expect(await statusOf(orderId)).toBe('pendingapproval');
  expect(mails()).toBe(before + 1);
});

test('changes of a request that isn’t sent yet are nobody’s business', async () => {
  backend.callAs('faisal');
  const orderId = await draft();
  const told = () => backend.outbox.messages('member-noura').length;
  const before = told();
  dataOf(await edit(orderId, { toDate: firstDay() }));
  expect(told()).toBe(before);
});

test('an address that comes with a change of a request is kept where the renter wants it', async () => {
  const orderId = await waiting();
  const kept = () => backend.store.count(addresses, `where memberId = 'member-faisal'`);
  const before = kept();
  const byLender = { borrowerPickupFlag: false, deliveryMethod: 'delivery-lender' };
  const deliveryAddress = { cityName: 'Riyadh', street: 'King Fahd Road', building: '7' };
  // The case that keeps nothing comes first, because the one after it adds an address to the same
  // count.
  for (const [addToMyAddress, count] of [
    [false, before],
    [true, before + 1],
  ] as const) {
    dataOf(await edit(orderId, { ...byLender, deliveryAddress, addToMyAddress }));
    expect(kept()).toBe(count);
  }
});

test('mails tell the other side', async () => {
  const orderId = await accepted();
  const subjects = (to: string) => backend.outbox.messages(to).map(({ subject }) => subject);
  expect(subjects('noura@zumbal.example')[0]).toBe('Somebody would like to rent your item');
  expect(subjects('faisal@zumbal.example')[0]).toBe('Your request has been accepted');
  // Also in a language in which the item has no name.
  backend.store.update(members, 'member-faisal', { languageId: 'ar' });
  // Set before the order is cancelled, because mailAboutOrder reads the language and the name at
  // the moment it writes.
  backend.store.update(products, camera, { arabicName: '' });
  // Noura is the caller here. Had faisal cancelled, he would get no mail, since nobody is told
  // what they did themselves.
  dataOf(await cancel(orderId));
  // The marks around the name keep its Latin letters from changing the direction of the Arabic
  // line.
  expect(backend.outbox.messages('faisal@zumbal.example')[0]).toMatchObject({
    subject: 'تم إلغاء الإيجار',
    text: expect.stringMatching(
      /^\u200F\u2068Lumo R5 camera\u2069 · \u200E\d+.* · \d+\nستستعيد كامل المبلغ/,
    ) as string,
  });
});
