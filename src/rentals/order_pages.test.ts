/*
 * Walks whole journeys around an order, as renter and as lender: pages are opened, buttons
 * pressed, and the words on screen checked against a local back end. Three means recur. Writing to
 * the store changes data behind the open page, and noteChange or noteAbsence then makes pages ask
 * again. app.failNext shapes a coming answer: failed, late, silent or altered. callBackend sends a
 * request past the page, as another phone would. Several tests end by reading the store, so that
 * what was saved is checked and not only what was said.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  buttons,
  inOneLine,
  isChosen,
  press,
  pressAll,
  pressForPhotos,
  pressKey,
  see,
  seeNotice,
  text,
  type,
  valueOf,
  whileTimeFlies,
} from '#app/testing.tsx';
import { noteAbsence, noteChange } from '#backend/changes.ts';
import { callBackend } from '#backend/client.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';
import { openRoutes, topRoute } from '#core/navigation/stack.ts';
import { unsentNames } from '#core/unsent.ts';
import { openPushTarget } from '#home/destinations.ts';
import { notifiedOrders } from '#orders/life/order_steps.tsx';
import { rentingFlag } from '#orders/shown_rentals.ts';

import { addNotification, noticeOf } from '../../local_backend/notifications/notify.ts';
import {
  disputes,
  memberReports,
  memberReviews,
  members,
  orders,
  productReviews,
} from '../../local_backend/tables.ts';
import { dataOf } from '../../local_backend/testing.ts';

/**
 * The tests count on orders in their starting state: the first one leaves the lens rejected, and
 * later ones find it pending again.
 */
const app = appForTests();

/**
 * These have the shape of the page's arguments, so they go straight into app.open and pushPage;
 * for the store, orderId is read from them.
 */
const lens = { orderId: 'order-pendingapproval-zoom-lens-70-200-mm-faisal' };
const missed = { orderId: 'order-expired-camcorder-for-long-events-faisal' };
const lights = { orderId: 'order-onrent-pair-of-studio-lights-faisal' };
const tablet = { orderId: 'order-extendrequest-tablet-with-a-pen-faisal' };
const microphone = { orderId: 'order-pendingreturn-studio-microphone-for-podcasts-faisal' };
const camera = { orderId: 'order-completed-mirrorless-camera-with-two-lenses-faisal' };

test('a lender says why they reject a request, and the renter finds it rejected', async () => {
  await app.open('noura', 'OrderDetailsScreen', lens);
  await pressAll('REJECT', "YES, I'M SURE", 'The item is being repaired');
  // The renter has something else in mind meanwhile.
  app.backend.store.update(orders, lens.orderId, { quantity: 2 });
  // The lender decided on the old quantity, so this press must not reject anything yet. The
  // question comes again with Quantity 2, and after NO the order is still pending.
  await press('SUBMIT REASON');
  expect(inOneLine(await see('The borrower has changed this request.'))).toMatch(
    /sure you want to reject this request\? .* Quantity 2 /,
  );
  await press('NO');
  expect(app.backend.store.find(orders, lens.orderId)?.status).toBe('pendingapproval');
  await pressAll('SUBMIT REASON', "YES, I'M SURE");
  await see('Tabs');

  // Opening the order as the renter shows that the rejection was saved, and that a rejected
  // request can't be cancelled any more.
  await app.open('faisal', 'OrderDetailsScreen', lens);
  const order = await see('Rejected');
  expect(order).not.toContain('CANCEL REQUEST');
});

test.each([
  ['OrderDetailsScreen', lights, 'EXTEND DATES', 'Choose Rental Period'],
  ['NotificationsPage', {}, 'ASK AGAIN', 'How would you like to pay?'],
] as const)('whoever goes back to %s can go on at once', async (page, about, button, next) => {
  await app.open('faisal', page, about);
  // The first round goes back and the second presses the same button again. A button left busy by
  // the first press would fail there.
  for (const goesBack of [true, false]) {
    await press(button, { byFinger: true });
    await see(next);
    if (goesBack) systemBack();
  }
});

test('a renter without pushes is told what they missed, and where to switch them on', async () => {
  // The notice needs three things together: a renter, an expired request and pushes switched off.
  app.backend.store.update(members, 'member-faisal', { pushNotifications: false });
  await app.open('faisal', 'OrderDetailsScreen', missed);
  await see("Hey, you missed this request. Turn on your notifications so you don't miss any future rentals!");
  await press('GO TO SETTINGS');
  await see('Push Notifications');
});

