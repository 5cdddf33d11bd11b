/*
 * Checks where links and pushes lead when something stands in their way: a request being sent, a
 * guest who must sign in first, a sign-in that has expired, or a mailed link without its code.
 * Most tests call the entry points of links.ts and then look at the route on top of the stack.
 * Time is faked, since held pages open by a timer once sending has ended.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { showRequestSentSheet } from '#checkout/payment/RequestSentSheet.tsx';
import {
  currentRouteName,
  goBack,
  popToFirstRoute,
  pushPage,
  replaceAllPages,
} from '#core/navigation/navigation.ts';
import { showDialogWhile } from '#core/navigation/overlays.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { signedInFlag, startSession } from '#core/session.ts';
import { homeController } from '#home/home_controller.ts';
import { answerRequestsWith, HttpFailure } from '#platform/http.ts';

import { carriesCode, keepPagesForMember, onIncomingLink, onTappedPush, openHeldPages } from './links.ts';

beforeEach(() => {
  vi.useFakeTimers();
  startSession('t1');
});

test('what a push leads to waits while something is sent, and isn’t closed with the page that it was sent from', async () => {
  void pushPage('ContactUsPage');
  const answer = Promise.withResolvers<void>();
  // The pop comes as soon as the answer does, while openHeldPages runs 300 ms after the waiting
  // ends; a page opened earlier would be popped with the rest.
  const sending = showDialogWhile(answer.promise, () => null, {}).then(popToFirstRoute);
  onTappedPush({ target: 'NotificationType.orderDetails', object: '{"OrderId":"o1"}' });
  await vi.runAllTimersAsync();
  expect(currentRouteName()).toBe('ContactUsPage');
  answer.resolve();
  await sending;
  await vi.runAllTimersAsync();
  expect(currentRouteName()).toBe('RequestDetailsScreen');
});

test('a link that is tapped while a page says that all was sent isn’t closed with that page', async () => {
  answerRequestsWith(() => Promise.reject(new HttpFailure('no connection')));
  // Links stay held while MainShell is open and the home load isn't settled. A failed load counts
  // as settled for areTabsReady, so refused requests will do.
  await homeController.add({ type: 'HomeRequested', showLoading: false });
  void pushPage('PaymentScreen', { orderId: 'o1' });
  const told = showRequestSentSheet();
  onIncomingLink(new URL('https://zumbal.example/en/faq'));
  await told;
  expect(currentRouteName()).toBe('FaqPage');
  void showRequestSentSheet();
  goBack();
  await vi.runAllTimersAsync();
  expect(currentRouteName()).toBe('MainShell');
});

test.each([
  ['another page is at that page', null, 'item-1', 'ProductDetailsScreen'],
  ['the tabs is at what it means after all', null, null, 'RequestDetailsScreen'],
  ['the page on which they were asked is there, too', 'item-1', null, 'RequestDetailsScreen'],
])('a guest who has turned a link down and signs in from %s', async (_from, before, after, found) => {
  answerRequestsWith(() => Promise.reject(new HttpFailure('no connection')));
  await homeController.add({ type: 'HomeRequested', showLoading: false });
  startSession('');
  if (before) void pushPage('ProductDetailsScreen', { productId: before });
  // It is left from when they were a member.
  onTappedPush({ target: 'NotificationType.changePassword', object: '{}' });
  onIncomingLink(new URL('https://zumbal.example/en/orderdetails?orderId=o1'));
  // Closes the sign-in prompt, which is how the guest turns the link down. The link itself stays
  // held.
  goBack();
  if (after) void pushPage('ProductDetailsScreen', { productId: after });
  void pushPage('SignInScreen');
  startSession('t1');
  // Drops what was held on another page than the one below the sign-in, unless that one is
  // MainShell. It has to come before openHeldPages, which follows whatever is left.
  signedInFlag.publish(true);
  goBack();
  openHeldPages();
  expect(currentRouteName()).toBe(found);
});

test('who signs in again from an item isn’t led to where a push had led them before', () => {
  onTappedPush({ target: 'NotificationType.changePassword', object: '{}' });
  expect(currentRouteName()).toBe('ChangePasswordPage');
  keepPagesForMember();
  startSession('');
  replaceAllPages('MainShell');
  void pushPage('ProductDetailsScreen', { productId: 'item-1' });
  startSession('t2');
  // An item lies on top, not MainShell, so this clears what keepPagesForMember had kept, and
  // openHeldPages finds no push to resume.
  signedInFlag.publish(true);
  openHeldPages();
  expect(currentRouteName()).toBe('ProductDetailsScreen');
});

// The path alone decides, not the query: the first two are path targets that don't start at the
// tabs, /productdetails does, and /en/faq is no path target.
test.each([
  ['/forgotpassword?verificationcode=7', true],
  ['/verifyemail?verificationcode=7', true],
  ['/productdetails?productid=42', false],
  ['/en/faq', false],
])('%s carries a code that the browser must not keep: %s', (path, isSecret) => {
  expect(carriesCode(new URL(path, 'https://zumbal.example'))).toBe(isSecret);
});

test.each([
  ['?email=huda@mail.example&verificationcode=7', 'CreateAccountScreen', 'individual'],
  ['?corporatename=Tents&verificationcode=7', 'CreateAccountScreen', 'corporate'],
  ['?email=huda@mail.example', 'WelcomeScreen', undefined],
])('the mailed link to an account, with %s, leads to %s', (query, page, memberType) => {
  replaceAllPages('WelcomeScreen');
  onIncomingLink(new URL(`https://zumbal.example/verifyemail${query}`));
  expect(topRoute()?.name).toBe(page);
  const given = topRoute()?.arguments as PageArguments<'CreateAccountScreen'> | undefined;
  // Without a code the link is refused and WelcomeScreen stays, so both values are undefined;
  // otherwise memberType && '7' comes to '7'.
  expect([given?.memberType, given?.codes?.verificationcode]).toEqual([memberType, memberType && '7']);
});
