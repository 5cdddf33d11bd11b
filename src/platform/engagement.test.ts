/*
 * Records each call to the native plugin in one list, by which the tests check what is told, in
 * which order, and that an empty app id keeps everything back.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { leaveEngagement, passPushToken, startEngagement } from './engagement.ts';

/** What the native part was asked to do. */
const calls = vi.hoisted((): unknown[][] => []);

vi.mock('@capacitor/core', () => ({
  Capacitor: { isPluginAvailable: () => true, isNativePlatform: () => true, getPlatform: () => 'android' },
  registerPlugin: () =>
    new Proxy(
      {},
      {
        // Whatever method is asked for, its name and arguments are recorded and its promise
        // resolves to nothing.
        get:
          (_, method) =>
          async (...given: unknown[]) =>
            void calls.push([method, ...given]),
      },
    ),
}));

const member = { id: 'm1', firstName: 'Sara', lastName: null, email: 'sara@mail.example', mobile: null };

// Empties the list in place, since the mock goes on writing to this same array.
beforeEach(() => void calls.splice(0));

test('the engagement service knows who is signed in, and nobody after that', async () => {
  await startEngagement('app', member);
  await passPushToken('app', 'token');
  await leaveEngagement('app');
  expect(calls).toEqual([
    ['initialize', { appId: 'app' }],
    ['setMember', member],
    ['registerForPushes'],
    ['passPushToken', { appId: 'app', token: 'token' }],
    ['logout'],
  ]);
});

// The mock reports the plugin as available, so the empty id alone decides here.
test('an installation without the service tells it nothing', async () => {
  await startEngagement('', member);
  await passPushToken('', 'token');
  await leaveEngagement('');
  expect(calls).toEqual([]);
});
