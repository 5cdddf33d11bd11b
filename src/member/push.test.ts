/*
 * Runs the push functions against a mocked push service that notes in "device" what it was told.
 * The tests share that object, the saved settings and the module's own memory of having asked the
 * phone, so their order matters. By replacing isReached, a test holds a subscription open and lets
 * the member change their mind or leave meanwhile. Pushes are delivered by calling the listener
 * that the mock has kept.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { onChange } from '#backend/changes.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { backendSays } from '#backend/testing.ts';
import { currentMember } from '#core/current_member.ts';
import { resetSavedSettings, savePushEnabled } from '#core/member_store.ts';
import { startSession } from '#core/session.ts';
import type { PushListener } from '#platform/push_service.ts';

import {
  choosePush,
  hasUnreadNotificationsFlag,
  listenToPushes,
  setUpPush,
  tellAccountOfPushes,
} from './push.ts';
import { signOut } from './session.ts';

/** What the push service knows of this device. */
const device = vi.hoisted(() => ({
  memberId: '',
  getsPushes: false,
  isAsked: false,
  /** How long it takes to reach the service. */
  isReached: Promise.resolve(),
  listener: undefined as PushListener | undefined,
}));

vi.mock('#platform/push_service.ts', () => ({
  openPushService: async (_address: unknown, listener: PushListener) => {
    device.listener = listener;
    return {
      // The id is noted before the wait, so a test can tell that a subscription has begun while it
      // is still held up.
      async subscribe(memberId: string) {
        device.memberId = memberId;
        await device.isReached;
      },
      askPermission: async () => (device.isAsked = true),
      async setDisabled(isDisabled: boolean) {
        device.getsPushes = !isDisabled;
      },
    };
  },
}));

// Only the member, the session and the listener are set anew. The other fields of "device" keep
// what the test before has left in them.
beforeEach(() => {
  device.memberId = '';
  startSession('t1');
  currentMember.publish({ memberId: 'member-faisal', newMessageFlag: false } as MemberInfo);
  listenToPushes(() => {});
});

test('the device gets the member’s pushes unless they are switched off in the app', async () => {
  await setUpPush();
  expect(device).toMatchObject({ memberId: 'member-faisal', getsPushes: true });
  device.isAsked = false;
  await choosePush(false);
  await setUpPush();
  // Setting up again after a no switches the pushes off at the service and doesn't bring up the
  // phone's question.
  expect([device.getsPushes, device.isAsked]).toEqual([false, false]);
  // Some phones have no push service that would answer.
  device.isReached = new Promise(() => {});
  // This returns although the subscription never ends, because choosePush doesn't wait for
  // setUpPush.
  await choosePush(false);
  device.isReached = Promise.resolve();
  await choosePush(true);
  // Polled, since choosePush returns before the set-up is through. The phone is asked again
  // although it was asked before: the member has just chosen pushes themselves.
  await expect.poll(() => [device.getsPushes, device.isAsked]).toEqual([true, true]);
  // The app sets them up at each return. Android would ask again.
  device.isAsked = false;
  await setUpPush();
  expect(device.isAsked).toBe(false);
});

// A choice on the device outweighs the account, and null leaves it to the account. The account is
// told only where it says no and the device has an explicit yes, as in the last row. In the first
// row nothing was chosen here, so its no stands.
test.each([
  [null, false, false, false],
  [null, true, true, false],
  [false, true, false, false],
  [true, false, true, true],
])(
  'chosen here: %s, in the account: %s. Pushes come: %s, the account is told: %s',
  async (here, inAccount, comes, isTold) => {
    await resetSavedSettings();
    if (here !== null) await savePushEnabled(here);
    const told = backendSays({ status: 200 });
    currentMember.publish(memberRecord({ memberId: 'member-faisal', pushNotifications: inAccount }));
    await setUpPush();
    await tellAccountOfPushes();
    expect(device.getsPushes).toBe(comes);
    expect(told.map(({ json }) => json)).toEqual(isTold ? [{ pushNotifications: true }] : []);
  },
);

test('who switches pushes off while the app still sets them up gets none', async () => {
  const late = Promise.withResolvers<void>();
  device.isReached = late.promise;
  const settingUp = setUpPush();
  // The first run is now inside subscribe and waits for "late". Only then is isReached replaced,
  // so that the run started by choosePush gets through before it. The first run reads the choice
  // after subscribing and thus finds the no.
  await expect.poll(() => device.memberId).toBe('member-faisal');
  device.isReached = Promise.resolve();
  await choosePush(false);
  late.resolve();
  await settingUp;
  await expect.poll(() => device.getsPushes).toBe(false);
});

test('who signs out while pushes are being set up gets none', async () => {
  const settingUp = setUpPush();
  await signOut();
  await settingUp;
  // setUpPush took hold of the old session before its first wait. Once that has ended, it stops
  // before it could switch the pushes on again.
  expect(device.getsPushes).toBe(false);
});

test('a push that arrives is unread, and what it is about is asked for again; only messages light their dot', () => {
  vi.useFakeTimers();
  const changed: string[] = [];
  const stop = onChange((subjects) => changed.push(...subjects));
  device.listener?.onArrival({ target: 'NotificationType.orderDetails' });
  expect([hasUnreadNotificationsFlag.value, currentMember.value?.newMessageFlag]).toEqual([true, false]);
  // Without an "object" the payload can't be read, so no conversation is known to be in sight and
  // the message counts as unread.
  device.listener?.onArrival({ target: 'NotificationType.messages' });
  expect(currentMember.value?.newMessageFlag).toBe(true);
  vi.runAllTimers();
  // The subjects are passed on by a timer, so the timers have to run first. A target other than
  // messages is noted as orders.
  expect(changed).toEqual(['orders', 'messages']);
  stop();
});
