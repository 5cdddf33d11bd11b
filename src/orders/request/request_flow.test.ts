/*
 * Plays the renter against a faked back end and a real navigation stack, and checks which page,
 * question or saved state a rental request leads to. A test sets up what the back end answers,
 * starts a flow, polls until the expected page or overlay is there, and answers it through
 * `goBack`. Flows that stop at a page or question are not awaited at that point, because they go
 * on only after that answer. The stack, the configured values in `appValues` and the private
 * storage in `keptPrivately` are shared state, so answers and configuration have to be in place
 * before the flow starts.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { DeliveryMethodOption, OrderStatusItem } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { type Product, ProductDetails } from '#backend/models/product.ts';
import type { Part } from '#backend/models/record.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import type { EditType } from '#core/enumerations.ts';
import { resetMember } from '#core/member_reset.ts';
import {
  closeEverything,
  goBack,
  popToFirstRoute,
  pushPage,
  replaceAllPages,
} from '#core/navigation/navigation.ts';
import { isWaiting } from '#core/navigation/overlays.ts';
import type { PageName } from '#core/navigation/pages.ts';
import { changeStack, currentStack, openOverlays, openRoutes, topRoute } from '#core/navigation/stack.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { noteBusy } from '#platform/browser_tabs.ts';
import { keptPrivately } from '#platform/testing.ts';
import { readingOf } from '#ui_kit/testing.ts';

import { orderController } from '../order_controller.ts';
import { hoursPeriod, type RentalPeriod } from '../period/rental_period.ts';
import { interruptedRequest, keepRequest, keptRequest } from './interrupted_request.ts';
import { type RentalDraft, rentalDraft } from './rental_draft.ts';
import { rentalItemOf } from './rental_item.ts';
import { newRentalRequest, pickup, type RentalRequest, requestOfOrder } from './rental_request.ts';
import { repeatRequest } from './repeat_request.ts';
import { changeOrder, changeRentalRequest, goOnFrom, startRentalRequest } from './request_flow.ts';
import { offerInterruptedRequest } from './resume_request.ts';

// Whoever is asked something may look at another tab of the browser first.
beforeEach(() => {
  // A fresh EventTarget for each test, so that `returnToTab` can dispatch a visibility change on
  // it and listeners left on the target of an earlier test don't hear it.
  vi.stubGlobal('document', Object.assign(new EventTarget(), { visibilityState: 'visible' }));
});

const itemOf = (details: Part<Product>) => rentalItemOf(ProductDetails.of({ details }));

/** An item that costs as much by now as its renter has seen. */
function offeredItem(details: Part<Product>) {
  // The same reply serves whichever call is made, so it carries the fields of the member and the
  // details of the item side by side.
  backendSays({ status: 200, data: { ...memberRecord({}), details } });
  return itemOf(details);
}

/**
 * Blocked time as the back end writes it. The tests expect `blockedDates` to arrive in a request
 * as `blocked.days`, and `nonAvailableDateHours` as `blocked.hours`.
 */
const taken = {
  blockedDates: ['2027-02-10'],
  nonAvailableDateHours: [{ date: '2027-02-11', hours: [17, 18] }],
};

// The columns are how many the lender has, how many the order asks for, and the blocked time that
// the calendar must get. With a single piece no calendar is loaded, which shows in `hours: null`
// and in the empty list of calls.
test.each([
  ['three of six', 6, 3, { days: taken.blockedDates, hours: taken.nonAvailableDateHours }],
  ['the only one', 1, 1, { days: [], hours: null }],
])(
  'an open request is changed in the calendar of its quantity: %s',
  async (_case, has, quantity, blocked) => {
    const asked = backendSays({ status: 200, data: taken });
    const bicycles = itemOf({ id: 'bicycle', quantity: has });
    // Not awaited: the change is settled only when the renter leaves the page that it opens, and
    // this test never closes that page.
    void changeOrder(RentalOrder.of({ orderId: 'o1', quantity }), bicycles, 'rentalDaysEdit');
    await expect.poll(() => currentStack().routes.length).toBe(2);

    // The part after the question mark shows that the calendar is asked for with the quantity of
    // the order, 3, and not with the 6 that the lender has.
    expect(asked.map(({ address }) => address.split('?')[1])).toEqual(
      has > 1 ? [`productId=bicycle&requestedQuantity=${quantity}`] : [],
    );
    const page = currentStack().routes[1];
    expect(page?.name).toBe('RentalDatesSheet');
    expect(page?.arguments).toMatchObject({ draft: { request: { blocked } } });
  },
);

