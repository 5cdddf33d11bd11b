/*
 * Drives the payment pages through the whole app, with a local back end behind it. Tests open a
 * page as a member, press things by their words, and then read the screen or the back end's
 * tables. Between two presses they may change a row, as another phone, the lender or the operator
 * would, or line up failures, which must be queued before the press that meets them. Much of it
 * turns on two promises: a renter pays what they have seen, and a request whose answer got lost
 * isn't sent twice.
 */
import { expect, onTestFinished, test } from 'vitest';

import { appForTests, buttons, dayIn, inOneLine, press, pressAll, see, text, type } from '#app/testing.tsx';
import { appValues } from '#core/app_values.ts';
import { goBack, popToFirstRoute, pushPage } from '#core/navigation/navigation.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { interruptedRequest } from '#orders/request/interrupted_request.ts';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { offerInterruptedRequest } from '#orders/request/resume_request.ts';
import { keptPrivately } from '#platform/testing.ts';

import { setMarkupRate } from '../../local_backend/orders/testing.ts';
import { members, orders, paymentCards, products } from '../../local_backend/tables.ts';

/**
 * Shared by the tests below, which also reach the back end's store through it.
 */
const app = appForTests();

/** Faisal has asked for it, and got no answer in time. */
const camcorder = 'camcorder-for-long-events';
const expired = { orderId: `order-expired-${camcorder}-faisal` };
/**
 * Reads the row at the moment of the call, so it has to be called again after a press to see what
 * that changed.
 */
const findOrder = ({ orderId }: { orderId: string }) => app.backend.store.find(orders, orderId);

/**
 * Waits for the last digits of Faisal's card, not merely for the page: once they show, a card has
 * been chosen and the request can be sent.
 */
async function payForExpired(): Promise<string> {
  await app.open('faisal', 'PaymentScreen', expired);
  return inOneLine(await see('6035'));
}

/** Noura has answered all questions for a hiking set. */
async function payForNew(...delivery: string[]): Promise<{ orderId: string }> {
  // Begins at the main page, so that going back or closing has somewhere to lead.
  await app.open('noura', 'MainShell');
  return askForHikingSet(...delivery);
}

async function askForHikingSet(...delivery: string[]): Promise<{ orderId: string }> {
  // Not awaited, because the flow goes on while the presses below lead through it.
  void startRentalRequest('hiking-set');
  await pressAll('CHOOSE RENTAL DATES', dayIn(10), 'CHOOSE DELIVERY METHOD', ...delivery);
  await pressAll('PROCEED TO ORDER SUMMARY', 'CHOOSE PAYMENT METHOD');
  await see('How would you like to pay?');
  // The id is taken from the table, as the steps above don't yield it.
  const draft = app.backend.store.first(orders, `renterId = 'member-noura' and status = 'draft'`);
  return { orderId: draft?.id ?? '' };
}

/**
 * Serves both as the option to press and as the words that an order's page shows afterwards.
 */
const fetched = 'I will pick up the item';
const isSent = 'Your request has been sent';

test('a request that has expired is sent once more, and paid with another card', async () => {
  const page = await payForExpired();
  // Both ends count, so day 5 to day 6 makes two days. At 110 a day that is 220; the deposit of
  // 300 is shown apart and isn't part of the total.
  expect(page).toContain(`Camcorder Rental Days FROM ${dayIn(5)} TO ${dayIn(6)} 2 Days`);
  expect(page).toContain('Security Deposit Amount 300 SAR');
  expect(page).toContain('2 selected days Total 220 SAR');
  await pressAll('Bank Card', '8210', 'RESERVE');
  await see(isSent);
  expect(findOrder(expired)).toMatchObject({ status: 'pendingapproval', cardId: 'card-8210' });
});

test('a request that was closed after it had expired isn’t told as sent', async () => {
  const orderId = 'order-expired-camcorder-for-long-events-faisal';
  await app.open('faisal', 'PaymentScreen', { orderId });
  await see('6035');
  // The row changes behind the open page, so the renter still taps on a request that looks merely
  // expired.
  app.backend.store.update(orders, orderId, { status: 'void' });
  await press('RESERVE');
  await see('This request has ended. Please ask again.');
});

