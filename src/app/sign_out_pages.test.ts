/*
 * Signs a member out while the import of the listing wizard hangs, so that the general question
 * has to come instead.
 */
import { expect, test, vi } from 'vitest';

import { isSignedIn } from '#core/session.ts';

import { signOutByMember } from './sign_out.ts';
import { appForTests, press, see } from './testing.tsx';

const app = appForTests();

// Its file never comes.
vi.mock('#listing/leave_wizard.tsx', () => new Promise(() => {}));

test('who signs out doesn’t wait for ever for code that hangs', async () => {
  await app.open('noura', 'FaqPage');
  // The fake clock must be in place before the sign-out sets its limit of 10,000 ms.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const leaving = signOutByMember();
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  await see('An item that you haven’t saved yet will be deleted.');
  await press('YES');
  await leaving;
  expect(isSignedIn()).toBe(false);
});
