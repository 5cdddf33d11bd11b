/*
 * Checks what members are told about their orders, through the same calls that the app makes, and
 * what reaches their devices through the outbox. A typical test asks for a rental, lets the other
 * side answer or days pass, and then reads the newest notice of that order. offersTo and toldTo
 * both switch the caller, so the order of reads and calls matters. The last tests look at the
 * wording for properties and at the support answers without an order.
 */
import { expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { RentalOrderRequest } from '#backend/models/order.ts';
import { applyLanguageCode } from '#core/language.ts';

import { supportAnswer } from '../chat/support.ts';
import { dayText } from '../orders/day_texts.ts';
import { addDays, today } from '../orders/period.ts';
import { nextStepOf } from '../orders/steps.ts';
import { answer, askNoura, camera, cancel, firstDay, orderOf, requestFor } from '../orders/testing.ts';
import { letDaysPass } from '../orders/time.ts';
import { members, orders, products, type Order } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';
import { wordsOf } from './notice_text.ts';
import { orderNotices } from './notices.ts';
import { tryPush } from './try_push.ts';

/**
 * Shared by the tests below, which therefore look at their own order's notices or compare counts
 * before and after.
 */
const backend = backendForTests();

/** What the member's notifications about an order offer, the newest first. */
async function offersTo(name: string, orderId: string) {
  // The switch outlasts the helper: whoever was read last makes the next call. In the first test,
  // confirmReturn goes out as faisal for this reason.
  backend.callAs(name);
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications ?? [];
  // Notices of other orders are left out, so that the lists can be compared whole.
  return list
    .filter((each) => each.orderId === orderId)
    .map(({ buttons }) => buttons?.map(({ action }) => action));
}

test('each side is told what the other has done, with the buttons that are still of use', async () => {
  const orderId = await askNoura(backend);
  // The renter asked, so only the lender hears of it.
  expect(await offersTo('faisal', orderId)).toEqual([]);
  expect(await offersTo('noura', orderId)).toEqual([['AcceptOrder', 'RejectOrder']]);
  await answer(orderId, true);
  // The notice stays in the list, but an answered request has no buttons left.
  expect(await offersTo('noura', orderId)).toEqual([[]]);
  expect(await offersTo('faisal', orderId)).toEqual([['ViewRequest', 'SendMessage']]);

  letDaysPass(backend, 7);
  // The first entry is the newest; the notices of the acceptance and the beginning lie below it.
  expect((await offersTo('faisal', orderId))[0]).toEqual(['ConfirmReturn']);
  await callBackend('confirmReturn', { body: { orderId } });
  // Three are left of four: 'returned' has replaced 'due', which asks the same, and stands above
  // 'begun' and 'requested', whose buttons are of no more use.
  expect(await offersTo('noura', orderId)).toEqual([['ConfirmReturn'], [], []]);
  // A push has a mark for the direction first, and invisible marks round the names where the list
  // has parentheses.
  expect(backend.outbox.messages('member-noura')[0]?.text).toMatch(
    /^\u200E\u2068Faisal H\u2069 has returned your \u2068Lumo/,
  );
});

test('a review that is sent again after a lost answer is told once', async () => {
  const orderId = await askNoura(backend);
  // Set directly, which spares the test the whole course of a rental before its reviews.
  backend.store.update(orders, orderId, { status: 'completed' });
  const body = { orderId, productId: camera, memberId: 'member-noura', rating: 5, review: '' };
  // Counts all messages to the lender after both reviews have been sent.
  const review = async () => {
    await callBackend('reviewItem', { body });
    await callBackend('reviewMember', { body });
    return backend.outbox.messages('member-noura').length;
  };
  // The left side is awaited first, so this compares the count after the first round with that
  // after the second. Equal counts mean that the repetition sent nothing.
  expect(await review()).toBe(await review());
});

/** What the member has been told of an order, the newest first, with what stands below it. */
async function toldTo(name: string, orderId: string): Promise<string[]> {
  backend.callAs(name);
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications ?? [];
  // Without a note there is no space at the end either, which the patterns that end in $ rely on.
  return list
    .filter((each) => each.orderId === orderId)
    .map(({ message, subMessage }) => [message, subMessage].filter(Boolean).join(' '));
}

test('a request names its terms, and until when there is time to answer', async () => {
  const drone = 'camera-drone-with-three-batteries';
  const date = firstDay();
  // Three slots of an hour each, which the notice joins to "17:00 – 20:00, 3 hours".
  const byTheHour = { productId: drone, rentForDaysFlag: false, day: date, rentalHours: hours(17, 20) };
  // Both days count: from 20 to 22 days after the first one makes 3 days.
  for (const [asked, terms] of [
    [
      { fromDate: addDays(date, 20), toDate: addDays(date, 22) },
      / 3 days, 405 SAR, picked up at your place\. /,
    ],
    [byTheHour, / 17:00 – 20:00, 3 hours, [\d,]+ SAR, picked/],
  ] as const) {
    const orderId = await askNoura(backend, asked);
    const [told] = await toldTo('noura', orderId);
    expect(told).toMatch(terms);
    const order = backend.store.find(orders, orderId);
    const deadline = new Date((order && nextStepOf(order)?.at) ?? 0);
    // Worked out by the platform in the market's time zone, not by clockTime, so that the two
    // check each other.
    const time = deadline.toLocaleTimeString('en-GB', { timeZone: 'Asia/Riyadh', timeStyle: 'short' });
    // A day and a time, which is the form for a deadline that isn't at midnight.
    expect(told).toMatch(new RegExp(`Please answer by \\d+ \\w+, ${time}$`));
  }
});

test('a request that only its delivery tells from the one before has another notice', async () => {
  const days = { fromDate: addDays(firstDay(), 30), toDate: addDays(firstDay(), 30) };
  const orderId = await askNoura(backend, days);
  const byNoura = { borrowerPickupFlag: false, deliveryMethod: 'delivery-lender' };
  // The second round differs from the first only in the region. That a single notice is left shows
  // that each change removes the one before, and the first change the request itself.
  for (const region of ['Al Malqa', 'Al Olaya']) {
    backend.callAs('faisal');
    const deliveryAddress = { cityName: 'Riyadh', region, latitude: '24.7', longitude: '46.7' };
    const body = requestFor({ ...days, ...byNoura, orderId, deliveryAddress } as RentalOrderRequest);
    dataOf(await callBackend('editOrderDetails', { body }));
    // The first one doesn't ask any longer.
    expect(await toldTo('noura', orderId)).toEqual([
      expect.stringContaining(`delivered by you to ${region}.`),
    ]);
  }
});

test('an answer that is due at midnight is due by the end of the day', async () => {
  // With a rental on 12 January, the answer is due at 00:00 on the 13th, and the notice has to
  // name the 12th.
  const tomorrow = addDays(today(), 1);
  const orderId = await askNoura(backend, { fromDate: tomorrow, toDate: tomorrow });
  const [told] = await toldTo('noura', orderId);
  expect(told).toMatch(new RegExp(`Please answer by the end of ${dayText('en', tomorrow)}$`));
});

/**
 * The end is exclusive as a start: 17 to 20 gives slots from 17:00, 18:00 and 19:00. The tests
 * above may use this before its line because they run after the file has loaded, but inTheEvening
 * calls it while loading and has to stay below.
 */
const hours = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, index) => ({
    fromHour: `${from + index}:00`,
    toHour: `${from + index + 1}:00`,
  }));

