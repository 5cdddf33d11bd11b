/*
 * Signs members in and out in turn and checks what stays on the device: the text they were
 * writing, what is kept privately, and the open pages. Whether the text survives depends on
 * whether the same member returns and on whether they asked to be signed out.
 */
import { expect, test } from 'vitest';

import { currentRouteName, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { openRoutes } from '#core/navigation/stack.ts';
import { unsentValue } from '#core/unsent.ts';
import { keptPrivately } from '#platform/testing.ts';

import { signIn, signOut } from './session.ts';

const listing = unsentValue('listing', '');

test('a member who signs in once more, as after a new password, goes on with what they were writing', async () => {
  await signIn('token 1', 'member-noura');
  listing.publish('A camera');
  await signIn('token 2', 'member-noura');
  await expect.poll(() => listing.value).toBe('A camera');
  await signIn('token 3', 'member-faisal');
  // For another member, the text is gone both from memory and from what is kept privately.
  expect([listing.value, keptPrivately.size]).toEqual(['', 0]);
});

test('what a member was writing outlasts a sign-in that has expired, and not one that they have ended', async () => {
  await signIn('token 1', 'member-noura');
  listing.publish('A camera');
  await signOut({ isAskedFor: false });
  // Out of sight at once, though still stored: the next sign-in of the same member brings it back.
  expect(listing.value).toBe('');
  await signIn('token 2', 'member-noura');
  await expect.poll(() => listing.value).toBe('A camera');
  await signOut();
  expect(keptPrivately.size).toBe(0);
});

test('who joins or signs in on another member’s phone finds none of their pages', async () => {
  await signIn('token 1', 'member-noura');
  replaceAllPages('MainShell');
  void pushPage('NotificationsPage');
  void pushPage('CreateAccountScreen', { memberType: 'individual', socialType: 'email' });
  await signIn('token 2', 'member-faisal');
  // The page on top stays, since the new member is in the middle of it. The two below showed what
  // was loaded for the one before.
  expect(openRoutes().map(({ name }) => name)).toEqual(['CreateAccountScreen']);
});

// The splash leads to the welcome page by itself: a second one would come over what the member does next.
test.each([
  ['MainShell', 'WelcomeScreen'],
  ['SplashScreen', 'SplashScreen'],
] as const)('a sign-in that ends in %s leads to %s', async (page, next) => {
  replaceAllPages(page);
  await signOut({ isAskedFor: false });
  expect(currentRouteName()).toBe(next);
});