test('analytics learns what was reserved, from whom, and for how much', async () => {
  await payForExpired();
  await press('RESERVE');
  // The sender doesn't wait for the event, so it is polled for; the newest one is taken, in case
  // there were others before. The prices follow from two days at 110.
  await expect
    .poll(() => app.backend.analytics.events('Reserve Button Clicked').at(-1)?.['properties'])
    .toMatchObject({
      user_id: 'Borrower: member-faisal - Lender: member-noura',
      product_name: 'Camcorder',
      dailyrent_price: 110,
      selling_price: 220,
      purchase_amount: 220,
      coupon_code_applied: false,
    });
});

test('a renter pays with their wallet after all, and is charged for this alone', async () => {
  await payForExpired();
  // A card is already chosen when the page opens. Tapping the wallet puts that choice on hold,
  // which is why cancelling leaves nothing to send.
  await press('Google Pay');
  expect(inOneLine(await see('This browser plays the wallet.'))).toContain('Camcorder220 SAR Zumbal220 SAR');
  await press('Cancel');
  // Whoever has left the wallet hasn't said that their card may be charged.
  expect(await see('How would you like to pay?')).toContain('✗\nRESERVE');
  await pressAll('Google Pay', 'Pay with a card that is declined');
  await see('was declined. Please choose another way to pay.');
  await pressAll('CLOSE', 'Google Pay');
  await see('This browser plays the wallet.');
  await pressAll('Pay', 'RESERVE');
  await see(isSent);
  // The order points to a card of its own, saved from the wallet, and the type tells it from a
  // card that was typed in.
  const paidWith = app.backend.store.find(paymentCards, findOrder(expired)?.cardId);
  expect(paidWith).toMatchObject({ cardTypeId: 'type-google' });
  // Nor does that yes count once more, when the lender hasn't answered.
  app.backend.store.update(orders, expired.orderId, { status: 'expired' });
  await app.open('faisal', 'PaymentScreen', expired);
  await see('✓\nBank Card');
});

test('a yes in the wallet to one day isn’t one to eleven, nor lets another card pay for them', async () => {
  const order = await payForNew(fetched);
  await press('Google Pay');
  await see('Zumbal45 SAR');
  await press('Pay');
  expect(await see('✓ [Google Pay]')).toContain('Tap “Reserve” to send your request.');
  goBack();
  // Day 10 to day 20 is eleven days, as both ends count. The total goes from 45 to 430, so the
  // amount agreed to in the wallet no longer fits.
  await pressAll('Edit: Rental Days', dayIn(10), dayIn(20), 'UPDATE REQUEST', 'CHOOSE PAYMENT METHOD');
  expect(inOneLine(await see('11 selected days'))).toMatch(/✗ RESERVE/);
  // Nor has a saved card been ticked in its place: the renter has to choose again.
  expect(text()).not.toContain('✓');
  await press('Google Pay');
  await see('Zumbal430 SAR');
  await pressAll('Pay', 'RESERVE');
  await see(isSent);
  const paidWith = app.backend.store.find(paymentCards, findOrder(order)?.cardId);
  expect(paidWith).toMatchObject({ cardTypeId: 'type-google' });
});

test('a yes in the wallet to a request that was given up doesn’t pay for the next one', async () => {
  const order = await payForNew(fetched);
  await press('Google Pay');
  await see('Zumbal45 SAR');
  await press('Pay');
  await see('Tap “Reserve”');
  goBack();
  await see('Order Summary');
  // Closing gives the request up, whereas going back to the summary a moment ago did not.
  await press('Close');
  await see('Tabs');
  // The second request gets the same order id as the first, so the id alone can't tell whether the
  // yes in the wallet still counts.
  expect(await askForHikingSet(fetched)).toEqual(order);
  const page = await see('✓\nBank Card');
  expect(page).not.toContain('Tap “Reserve”');
});

test('whoever wants to pay in cash still does after another look at the summary', async () => {
  const order = await payForNew('Delivery by Zumbal', 'Primary Address');
  await press('Cash On Delivery');
  // Here, too, the phone may end the app.
  expect(interruptedRequest.value).toMatchObject(order);
  goBack();
  // A failed load puts the choice on hold. Leaving and opening the page once more shows that cash
  // was held back, not forgotten.
  app.failNext('GetPaymentCardsList', { status: 503 });
  await pressAll('CHOOSE PAYMENT METHOD', 'CLOSE');
  goBack();
  await press('CHOOSE PAYMENT METHOD');
  expect(await see('Cash')).toContain('✓\nCash On Delivery');
  await press('RESERVE');
  await see(isSent);
  expect(findOrder(order)).toMatchObject({ status: 'pendingapproval', paymentId: 'payment-cash' });

  // So does whoever asks again.
  app.backend.store.update(orders, order.orderId, { status: 'expired' });
  await app.open('noura', 'PaymentScreen', order);
  await see('✓\nCash On Delivery');
  // Also with a request that was to be paid otherwise, after a step back.
  app.backend.store.update(orders, order.orderId, { paymentId: 'payment-online' });
  await app.open('noura', 'PaymentScreen', order);
  await press('Cash On Delivery');
  goBack();
  await see('Tabs');
  // Nothing was sent after the row was set to online payment, so the tick comes from the choice
  // that the app has kept.
  void pushPage('PaymentScreen', order);
  await see('✓\nCash On Delivery');
});

