/*
 * Drives the app through the order summary against a local back end: codes, changed answers,
 * failing calls and interrupted requests. Each test begins on the summary of a request for two
 * tents and works through the texts on the screen. Where a test needs trouble, failNext spoils the
 * coming answers of one call, and the store is changed behind the app's back. For interrupted
 * requests, interruptedRequest tells what would be offered again, and keptRequest what is still
 * kept under an order id.
 */
import { beforeEach, expect, test } from 'vitest';

import { appForTests, dayIn, inOneLine, press, pressAll, see, text, type, valueOf } from '#app/testing.tsx';
import { addDays } from '#core/day_arithmetic.ts';
import { marketTime } from '#core/market_time.ts';
import { goBack, popToFirstRoute, pushPage } from '#core/navigation/navigation.ts';
import { writePlainDate } from '#core/plain_date.ts';
import { interruptedRequest, keepRequest, keptRequest } from '#orders/request/interrupted_request.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { offerInterruptedRequest } from '#orders/request/resume_request.ts';

import { orders, products } from '../../local_backend/tables.ts';

const app = appForTests();
beforeEach(async () => {
  await app.open('noura', 'MainShell');
  await reachSummary();
  // Waiting for the price makes sure that the fees are there before a test acts: 2 tents for 5
  // days at 85 SAR each are 850 SAR.
  await see('850 SAR');
});

const tent = 'family-tent-for-6';
const coupon = 'Have coupon code?';
/**
 * Answers each question up to the summary. "More" raises the quantity to 2, and days 10 to 14 are
 * 5 days, as both ends count.
 */
async function reachSummary(productId = tent): Promise<void> {
  // Not awaited, because the presses below are what carries the flow on.
  void startRentalRequest(productId);
  await pressAll('More', 'CHOOSE RENTAL DATES', dayIn(10), dayIn(14), 'CHOOSE DELIVERY METHOD');
  await pressAll('I will pick up the item', 'PROCEED TO ORDER SUMMARY');
}

const toPayment = 'CHOOSE PAYMENT METHOD';

test('analytics learns what stands on the summary', async () => {
  // The event is sent from an effect that nobody awaits, so it is polled for; the last one belongs
  // to this summary.
  await expect
    .poll(() => app.backend.analytics.events('Order Summary Reached').at(-1)?.['properties'])
    .toMatchObject({
      product_name: 'Family tent for 6',
      user_id: 'Borrower: member-noura - Lender: member-abdulrahman',
      dailyrent_price: '85',
      selling_price: '850 SAR',
      purchase_amount: 850,
      quantity: 2,
      period: '5',
      pick_up_time: 'Flexible',
      delivery_method: 'Self-pickup',
      securityDeposit: '200 SAR',
    });
});

test('a code that has expired keeps nobody from paying the whole price', async () => {
  await type(coupon, 'SUMMER15');
  await press('REDEEM');
  await see('This code has expired.');
  await press('CLOSE');
  // A refused code stays in the field, with the reason still on the page after the message is
  // closed.
  expect([valueOf(coupon), text()]).toEqual(['SUMMER15', expect.stringContaining('This code has expired.')]);
  // That was said of this code alone.
  await type(coupon, 'SUMMER1');
  expect(text()).not.toContain('This code has expired.');
  await type(coupon, 'SUMMER15');
  // The code in the field is the refused one again. It counts as answered, so payment opens
  // without another refusal.
  await press(toPayment);
  expect(inOneLine(await see('How would you like to pay?'))).toContain('Total 850 SAR');
});

test('a code that was only typed counts, whatever the keyboard’s digits', async () => {
  // The last two digits are Arabic-Indic, yet the code has to count as DESERT50. REDEEM isn't
  // pressed, so the payment button has to send it.
  await type(coupon, 'DESERT٥٠');
  await press(toPayment);
  await see('Your code saves you 50 SAR.');
  // Payment opens only after this, since redeeming waits for the message to be closed.
  await press('CLOSE');
  expect(inOneLine(await see('How would you like to pay?'))).toContain('Total 800 SAR');
});

test.each([
  ['got lost', { lost: true }, 'Your code has been applied.'],
  ['never came', { status: 503 }, 'Service is unavailable.'],
])('a code counts although its answer %s, and after a change too', async (_what, failure, told) => {
  app.failNext('SubmitPromoCode', { ...failure });
  await type(coupon, 'WELCOME10');
  await press('REDEEM');
  await see(told);
  await press('CLOSE');
  // After the 503 the summary loads again and submits the code that the draft still holds, so the
  // discount comes without another press.
  await see('WELCOME10 saves you 85 SAR.');
  await pressAll('Edit: Quantity', 'Less', 'UPDATE REQUEST', 'UPDATE REQUEST');
  // One tent costs 425 SAR. A tenth of that is 42.5, told as 43, and 425 less 43 is 382.
  expect(inOneLine(await see('WELCOME10 saves you 43 SAR.'))).toContain('Total 382 SAR');
  expect(valueOf(coupon)).toBe('WELCOME10');
  // The breakdown has to give the same numbers as the card.
  await press('See how it’s calculated');
  expect(inOneLine()).toContain('Coupon Code -43 SAR Total 382 SAR');
  await press('Close');
  await see('Order Summary');
});