test('whoever has asked for more than the lender still has chooses how many first', async () => {
  const bicycle = itemOf({ id: 'bicycle', quantity: 1 });
  // The edit asks for the days, but 3 wanted against 1 available makes the quantity come first, so
  // the calendar isn't the page that opens.
  void changeOrder(RentalOrder.of({ orderId: 'o1', quantity: 3 }), bicycle, 'rentalDaysEdit');
  await expect.poll(() => currentStack().routes[1]?.name).toBe('RentalRequestScreen');
});

const hourly = { rentForDays: false, rentalDay: '2027-02-10', rentalHours: [] } as const;
const daily = { rentForDays: true, fromDate: '2027-02-10', toDate: '2027-02-12' } as const;

// The last column lists the steps that must remain between the main page and the summary. Hours
// drop the dates sheet and the pickup time, a pickup drops the choice of a location, and other
// days keep all four steps.
test.each<[string, EditType, Partial<RentalRequest>, PageName[]]>([
  ['hours', 'rentalDaysEdit', { period: hourly }, ['DeliveryMethodStep', 'LocationChooserSheet']],
  [
    'other days',
    'rentalDaysEdit',
    { period: daily },
    ['RentalDatesSheet', 'DeliveryMethodStep', 'LocationChooserSheet', 'PickupTimeScreen'],
  ],
  ['a pickup', 'deliveryMethodEdit', pickup, ['RentalDatesSheet', 'DeliveryMethodStep', 'PickupTimeScreen']],
])(
  'who goes back from the summary after a change to %s finds the steps of that',
  async (_case, edited, answer, left) => {
    const item = itemOf({ id: 'drill' });
    const draft = rentalDraft({ ...newRentalRequest(item), period: daily }, 'new request');
    for (const page of [
      'RentalDatesSheet',
      'DeliveryMethodStep',
      'LocationChooserSheet',
      'PickupTimeScreen',
      'OrderSummaryScreen',
    ] as const)
      void pushPage(page, { draft });
    const changed = changeRentalRequest(draft, edited);
    // Seven routes are the main page, the five pushed above and the one that the edit opens on top
    // of them. Only then is the top route the page to be answered.
    await expect.poll(() => openRoutes().length).toBe(7);
    const { arguments: given } = topRoute() ?? {};
    // Answers through the draft that the opened page was given, as the page itself would, before
    // `goBack(true)` reports that the change was made.
    (given as { draft: RentalDraft }).draft.answer(answer);
    goBack(true);
    await changed;
    expect(openRoutes().map(({ name }) => name)).toEqual(['MainShell', ...left, 'OrderSummaryScreen']);
  },
);

test.each([
  ['a new request', 'new request', null],
  ['a change', 'change of order', RentalOrder.of({ orderId: 'o1' })],
] as const)('whoever was too late with %s goes back to what is left', async (_case, purpose, order) => {
  backendSays(({ address }) => {
    const answers = {
      GetProductBlockedDays: taken,
      '/Product/': { details: { id: 'bicycle', quantity: 2 } },
    };
    // The first key that is part of the address wins, so the calendar stands before the more
    // general product path. An address that has neither, such as the one that saves the request,
    // gets the refusal with status 409.
    const data = Object.entries(answers).find(([path]) => address.includes(path))?.[1];
    const reply = data ? { status: 200, data } : { status: 409, message: 'Somebody was faster.' };
    return reply;
  });
  const bicycles = itemOf({ id: 'bicycle', quantity: 6 });
  const draft = rentalDraft({ ...newRentalRequest(bicycles), period: daily }, purpose, order);
  const saving = goOnFrom('preferred times', draft);
  // The sheet that tells of the refusal holds the flow up. Closing it without an answer lets
  // `goOnFrom` finish, after which the draft can be examined.
  await expect.poll(() => currentStack().overlays.some(({ kind }) => kind === 'sheet')).toBe(true);
  goBack();
  await saving;
  // The draft began with 6 pieces and is brought up to date in place: the item now has 2, and the
  // blocked days are those of the calendar that was loaded after the refusal.
  expect(draft.request.item.availableQuantity).toBe(2);
  expect(draft.request.blocked.days).toEqual(taken.blockedDates);
});

