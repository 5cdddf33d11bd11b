/*
 * Runs the reason sheet and the review pages inside the whole app, opened as a named member, and
 * works them through what is on the screen: labels to press, fields to fill, texts to wait for.
 * After the app is open, listen takes over the answers of the back end and renews the record in
 * which sent bodies are looked up. Forms are opened a second time after sending, to show that
 * their input is gone.
 */
import { beforeEach, expect, test } from 'vitest';

import { appForTests, fields, isChosen, press, pressAll, see, seeNotice, text, type } from '#app/testing.tsx';
import { ReasonItem } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { ReasonPurpose } from '#core/navigation/pages.ts';
import { currentStack, topRoute } from '#core/navigation/stack.ts';

const app = appForTests();

/**
 * Replaced at each call of listen, so a lookup sees the record of the latest call.
 */
let asked: ReturnType<typeof backendSays>;

beforeEach(() => {
  const rude = ReasonItem.of({ id: 'rude', title: 'Rude messages', value: 'rude' });
  const other = ReasonItem.of({ id: 'other', title: 'Another reason', value: 'Other' });
  appValues.configuredReportReasons = [rude, other];
  appValues.configuredRejectionReasons = [rude, other];
  appValues.configuredDisputeReasons = [rude, other];
});

/** From now on nothing reaches the back end, which knows neither these orders nor these members. */
function listen(refusal?: string): void {
  // The order's details are answered even when a refusal is set. A rejection thus gets past the
  // check of its order, and the refusal meets the decision itself.
  asked = backendSays(({ name }) =>
    name === 'GetOrderDetails'
      ? { status: 200, data: order }
      : { status: refusal ? 400 : 200, message: refusal ?? 'We look into it.' },
  );
}

/**
 * Gives the body of the first request to that endpoint, or undefined if there was none, which then
 * fails the match.
 */
const sentTo = (endpoint: string) => asked.find(({ name }) => name === endpoint)?.json;

const pages = () =>
  currentStack()
    .routes.filter(({ phase }) => phase === 'open')
    .map(({ name }) => name);

const order = RentalOrder.of({ orderId: 'o1', quantity: 1 });

// Each row holds the purpose, a part of the heading, the endpoint, the least its body must contain
// and the closing notice. The chosen reason asks for no photos, so the dispute goes out with an
// empty list of images.
test.each<[ReasonPurpose, title: string, name: string, body: object, told: string]>([
  [
    { kind: 'report', memberId: 'm1' },
    'the reason for reporting this user',
    'ReportMember',
    { reportedMember: 'm1', reason: 'Too loud', reasonId: 'other' },
    'We look into it.',
  ],
  [
    { kind: 'dispute', orderId: 'o1' },
    'the reason for raising a dispute',
    'RaiseDispute',
    { orderId: 'o1', reason: 'Too loud', reasonId: 'other', uploadedImages: [] },
    'We look into it.',
  ],
  [
    { kind: 'reject', order },
    'the reason for rejecting this request',
    'AcceptRejectOrder',
    { orderId: 'o1', accept: false, rejectionReason: 'other' },
    'The request has been rejected.',
  ],
])('%o is sent with its reason, and leads back to the tabs', async (purpose, title, name, body, told) => {
  await app.open('noura', 'ReasonSheet', purpose);
  // Comes after the opening, so that the app doesn't start on these fixed answers.
  listen();
  expect(text()).toContain(title);
  await press('SUBMIT');
  await see('Please select a reason.');
  // The first press closes the message that lies over the form, the second makes the choice that
  // was missing.
  await pressAll('CLOSE', 'Another reason');
  if (purpose.kind !== 'reject') {
    await press('SUBMIT');
    await see('Please enter a text.');
    await press('CLOSE');
    await type('Write reason', 'Too loud');
  }
  // The same input is sent twice, first refused and then accepted. That nothing is filled in
  // between shows that a refusal keeps it.
  listen('Not now');
  await press('SUBMIT');
  await see('Not now');
  await press('CLOSE');
  // Besides letting the next attempt pass, this starts a new record, so the refused body can't be
  // the one found.
  listen();
  await press('SUBMIT');
  await see('Tabs');
  expect(sentTo(name)).toMatchObject(body);
  await seeNotice(told);
  // Nothing of it is left for the next time.
  void pushPage('ReasonSheet', purpose);
  // With the earlier choice forgotten, the form stops at its first check again.
  await press('SUBMIT');
  await see('Please select a reason.');
});