/**
 * Beyond the days that the other tests ask for, which go up to 60 after the first one.
 */
const soon = addDays(firstDay(), 70);
const inTheEvening = {
  productId: 'camera-drone-with-three-batteries',
  rentForDaysFlag: false,
  day: soon,
  rentalHours: hours(17, 20),
};
const refund = 'Everything you have paid will be back on your card within five working days.';
const arabicRefund = 'ستستعيد كامل المبلغ على بطاقتك خلال خمسة أيام عمل.';

// Each row gives what is asked for, what is then written over the order, and the patterns for the
// English and the Arabic notice in this order. The cash row expects nothing after the period, as
// there is no refund to speak of.
test.each<[string, asked: Partial<RentalOrderRequest>, paid: Partial<Order>, told: RegExp[]]>([
  [
    'online',
    { fromDate: soon, toDate: addDays(soon, 2) },
    {},
    [new RegExp(`: \\d+.*–.*\\d+.*\\. ${refund}$`), new RegExp(`: \u200E\\d.*\\. ${arabicRefund}$`)],
  ],
  [
    'by the hour',
    inTheEvening,
    {},
    [
      new RegExp(`: ${dayText('en', soon)}, 17:00 – 20:00\\. ${refund}$`),
      new RegExp(`: \u200E${dayText('ar', soon)}\u200F، \u200E17:00 – 20:00\u200F\\. ${arabicRefund}$`),
    ],
  ],
  [
    'in cash, which nobody has paid yet',
    { fromDate: soon, toDate: soon },
    { paymentId: 'payment-cash', cardId: null },
    [new RegExp(`: ${dayText('en', soon)}\\.$`), new RegExp(`: \u200E${dayText('ar', soon)}\u200F\\.$`)],
  ],
])(
  'a renter whose lender cancels reads which rental it was, and what comes back: %s',
  async (_how, asked, paid, told) => {
    const orderId = await askNoura(backend, asked);
    // Written before the lender answers, so that the acceptance and the cancellation both see how
    // it was paid. An empty object leaves the order as it is.
    backend.store.update(orders, orderId, paid);
    backend.callAs('noura');
    dataOf(await answer(orderId, true));
    // Read before the cancellation, while the acceptance is still the newest.
    const [accepted] = await toldTo('faisal', orderId);
    backend.callAs('noura');
    dataOf(await cancel(orderId));
    const notices = [(await toldTo('faisal', orderId))[0]];
    // The same notice is read again in the other language, since the text is made when the list is
    // asked for. The setting holds beyond this test, so it has to be set back to English.
    applyLanguageCode('ar');
    notices.push((await toldTo('faisal', orderId))[0]);
    applyLanguageCode('en');
    for (const [index, expected] of told.entries()) expect(notices[index]).toMatch(expected);
    // Both name the same time.
    const period = accepted?.split('): ')[1];
    // What follows "): " in the acceptance is the period with its full stop, and the cancellation
    // has to contain exactly that.
    expect(period && notices[0]).toContain(period);
    const [push] = backend.outbox.messages('member-faisal');
    const [mail] = backend.outbox.messages('faisal@zumbal.example');
    // The rows that leave paymentId alone must end with the refund, and the cash row must not, in
    // the push and the mail alike.
    for (const sent of [push, mail]) expect(sent?.text.endsWith(refund)).toBe(paid.paymentId === undefined);
  },
);