test('an interrupted request for what is no longer offered isn’t offered at each start', async () => {
  const item = itemOf({ id: 'bicycle', name: 'Bicycle' });
  keepRequest(newRentalRequest(item));
  // Only the item itself is gone. Other calls get an empty answer, so nothing but the 404 can be
  // the reason why the request is dropped.
  backendSays(({ name }) => (name === 'GetProduct' ? { status: 404, message: 'It is gone.' } : { data: {} }));
  // Home is loaded again whenever the app comes back.
  const offered = Promise.all([offerInterruptedRequest(), offerInterruptedRequest()]);
  // Waits for the first overlay before counting: both offers were started together, and they must
  // share one question instead of stacking two.
  await expect.poll(() => currentStack().overlays.length).toBeGreaterThan(0);
  expect(currentStack().overlays).toHaveLength(1);
  goBack(true);
  await expect.poll(() => keptRequest('')).toBeNull();
  // What is still open after the request was dropped would keep the two offers waiting, so it is
  // closed before they are awaited.
  closeEverything();
  await offered;
});

/** The app was ended while they were open, in several tabs or one after the other. */
async function restartWith(...productIds: string[]): Promise<void> {
  for (const id of productIds) {
    // Written straight into the storage, past `keepRequest`, as an earlier run of the app would
    // have left it. The words after "unsent : " are also the name under which `noteBusy` marks a
    // request as open in another tab, so both have to be spelled alike.
    const request = { ...newRentalRequest(itemOf({ id, name: id })), orderId: `order of ${id}` };
    keptPrivately.set(`unsent : rental request ${request.orderId}`, request);
  }
  backendSays({});
  await restoreUnsent();
}

// A no arrives as `false` and removes the request, while closing the question without an answer
// arrives as `undefined` and keeps it. In both cases the second offer has to return by itself: if
// it asked again, awaiting it would never end.
test.each([
  ['a no, it is over', false, undefined],
  ['no answer, it waits for the next start', undefined, 'tent'],
])('an interrupted request isn’t offered again at once: after %s', async (_case, answer, kept) => {
  keepRequest(newRentalRequest(itemOf({ id: 'tent' })));
  backendSays({});
  const offered = offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  goBack(answer);
  await offered;
  await offerInterruptedRequest();
  expect(keptRequest('')?.item.productId).toBe(kept);
});

test('an interrupted request whose days are over goes on with other days, after a bad line too', async () => {
  appValues.configuredDeliveryMethods = [DeliveryMethodOption.of({ id: 'd1', type: 'Lender' })];
  const details = { id: 'bicycle', name: 'Bicycle', deliveryFeesMoreThen25: 40 };
  const period = { rentForDays: true, fromDate: '2026-01-01', toDate: '2026-01-02' } as const;
  const request = newRentalRequest(itemOf(details));
  keepRequest({ ...request, deliveryMethod: 'd1', lenderDeliveryFee: 20, period });
  // Used up by the calls for the item alone: the first fails, the second succeeds. Its length
  // therefore tells how far the flow has come.
  const statuses = [503, 200];
  backendSays(({ address }) => {
    if (!address.includes('/Product/')) return { status: 200, data: {} };
    return statuses.shift() === 503 ? 503 : { status: 200, data: { details } };
  });
  void offerInterruptedRequest();
  // With 2 answers left, the overlay is the question whether to go on. The yes uses up the 503, so
  // with 1 left it is the offer to try again, and the next yes gets the item. The polled
  // expression stays false while something is loading, so a waiting overlay isn't answered by
  // mistake.
  for (const left of [2, 1]) {
    // The question, then the offer to try again.
    await expect.poll(() => statuses.length === left && !isWaiting() && openOverlays().length).toBe(1);
    goBack(true);
  }
  await expect.poll(() => currentStack().routes[1]?.name).toBe('RentalDatesSheet');
  // The lender takes more by now.
  const today = { deliveryMethod: 'd1', lenderDeliveryFee: 40 };
  // The request was kept with a fee of 20, but the item loaded now says 40. The draft must show
  // today's fee, while the chosen delivery method stays.
  expect(currentStack().routes[1]?.arguments).toMatchObject({ draft: { request: today } });
  // Who goes back from there isn't asked again before the next start.
  changeStack({ routes: openRoutes().slice(0, 1) });
  // Returns without a question, although the request is still kept, as the next line shows.
  await offerInterruptedRequest();
  expect(keptRequest('')).toMatchObject({ deliveryMethod: 'd1' });
});