test('a request that expires while its renter writes to the lender is told of afterwards', async () => {
  app.backend.store.update(members, 'member-faisal', { pushNotifications: false });
  await app.open('faisal', 'OrderDetailsScreen', lens);
  await press('SEND MESSAGE');
  await see('Write Message');
  // The order expires in the store while the message page lies over it; noteChange makes both
  // pages learn of it.
  app.backend.store.update(orders, lens.orderId, { status: 'expired' });
  noteChange('orders');
  await see('You can no longer message the user.');
  // Reads the text of the whole document, because the order's page is still beneath the message
  // page. The notice itself is looked for only after going back.
  await expect.poll(() => document.body.textContent).toContain('Expired');
  await press('Back');
  await see('Hey, you missed this request.');
  await press('Close');
  await see('Expired');
});

// Each row breaks one of the three conditions for the notice and keeps the other two: pushes are
// on, the request hasn't expired, or the member is the lender.
test.each([
  ['gets pushes', 'faisal', missed, true],
  ['has missed nothing', 'faisal', lens, false],
  ['is the lender', 'noura', missed, false],
])('whoever %s isn’t told to switch pushes on', async (_who, who, order, pushNotifications) => {
  app.backend.store.update(members, `member-${who}`, { pushNotifications });
  await app.open(who, 'OrderDetailsScreen', order);
  // Using the page itself stands in for a check that no notice lies over it.
  await press('See how it’s calculated');
  await see('SAR a day');
});

test('an order that can’t be loaded again offers nothing until it can', async () => {
  // The first answer lacks orderStatusStr, and the page must name the status all the same.
  app.failNext('GetOrderDetails', { without: 'orderStatusStr' });
  await app.open('faisal', 'OrderDetailsScreen', lens);
  await see('Zoom lens 70–200 Pending approval');
  // The reload fails while an older order is on screen. The order stays readable, but its buttons
  // and edit links go until RETRY brings a fresh answer.
  app.failNext('GetOrderDetails', { status: 503 });
  noteChange('orders');
  const old = await see('This order may be out of date.');
  expect(old).not.toContain('CANCEL REQUEST');
  expect(old).not.toContain('Edit:');
  await press('RETRY');
  await see('[Edit: Rental Days]');

  // A slow reload is milder than a failed one: the button stays in its place, marked ✗, and can be
  // pressed again after the answer.
  app.failNext('GetOrderDetails', { delay: 200 });
  noteChange('orders');
  // What it offered may be over.
  await see('✗ CANCEL REQUEST');
  await press('CANCEL REQUEST');
  await see('Are you sure');
});

test('what the lender has accepted meanwhile isn’t changed any more', async () => {
  await app.open('faisal', 'OrderDetailsScreen', lens);
  // No noteChange follows, so the page still offers the edit. The press itself has to find out
  // that the order has moved on, and then the page shows what the new status offers.
  app.backend.store.update(orders, lens.orderId, { status: 'scheduledforrent' });
  await press('Edit: Rental Days');
  await seeNotice('This order has changed since then.');
  await see('EXTEND DATES');
});

test('an order waits for the address of its item: if that came later, the page would jump', async () => {
  // 200 ms is well within the 3000 ms that an order waits for its item, so the page must hold the
  // order back. The first sight of "Order ID" then already has the address with it.
  app.failNext('GetProduct', { delay: 200 });
  await app.open('faisal', 'OrderDetailsScreen', microphone);
  expect(await see('Order ID')).toContain('Saudi Arabia');
});

test('an order whose item never comes is shown all the same', async () => {
  // The item's request is never answered, so only the timer of 3000 ms can show the order.
  // whileTimeFlies spares the test the real wait.
  app.failNext('GetProduct', { silent: true });
  await whileTimeFlies(() => app.open('faisal', 'OrderDetailsScreen', microphone));
  expect(text()).toContain('Al Malqa, Riyadh');
});

test('an order that the member may not see leads back', async () => {
  // A refusal is shown in the back end's own words, and the way on is back to the tabs.
  app.failNext('GetOrderDetails', { refusal: 'This order isn’t yours.' });
  await app.open('layan', 'OrderDetailsScreen', lens);
  await see('This order isn’t yours.');
  await press('GO BACK');
  await see('Tabs');
});