test('what a notice says of the days stays true when the renter asks for others', async () => {
  const orderId = await askNoura(backend, { fromDate: soon, toDate: soon });
  // Nobody answers for two days, and the request expires.
  letDaysPass(backend, 2);
  const [expired] = await toldTo('faisal', orderId);
  // Days that pass show as earlier dates in what is stored: after two of them, a rental on the
  // 12th reads as one on the 10th.
  expect(expired).toMatch(new RegExp(`It was for ${dayText('en', addDays(soon, -2))}\\.$`));
  const later = addDays(soon, 5);
  dataOf(
    await callBackend('editOrderDetails', { body: requestFor({ orderId, fromDate: later, toDate: later }) }),
  );
  // The order now has other days, but the notice keeps the period that it was written with. The
  // change itself is told to the lender, so the renter's list doesn't grow.
  expect(await toldTo('faisal', orderId)).toEqual([expired]);
});

// The reviews in the second column are all written by faisal. With both missing, the item's comes
// first; with none missing, the text ends after "is over." and the tap leads to the order. The
// last row shows that his reviews don't stand in for noura's own.
test.each<[who: string, sent: string[], asks: RegExp, target: string]>([
  ['faisal', [], /is over\. How was it\?$/, 'reviewItem'],
  ['faisal', ['reviewItem'], /is over\. How was it with \(Noura O\)\?$/, 'reviewMember'],
  ['faisal', ['reviewMember'], /is over\. How was it\?$/, 'reviewItem'],
  ['faisal', ['reviewItem', 'reviewMember'], /is over\.$/, 'orderDetails'],
  ['noura', ['reviewItem', 'reviewMember'], /is over\. How was it with \(Faisal H\)\?$/, 'reviewMember'],
])('at its end, a rental asks %s only for what is missing after %j', async (who, sent, asks, target) => {
  const orderId = await askNoura(backend, { fromDate: firstDay(), toDate: firstDay() });
  backend.callAs('noura');
  dataOf(await answer(orderId, true));
  // Long enough for the rental to be due, so that the renter can confirm the return.
  letDaysPass(backend, 4);
  backend.callAs('faisal');
  dataOf(await callBackend('confirmReturn', { body: { orderId } }));
  const body = { orderId, productId: camera, memberId: 'member-noura', rating: 5, review: '' };
  // The cast is for the compiler alone; both reviews take the same body.
  for (const each of sent) await callBackend(each as 'reviewItem', { body });
  // The lender never confirms the return, and the rental is completed by time alone.
  letDaysPass(backend, 4);
  const push = backend.outbox.messages(`member-${who}`).find(({ link }) => link?.includes(orderId));
  // The quotation mark after the target belongs to the pattern: it makes sure that the name ends
  // there.
  expect(decodeURIComponent(push?.link ?? '')).toContain(`NotificationType.${target}"`);
  expect((await toldTo(who, orderId))[0]).toMatch(asks);
});