test('whoever is paying, or looks at what a link has opened, is asked whether to go on once they are back', async () => {
  const item = itemOf({ id: 'bicycle', name: 'Bicycle' });
  keepRequest(newRentalRequest(item));
  // The handler acts on the stack while the offer waits for its answer. Once only the main page is
  // left, the first call opens a product page, so the flow finds another page on top when the
  // reply arrives.
  backendSays(() => {
    // A push is tapped before the answer comes.
    if (openRoutes().length === 1 && !isAskedBefore)
      void pushPage('ProductDetailsScreen', { productId: 'tent' });
    isAskedBefore = true;
    return {};
  });
  // Declared below the handler that uses it, which works because the handler runs only when a call
  // comes. A call made before this line would throw.
  let isAskedBefore = false;
  void pushPage('PaymentScreen', { orderId: 'o1' });
  void offerInterruptedRequest();
  // Each round finds a page on top, gives the flow a turn of the event loop in which a premature
  // question would appear, and then cuts the stack back to the main page. Only after the second
  // round may the question open.
  for (const page of ['PaymentScreen', 'ProductDetailsScreen']) {
    await expect.poll(() => topRoute()?.name).toBe(page);
    await new Promise((done) => setTimeout(done));
    expect(currentStack().overlays).toEqual([]);
    changeStack({ routes: openRoutes().slice(0, 1) });
  }
  await expect.poll(() => currentStack().overlays.length).toBe(1);
  expect(topRoute()?.name).toBe('MainShell');
});

test('an interrupted request that may have been sent isn’t saved once more', async () => {
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 's1', value: 'PendingApproval' })];
  const details = { id: 'bicycle', name: 'Bicycle' };
  const request = { ...newRentalRequest(itemOf(details)), orderId: 'o1' };
  keepRequest(request);
  const data = { orderId: 'o1', orderStatus: 's1', details };
  // The list already includes the call being answered, so a length of 1 means the very first call.
  // That one fails, which leaves it unclear whether the order was sent, and the later ones find it
  // waiting for the lender.
  const asked = backendSays(() => (asked.length === 1 ? 503 : { status: 200, data }));
  void offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  goBack(true);
  await expect.poll(() => topRoute()?.name).toBe('IdProofStep');
  // Because the order is marked as unclear, the handler looks it up before saving and returns
  // `RequestFoundSent`. Had it saved first, RequestOrder would be among the calls.
  const saved = await orderController.add({ type: 'ReservationRequested', request });
  expect(saved).toMatchObject({ type: 'RequestFoundSent' });
  expect(asked.map(({ name }) => name)).not.toContain('RequestOrder');
});