test('whatever the back end allows can be done, also in a status that the app doesn’t know', async () => {
  await app.open('faisal', 'OrderDetailsScreen', lights);
  // Starts from a real answer and overrides a few fields, so that all the rest of the order stays
  // plausible.
  const order = dataOf(await callBackend('getOrderDetails', { body: { OrderId: lights.orderId } }));
  // With a status of 'new' the buttons can't be derived from the status. CANCEL REQUEST has to
  // come from its own flag, and the picture from qrCode, which borrows the product's image here.
  const data = { ...order, orderStatus: 'new', cancelRequest: true, qrCode: order?.productImage };
  app.failNext('GetOrderDetails', { body: { status: 200, data } });
  noteChange('orders');
  await see('[Order code] CANCEL REQUEST CONFIRM RETURN EXTEND DATES');
});

test('more time that the lender agrees to is a part of what the rental costs', async () => {
  await app.open('noura', 'OrderDetailsScreen', tablet);
  await pressAll('ACCEPT REQUEST', "YES, I'M SURE");
  // For the lender the service fees are taken off: 250 - 28 + 25 = 247. The renter below pays 250
  // + 25 = 275 and sees no such line.
  await see('Rental Fees 250 SAR Service Fees -28 SAR Extension (2 Days) 25 SAR Total 247 SAR');
  // The button that was pressed is gone. Whoever hears the app is still on the page, and is told how the order stands.
  const status = document.querySelector('[data-sight="shown"] [aria-live]')?.textContent;
  // Focus would be lost with the removed button, so it has to land on the main element, while the
  // live region holds the new status.
  expect([document.activeElement?.tagName, status]).toEqual(['MAIN', 'On rent']);
  await app.open('faisal', 'OrderDetailsScreen', tablet);
  await see('Rental Fees 250 SAR Extension (2 Days) 25 SAR Total 275 SAR');
});

test('a renter who fetches the item learns its house once the lender has agreed', async () => {
  // Without a delivery method the renter fetches the item, which is the case where its address
  // matters to them.
  app.backend.store.update(orders, lens.orderId, { deliveryMethodId: null });
  await app.open('faisal', 'OrderDetailsScreen', lens);
  // Before the lender agrees, only the district and the city are told.
  await see('Al Malqa, Riyadh, Saudi Arabia 95 SAR/day');
  app.backend.store.update(orders, lens.orderId, { status: 'scheduledforrent' });
  // The order is asked for again, and its changed status makes useOrder load the item again as
  // well. The address comes with that second answer, hence the poll below, whose pattern wants a
  // number ahead of the street.
  noteChange('orders');
  await expect.poll(text).toMatch(/\d+\S*, .*Prince Turki Rd/);
});

test('a lender who looks back on what they earned reads who brought the item, and where', async () => {
  app.backend.store.update(orders, lens.orderId, { status: 'onrent' });
  await app.open('noura', 'OrderFeesDetailsScreen', lens);
  // The wording is that of the lender's side: "Delivery by me", and "Borrower Address" where the
  // renter would read "My Address".
  await see('Delivery Method Delivery by me Borrower Address 12 & 2, Olaya St 12345, Al Olaya, Riyadh');
});

test('a lender whose request expires a second time can say again that they would still say yes', async () => {
  await app.open('noura', 'OrderDetailsScreen', missed);
  await press('NOTIFY BORROWER');
  await seeNotice('The borrower has been notified.');
  await see('✗ NOTIFY BORROWER');
  // Coming back to the app is no reason to push once more.
  app.backend.store.update(orders, missed.orderId, { referenceNumber: '77077' });
  noteAbsence();
  expect(await see('77077')).toContain('✗\nNOTIFY BORROWER');
  // Asked again, and missed again: the notice was of another day.
  notifiedOrders.publish([`2026-12-24 ${missed.orderId}`]);
  // Set back to false, so that finding true at the end proves that the second press was sent.
  app.backend.store.update(orders, missed.orderId, { isRenterReminded: false });
  await press('NOTIFY BORROWER');
  await expect
    .poll(() => app.backend.store.find(orders, missed.orderId))
    .toMatchObject({ isRenterReminded: true });
});

test('what is past is up to date after the phone has slept', async () => {
  await app.open('noura', 'OrderFeesDetailsScreen', microphone);
  await see('Pending return');
  app.backend.store.update(orders, microphone.orderId, { status: 'completed' });
  // Nothing tells of a change here. Coming back after an absence has to be enough, both for the
  // page of one order and for the list further down.
  noteAbsence();
  await see('Completed');

  await app.open('faisal', 'PreviousRentalsScreen');
  // Making sure that the lights aren't listed yet gives the last line its meaning.
  expect(await see('Studio microphone')).not.toContain('Pair of studio lights');
  app.backend.store.update(orders, lights.orderId, { status: 'completed' });
  noteAbsence();
  await see('Pair of studio lights');
});

