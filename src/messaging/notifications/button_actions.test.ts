import { afterEach, beforeEach, expect, test } from 'vitest';

import { NotificationButton, NotificationItem } from '#backend/models/messages.ts';
import { closeEverything, replaceAllPages } from '#core/navigation/navigation.ts';
import { closeOverlay, currentStack, openOverlays } from '#core/navigation/stack.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { runNotificationButton } from './button_actions.ts';

let sent: unknown[];

beforeEach(() => {
  sent = [];
  answerRequestsWith(async ({ address, body }) => {
    sent.push([address.split('/').at(-1), JSON.parse(body ?? '{}')]);
    return { status: 200, headers: {}, body: '{"status":200}' };
  });
  replaceAllPages('MainShell');
});
afterEach(() => {
  closeEverything();
  answerRequestsWith();
});

/** Presses the button and says yes to whatever it asks. Gives what came of it: a page, or what was sent. */
async function press(action: string, isLender: boolean | null, button: Partial<NotificationButton> = {}) {
  const pressed = NotificationButton.read({ action, id: 'id1', image: 'face', memberRate: 4, ...button });
  const notification = NotificationItem.read({
    orderId: 'o1',
    productId: 'p1',
    destinationId: 'me',
    notificationType: isLender ? 'lender' : 'borrower',
    isLender,
    buttons: [pressed],
  });
  runNotificationButton(notification, pressed);
  const question = openOverlays()[0];
  if (question) closeOverlay(question.key, true);
  await new Promise((done) => setTimeout(done));
  const page = currentStack().routes[1];
  return page ? [page.name, page.arguments] : sent[0];
}

const decision = { orderId: 'o1', rejectionReason: '' };
const reviewed = (isBorrower: boolean, name: string) => ({
  orderId: 'o1',
  member: { memberId: 'id1', name, image: 'face', rating: 4, isVerified: null, isBorrower },
  isFromNotification: true,
});

test.each([
  ['ACCEPTORDER', ['AcceptRejectOrder', { ...decision, accept: true, extend: false }]],
  ['AcceptExtension', ['AcceptRejectOrder', { ...decision, accept: true, extend: true }]],
  ['RejectExtension', ['AcceptRejectOrder', { ...decision, accept: false, extend: true }]],
  [
    'RejectOrder',
    ['ReasonSheet', { kind: 'reject', orderId: 'o1', extend: false, isFromNotification: true }],
  ],
  ['SendNotification', ['SendNotification', { orderId: 'o1', RequestExpiredOrder: true }]],
  ['ConfirmReturn', ['ConfirmReturn', { orderId: 'o1' }]],
  ['AddPayOut', ['PayoutMethodsScreen', {}]],
  ['ViewDetails', ['OrderDetailsScreen', { orderId: 'o1' }]],
  ['GetLenderReview', ['MemberProfilePage', { memberId: 'me' }]],
  ['GetProductReview', ['ProductDetailsScreen', { productId: 'p1', openOnReviews: true }]],
  ['ReviewMember', ['MemberReviewScreen', reviewed(true, 'Sara')]],
  ['ViewTips', undefined],
  ['Reorder', undefined],
])('a lender’s button "%s"', async (action, result) => {
  expect(await press(action, true, { memberName: 'Sara', lenderName: 'Noura' })).toEqual(result);
});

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
  ['ConfirmReturn', ['ConfirmReturn', { orderId: 'o1' }]],
  ['ReviewLender', ['MemberReviewScreen', reviewed(false, 'Noura')]],
  ['GetLenderReview', ['MemberProfilePage', { memberId: 'me' }]],
  ['ViewTips', undefined],
  ['QRCode', undefined],
  ['AcceptOrder', undefined],
])('a renter’s button "%s"', async (action, result) => {
  const details = { memberName: 'Sara', lenderName: 'Noura', productName: 'Tent', productRate: 5 };
  expect(await press(action, false, details)).toEqual(result);
});

test('a message needs somebody to go to, and every button a side', async () => {
  expect(await press('SendMessage', false, { id: null })).toBeUndefined();
  expect(await press('ViewRequest', null)).toBeUndefined();
});