test('a choice of cash outlasts the draft that it was made for', async () => {
  await payForNew('Delivery by Zumbal', 'Primary Address');
  await press('Cash On Delivery');
  popToFirstRoute();
  // With the draft gone, the choice of cash can survive only in what the app remembers of the
  // interrupted request.
  app.backend.store.remove(orders, `status = 'draft'`);
  void offerInterruptedRequest();
  // It has the next one already when a push leads away.
  app.failNext('RequestOrder', { delay: 100 });
  await press('YES');
  await see('Order Summary');
  void pushPage('FaqPage');
  // The delayed answer may arrive after the help page has opened. Going on before the new draft
  // exists would test something else.
  await expect.poll(() => app.backend.store.count(orders, `where status = 'draft'`)).toBe(1);
  popToFirstRoute();
  // Cash isn't pressed again here, so finding it on the sent order shows that the choice was
  // carried over to the new draft.
  await pressAll('YES', 'CHOOSE PAYMENT METHOD', 'RESERVE');
  await see(isSent);
  const sent = app.backend.store.first(orders, `renterId = 'member-noura' and productId = 'hiking-set'`);
  expect(sent).toMatchObject({ status: 'pendingapproval', paymentId: 'payment-cash' });
});

test('the cross gives up a new request, and leads back from any other payment', async () => {
  await payForNew(fetched);
  await app.pressInVain('SaveOrderPayment', 'RESERVE');
  await press('Close');
  await see('Tabs');
  // What was closed on purpose must not be offered again later.
  expect(interruptedRequest.value).toBeNull();
  // The second half takes a request that had expired, reached from a notification: here the cross
  // leads back to that list, not home.
  await app.open('faisal', 'NotificationsPage');
  await press('ASK AGAIN');
  await see('6035');
  await reserveWithoutAnswer({ status: 503 });
  await press('Close');
  await see('My Notifications');
  // Its own page tells what became of it.
  expect([...keptPrivately.keys()]).toEqual([]);
});

test('whoever fetches what was to be paid in cash at the door pays with a card, and less', async () => {
  const projector = { orderId: 'order-scheduledforrent-home-projector-faisal' };
  // Puts the order back to waiting for the lender, the state in which it is edited here.
  app.backend.store.update(orders, projector.orderId, { status: 'pendingapproval' });
  await app.open('faisal', 'OrderDetailsScreen', projector);
  await pressAll('Edit: Delivery Method', fetched, 'YES');
  // One day now costs 55, and the card's digits show that the payment page has moved from cash to
  // a card.
  expect(inOneLine(await see('6035'))).toContain('1 selected day Total 55 SAR');
  await press('RESERVE');
  expect(inOneLine(await see('Online Payment'))).toContain(`${fetched} Payment Method`);
  // A request without a delivery method is one that the renter fetches.
  expect(findOrder(projector)).toMatchObject({ deliveryMethodId: null, cardId: 'card-6035' });
});