test('a code counts for whoever has given the request up, and begins it anew', async () => {
  await type(coupon, 'DESERT50');
  // The first two presses redeem the code and close its message; the last one is the cross that
  // gives the request up.
  await pressAll('REDEEM', 'CLOSE', 'Close');
  await see('Tabs');
  await reachSummary();
  // When the new draft has no code of its own, loading takes the one that is stored with the
  // order.
  await see('DESERT50 saves you 50 SAR.');
  // It is for dearer rentals.
  await pressAll('Edit: Rental Days', dayIn(18), 'UPDATE REQUEST');
  // One day for two tents is 170 SAR, below the 300 that the code asks for, so the order goes on
  // at its whole price.
  await see('This code is for rentals from 300 SAR.');
  expect(inOneLine()).toContain('Total 170 SAR');
});

test('without knowing what a code takes off, nobody can pay', async () => {
  // Two failures are needed: one for the press on REDEEM, one for the submission while the summary
  // loads again after it. The second makes the loading itself fail.
  app.failNext('SubmitPromoCode', { status: 503, times: 2 });
  await type(coupon, 'WELCOME10');
  await pressAll('REDEEM', 'CLOSE');
  // Without a saved order the payment button has no handler.
  expect(await see('RETRY')).toContain(`✗\n${toPayment}`);
  // Zumbal has answered: the connection isn't to blame.
  expect(text()).toContain('Service is unavailable.');
  // The third submission is answered, as both failures are used up.
  await press('RETRY');
  await see('WELCOME10 saves you 85 SAR.');
});

test('a renter who is too late with a change is offered what is left', async () => {
  // The days are chosen while they are still free; the booking below comes in before they are
  // saved.
  await pressAll('Edit: Rental Days', dayIn(18), dayIn(19));
  const day = writePlainDate(addDays(marketTime().today, 18));
  // Others have three of the four tents on some days. Now they take them for this one, too.
  const { store } = app.backend;
  const others = store.find(orders, `order-scheduledforrent-${tent}-lama`);
  // A copy under a new id, moved to day 18, leaves too few tents for a request of two. If the
  // order weren't found, nothing would be inserted and the refusal awaited below wouldn't come.
  if (others) store.insert(orders, { ...others, id: 'later', fromDate: day, toDate: day });
  await press('UPDATE REQUEST');
  await see('The item is already booked for this time.');
  // Days 17 and 19 are free by themselves, but the booked day 18 lies between them.
  await pressAll('CLOSE', dayIn(17), dayIn(19));
  await see('You can only book consecutive days');
  await pressAll('CLOSE', dayIn(19), 'UPDATE REQUEST');
  // Day 19 alone is left: 2 tents for 1 day at 85 SAR.
  expect(inOneLine(await see('170 SAR'))).toContain(`FROM ${dayIn(19)} TO ${dayIn(19)} 1 Day`);
});

test('no new quantity ever stands beside the price of the old one', async () => {
  const read: string[] = [];
  // The observer reads the page after each batch of changes, so it also catches a price that
  // stands there only for a moment.
  const reader = new MutationObserver(() => read.push(inOneLine()));
  // Without characterData, a text that changes inside its node would go unnoticed.
  reader.observe(document, { subtree: true, childList: true, characterData: true });
  await pressAll('Edit: Quantity', 'Less', 'UPDATE REQUEST', 'UPDATE REQUEST');
  await see('425 SAR');
  reader.disconnect();
  const changed = read.filter((each) => each.includes('[Edit: Quantity] 1 '));
  // Without this check an empty list would let the next one pass, though nothing had been read.
  expect(changed).not.toEqual([]);
  expect(changed.filter((each) => each.includes('850 SAR'))).toEqual([]);
});

test('whoever gives up a change that was refused reads that their request can’t be had as it was, either', async () => {
  await pressAll('Edit: Rental Days', dayIn(18));
  // The request is for two tents, and from now on the lender has only one.
  app.backend.store.update(products, tent, { quantity: 1 });
  await press('UPDATE REQUEST');
  await see('The lender has 1 of this item.');
  await pressAll('CLOSE', 'Close');
  await see('Order Summary');
  // The refusal now stands in place of the fees, and payment has no handler.
  expect(await see('The lender has 1 of this item.')).toContain(`✗\n${toPayment}`);
  // This is the button beside the failure. It asks for the rental days again.
  await press('UPDATE REQUEST');
  await see('1 item available.');
});

