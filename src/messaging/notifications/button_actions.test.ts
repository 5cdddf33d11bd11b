/*
 * Checks what each notification button leads to, for lenders and for renters. A fake back end
 * answers from the variables below and records in "sent" what the app asks of it; press() builds a
 * notification, taps its button, agrees to each question and reports the page opened or the first
 * request. A test has to set order, listed and unanswered before it presses, because the answers
 * are made from them at the moment of the request. beforeEach puts them back, so no test sees
 * another's order.
 */
import { beforeEach, expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { NotificationButton, NotificationItem } from '#backend/models/messages.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { closeOverlay, currentStack, openOverlays } from '#core/navigation/stack.ts';

import { orderStatuses } from '../../../local_backend/market/configuration/statuses.ts';
import { runNotificationButton } from './button_actions.ts';

/**
 * Pairs of endpoint name and body, in the order they were sent. The two reads that each order step
 * makes, GetOrderDetails and GetAllNotifications, are left out, so an empty list means that
 * nothing was changed or fetched beyond them.
 */
let sent: unknown[];

/** The order as it is now. */
let order: Partial<RentalOrder>;
/**
 * Today's notifications as the back end would list them, which may differ from the one that is
 * pressed.
 */
let listed: Partial<NotificationItem>[];
/**
 * The name of the endpoint that fails with 503, or undefined when all of them answer.
 */
let unanswered: string | undefined;

beforeEach(() => {
  sent = [];
  order = { orderId: 'o1', orderStatus: 'new to the app' };
  listed = [];
  unanswered = undefined;
  // Both questions get the same data, the order's fields with the list beside them, and each
  // reader takes the part it knows. Other requests succeed without data.
  backendSays(({ name, address, json }) => {
    const isQuestion = name === 'GetOrderDetails' || name === 'GetAllNotifications';
    if (!isQuestion && address.includes('/api/')) sent.push([name, json ?? {}]);
    return name === unanswered
      ? 503
      : { status: 200, ...(isQuestion && { data: { ...order, notifications: listed } }) };
  });
  appValues.configuredOrderStatuses = orderStatuses.map((status) => OrderStatusItem.read(status));
});

/** Presses the button and says yes to whatever it asks. Gives what came of it: a page, or what was sent. */
async function press(action: string, isLender: boolean | null, button: Partial<NotificationButton> = {}) {
  // The given fields come last and win over the defaults, so a test can also take one away, as
  // with an id of null.
  const pressed = NotificationButton.of({ action, id: 'id1', image: 'face', memberRate: 4, ...button });
  const notification = NotificationItem.of({
    orderId: 'o1',
    productId: 'p1',
    destinationId: 'me',
    notificationType: isLender ? 'lender' : 'borrower',
    isLender,
    buttons: [pressed],
  });
  // This returns before its work is done and gives no promise to wait for. The loop therefore lets
  // the timers run four times and closes at most one sheet each time, with true for yes.
  runNotificationButton(notification, pressed);
  for (let step = 0; step < 4; step += 1) {
    await new Promise((done) => setTimeout(done));
    const question = openOverlays().find(({ kind }) => kind === 'sheet');
    if (question) closeOverlay(question.key, true);
  }
  // The first page above the bottom one. Without such a page the first request counts, and with
  // neither the result is undefined, as for a button that only shows tips.
  const page = currentStack().routes[1];
  return page ? [page.name, page.arguments] : sent[0];
}

/**
 * The rating is the button's memberRate. The name depends on the side: a lender reviews the renter
 * and needs memberName, a renter reviews the lender and needs lenderName.
 */
const reviewed = (isBorrower: boolean, name: string) => ({
  orderId: 'o1',
  member: { memberId: 'id1', name, image: 'face', rating: 4, isVerified: null, isBorrower },
  isFromNotification: true,
});

// "Reorder" is a renter's word. A lender's table doesn't have it, so it falls back to the order's
// page.
test.each([
  ['AddPayOut', ['PayoutMethodsScreen', {}]],
  ['ViewDetails', ['OrderDetailsScreen', { orderId: 'o1' }]],
  ['GetLenderReview', ['MemberProfilePage', { memberId: 'me' }]],
  ['GetProductReview', ['ProductDetailsScreen', { productId: 'p1', openOnReviews: true }]],
  ['ReviewMember', ['MemberReviewScreen', reviewed(true, 'Sara')]],
  ['ViewTips', undefined],
  ['Reorder', ['OrderDetailsScreen', { orderId: 'o1' }]],
])('a lender’s button "%s"', async (action, result) => {
  expect(await press(action, true, { memberName: 'Sara', lenderName: 'Noura' })).toEqual(result);
});

// "sendmessage" shows that upper and lower case don't matter. "AcceptOrder" belongs to lenders and
// "New to the app" to nobody, so both open the order.
test.each([
  ['ViewRequest', ['OrderDetailsScreen', { orderId: 'o1' }]],
  ['sendmessage', ['ChatPage', { orderId: 'o1', memberId: 'id1' }]],
  ['GetProducts', ['ProductsScreen', { selectedCategoryId: 'id1', selectedCategoryName: 'Similar Items' }]],
  ['CheckAvailability', ['GetProduct', { Id: 'id1' }]],
  ['Reorder', ['PaymentScreen', { orderId: 'o1' }]],
  ['ContactSupport', ['ContactUsPage', {}]],
  ['ContactUs', ['ContactUsPage', { asMember: true }]],
  [
    'RateAndReview',
    [
      'ItemReviewScreen',
      { productId: 'id1', orderId: 'o1', item: { name: 'Tent', image: 'face', rating: 5 } },
    ],
  ],
  ['ReviewLender', ['MemberReviewScreen', reviewed(false, 'Noura')]],
  ['GetLenderReview', ['MemberProfilePage', { memberId: 'me' }]],
  ['ViewTips', undefined],
  ['QRCode', undefined],
  ['AcceptOrder', ['OrderDetailsScreen', { orderId: 'o1' }]],
  ['New to the app', ['OrderDetailsScreen', { orderId: 'o1' }]],
])('a renter’s button "%s"', async (action, result) => {
  // Both names are given, so that the result shows which one was chosen.
  const details = { memberName: 'Sara', lenderName: 'Noura', productName: 'Tent', productRate: 5 };
  expect(await press(action, false, details)).toEqual(result);
});

const toAnswer = { isLender: true, acceptRequest: true, rejectRequest: true };
/**
 * The side is left open, because lender and renter can both confirm a return.
 */
const toReturn = { orderStatus: 'status-pendingreturn', confirmReturnItem: true };
const decision = { orderId: 'o1', accept: true, rejectionReason: '' };
/**
 * The order in these tests says nothing about its item. The button's picture "face" doesn't turn
 * up here either, since the step works from the order and not from the button.
 */
const item = { name: '', image: '', rating: null };
/** For the order's page. */
const itemAsked = ['GetProduct', { Id: 'p1' }];
/**
 * Matched in part: the sheet gets the whole order, but only the fields named here are compared.
 */
const rejection = (about: Partial<RentalOrder>) => [
  'ReasonSheet',
  expect.objectContaining({
    kind: 'reject',
    order: expect.objectContaining(about) as unknown,
    isFromNotification: true,
  }) as unknown,
];

// The columns are the action, the order as it is now, all requests expected and, where it matters,
// the page. A rejection expects no request, because it first opens the sheet that asks for the
// reason.
test.each<[string, Partial<RentalOrder>, result: unknown[], page?: unknown[]]>([
  [
    'ACCEPTORDER',
    { ...toAnswer, orderStatus: 'status-pendingapproval' },
    [['AcceptRejectOrder', { ...decision, extend: false }]],
  ],
  [
    'AcceptExtension',
    { ...toAnswer, orderStatus: 'status-extendrequest' },
    [['AcceptRejectOrder', { ...decision, extend: true }]],
  ],
  [
    'RejectOrder',
    { ...toAnswer, orderStatus: 'status-pendingapproval' },
    [],
    rejection({ orderStatus: 'status-pendingapproval' }),
  ],
  [
    'RejectExtension',
    { ...toAnswer, orderStatus: 'status-extendrequest' },
    [],
    rejection({ orderStatus: 'status-extendrequest' }),
  ],
  [
    'SendNotification',
    { isLender: true, orderStatus: 'status-expired' },
    [['SendNotification', { orderId: 'o1', RequestExpiredOrder: true }]],
  ],
  [
    'ConfirmReturn',
    { ...toReturn, isLender: true },
    [['ConfirmReturn', { orderId: 'o1' }]],
    ['MemberReviewScreen', expect.objectContaining({ orderId: 'o1', isFromNotification: true }) as unknown],
  ],
  [
    'ConfirmReturn',
    { ...toReturn, isLender: false },
    [['ConfirmReturn', { orderId: 'o1' }]],
    ['ItemReviewScreen', expect.objectContaining({ orderId: 'o1', item }) as unknown],
  ],
  // Somebody was faster.
  [
    'AcceptOrder',
    { isLender: true, orderStatus: 'status-scheduledforrent' },
    [itemAsked],
    ['OrderDetailsScreen', { orderId: 'o1' }],
  ],
  ['ConfirmReturn', { isLender: false }, [itemAsked], ['OrderDetailsScreen', { orderId: 'o1' }]],
])('"%s" does what the order’s page does, for %o', async (action, now, result, page) => {
  order = { ...order, ...now };
  const come = await press(action, now.isLender ?? null);
  // The whole list is compared, so a request too many or in another order fails as well.
  expect(sent).toEqual(result);
  if (page) expect(come).toEqual(page);
});

// The pressed button says 1 day and 3 hours. Listed as 1 and 3 nothing differs, while 2 and 3 or 1
// and 4 give another length and so "period".
test.each([
  [{ orderDaysCount: 1, orderHoursCount: 3 }, []],
  [{ orderDaysCount: 2, orderHoursCount: 3 }, ['period']],
  [{ orderDaysCount: 1, orderHoursCount: 4 }, ['period']],
])('a request for one day with 3 hours that is listed with %o has changed in %j', async (length, changed) => {
  order = { ...order, ...toAnswer, orderStatus: 'status-pendingapproval' };
  // The notice about the other order comes first and has the same action. If it weren't sorted out
  // by its order id, its 9 days would pass for a change even in the first case.
  listed = [
    NotificationItem.of({ orderId: 'other', buttons: [{ action: 'RejectOrder', orderDaysCount: 9 }] }),
    NotificationItem.of({ orderId: 'o1', buttons: [{ action: 'RejectOrder', ...length }] }),
  ];
  const page = await press('RejectOrder', true, { orderDaysCount: 1, orderHoursCount: 3 });
  expect(page).toEqual(['ReasonSheet', expect.objectContaining({ changed })]);
});

// Without the order the step ends at once. Without the list changedSince gives undefined, which is
// not the empty list that stands for "nothing has changed", so the acceptance isn't sent.
test.each(['GetOrderDetails', 'GetAllNotifications'])(
  'nobody agrees to a request that may be another one by now: no answer from %s',
  async (name) => {
    order = { ...order, ...toAnswer, orderStatus: 'status-pendingapproval' };
    unanswered = name;
    await press('AcceptOrder', true);
    expect(sent).toEqual([]);
  },
);

test('a message needs somebody to go to, and every button a side', async () => {
  // A chat needs the other member's id, and without one the tap does nothing.
  expect(await press('SendMessage', false, { id: null })).toBeUndefined();
  // With isLender null neither table applies, so not even the fallback to the order's page is
  // reached.
  expect(await press('ViewRequest', null)).toBeUndefined();
});