test('a rejection from a notification names its reason there, too, and doesn’t lead to the tabs', async () => {
  const purpose = { kind: 'reject', order, isFromNotification: true } as const;
  await app.open('noura', 'NotificationsPage');
  listen();
  void pushPage('ReasonSheet', purpose);
  await pressAll('Rude messages', 'SUBMIT');
  // The sheet was pushed on top of the notifications, so this waits until it alone has closed.
  await expect.poll(pages).toEqual(['MainShell', 'NotificationsPage']);
  expect(sentTo('AcceptRejectOrder')).toMatchObject({
    rejectionReason: 'rude',
    reasonId: 'rude',
  });
  // It has told something else than the order says by now.
  void pushPage('ReasonSheet', { ...purpose, changed: ['period'] });
  await see('Rude messages');
  // The order is the same, and so is the name its draft is kept under. The choice is gone because
  // the first rejection went through.
  expect(isChosen('Rude messages')).toBe(false);
  await pressAll('Rude messages', 'SUBMIT');
  // The changed period goes into the check that the sheet makes before sending, and the member is
  // told of it on submitting.
  await see('The borrower has changed this request.');
});

const member = { memberId: 'm1', name: '(Sara)', image: 'sara.jpg', rating: 4, isVerified: true };
const item = { name: 'Tent', image: 'tent.jpg', rating: 4.5 };
const about = { productId: 'p1', orderId: 'o1', item };
const lender = { ...member, isBorrower: false };

// The page is given as a function, because it can be pushed only after the app is open, and is
// pushed once more at the end.
test.each<
  [
    string,
    open: () => unknown,
    subject: string,
    question: string,
    button: string,
    name: string,
    body: object,
    next: string[],
  ]
>([
  [
    'an item',
    () => pushPage('ItemReviewScreen', { ...about, member: lender }),
    'Tent\n[Rating]\n4.5',
    'rate the item',
    'NEXT',
    'ReviewItem',
    { productId: 'p1' },
    ['MainShell', 'OrderDetailsScreen', 'MemberReviewScreen'],
  ],
  [
    'a lender',
    () => pushPage('MemberReviewScreen', { orderId: 'o1', member: lender }),
    'Sara\n[Rating]\n4.0',
    'experience with the lender',
    'FINISH',
    'ReviewMember',
    { memberId: 'm1' },
    ['MainShell'],
  ],
  [
    'a borrower',
    () => pushPage('MemberReviewScreen', { orderId: 'o1', member: { ...member, isBorrower: true } }),
    'Sara\n[Rating]\n4.0',
    'experience with the borrower',
    'FINISH',
    'ReviewMember',
    { memberId: 'm1' },
    ['MainShell'],
  ],
])('stars and words about %s are sent', async (_about, open, subject, question, button, name, body, next) => {
  await app.open('noura', 'MainShell');
  listen();
  // Lies below the form to show where each way out leads: NEXT keeps the order's page, FINISH goes
  // past it to the shell.
  void pushPage('OrderDetailsScreen', { orderId: 'o1' });
  void open();
  await see(question);
  expect(text()).toContain(subject);
  expect(document.body.innerHTML).toMatch(/(?:tent|sara)\.jpg/);
  // Four stars light up, then the tap on the third puts it out, which leaves the rating of 2
  // expected below.
  await pressAll('4/5', '3/5');
  await type('Review the', 'Bright and quiet');
  await press(button);
  if (button === 'FINISH') {
    await see('Thank you for sharing!');
    await press('DONE');
  }
  // A step back from the next page doesn't lead here again.
  await expect.poll(pages).toEqual(next);
  expect(sentTo(name)).toMatchObject({
    ...body,
    orderId: 'o1',
    // A tap on a star that shines takes it away.
    rating: 2,
    review: 'Bright and quiet',
  });
  void open();
  await see(question);
  // Typed words would stand in the fields, so it is those that are searched.
  expect(fields().join()).not.toContain('Bright and quiet');
});

test('whoever skips the item’s review is asked about its lender, unless that is done', async () => {
  await app.open('faisal', 'ItemReviewScreen', { ...about, member: lender });
  await press('SKIP');
  expect(topRoute()).toMatchObject({
    name: 'MemberReviewScreen',
    arguments: { orderId: 'o1', member: lender },
  });
  // Opened without a lender this time, so no second review follows.
  await app.open('faisal', 'ItemReviewScreen', about);
  await press('SKIP');
  expect(pages()).toEqual(['MainShell']);
});