test('a changed request costs what its question names, and nobody pays a new deposit in cash', async () => {
  const projector = { orderId: 'order-scheduledforrent-home-projector-faisal' };
  const { store } = app.backend;
  store.update(orders, projector.orderId, { status: 'pendingapproval' });
  // The deposit is raised before the edit, so the question must name it although the order was
  // first made without that amount.
  store.update(products, 'home-projector', { securityDeposit: 300 });
  await app.open('faisal', 'OrderDetailsScreen', projector);
  await pressAll('Edit: Rental Days', dayIn(20), dayIn(21), 'UPDATE REQUEST');
  const question = 'Are you sure you want to edit the request?';
  // Two days at 55 and a part of 45 that stays the same make 155. The deposit is named beside the
  // total, not added to it.
  expect(inOneLine(await see(question))).toContain(
    `${question} Total 155 SAR Security Deposit Amount 300 SAR`,
  );
  // While the renter thinks about it.
  store.update(products, 'home-projector', { pricePerDay: 60 });
  // The check before sending can't reach the item, so the app must neither go on nor claim a
  // change. After the retry it finds the new price: 2 × 60 + 45 = 165.
  app.failNext('GetProduct', { status: 503 });
  await press('YES');
  await see('We can’t tell whether this request is still as you saw it.');
  await press('RETRY');
  await see('This request has changed in the meantime.');
  await pressAll('CLOSE', 'UPDATE REQUEST');
  expect(inOneLine(await see(question))).toContain('Total 165 SAR');
  // The rate is shared by the back end and the app, so both are put back, also when the test fails
  // halfway.
  onTestFinished(() => {
    setMarkupRate('0');
    appValues.configuredMarkupRate = '0';
  });
  const raiseForFaisal = (customLenderMarkup: string) =>
    store.update(members, 'member-faisal', { customLenderMarkup });
  /** The app knows the new rate already, but not the renter. */
  const raiseInSilence = async (rate: string) => {
    raiseForFaisal(rate);
    await userInfoController.add({ type: 'UserInfoRequested' });
  };
  /** The item doesn't tell what renters pay, and comes before the new rate. */
  const raiseOfSilentItem = () => {
    setMarkupRate('50');
    app.failNext('GetProduct', { without: 'markedUpPerDay' });
    app.failNext('GetAllConfigurations', { delay: 500 });
  };
  // The app has been open since before the operator took more, from everybody or from this renter.
  const raises = [
    [raiseOfSilentItem, 225],
    [() => raiseForFaisal('60'), 237],
    [() => raiseInSilence('65'), 243],
  ] as const;
  for (const [raise, total] of raises) {
    await raise();
    await press('YES');
    await see('This request has changed in the meantime.');
    // Leaves the question open with the new total, which is where the next round presses YES.
    await pressAll('CLOSE', 'UPDATE REQUEST');
    expect(inOneLine(await see(question))).toContain(`Total ${total} SAR`);
  }
  await press('YES');
  expect(inOneLine(await see('6035'))).toContain('Cash on delivery is not available.');
  expect(text()).toContain('243');
  // Raised once more, now with the payment page open. At 70 percent the total is 204 + 45 = 249,
  // so a tap on what shows 243 must not go through.
  await raiseInSilence('70');
  await press('RESERVE');
  await see('This request has changed in the meantime.');
  await pressAll('CLOSE', 'UPDATE REQUEST', 'YES', 'Google Pay');
  await see('Zumbal249 SAR');
  await pressAll('Pay', 'RESERVE');
  expect(inOneLine(await see('Online Payment'))).toContain('Total 249 SAR');
  // What they have said yes to in the wallet is sent, and doesn't count once more.
  store.update(orders, projector.orderId, { status: 'expired' });
  void pushPage('PaymentScreen', projector);
  await see('✓\nBank Card');
});

test('a request whose answer got lost is sent once, whatever the renter taps', async () => {
  const order = await payForNew(fetched);
  const { store } = app.backend;
  // Failures for the same call are used up in order. The tiny delay lets the first look at the
  // order succeed, the save then arrives but its answer is lost, and the second look fails, so the
  // app can't tell what happened.
  app.failNext('GetOrderDetails', { delay: 1 });
  app.failNext('SaveOrderPayment', { lost: true });
  app.failNext('GetOrderDetails', { status: 503 });
  await press('RESERVE');
  expect(await see('No answer yet')).toContain('Please check your internet connection');
  // Lies in wait for a second save. The retry must find the request already sent by looking at the
  // order, without saving it again.
  app.failNext('SaveOrderPayment', { refusal: 'Sent twice' });
  await press('RETRY');
  await see(isSent);
  // Nobody has met the refusal.
  expect(app.backend.standIns.takeFailure('api/Order/SaveOrderPayment')).toBeDefined();
  const sent = store.count(orders, `where renterId = 'member-noura' and productId = 'hiking-set'`);
  expect([sent, findOrder(order)?.status]).toEqual([1, 'pendingapproval']);
});

