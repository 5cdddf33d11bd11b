import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import {
  closeEverything,
  currentRouteName,
  popToFirstRoute,
  pushPage,
  replaceAllPages,
} from '#core/navigation/navigation.ts';
import { showDialogWhile } from '#core/navigation/overlays.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { startSession } from '#core/session.ts';

import { onIncomingLink, onTappedPush } from './links.ts';

beforeEach(() => {
  vi.useFakeTimers();
  startSession('t1');
  replaceAllPages('MainShell');
});
afterEach(() => {
  closeEverything();
  vi.useRealTimers();
});

test('what a push leads to waits while something is sent, and isn’t closed with the page that it was sent from', async () => {
  void pushPage('ContactUsPage');
  const answer = Promise.withResolvers<void>();
  const sending = showDialogWhile(answer.promise, () => null, {}).then(popToFirstRoute);
  onTappedPush({ target: 'NotificationType.orderDetails', object: '{"OrderId":"o1"}' });
  await vi.runAllTimersAsync();
  expect(currentRouteName()).toBe('ContactUsPage');
  answer.resolve();
  await sending;
  await vi.runAllTimersAsync();
  expect(currentRouteName()).toBe('RequestDetailsScreen');
});

test.each([
  ['?email=huda@mail.example&verificationcode=7', 'CreateAccountScreen', 'individual'],
  ['?corporatename=Tents&verificationcode=7', 'CreateAccountScreen', 'corporate'],
  ['?email=huda@mail.example', 'WelcomeScreen', undefined],
])('the mailed link to an account, with %s, leads to %s', (query, page, memberType) => {
  replaceAllPages('WelcomeScreen');
  onIncomingLink(new URL(`https://zumbal.example/verifyemail${query}`));
  expect(topRoute()?.name).toBe(page);
  expect((topRoute()?.arguments as { memberType?: string } | undefined)?.memberType).toBe(memberType);
});