// The value is the status in which the order is found, and the list holds the messages expected
// for it. In all three cases the request is no longer kept, but only the waiting order is
// announced, and a yes to that leads to its details.
test.each([
  ['is shown as sent, once', 'PendingApproval', ['Your request has been sent']],
  // Its renter has been told.
  ['isn’t when it is over by now', 'Rejected', []],
  ['isn’t when nobody has answered it', 'Expired', []],
])('an interrupted request that has reached the lender after all %s', async (_case, value, shown) => {
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 's1', value })];
  keepRequest({ ...newRentalRequest(itemOf({ id: 'tent', name: 'Tent' })), orderId: 'o1' });
  backendSays({ status: 200, data: { orderId: 'o1', orderStatus: 's1' } });
  void offerInterruptedRequest();
  await expect.poll(() => interruptedRequest.value).toBeNull();
  const told = openOverlays().map(({ content }) => readingOf(content(() => {})));
  expect(told).toEqual(shown.map((words) => expect.stringContaining(words) as string));
  goBack(true);
  await expect.poll(() => topRoute()?.name).toBe(shown.length > 0 ? 'OrderDetailsScreen' : 'MainShell');
});

test('a request that is open in another tab of the browser is left to it', async () => {
  const item = itemOf({ id: 'bicycle' });
  keepRequest(newRentalRequest(item));
  backendSays({});
  // The name ends in a space because a new request has an empty order id. The returned function
  // ends the mark again.
  const leave = noteBusy('rental request ');
  await offerInterruptedRequest();
  leave();
  // It may have been given up there.
  await offerInterruptedRequest();
  expect(currentStack().overlays).toEqual([]);
  expect(keptRequest('')).toMatchObject({ item });
});

/**
 * Plays the return to this tab. The timer lets the listeners and the promises they start run
 * before the test looks at the overlays.
 */
const returnToTab = async (): Promise<void> => {
  document.dispatchEvent(new Event('visibilitychange'));
  await new Promise((done) => setTimeout(done));
};

// A no in the other tab removes the request from the shared storage. A yes leaves it there but
// marks it as busy, and that mark is taken back when the test ends.
test.each([
  ['no', () => keptPrivately.clear()],
  ['yes', () => onTestFinished(noteBusy('rental request order of bicycle'))],
])('whoever is asked in two tabs of the browser says %s in one of them', async (_answer, answerThere) => {
  await restartWith('bicycle');
  const offered = offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  // Coming back while nothing has changed must leave the question open. Only the second return,
  // after the other tab has answered, closes it and ends the offer.
  await returnToTab();
  expect(openOverlays()).toHaveLength(1);
  answerThere();
  await returnToTab();
  await offered;
  expect(openOverlays()).toEqual([]);
});

test('what was given up in another tab of the browser since the start isn’t offered', async () => {
  await restartWith('bicycle');
  // The request was already restored into memory, so only a fresh look at the storage can show
  // that it is gone.
  keptPrivately.clear();
  await offerInterruptedRequest();
  expect(openOverlays()).toEqual([]);
});

test('what was changed in another tab of the browser counts for whoever goes on in this one', async () => {
  await restartWith('bicycle');
  void offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  // Changes the stored copies behind the back of this tab, whose memory still has the earlier
  // quantity until the return to the tab.
  for (const [key, request] of keptPrivately) keptPrivately.set(key, { ...(request as object), quantity: 2 });
  await returnToTab();
  backendSays({ status: 200, data: { details: { id: 'bicycle' } } });
  goBack(true);
  await expect.poll(() => topRoute()?.arguments).toMatchObject({ draft: { request: { quantity: 2 } } });
});

// Each row is one start of the app with the answers given in turn and the requests left
// afterwards. At the first start bicycle and tent are put off and drill is given up; at the second
// bicycle is given up; at the third tent is, and nothing remains.
test('each request is offered, one after the other, and again at the next start until it was given up', async () => {
  await restartWith('bicycle', 'drill', 'tent');
  for (const [answers, left] of [
    [
      [undefined, false, undefined],
      ['bicycle', 'tent'],
    ],
    [[false, undefined], ['tent']],
    [[false], []],
  ] as const) {
    const offered = offerInterruptedRequest();
    for (const answer of answers) {
      await expect.poll(() => openOverlays().length).toBe(1);
      goBack(answer);
    }
    await offered;
    expect([...keptPrivately.values()]).toMatchObject(left.map((id) => ({ item: { productId: id } })));
    // Resetting the member and restoring from the storage stands for a new start, which makes
    // requests that were put off due again.
    resetMember();
    await restoreUnsent();
  }
});