test('a member reports the other one in their own words', async () => {
  await app.open('faisal', 'OrderDetailsScreen', lens);
  await pressAll('REPORT', "YES, I'M SURE", 'Another reason');
  await type('Write reason', 'Wants to be paid in cash');
  await press('SUBMIT REASON');
  await seeNotice('Submitted');
  // memberId is the one reported and reporterId the one who reports. The typed words are saved as
  // the reason, not the label "Another reason".
  expect(app.backend.store.select(memberReports)).toMatchObject([
    { memberId: 'member-noura', reporterId: 'member-faisal', reason: 'Wants to be paid in cash' },
  ]);
});

test('a dispute about a damaged item has the photos that its lender has chosen', async () => {
  await app.open('noura', 'OrderDetailsScreen', microphone);
  await pressAll('RAISE DISPUTE', "YES, I'M SURE", 'Item is damaged');
  // Photos add up over several rounds: 2 and then 12 make 14, and deleting one leaves the 13 that
  // the store must hold.
  await pressForPhotos('UPLOAD PHOTOS', 'microphone-1', 'tent-1');
  // There may be much to show.
  await pressForPhotos('UPLOAD PHOTOS', ...Array.from({ length: 12 }, () => 'microphone-2'));
  await see('[Photo 14]');
  await press('Delete', { which: 2 });
  await press('SUBMIT REASON');
  await seeNotice('Submitted');
  const dispute = app.backend.store.first(disputes, 'orderId = ?', microphone.orderId);
  expect(dispute).toMatchObject({ reason: 'Item is damaged', photos: { length: 13 } });

  // Another one begins anew.
  void pushPage('OrderDetailsScreen', microphone);
  // The first dispute has to be cancelled before another can be raised for the same order.
  await pressAll('CANCEL DISPUTE', 'RAISE DISPUTE', "YES, I'M SURE", 'Item is damaged');
  // The reason is chosen because it was just pressed, while the photos of the first dispute must
  // not come back.
  expect(isChosen('Item is damaged')).toBe(true);
  expect(text()).not.toContain('[Photo 1]');
});

test('whoever rates from a notification is led back there, and nothing that they wrote is lost', async () => {
  await app.open('faisal', 'NotificationsPage');
  await press('RATE THE ITEM');
  await see('Lumo R5 camera [Rating] 4.8 How would you rate the item?');
  await see('Review the item Tell others about your rental experience.');
  // Going on without stars is refused with a message, so a rating is required although the text
  // isn't.
  await press('NEXT');
  await see('Item Rating Please rate your experience to proceed.');
  await pressAll('CLOSE', '3/5');
  document.querySelector<HTMLElement>('[role="radio"]')?.focus();
  // The stars are a radio group for the keyboard: from 3/5 the arrow leads to 4/5, and four star
  // pictures are filled.
  await pressKey('ArrowUp');
  expect(isChosen('4/5')).toBe(true);
  expect(document.querySelectorAll('[role="radio"] [src*="ic_rating_star"]')).toHaveLength(4);
  await type('Review the item', 'Sharp and light');
  // The review fails to be sent and its writer closes the message. The words must still be in the
  // field.
  app.failNext('ReviewItem', { status: 503 });
  await press('NEXT');
  await see('RETRY');
  await press('Close');
  await expect.poll(() => valueOf('Review the item')).toBe('Sharp and light');
  // Fails once more, this time followed by RETRY, which gets through and leads on to the lender.
  app.failNext('ReviewItem', { status: 503 });
  await pressAll('NEXT', 'RETRY', 'RATE THE LENDER', '5/5', 'FINISH');
  await see('Thank you for sharing!');
  await press('DONE');
  await see('My Notifications');
  await expect.poll(text).not.toContain('RATE THE');

  // Item and lender are rated in separate tables, both found by the order. The 4 shows that the
  // arrow's choice was sent, not the 3 tapped first.
  const written = [productReviews, memberReviews].map((table) =>
    app.backend.store.first(table, 'orderId = ?', camera.orderId),
  );
  expect(written).toMatchObject([{ rating: 4, review: 'Sharp and light' }, { rating: 5 }]);
});