/** The lender may have it or not. */
async function reserveWithoutAnswer(how: { lost: true } | { status: 503 }): Promise<void> {
  // The first look succeeds, so that the request gets as far as being saved; the failing second
  // look then leaves it unclear whether it was.
  app.failNext('GetOrderDetails', { delay: 1 });
  app.failNext('SaveOrderPayment', how);
  app.failNext('GetOrderDetails', { status: 503 });
  await press('RESERVE');
  await see('No answer yet');
  // Closes the message without looking again, so the payment page stays open with the outcome
  // unknown.
  goBack();
}

/** The phone has ended the app. */
async function startAgain(): Promise<void> {
  for (const who of [null, 'noura']) await app.open(who, 'MainShell');
  // Comes last, when Noura is back in the app, and picks up what was kept for her.
  await restoreUnsent();
}

/**
 * With "lost" the back end takes the request and its answer goes astray; with 503 it takes
 * nothing. The renter sees the same in both cases.
 */
async function leaveWithoutAnswer(how: { lost: true } | { status: 503 }): Promise<void> {
  await payForNew(fetched);
  await reserveWithoutAnswer(how);
  await press('Close');
  await see('Tabs');
}

test.each([
  ['has been sent', { lost: true }, 'has reached the lender.', 'CLOSE'],
  ['hasn’t been sent', { status: 503 }, "hasn't been sent yet.", 'YES'],
  ['hasn’t been sent, and gives it up', { status: 503 }, "hasn't been sent yet.", 'NO'],
] as const)(
  'whoever leaves a request without an answer hears that it %s',
  async (_what, how, words, answer) => {
    // Closing doesn't give the request up here, as it would with one that was surely never sent:
    // its fate has to be told first.
    await leaveWithoutAnswer(how);
    void offerInterruptedRequest();
    await see(words);
    await press(answer);
    // Now they know what they give up.
    if (answer === 'YES') await press('Close');
    await see('Tabs');
    // Whichever way it ended, nothing may be left on the phone that would bring the question up
    // again.
    expect([...keptPrivately.keys()]).toEqual([]);
  },
);

test.each(['Back', 'Close'])('so does who was going on with it, and leaves by "%s"', async (way) => {
  await payForNew(fetched);
  // Leaves without the cross, so the request counts as interrupted and can be offered again.
  popToFirstRoute();
  void offerInterruptedRequest();
  await pressAll('YES', 'CHOOSE PAYMENT METHOD');
  await reserveWithoutAnswer({ lost: true });
  await press('Back');
  await see('Order Summary');
  // The summary must not treat this as giving up an unsent draft, since the lender has the request
  // by now.
  await press(way);
  await see('has reached the lender.');
});

/** As long as nobody can tell whether a request has been sent, its renter hears neither. */
async function hearNothing(): Promise<void> {
  app.failNext('GetOrderDetails', { status: 503 });
  // Awaited, unlike elsewhere, because it is expected to end without asking. The exact text below
  // shows that nothing lies over the main page.
  await offerInterruptedRequest();
  expect(text()).toBe('Tabs');
}

test('a request that ends with the app, before anybody has answered, may have been sent', async () => {
  await payForNew(fetched);
  app.failNext('SaveOrderPayment', { silent: true });
  await press('RESERVE');
  // An empty queue means that the save has gone out and met its silence. Ending the app earlier
  // would leave a request that was never on its way.
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  await startAgain();
  await hearNothing();
});

test('who gives up a request that arrives while they are asked hears that it has', async () => {
  const { orderId } = await payForNew(fetched);
  app.failNext('SaveOrderPayment', { silent: true });
  await press('RESERVE');
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  await startAgain();
  void offerInterruptedRequest();
  await see("hasn't been sent yet.");
  // Arrives after the question was put, so the answer NO rests on something that is no longer
  // true.
  app.backend.store.update(orders, orderId, { status: 'pendingapproval' });
  // Slows the check that follows the NO, so that another page is open by the time its result is
  // known.
  app.failNext('GetOrderDetails', { delay: 100 });
  await press('NO');
  void pushPage('ContactUsPage');
  await see('Contact');
  // The request is still remembered although the renter gave it up, and the news waits until they
  // are back from the other page.
  await expect.poll(() => interruptedRequest.value?.orderId).toBe(orderId);
  goBack();
  await see('has reached the lender.');
});