test('a request that was put off isn’t offered again before the next start, unlike one that has its id since', async () => {
  const request = { ...newRentalRequest(itemOf({ id: 'bicycle', name: 'Bicycle' })), orderId: 'o1' };
  keptPrivately.set('unsent : rental request o1', request);
  backendSays({});
  await restoreUnsent();
  const offered = offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  goBack();
  await offered;
  // As before a sign-out, from which the renter steps back.
  await restoreUnsent();
  await offerInterruptedRequest();
  expect(openOverlays()).toEqual([]);

  // Keeping the request anew, here with another quantity, ends the delay, so it is offered without
  // a restart.
  keepRequest({ ...request, quantity: 2 });
  const offeredAnew = offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  goBack(false);
  await offeredAnew;
});

// Both events close the question without anybody having answered it. Once the former routes are
// back it must open again, and only the explicit no at the end removes the request.
test.each([
  ['a link that leads elsewhere', () => (popToFirstRoute(), void pushPage('FaqPage'))],
  ['an expired sign-in', () => replaceAllPages('WelcomeScreen')],
])('%s is no answer to whether an interrupted request is still wanted', async (_what, happen) => {
  keepRequest(newRentalRequest(itemOf({ id: 'bicycle', name: 'Bicycle' })));
  backendSays({});
  const tabs = openRoutes();
  const offered = offerInterruptedRequest();
  await expect.poll(() => openOverlays().length).toBe(1);
  happen();
  await expect.poll(() => openOverlays().length).toBe(0);
  changeStack({ routes: tabs });
  await expect.poll(() => openOverlays().length).toBe(1);
  goBack(false);
  await offered;
  expect(interruptedRequest.value).toBeNull();
});

// The order was for one day: 100 rent and 45 delivery make 145. Three days with pickup cost 300
// and no delivery. Ten percent off leaves 270, a fixed 50 off leaves 250. In the last row the old
// rent was 495 - 45 + 50 = 500, more than the new 300, and the discount is not carried over.
test.each([
  ['', { total: 145 }, 300],
  ['WELCOME10', { total: 135, discountPercentage: 10, discountedAmount: 10 }, 270],
  ['DESERT50', { total: 95, discountedAmount: 50 }, 250],
  // It may not be for so short a rental.
  ['DESERT50', { total: 495, discountedAmount: 50 }, 300],
])(
  'a changed request that can’t be paid in cash any more shows what it costs at its new time, with the code "%s"',
  async (promoCode, costs, total) => {
    const bicycle = offeredItem({ id: 'bicycle', rentalPerDay: 100, rentalPerWeek: 600 });
    const days = { rentForDaysFlag: true, fromDate: '2027-02-10', toDate: '2027-02-10' };
    const order = RentalOrder.of({
      ...days,
      ...costs,
      promoCode,
      quantity: 1,
      deliveryFees: 45,
      isCashOnDelivery: true,
    });
    const draft = rentalDraft(requestOfOrder(order, bicycle), 'change of order', order);
    // Changes both parts of the price at once: the pickup takes away the fee of 45, and the period
    // grows from one day to three.
    draft.answer({ ...pickup, period: daily });
    void goOnFrom('delivery method', draft);
    await expect.poll(() => currentStack().routes[1]?.name).toBe('PaymentScreen');
    expect(currentStack().routes[1]?.arguments).toMatchObject({ order: { total, toDate: '2027-02-12' } });
  },
);