test('who has rented an item twice rates it twice from their notifications', async () => {
  const { store } = app.backend;
  // A copy under another id gives two completed orders of the same product, so a review has to be
  // tied to its order and not to the item alone.
  const again = store.insert(orders, { ...store.find(orders, camera.orderId), id: 'again' });
  addNotification(store, { memberId: 'member-faisal', kind: 'completed', ...noticeOf(again) });
  await app.open('faisal', 'NotificationsPage');
  // Counts the buttons that should remain: 1 after the first review and 0 after the second.
  for (const left of [1, 0]) {
    await press('RATE THE ITEM');
    await see('How would you rate the item?');
    await pressAll('5/5', 'NEXT');
    await expect.poll(() => buttons().filter((name) => name === 'RATE THE ITEM')).toHaveLength(left);
  }
});

test('whoever brings an item back from a notification rates it and its lender, and is back there', async () => {
  await app.open('faisal', 'NotificationsPage');
  // One unbroken chain: confirm the return, give the item 3/5 and the lender 4/5, and end where it
  // began.
  await pressAll('CONFIRM RETURN', "YES, I'M SURE", 'RATE', '3/5', 'NEXT', '4/5', 'FINISH', 'DONE');
  await see('My Notifications');
});

test('a lender rates a renter from a notification', async () => {
  await app.open('noura', 'NotificationsPage');
  await press('RATE THE BORROWER');
  await see('Rate your experience with the borrower');
  await see('Review the borrower Tell others about your experience with the borrower.');
  // The lender has one step only, so FINISH stands where the renter has NEXT, and it too is
  // refused without stars.
  await press('FINISH');
  await see('Borrower Rating Please rate your experience to proceed.');
  await pressAll('CLOSE', '5/5', 'FINISH');
  await see('Thank you for sharing! Your feedback helps others make a better decision.');
  await press('DONE');
  await see('My Notifications');
});

// A row holds the taps of the first visit, the question expected on the second, the taps that
// answer it, and where that ends. The first row skips the lender, the second skips the item.
test.each([
  [
    'item',
    ['4/5', 'NEXT', 'SKIP'],
    'Review the lender Tell others about your experience with the lender.',
    ['4/5', 'FINISH', 'DONE'],
    'Tabs',
  ],
  ['lender', ['SKIP', '4/5', 'FINISH', 'DONE'], 'How would you rate the item?', ['4/5', 'NEXT'], 'Completed'],
])(
  'who has rated the %s alone is asked about the other one next, and nothing of either stays on the device',
  async (_rated, taps, next, lastTaps, end) => {
    await app.open('faisal', 'OrderDetailsScreen', camera);
    await pressAll('WRITE REVIEW', ...taps);
    await see('Tabs');
    // Opens the order anew, so what was already rated must come from what was saved and not from
    // the page before.
    void pushPage('OrderDetailsScreen', camera);
    await press('WRITE REVIEW');
    await see(next);
    await pressAll(...lastTaps);
    await see(end);
    // Neither the skipped part nor the sent one may leave an unsent draft behind.
    expect(unsentNames('')).toEqual([]);
  },
);

test('a review that was written on another phone goes on with the lender, and says why', async () => {
  await app.open('faisal', 'OrderDetailsScreen', camera);
  await pressAll('WRITE REVIEW', '4/5');
  // Sent past the page while its form is open, so NEXT comes too late. The renter is told so and
  // still gets to rate the lender.
  await callBackend('reviewItem', { body: aboutCamera });
  await press('NEXT');
  await seeNotice('Already done');
  await see('Rate your experience with the lender');
});

/**
 * The test above already uses this constant. That works because its callback runs only after the
 * whole module has been evaluated. Spreading camera adds the orderId.
 */
const aboutCamera = { productId: 'mirrorless-camera-with-two-lenses', rating: 5, review: 'Great', ...camera };

/** What a phone still shows from before the reviews. */
function tapOldPush(target: 'reviewItem' | 'reviewMember', isLender: boolean, { orderId } = camera): void {
  // A push carries its details as one JSON string with capitalised keys, so they are put together
  // here and not passed as an object.
  const about = { OrderId: orderId, BorrowerId: 'member-faisal', LenderId: 'member-noura' };
  const object = JSON.stringify({ ...about, ProductId: aboutCamera.productId, IsLender: isLender });
  void openPushTarget({ target: `NotificationType.${target}`, object });
}