test('whoever has had no answer hears that their request was sent as soon as anybody can tell', async () => {
  await leaveWithoutAnswer({ lost: true });
  // Asked before and after a restart, as not knowing must neither be told as an outcome nor wipe
  // out what is remembered.
  await hearNothing();
  await startAgain();
  await hearNothing();
  // Nor does a request for the same item on another day take its place.
  void startRentalRequest('hiking-set');
  // Goes only as far as the summary, enough for a new draft that could displace the earlier
  // request in memory.
  await pressAll('CHOOSE RENTAL DATES', dayIn(20), 'CHOOSE DELIVERY METHOD', fetched);
  await press('PROCEED TO ORDER SUMMARY');
  await see('Order Summary');
  popToFirstRoute();
  void offerInterruptedRequest();
  await see('has reached the lender.');
});

test('a request that the lender has rejected before its renter had an answer leads to its order', async () => {
  const order = await payForNew('Delivery by Zumbal', 'Primary Address');
  await press('Cash On Delivery');
  app.failNext('GetOrderDetails', { delay: 1 });
  app.failNext('SaveOrderPayment', { lost: true });
  app.failNext('GetOrderDetails', { status: 503 });
  await press('RESERVE');
  await see('No answer yet');
  // By the retry the order is neither a draft nor waiting, so telling that it has just been sent
  // would be wrong.
  app.backend.store.update(orders, order.orderId, { status: 'rejected' });
  await pressAll('RETRY', 'VIEW REQUEST');
  await see('Rejected');
  expect([...keptPrivately.keys()]).toEqual([]);
});

test('whoever begins a request anew of which nobody knew whether it was sent can give it up', async () => {
  await leaveWithoutAnswer({ status: 503 });
  // The 503 meant that nothing had been saved, so the request can start over and is given up like
  // an ordinary draft.
  await askForHikingSet(fetched);
  await press('Close');
  await see('Tabs');
  expect(interruptedRequest.value).toBeNull();
});

test('whoever asks anew for what was never sent isn’t offered the earlier request once they have paid', async () => {
  await leaveWithoutAnswer({ status: 503 });
  // Without the old draft the new request can't simply continue it, so what is remembered of the
  // earlier one has to be cleared separately.
  app.backend.store.remove(orders, `status = 'draft'`);
  await askForHikingSet(fetched);
  await pressAll('RESERVE', 'GO TO HOME PAGE');
  // Polled, as the clearing may finish a little after the tap.
  await expect.poll(() => [...keptPrivately.keys()]).toEqual([]);
});

test('a request whose draft the back end has cleared away before it is paid is saved once more', async () => {
  await payForNew(fetched);
  app.backend.store.remove(orders, `status = 'draft'`);
  // The first tap finds the draft gone and leads back to the summary. From there a draft is saved
  // again, which the second tap can send.
  await pressAll('RESERVE', 'CLOSE', 'CHOOSE PAYMENT METHOD', 'RESERVE');
  await see(isSent);
});

test('a renter reads a new price before they pay it', async () => {
  await payForNew(fetched);
  // The item changes but the order's own row doesn't, so comparing the order with what was seen
  // finds no difference. The new price comes to light when the payment is saved.
  app.backend.store.update(products, 'hiking-set', { pricePerDay: 60, quantity: 2 });
  await press('RESERVE');
  await see('The total is now 60 SAR. It was 45 SAR.');
  await press('CLOSE');
  await see('Order Summary');
  expect(inOneLine(await see('60 SAR'))).toContain('Total 60 SAR');
  // The lender has fewer of them, too.
  await press('Edit: Quantity');
  await see('2 items available.');
});

test('a new price is read before it is paid, also when the first word of it got lost', async () => {
  const order = await payForNew(fetched);
  app.backend.store.update(products, 'hiking-set', { pricePerDay: 60 });
  // What gets lost here is the refusal that names the new price. The retry notices the change by
  // comparing the order instead, and the order is still a draft at the end.
  app.failNext('SaveOrderPayment', { lost: true });
  await pressAll('RESERVE', 'RETRY');
  await see('This request has changed in the meantime.');
  await press('CLOSE');
  expect(inOneLine(await see('60 SAR'))).toContain('Total 60 SAR');
  expect(findOrder(order)?.status).toBe('draft');
});

test('whoever asks again with a code that no longer counts reads what it costs without it', async () => {
  const { store } = app.backend;
  const { fees } = findOrder(expired) ?? {};
  // 15 percent of 220 is 33, which gives the 187 that the renter sees first. Once the code no
  // longer counts, the full 220 is due, and has to be read before it is paid.
  const discounts = { code: 'SUMMER15', percent: 15, rental: 33, delivery: 0 };
  if (fees) store.update(orders, expired.orderId, { fees: { ...fees, discounts } });
  await app.open('faisal', 'PaymentScreen', expired);
  expect(inOneLine(await see('6035'))).toContain('Total 187 SAR');
  await press('RESERVE');
  await see('The total is now 220 SAR. It was 187 SAR.');
  await press('CLOSE');
  expect(inOneLine(await see('220'))).toContain('Total 220 SAR');
});