// The order and the answer write the same time differently, with or without a time of day, or as
// clock hours against the hour 9. They must count as equal, otherwise the price would be worked
// out anew.
test.each<[string, Partial<RentalOrder>, RentalPeriod]>([
  ['days', { rentForDaysFlag: true, fromDate: `${daily.fromDate}T00:00:00`, toDate: daily.toDate }, daily],
  [
    'hours',
    { rentForDaysFlag: false, day: '2027-02-10', rentalHours: [{ fromHour: '09:00', toHour: '10:00' }] },
    hoursPeriod({ year: 2027, month: 2, day: 10 }, [9]),
  ],
])(
  'whoever keeps the %s of a request keeps its price, whatever the item costs by now',
  async (_what, time, period) => {
    // Three days at today's 200 would cost 600. The expected 300 is the agreed 345 without the
    // delivery fee of 45, which the pickup saves.
    const dearer = offeredItem({ id: 'bicycle', rentalPerDay: 200 });
    const order = RentalOrder.of({ ...time, quantity: 1, total: 345, deliveryFees: 45 });
    const draft = rentalDraft(requestOfOrder(order, dearer), 'change of order', {
      ...order,
      isCashOnDelivery: true,
    });
    draft.answer({ ...pickup, period });
    void goOnFrom('delivery method', draft);
    await expect.poll(() => currentStack().routes[1]?.name).toBe('PaymentScreen');
    expect(currentStack().routes[1]?.arguments).toMatchObject({ order: { total: 300 } });
  },
);

test('whoever keeps the delivery by the lender of a request keeps its fee, whatever the lender takes by now', async () => {
  appValues.configuredDeliveryMethods = [DeliveryMethodOption.of({ id: 'd1', type: 'Lender' })];
  const details = { id: 'bicycle', deliveryFeesMoreThen25: 60 };
  const asked = backendSays({ status: 200, data: { ...memberRecord({}), details } });
  const order = RentalOrder.of({ orderId: 'o1', quantity: 1, deliveryMethod: 'd1', deliveryFees: 45 });
  const draft = rentalDraft(requestOfOrder(order, itemOf(details)), 'change of order', order);
  // Only the quantity changes. The delivery method stays as ordered, so the agreed fee of 45 must
  // be sent and not the 60 that the item names now.
  draft.answer({ quantity: 2 });
  expect(await goOnFrom('preferred times', draft)).toBe(true);
  const sent = asked.find(({ name }) => name === 'EditOrderDetails');
  expect(sent?.json).toMatchObject({ quantity: 2, deliveryFees: 45 });
});

test('whoever changes nothing that has a price waits for nothing else', async () => {
  const asked = backendSays({ status: 200, data: { ...memberRecord({}), details: {} } });
  const order = RentalOrder.of({ orderId: 'o1', quantity: 1, flexibleFlag: false });
  const draft = rentalDraft(requestOfOrder(order, itemOf({ id: 'bicycle' })), 'change of order', order);
  draft.answer({ flexibleTimes: true });
  expect(await goOnFrom('preferred times', draft)).toBe(true);
  // The exact list matters: neither the item nor the member may be loaded when only the flexible
  // times change.
  expect(asked.map(({ name }) => name)).toEqual(['EditOrderDetails']);
});

test('a change whose answer got lost is found, however the back end writes its days', async () => {
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 's1', value: 'PendingApproval' })];
  const bicycle = itemOf({ id: 'bicycle' });
  const order = { orderId: 'o1', orderStatus: 's1', quantity: 1, rentForDaysFlag: true, flexibleFlag: true };
  const data = { ...order, fromDate: `${daily.fromDate}T00:00:00`, toDate: `${daily.toDate}T00:00:00` };
  // The 503 leaves open whether the change was made, so the handler reads the order. As this is no
  // refusal, a status of PendingApproval is enough, provided that the order says the same as the
  // request.
  backendSays(({ name }) => (name === 'EditOrderDetails' ? 503 : { status: 200, data }));
  // The request has plain dates and the order has dates with a time. They match because the
  // comparison blanks the raw date fields and uses the key of the period instead.
  const request = { ...requestOfOrder(RentalOrder.of(order), bicycle), period: daily };
  const change = { type: 'OrderEditSubmitted', request, paymentId: null, cardId: null } as const;
  expect(await orderController.add(change)).toEqual({ type: 'OrderEdited' });
});