test.each([
  ['faisal', 'reviewItem', 'How would you rate the item?'],
  ['noura', 'reviewMember', 'Rate your experience with the borrower'],
] as const)(
  'a push that asks %s for a review opens the order once all is said',
  async (who, target, question) => {
    const isLender = who === 'noura';
    await app.open(who, 'MainShell');
    // Whoever isn't answered soon can write all the same.
    app.failNext('GetOrderDetails', { silent: true });
    // The order's details never arrive, yet the question has to open from what the push itself
    // carries.
    tapOldPush(target, isLender);
    await see(question);
    await press('SKIP');
    await see('Tabs');
    // Skipping isn't a review, so the same push must ask again.
    tapOldPush(target, isLender);
    await see(question);
    await press('Close');

    // On another phone.
    if (!isLender) {
      // Only the renter has an item to rate. With that done elsewhere, the push still opens the
      // item's question, and sending it leads on to the lender.
      await callBackend('reviewItem', { body: aboutCamera });
      tapOldPush(target, isLender);
      await see(question);
      await pressAll('4/5', 'NEXT');
      await seeNotice('Already done');
      await see('Rate your experience with the lender');
      await press('SKIP');
    }
    // The one reviewed is always the other side. Once this is saved nothing remains to be asked,
    // and the push opens the order instead.
    const memberId = isLender ? 'member-faisal' : 'member-noura';
    await callBackend('reviewMember', { body: { ...aboutCamera, memberId } });
    tapOldPush(target, isLender);
    await see('Completed');
    expect(topRoute()).toMatchObject({ name: 'RequestDetailsScreen', arguments: camera });
    // The rentals that they go back to are those of the same side.
    expect(rentingFlag.value).toBe(!isLender);
    // From there it leads to no second one.
    tapOldPush(target, isLender);
    await expect
      .poll(() => openRoutes().map(({ name }) => name))
      .toEqual(['MainShell', 'RequestDetailsScreen']);
  },
);

test('a push about a second rental of an item asks about the item again', async () => {
  const { store } = app.backend;
  const { id: orderId } = store.insert(orders, { ...store.find(orders, camera.orderId), id: 'again' });
  await app.open('faisal', 'MainShell');
  // This review belongs to the first order. The push names the copy, which shares its product, so
  // the question has to come all the same.
  await callBackend('reviewItem', { body: aboutCamera });
  tapOldPush('reviewItem', false, { orderId });
  await see('How would you rate the item?');
  await pressAll('5/5', 'NEXT');
  await see('Tabs');
});

test('nobody is thanked for a review that another phone has sent before', async () => {
  await app.open('noura', 'OrderDetailsScreen', camera);
  await pressAll('WRITE REVIEW', '4/5');
  // The lender's only step is already done, so nothing follows: a notice in place of the thanks,
  // then the tabs.
  await callBackend('reviewMember', { body: { ...aboutCamera, memberId: 'member-faisal' } });
  await press('FINISH');
  await seeNotice('You have reviewed this already.');
  await see('Tabs');
});

// The lender has no item step, hence the empty list; the renter passes through the item first.
test.each([
  ['noura', []],
  ['faisal', ['5/5', 'NEXT']],
])('a review that failed isn’t taken for the same words about another rental: %s', async (who, aboutItem) => {
  // The second rental has to be completed before it offers a review.
  app.backend.store.update(orders, microphone.orderId, { status: 'completed' });
  await app.open(who, 'OrderDetailsScreen', camera);
  await pressAll('WRITE REVIEW', ...aboutItem, '5/5', 'FINISH', 'DONE');
  void pushPage('OrderDetailsScreen', microphone);
  // The same stars and no text as for the camera, so the two reviews of the member differ only in
  // the rental they are about.
  await pressAll('WRITE REVIEW', ...aboutItem, '5/5');
  app.failNext('ReviewMember', { status: 503 });
  // After the failure, RETRY must send the review and end in thanks. Mistaking it for the earlier,
  // equal one would lose it.
  await pressAll('FINISH', 'RETRY');
  await see('Thank you for sharing!');
});

test('whoever brings the item back is asked how it was', async () => {
  await app.open('faisal', 'OrderDetailsScreen', lights);
  // Waits until the order is there with its address before pressing anything.
  await see('Al Rawdah, Riyadh, Saudi Arabia');
  await pressAll('CONFIRM RETURN', "YES, I'M SURE", 'RATE');
  await see('Pair of studio lights [Rating] 4.5');
});