test('what has expired and costs more, or is taken by now, can still be asked for', async () => {
  await payForExpired();
  const { store } = app.backend;
  // Two days at 200 make 400. The deposit is changed afterwards on its own, to show that it is
  // told of separately and that a second change is caught as well.
  store.update(products, camcorder, { pricePerDay: 200 });
  await press('RESERVE');
  await see('The total is now 400 SAR. It was 220 SAR.');
  await press('CLOSE');
  expect(inOneLine(await see('400'))).toContain('Total 400 SAR');
  store.update(products, camcorder, { securityDeposit: 350 });
  await press('RESERVE');
  await see('The security deposit is now 350 SAR. It was 300 SAR.');
  await press('CLOSE');
  expect(inOneLine(await see('350'))).toContain('Security Deposit Amount 350 SAR');

  const { fromDate = '', toDate = '' } = findOrder(expired) ?? {};
  // Blocks exactly the days of the order, so sending it again can't succeed without another date.
  store.update(products, camcorder, { frozenPeriods: [{ fromDate, toDate }] });
  await press('RESERVE');
  expect(await see('The item is already booked for this time.')).toContain('Please review it again');
  await pressAll('YES', dayIn(15), 'UPDATE REQUEST', 'YES');
  expect(inOneLine(await see('Pending approval'))).toContain(`FROM ${dayIn(15)} TO ${dayIn(15)} 1 Day`);
  // The edit leads straight to the order: the card chosen before is used without another visit to
  // the payment page.
  expect(findOrder(expired)).toMatchObject({ status: 'pendingapproval', cardId: 'card-6035' });
  // Nothing is left to pay.
  goBack();
  await see('Tabs');
});

test('whoever asks again on the same day, but has it brought, agrees once and to what it costs', async () => {
  const { store } = app.backend;
  const { fromDate = '' } = findOrder(expired) ?? {};
  const [morning, evening] = [['09:00', '12:00'] as const, ['18:00', '23:00'] as const].map(
    ([fromHour, toHour]) => [{ fromHour, toHour }],
  );
  // Nobody can bring it back before they have it, so they are asked for the times, too.
  const times = { hasFlexibleTimes: false, receiveTimes: evening, returnTimes: morning };
  // Ending on the day it begins makes a single day, on which the morning return would come before
  // the evening handover.
  store.update(orders, expired.orderId, { toDate: fromDate, ...times });
  await payForExpired();
  // Fetching is switched off at the item, so the renter has to change the delivery as well.
  store.update(products, camcorder, { pricePerDay: 200, borrowerPickup: false });
  await press('RESERVE');
  await see('This item can only be delivered.');
  await pressAll('YES', 'CHOOSE DELIVERY METHOD', 'Delivery by the lender', 'Primary Address');
  await see('Preferred time to return the item');
  // The same words stand once under receiving and once under returning; the second is the return.
  await press('After 6 PM', { which: 2 });
  await press('UPDATE REQUEST');
  // One day at 200 and 20 on top. It only happens to equal the two days at 110 from before.
  expect(inOneLine(await see('Are you sure you want to edit the request?'))).toContain('Total 220 SAR');
  await press('YES');
  expect(inOneLine(await see('Pending approval'))).toContain('Total 220 SAR');
});

test('nobody pays for what they have changed on another phone, before they see it', async () => {
  const { orderId } = await payForNew(fetched);
  const { store } = app.backend;
  // The draft now differs from the page, yet has the same status. That reads as a change to look
  // at, not as a request that has been sent.
  store.update(orders, orderId, { quantity: 2 });
  await press('RESERVE');
  await see('This request has changed in the meantime.');
  await press('CLOSE');
  await see('Order Summary');
  // What they see there is what they ask for.
  await expect.poll(() => findOrder({ orderId })?.quantity).toBe(1);
  await press('CHOOSE PAYMENT METHOD');
  await see('How would you like to pay?');
  // Here the status differs as well, so the renter is led to the request as it was sent, with its
  // quantity of 3.
  store.update(orders, orderId, { status: 'pendingapproval', quantity: 3 });
  await pressAll('RESERVE', 'VIEW REQUEST');
  expect(inOneLine(await see('CANCEL REQUEST'))).toContain('Quantity 3');
});