test.each([
  ['01/20', 'PaymentScreen'],
  ['01/99', undefined],
])('whose card expires %s is led to another one when a change is refused: %s', async (expiryDate, page) => {
  backendSays(({ name }) =>
    name === 'EditOrderDetails'
      ? { status: 400, message: 'Please choose another card.' }
      : { status: 200, data: { ...memberRecord({}), cardsList: [{ id: 'card-1', expiryDate }] } },
  );
  const bicycle = itemOf({ id: 'bicycle' });
  const order = RentalOrder.of({ orderId: 'o1', isPaymentOnline: true, cardId: 'card-1' });
  const draft = rentalDraft({ ...requestOfOrder(order, bicycle), period: daily }, 'change of order', order);
  const changing = goOnFrom('preferred times', draft);
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  goBack();
  // Without another page the flow ends by itself, and awaiting it makes sure that no page opens
  // late. With the payment page open it would go on waiting, so it is awaited only in the other
  // case.
  if (!page) await changing;
  await expect.poll(() => currentStack().routes[1]?.name).toBe(page);
});

test('a request that was asked for again on another phone isn’t paid for once more', async () => {
  appValues.configuredOrderStatuses = [OrderStatusItem.of({ id: 's1', value: 'ScheduledForRent' })];
  // The start lies far ahead so that the time can't have passed: the status alone must lead to the
  // details of the order instead of to the payment.
  const data = { orderId: 'o1', orderStatus: 's1', rentForDaysFlag: true, fromDate: '2100-01-01' };
  backendSays({ status: 200, data });
  await repeatRequest('o1');
  expect(currentStack().routes[1]?.name).toBe('OrderDetailsScreen');
});

test('who asks for an item that is gone reads so, and is led back', async () => {
  void pushPage('ProductDetailsScreen', { productId: 'bicycle' });
  backendSays({ status: 404, message: 'It is gone.' });
  const asked = startRentalRequest('bicycle');
  await expect.poll(() => currentStack().overlays.at(-1)?.kind).toBe('sheet');
  goBack(true);
  await asked;
  // The yes closes the message and also the page of the item that is gone, leaving just the main
  // page.
  expect(openRoutes().map(({ name }) => name)).toEqual(['MainShell']);
});

test('who asks again for an item that is frozen for ever reads at once that it can’t be had', async () => {
  backendSays({ status: 200, data: { details: { id: 'bicycle', isFreezedForever: true } } });
  void startRentalRequest('bicycle');
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  expect(readingOf(openOverlays()[0]?.content(() => {}))).toContain('no longer available');
});

test('no calendar opens while nobody knows which days are free', async () => {
  backendSays(503);
  const bicycles = itemOf({ id: 'bicycle', quantity: 6 });
  // Can be awaited directly, since no page opens that would need an answer. The failure shows in a
  // bar and the result is `false`.
  const isChanged = await changeOrder(RentalOrder.of({ orderId: 'o1' }), bicycles, 'rentalDaysEdit');
  expect([isChanged, openRoutes().length]).toEqual([false, 1]);
  expect(readingOf(currentStack().bars[0]?.content())).toContain('Service is unavailable');
});

test('who begins a request on a bad line can try again at once', async () => {
  let status = 503;
  const data = { details: { id: 'bicycle', quantity: 6 } };
  backendSays(() => (status === 200 ? { status, data } : status));
  void startRentalRequest('bicycle');
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  // Has to change before the yes, because the new attempt starts with it and reads the status at
  // that moment.
  status = 200;
  goBack(true);
  await expect.poll(() => topRoute()?.name).toBe('RentalRequestScreen');
});

test('what has expired and whose days are over is asked for at other days', async () => {
  const order = { orderId: 'o1', rentForDaysFlag: true, fromDate: '2026-01-01', toDate: '2026-01-02' };
  // One reply serves as the order and as the item. It has no status, yet is treated like an
  // expired order, so the past days decide and the renter is asked about other ones.
  const data = { ...order, details: { id: 'bicycle' } };
  backendSays({ status: 200, data });
  void repeatRequest('o1');
  await expect.poll(() => !isWaiting() && openOverlays().length).toBe(1);
  expect(readingOf(openOverlays()[0]?.content(() => {}))).toContain('This time has passed');
  goBack(true);
  await expect.poll(() => topRoute()?.name).toBe('RentalDatesSheet');
  expect(topRoute()?.arguments).toMatchObject({ draft: { purpose: 'change of order', order } });
});
