/*
 * Tests the reason sheet and the two review screens by drawing them to text and pressing and
 * typing in the drawing, while the page stack is the real one. Requests are answered right here:
 * each is noted in sent, and refusal decides whether it succeeds, so one test can see an attempt
 * fail and the next one pass. The screens are drawn anew at each step, which works because their
 * input is kept outside the components. Hence pages, member and answers are all reset after each
 * test.
 */
import { createElement, type ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { ReasonItem } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { resetMember } from '#core/member_reset.ts';
import { closeEverything, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import type { ReasonPurpose } from '#core/navigation/pages.ts';
import { closeOverlay, currentStack, openOverlays } from '#core/navigation/stack.ts';
import { answerRequestsWith } from '#platform/http.ts';
import { draw } from '#ui_kit/testing.ts';

import { ReasonSheet } from './reasons/ReasonSheet.tsx';
import { ItemReviewScreen } from './reviews/ItemReviewScreen.tsx';
import { MemberReviewScreen } from './reviews/MemberReviewScreen.tsx';

// Vitest lifts this call above the imports, so the screens get the replaced store although they
// are imported further up.
vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));

/**
 * The name is the last part of the address, so that a row can name its endpoint alone. The body is
 * parsed, and is null where the request had none.
 */
let sent: [name: string | undefined, body: unknown][];
let refusal: string | null;

beforeEach(() => {
  sent = [];
  refusal = null;
  const rude = ReasonItem.read({ id: 'rude', title: 'Rude messages', value: 'rude' });
  const other = ReasonItem.read({ id: 'other', title: 'Another reason', value: 'Other' });
  appValues.configuredReportReasons = [rude, other];
  appValues.configuredRejectionReasons = [rude, other];
  appValues.configuredDisputeReasons = [rude, other];
  answerRequestsWith(async ({ address, body }) => {
    sent.push([address.split('/').at(-1), JSON.parse(body ?? 'null')]);
    // A refusal travels inside the body: the request itself still ends with 200, and the inner
    // status of 400 makes it a failure.
    const reply = refusal ? { status: 400, message: refusal } : { status: 200, message: 'We look into it.' };
    return { status: 200, headers: {}, body: JSON.stringify(reply) };
  });
  replaceAllPages('MainShell');
});
afterEach(() => {
  closeEverything();
  resetMember();
  answerRequestsWith();
});

const shown = () => openOverlays().filter(({ kind }) => kind === 'sheet');
/**
 * Reads the topmost sheet. Its content gets a close function that does nothing, since the tests
 * close sheets by their key.
 */
const sheetText = () =>
  draw(
    shown()
      .at(-1)
      ?.content(() => {}),
  ).text;
const barText = () => draw(currentStack().bars.at(-1)?.content()).text;
/**
 * Routes in any other phase are left out, so the names are those of the open pages from bottom to
 * top.
 */
const pages = () =>
  currentStack()
    .routes.filter(({ phase }) => phase === 'open')
    .map(({ name }) => name);

const order = RentalOrder.read({ orderId: 'o1' });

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
  void pushPage('ReasonSheet', purpose);
  // Draws anew at each call, so that a press meets the input as it stands by then.
  const sheet = () => draw(createElement(ReasonSheet, purpose));
  expect(sheet().text).toContain(title);
  sheet().press('SUBMIT');
  expect(sheetText()).toContain('Please select a reason.');
  // The message has to go before the next one is awaited, or the old text could be read again.
  closeOverlay(shown()[0]?.key ?? 0);
  sheet().press('Another reason');
  // A rejection takes no words, so its chosen reason already makes it complete.
  if (purpose.kind !== 'reject') {
    sheet().press('SUBMIT');
    expect(sheetText()).toContain('Please enter a text.');
    closeOverlay(shown()[0]?.key ?? 0);
    sheet().type('Too loud');
  }
  refusal = 'Not now';
  sheet().press('SUBMIT');
  // While no sheet is open this gives 0, which fails the check and makes the poll try again
  // instead of drawing a sheet that isn't there.
  await expect.poll(() => shown().length && sheetText()).toContain('Not now');
  closeOverlay(shown()[0]?.key ?? 0);
  refusal = null;
  // The refused attempt was noted as well. Emptying the list makes sure that the body found below
  // belongs to the second attempt.
  sent = [];
  sheet().press('SUBMIT');
  await expect.poll(pages).toEqual(['MainShell']);
  // Looking by name passes over other requests made on the way, and the match lets the body hold
  // more than the row lists.
  expect(sent.find(([path]) => path === name)?.[1]).toMatchObject(body);
  expect(barText()).toContain(told);
  // Nothing of it is left for the next time.
  sheet().press('SUBMIT');
  expect(sheetText()).toContain('Please select a reason.');
});