const isAsked = "Your request for Family tent for 6 hasn't been sent yet.";

test('a request waits while something else leads away from it, and is over at its cross', async () => {
  // Read now, because another request takes the place of this one further down.
  const { orderId } = interruptedRequest.value as RentalRequest;
  const member = { memberId: 'member-noura', name: 'Noura', image: null, rating: 5, isVerified: null };
  // A push was tapped.
  void pushPage('MemberReviewScreen', { orderId: 'o1', member: { ...member, isBorrower: false } });
  await press('SKIP');
  await see('Tabs');
  // Not awaited: it asks a question that the presses below have to answer.
  void offerInterruptedRequest();
  await see(isAsked);
  await press('YES');
  await see('Order Summary');
  goBack();
  await see('Tabs');
  // Awaited this time, as there should be nothing to ask. After a step back the request is kept
  // but no longer offered.
  await offerInterruptedRequest();
  expect(text()).not.toContain(isAsked);
  expect(keptRequest(orderId)?.item.productId).toBe(tent);

  // Another request is on the screen, which leaves the first one as it is.
  await reachSummary('hiking-set');
  await see('Hiking set');
  await expect.poll(() => interruptedRequest.value?.item.productId).toBe('hiking-set');
  await press('Close');
  await see('Tabs');
  expect(interruptedRequest.value).toBeNull();
  // Giving up the second request must not touch the first, which is kept under its own order id.
  expect(keptRequest(orderId)?.item.productId).toBe(tent);

  // Once it is over, no other request brings it back.
  for (const given of [tent, 'hiking-set']) {
    await reachSummary(given);
    await see('Order Summary');
    await press('Close');
    await see('Tabs');
    // The first round ends the tent's own request at its cross; the second shows that a request
    // for another item doesn't revive it.
    expect([interruptedRequest.value, keptRequest(orderId)]).toEqual([null, null]);
  }
});

test('a request also waits when a link leads from its summary to the tabs, or away from its question', async () => {
  popToFirstRoute();
  await see('Tabs');
  void offerInterruptedRequest();
  await see(isAsked);
  // The question is left without an answer, which must not count as a no.
  popToFirstRoute();
  void pushPage('FaqPage');
  await see('FAQs');
  goBack();
  await see(isAsked);
});

/**
 * Plays a new start of the app with a request left over from the last one, up to the question
 * whether to go on.
 */
async function startAppAgain(meanwhile = () => {}): Promise<void> {
  // Taken before the app is opened anew, and handed back below as the request that was left.
  const left = interruptedRequest.value as RentalRequest;
  await app.open('noura', 'MainShell');
  // Runs between the opening and the offer, so a failure set here meets the calls of the resumed
  // request.
  meanwhile();
  keepRequest(left);
  void offerInterruptedRequest();
  await see(isAsked);
}

test('a request that the phone has interrupted goes on, at the price of today', async () => {
  app.backend.store.update(products, tent, { pricePerDay: 100 });
  await startAppAgain();
  await press('YES');
  await see('Order Summary');
  // 2 tents for 5 days at the new price of 100 SAR.
  expect(inOneLine(await see('1,000 SAR'))).toContain('Total 1,000 SAR');
});

test('an interrupted request goes on, also when the back end has cleared its draft away', async () => {
  app.backend.store.remove(orders, `status = 'draft'`);
  // The kept request now names an order that is gone, and the failing call can't tell the app so.
  // Going on to payment has to work all the same.
  await startAppAgain(() => app.failNext('GetOrderDetails', { status: 503 }));
  await pressAll('YES', 'CHOOSE PAYMENT METHOD', 'RESERVE');
  await see('Your request has been sent');
  expect(interruptedRequest.value).toBeNull();
});

test('a request that another phone sends while it is resumed is over once its renter has read that', async () => {
  const { orderId } = interruptedRequest.value as RentalRequest;
  await startAppAgain(() => app.failNext('GetOrderDetails', { status: 503 }));
  // Changed in the store directly, as if the other phone had sent it; this app isn't told.
  app.backend.store.update(orders, orderId, { status: 'pendingapproval' });
  await pressAll('YES', 'VIEW REQUEST');
  await see('Pending approval');
  // Reading the sent request ends the kept one, so it can't be offered again.
  expect(keptRequest(orderId)).toBeNull();
});

test('a request that was sent anew isn’t asked about, though the back end had cleared its first draft away', async () => {
  popToFirstRoute();
  // The new request can't continue the first draft and gets another order, so sending it has to
  // end what was kept of the first as well.
  app.backend.store.remove(orders, `status = 'draft'`);
  await reachSummary();
  await pressAll(toPayment, 'RESERVE', 'GO TO HOME PAGE');
  await see('Tabs');
  expect(interruptedRequest.value).toBeNull();
});

