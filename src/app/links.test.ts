import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import {
  closeEverything,
  currentRouteName,
  popToFirstRoute,
  pushPage,
  replaceAllPages,
} from '#core/navigation/navigation.ts';
import { showDialogWhile } from '#core/navigation/overlays.ts';
import { startSession } from '#core/session.ts';

import { onTappedPush } from './links.ts';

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