test('a rejection from a notification names its reason there, too, and doesn’t lead to the tabs', async () => {
  const purpose = { kind: 'reject', order, isFromNotification: true } as const;
  void pushPage('NotificationsPage');
  // The sheet is drawn without being pushed, so the stack holds just the shell and the
  // notifications. Going back to the tabs would take the latter away, which the last check would
  // notice.
  const sheet = () => draw(createElement(ReasonSheet, purpose));
  sheet().press('Rude messages');
  sheet().press('SUBMIT');
  await expect
    .poll(() => sent.find(([path]) => path === 'AcceptRejectOrder')?.[1])
    .toMatchObject({
      rejectionReason: 'rude',
      reasonId: 'rude',
    });
  // Only then is it forgotten.
  await expect.poll(() => sheet().markup).not.toContain('data-checked="true"');
  expect(pages()).toEqual(['MainShell', 'NotificationsPage']);
});

/**
 * The brackets belong to the test: the rows expect "Sara" directly before the line break, which
 * "(Sara)" wouldn't give.
 */
const member = { memberId: 'm1', name: '(Sara)', image: 'sara.jpg', rating: 4, isVerified: true };
const item = { name: 'Tent', image: 'tent.jpg', rating: 4.5 };
const about = { productId: 'p1', orderId: 'o1', item };
const lender = { ...member, isBorrower: false };

test.each<
  [
    string,
    ReactNode,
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
    createElement(ItemReviewScreen, { ...about, member: lender }),
    'Tent\n[Rating]\n4.5',
    'rate the item',
    'NEXT',
    'ReviewItem',
    { productId: 'p1' },
    ['MainShell', 'OrderDetailsScreen', 'MemberReviewScreen'],
  ],
  [
    'a lender',
    createElement(MemberReviewScreen, { orderId: 'o1', member: lender }),
    'Sara\n[Rating]\n4.0',
    'experience with the lender',
    'FINISH',
    'ReviewMember',
    { memberId: 'm1' },
    ['MainShell'],
  ],
  [
    'a borrower',
    createElement(MemberReviewScreen, { orderId: 'o1', member: { ...member, isBorrower: true } }),
    'Sara\n[Rating]\n4.0',
    'experience with the borrower',
    'FINISH',
    'ReviewMember',
    { memberId: 'm1' },
    ['MainShell'],
  ],
])('stars and words about %s are sent', async (_about, view, subject, question, button, name, body, next) => {
  // Each row starts from the same stack of shell, order and item review, while its view is drawn
  // by itself. NEXT has to put the lender's review in place of the top page, and FINISH has to
  // lead back to the shell.
  void pushPage('OrderDetailsScreen', { orderId: 'o1' });
  // A step back from the next page doesn't lead here again.
  void pushPage('ItemReviewScreen', about);
  const { text, markup } = draw(view);
  expect(text).toContain(subject);
  expect(text).toContain(question);
  expect(markup).toMatch(/(?:tent|sara)\.jpg/);
  // The first tap lights four stars. The third is lit by then, so the second tap puts it out and
  // leaves two, the rating expected below.
  draw(view).press('4/5');
  draw(view).press('3/5');
  draw(view).type('Bright and quiet');
  draw(view).press(button);
  await expect
    .poll(() => sent.find(([path]) => path === name)?.[1])
    .toMatchObject({
      ...body,
      orderId: 'o1',
      // A tap on a star that shines takes it away.
      rating: 2,
      review: 'Bright and quiet',
    });
  if (button === 'FINISH') {
    await expect.poll(() => shown().length && sheetText()).toContain('Thank you for sharing!');
    const [thanks] = shown();
    // Here the content gets a close function that works, so that DONE takes away this very sheet
    // before the pages are compared.
    draw(thanks?.content(() => closeOverlay(thanks.key))).press('DONE');
  }
  await expect.poll(pages).toEqual(next);
  // A new drawing would show the words again if they were still kept as unsent.
  expect(draw(view).text).not.toContain('Bright and quiet');
});

test('whoever skips the item’s review is asked about its lender, unless that is done', () => {
  void pushPage('ItemReviewScreen', { ...about, member: lender });
  draw(createElement(ItemReviewScreen, { ...about, member: lender })).press('SKIP');
  expect(currentStack().routes.at(-1)).toMatchObject({
    name: 'MemberReviewScreen',
    arguments: { orderId: 'o1', member: lender },
  });
  // Without a member there is nobody left to ask about, so skipping ends at the shell.
  draw(createElement(ItemReviewScreen, about)).press('SKIP');
  expect(pages()).toEqual(['MainShell']);
});