test.each([
  ['faisal', 'reviewItem'],
  ['faisal', 'reviewMember'],
  ['noura', 'reviewMember'],
])('a push that is tried out asks %s only for a review that is missing: %s', async (who, target) => {
  // The second call is for a member with no such review to write, and has to answer false.
  expect([tryPush(backend, who, target), tryPush(backend, 'layan', target)]).toEqual([true, false]);
  // A link without a host needs a base to be parsed; only its query is read here.
  const link = new URL(backend.outbox.messages(`member-${who}`)[0]?.link ?? '', 'https://zumbal.example');
  // JSON within JSON: the parameter holds an object whose own "object" is a string to be parsed
  // again.
  const { object } = JSON.parse(link.searchParams.get('push') ?? '') as { object: string };
  const { OrderId } = JSON.parse(object) as { OrderId: string };
  backend.callAs(who);
  // The push has to be about an order that this member can really review.
  expect(await orderOf(OrderId)).toMatchObject({ canReview: true });
});

test('a rental that is accepted on its first day begins with its notices', async () => {
  const date = addDays(firstDay(), 40);
  const orderId = await askNoura(backend, { fromDate: date, toDate: date });
  // Has to come between the request and the answer, so that the acceptance finds a rental whose
  // first day is here.
  letOrderBegin(orderId);
  backend.callAs('noura');
  dataOf(await answer(orderId, true));
  // Acceptance and beginning are told in one go, yet the beginning is the newer one, because each
  // notice gets a later moment than the last.
  expect((await toldTo('faisal', orderId))[0]).toMatch(/has begun/);
  expect((await toldTo('noura', orderId))[0]).toMatch(/has your/);
});

/** Its days are today's; it was asked for a moment ago. */
function letOrderBegin(orderId: string): void {
  // Goes past the request and its checks, straight to the stored row.
  backend.store.update(orders, orderId, { fromDate: today(), toDate: today() });
}

test('who hasn’t heard of a return for a month asks the lender once, and a dispute that is closed is told as one', async () => {
  const orderId = await askNoura(backend, {
    fromDate: addDays(firstDay(), 50),
    toDate: addDays(firstDay(), 50),
  });
  backend.callAs('noura');
  dataOf(await answer(orderId, true));
  // The rental lies 50 days after the first day, so this covers the way to it and the long silence
  // that follows.
  letDaysPass(backend, 87);
  expect((await toldTo('noura', orderId))[0]).toMatch(/Has .+ returned it/);
  const pushes = backend.outbox.messages('member-noura').filter(({ link }) => link?.includes(orderId));
  // Once, however many days have passed since the question was sent.
  expect(pushes.filter(({ text }) => text.includes('returned it'))).toHaveLength(1);
  const reason = { reason: 'Too late', reasonId: 'dispute-late' };
  // Raised by noura, whose notices were read last.
  dataOf(await callBackend('raiseDispute', { body: { orderId, ...reason, uploadedImages: [] } }));
  letDaysPass(backend, 7);
  // Both sides' texts contain these words, though the rest of the sentence differs.
  for (const name of ['noura', 'faisal']) {
    expect((await toldTo(name, orderId))[0]).toMatch(/closed the dispute/);
  }
});

