/*
 * Checks when a session ends, how often a refused token is told and which unhandled rejections are
 * silenced.
 */
import { expect, test, vi } from 'vitest';

import { applyLanguageCode } from './language.ts';
import {
  currentSession,
  isSignedIn,
  letSessionsEndQuietly,
  onRefusedToken,
  refuseToken,
  SessionEnded,
  startSession,
} from './session.ts';

// The last column is the token and language expected afterwards; null means that the session must
// go on unended.
test.each([
  ['another member signs in', () => startSession('noura'), ['noura', 'en']],
  ['the member signs out', () => startSession(''), ['', 'en']],
  ['the language changes', () => applyLanguageCode('ar'), ['sara', 'ar']],
  ['the same member goes on', () => startSession('sara'), null],
])('what is under way when %s', (_what, happen, next) => {
  startSession('sara');
  // Held from before the change, because a new session is a new object and the abort reaches only
  // the earlier one's signal.
  const before = currentSession();
  happen();
  expect(before.end.aborted).toBe(next !== null);
  expect(currentSession().end.aborted).toBe(false);
  const { token, language } = currentSession();
  expect([token, language]).toEqual(next ?? ['sara', 'en']);
  expect(isSignedIn()).toBe(token !== '');
});

test('a refused sign-in is told once, and not for a guest', () => {
  const tell = vi.fn(() => startSession(''));
  onRefusedToken(tell);
  refuseToken(currentSession());
  startSession('sara');
  const session = currentSession();
  // The first refusal makes the guest's session current, so the second and third bring a session
  // that is over and are passed over.
  for (let answer = 1; answer <= 3; answer += 1) refuseToken(session);
  expect(tell).toHaveBeenCalledOnce();
});

test('only the end of a session is no error', () => {
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  letSessionsEndQuietly();
  // dispatchEvent returns false once a listener has prevented the default, which needs a
  // cancelable event: false means silenced, true means still reported.
  const isReported = (reason: Error): boolean =>
    page.dispatchEvent(Object.assign(new Event('unhandledrejection', { cancelable: true }), { reason }));
  expect([isReported(new SessionEnded()), isReported(new Error('A fault'))]).toEqual([false, true]);
});