test('a request that was turned down on a bad line can be begun anew, and given up like any other', async () => {
  popToFirstRoute();
  // The line fails just when the renter says no. The refusal must not get in the way of the next
  // request for the same item.
  app.failNext('GetOrderDetails', { status: 503 });
  void offerInterruptedRequest();
  await see(isAsked);
  await press('NO');
  await reachSummary();
  await see('850 SAR');
  await press('Close');
  await see('Tabs');
  expect(interruptedRequest.value).toBeNull();
});

test('a change that gets another draft leaves nothing of the earlier one', async () => {
  const { orderId } = interruptedRequest.value as RentalRequest;
  app.backend.store.remove(orders, `status = 'draft'`);
  await pressAll('Edit: Rental Days', dayIn(18), 'UPDATE REQUEST');
  await see('170 SAR');
  // The change was saved as another order, so nothing may be found under the first id.
  expect(keptRequest(orderId)).toBeNull();
});

test.each([
  ['is offered again where a push has led away from it', () => void pushPage('FaqPage'), true],
  ['waits for the next start after a step back', goBack, false],
])('a request that gets another draft behind its renter’s back %s', async (_what, leave, isOffered) => {
  app.backend.store.remove(orders, `status = 'draft'`);
  // The delay leaves time to go away from the summary before the new draft is answered.
  await startAppAgain(() => app.failNext('RequestOrder', { delay: 100 }));
  await press('YES');
  await see('Order Summary');
  leave();
  // Waits until the back end has made the new draft, which happens after the renter has left.
  await expect.poll(() => app.backend.store.count(orders, `where status = 'draft'`)).toBe(1);
  popToFirstRoute();
  // Being led away by a push keeps the request on offer, while a step back takes it off until the
  // next start.
  expect(interruptedRequest.value !== null).toBe(isOffered);
});

test('an interrupted request whose days are over and whose draft is gone is sent once', async () => {
  // Both days must be over when the test runs, or the request would go on without asking for new
  // ones.
  const [fromDate, toDate] = ['2026-01-01', '2026-01-02'];
  const left = {
    ...(interruptedRequest.value as RentalRequest),
    period: { rentForDays: true, fromDate, toDate } as const,
  };
  app.backend.store.remove(orders, `status = 'draft'`);
  keepRequest(left);
  await startAppAgain();
  await press('YES');
  // The resumed request leads to the question for the days, not to the summary.
  await see('CHOOSE DELIVERY METHOD');
  goBack();
  await see('Tabs');
  // Not before the next start.
  expect(interruptedRequest.value).toBeNull();
  // The same old copy is kept again, as a second start would find it.
  keepRequest(left);
  await startAppAgain();
  await pressAll('YES', dayIn(10), dayIn(11), 'CHOOSE DELIVERY METHOD', 'I will pick up the item');
  await press('PROCEED TO ORDER SUMMARY');
  await pressAll(toPayment, 'RESERVE');
  await see('Your request has been sent');
  // The request was sent under a new order, yet nothing may remain under the id of the old copy
  // either.
  expect([interruptedRequest.value, keptRequest(left.orderId)]).toEqual([null, null]);
});

test('an interrupted request whose days are taken by now goes on with other days', async () => {
  // Day 12 lies in the middle of the requested days 10 to 14, so one frozen day is enough to
  // refuse them all.
  const day = writePlainDate(addDays(marketTime().today, 12));
  app.backend.store.update(products, tent, { frozenPeriods: [{ fromDate: day, toDate: day }] });
  await startAppAgain();
  await press('YES');
  await see('The item is already booked for this time.');
  // The first press leaves the failure for the question, the second saves the new day.
  await pressAll('UPDATE REQUEST', dayIn(18), 'UPDATE REQUEST');
  expect(inOneLine(await see('170 SAR'))).toContain(`FROM ${dayIn(18)} TO ${dayIn(18)} 1 Day`);
});

test('whoever changes what they have sent on another phone is led to what the lender has', async () => {
  await pressAll('Edit: Rental Days', dayIn(18));
  const { store } = app.backend;
  const draft = store.first(orders, `status = 'draft'`);
  // The draft is sent behind the app's back while the renter is still choosing another day.
  store.update(orders, draft?.id ?? '', { status: 'pendingapproval' });
  await press('UPDATE REQUEST');
  await see('It has reached the lender.');
  await press('VIEW REQUEST');
  // The lender has the days that were sent, 10 to 14; the change to day 18 didn't reach the order.
  expect(inOneLine(await see('Pending approval'))).toContain(`FROM ${dayIn(10)} TO ${dayIn(14)}`);
  expect(interruptedRequest.value).toBeNull();
});