test('the renter of an expired request hears once that the lender would still say yes, if they can', async () => {
  const notifyRenter = (orderId: string) =>
    callBackend('sendNotification', { body: { orderId, RequestExpiredOrder: true } });
  const from = addDays(firstDay(), 60);
  const orderId = await askNoura(backend, { fromDate: from, toDate: from });
  // Lets the request expire, which is what the lender's button is for.
  letDaysPass(backend, 2);
  const pushes = () => backend.outbox.messages('member-faisal').length;
  // Taken after the expiry, whose own push would otherwise count as well.
  const before = pushes();
  backend.callAs('noura');
  backend.standIns.failNext({ path: 'api/Order/SendNotification', lost: true });
  // All three taps are answered as done, the one that failNext disturbs included, but they add a
  // single push.
  for (let tap = 0; tap < 3; tap += 1) expect(await notifyRenter(orderId)).toMatchObject({ kind: 'done' });
  expect(pushes()).toBe(before + 1);
  // The days that they had asked for may be over.
  expect((await toldTo('faisal', orderId))[0]).toMatch(
    /^You can still rent the \(\D+R5 camera\) from \(Noura O\)\.$/,
  );
  // Reading the renter's notices has made faisal the caller, and it is the lender who taps.
  backend.callAs('noura');

  // Each obstacle is removed again before the next one, so that each refusal has one cause.
  backend.store.update(products, camera, { frozenForever: true });
  expect(await notifyRenter(orderId)).toMatchObject({ kind: 'refused', message: frozen });
  backend.store.update(products, camera, { frozenForever: false });
  backend.store.update(members, 'member-faisal', { isDeleted: true });
  expect(await notifyRenter(orderId)).toMatchObject({ kind: 'refused', message: gone });
  // The member is needed by others who use this backend.
  backend.store.update(members, 'member-faisal', { isDeleted: false });
});

const frozen = 'You don’t offer this item at the moment.';
const gone = 'This member has left Zumbal.';

test('nobody is asked to bring back a chalet', () => {
  const order = { productId: 'chalet-with-a-rose-garden' };
  // The notices of both sides, whatever their kind; a new one is covered without a change here.
  const notices = Object.values(orderNotices).flatMap((sides) => Object.values(sides));
  for (const notice of notices) {
    // The English template, with its placeholders unfilled. A text that speaks of returning needs
    // an ofProperty beside it to pass. The \b lets "keep" match only at the start of a word.
    expect(wordsOf(backend, notice, order)[0]).not.toMatch(/bring|return|\bkeep/);
  }
});

// "Our team" is the answer when no topic fits. Several rows hold words such as "rent" or "camera"
// without asking about a topic, and the long one, of more than 400 characters, has to end there
// too. Money to be earned and money to come back are told apart.
test.each([
  ['When do I get my money??', 'three working days'],
  ['I had to cancel. When do I get my money back?', 'refund'],
  ['ألغيت الطلب، متى يرجع المبلغ لحسابي؟', 'refund'],
  ['ما هو مبلغ التأمين', 'held on your card'],
  ['Good morning', 'Our team'],
  ['Does the camera come with a charger?', 'Our team'],
  ['Can I rent the tent for a week?', 'Our team'],
  ['What colour is the dress?', 'Our team'],
  ['How do I rent an item?', 'check its availability'],
  ['How long can I keep it?', 'Extend Dates'],
  [`Dear team, ${'please listen '.repeat(30)}`, 'Our team'],
])('support knows an answer to "%s"', (question, answer) => {
  // The English half of the answer is compared, also where the question is in Arabic.
  expect(supportAnswer(question)[0]).toContain(answer);
});