test('two more days are paid for, and the lender is asked for them', async () => {
  const lights = { orderId: 'order-onrent-pair-of-studio-lights-faisal' };
  await app.open('faisal', 'OrderDetailsScreen', lights);
  await pressAll('EXTEND DATES', dayIn(5), dayIn(6), 'DONE');
  const page = inOneLine(await see('6035'));
  expect(page).toContain('Cash on delivery is not available.');
  expect(page).toContain('2 selected days Total 280 SAR');
  await press('Google Pay');
  await see('Zumbal280 SAR');
  // Leaving the wallet took back the card chosen on opening, so it has to be picked again before
  // anything can be sent.
  await pressAll('Cancel', 'Bank Card', '6035', 'RESERVE');
  await see(isSent);
  // Looks at the same order as its lender, who must find the extension with its fee.
  await app.open('noura', 'OrderDetailsScreen', lights);
  expect(inOneLine()).toContain(`Extension Request UNTIL ${dayIn(6)} FEES 280 SAR 2 Days`);
});

test('a renter reads why their request can’t be sent, and pays with what is still good', async () => {
  await payForExpired();
  // Expires while the page is open, so the chosen card still looks good there until it is sent.
  app.backend.store.update(paymentCards, 'card-6035', { expiryDate: '01/20' });
  await press('RESERVE');
  await see('This card has expired. Please choose another one.');
  await pressAll('CLOSE', 'Bank Card');
  await see('Expired 01/20');
  // Both cards are listed, but the expired one can't be tapped, so just one button bears a masked
  // number.
  expect(buttons().filter((name) => name.includes('****'))).toEqual([expect.stringContaining('8210')]);
  await pressAll('8210', 'RESERVE');
  await see(isSent);
});

test('a renter sorts their cards while they pay', async () => {
  await payForExpired();
  await press('Bank Card');
  // The second menu belongs to the card ending in 8210, which the payment page then shows as
  // chosen.
  await press('More', { which: 2 });
  await press('MAKE PRIMARY');
  expect(inOneLine(await see('8210'))).toContain('✓ Bank Card [Mastercard] **** **** **** 8210');
  // Without a card nothing can be sent.
  await pressAll('More', 'REMOVE CARD');
  // This takes the card off the payment alone; it remains among the saved cards and is deleted
  // further down.
  expect(await see('RESERVE')).toContain('✗\nRESERVE');
  await press('Bank Card');
  await press('More', { which: 2 });
  await press('DELETE CARD');
  await see('Remove this payment method?');
  await press("YES, I'M SURE");
  // The table is asked, not the screen, as the card must be gone from the back end too.
  await expect.poll(() => app.backend.store.find(paymentCards, 'card-8210')).toBeUndefined();
});

test('a card that is added while paying can be paid with at once', async () => {
  await payForExpired();
  await pressAll('Bank Card', 'ADD NEW CARD');
  await type('CARD NUMBER', '4242 4242 4242 4242');
  await type('EXPIRATION DATE', '12/49');
  await type('CVV', '123');
  // Saving leads back to the list of cards, where the new one is picked by its last digits.
  await pressAll('SAVE CARD DETAILS', '4242', 'RESERVE');
  await see(isSent);
  const paidWith = app.backend.store.find(paymentCards, findOrder(expired)?.cardId);
  expect(paidWith).toMatchObject({ last4: 4242, cardTypeId: 'type-card' });
});

test('a request that nobody has answered is asked for again, at another time once its own has passed', async () => {
  await app.open('faisal', 'NotificationsPage');
  await press('ASK AGAIN');
  await see('6035');
  goBack();
  // Moves the request into the past after the renter has left the page, so that the same button
  // now has to ask for another time.
  app.backend.store.update(orders, expired.orderId, { fromDate: '2026-01-01', toDate: '2026-01-02' });
  await press('ASK AGAIN');
  await see('This time has passed');
  await pressAll('YES', dayIn(8), 'UPDATE REQUEST', 'YES');
  expect(inOneLine(await see('Pending approval'))).toContain(`FROM ${dayIn(8)} TO ${dayIn(8)} 1 Day`);
  goBack();
  await see('My Notifications');
  // With the request waiting for the lender again, the notification must stop offering to repeat
  // it. The list may take a moment to catch up, hence the polling.
  await expect.poll(text).not.toContain('ASK AGAIN');
});
