import { expect, test, vi } from 'vitest';

import {
  appForTests,
  fields,
  inOneLine,
  press,
  pressAll,
  pressEnter,
  pressKey,
  see,
  seeNotice,
  text,
  type,
  valueOf,
  whileTimeFlies,
} from '#app/testing.tsx';
import { noteChange } from '#backend/changes.ts';
import { addDays } from '#core/day_arithmetic.ts';
import { applyLanguageCode } from '#core/language.ts';
import { readNotificationPopupShown } from '#core/member_store.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';
import { readPlainDate, writePlainDate } from '#core/plain_date.ts';
import { hasUnreadNotificationsFlag, listenToPushes } from '#member/push.ts';
import type { PushListener } from '#platform/push_service.ts';

import { issueToken } from '../../local_backend/credentials.ts';
import { chatMessages, members, notifications, orders } from '../../local_backend/tables.ts';

/**
 * vi.mock is moved above the imports and its factory runs while they load, when an ordinary
 * constant of this module would not exist yet. vi.hoisted makes the object early enough for both
 * the factory and the tests.
 */
const pushes = vi.hoisted(() => ({
  askPermission: vi.fn<() => Promise<boolean>>(async () => true),
  subscribe: vi.fn<() => Promise<void>>(async () => {}),
  setDisabled: async () => {},
  listener: undefined as PushListener | undefined,
}));
vi.mock('#platform/push_service.ts', () => ({
  async openPushService(_address: unknown, listener: PushListener) {
    // Keeping the listener lets a test play the push service itself and announce an arrival by
    // calling onArrival.
    pushes.listener = listener;
    return pushes;
  },
}));

const app = appForTests();

const drone = { orderId: 'order-scheduledforrent-camera-drone-with-three-batteries-faisal' };
const lens = 'order-pendingapproval-zoom-lens-70-200-mm-faisal';
const field = 'Write Message';

/** On her own phone. The push tells Faisal's app of it. */
async function nouraWrites(words: string): Promise<void> {
  // The token is Noura's own, so the request counts as hers while Faisal stays signed in to the
  // app under test.
  await fetch(new URL('/api/Order/SendMessage', app.backend.url), {
    method: 'POST',
    headers: { token: issueToken(app.backend.store, 'member-noura') },
    body: JSON.stringify({ OrderId: drone.orderId, Message: words }),
  });
  // The request went round the app, so its pages know nothing of it. This signal is what makes
  // those that watch 'messages' load again.
  noteChange('messages');
}

test('what was written arrives, stays typed when it doesn’t, and is deleted for oneself alone', async () => {
  await app.open('faisal', 'ChatPage', drone);
  expect(text()).toContain('✗ [Send]');
  expect(fields()).toEqual([`${field}: [${field}]`]);
  // The spy lets requests through, and its list of calls is live: fetches made later in the test
  // turn up in it too.
  const asked = vi.spyOn(globalThis, 'fetch').mock.calls;
  // Only text bodies with "five" in them count, which leaves out the requests that load pages or
  // mark things as read.
  const sent = () =>
    asked.flatMap(([, how]) => (typeof how?.body === 'string' && how.body.includes('five') ? how.body : []));
  // Spaces alone are no message, so Send has to stay just as it was with the empty field.
  await type(field, '  ', { staysInField: true });
  expect(text()).toContain('✗ [Send]');
  await type(field, 'I’ll come at five.', { staysInField: true });
  // Neither a new line nor a word that the keyboard still offers is sent.
  for (const how of [{ shiftKey: true }, { isComposing: true, keyCode: 229 }]) await pressKey('Enter', how);
  expect(sent()).toEqual([]);
  // A failed sending must leave the words in the field, or the member would have to type them
  // again.
  await app.pressInVain('SendMessage', 'Send');
  await expect.poll(() => valueOf(field)).toBe('I’ll come at five.');
  // The delay keeps the first sending under way while the second Enter arrives. Without it the
  // field could be empty by then, and the test would prove nothing.
  app.failNext('SendMessage', { delay: 50 });
  // In one's hurry, twice.
  await pressEnter(field);
  await pressEnter(field);
  await expect.poll(() => inOneLine()).toMatch(/You [^.]* I’ll come at five\./);
  await expect.poll(() => valueOf(field)).toBe('');
  const message = expect.stringContaining('"DestinationId":"member-noura"') as string;
  // Two requests in the whole test: the one that failed, and one for both Enters together. A third
  // would mean that the hurried Enter had sent the message again. The page was opened with an
  // order's id alone, so the receiver must come from the loaded conversation.
  expect(sent()).toEqual([message, message]);

  await app.open('noura', 'MessagesInboxPage');
  await see('Faisal H New messages I’ll come at five. Order ID');
  expect(inOneLine()).toMatch(/\[Verified\] [^[]* Faisal H New messages/);
  expect(text()).not.toContain('[Delete Zumbal Support]');
  await press('New messages');
  expect(inOneLine(await see(field))).toMatch(/Faisal H [^.]* I’ll come at five\./);
  // Having opened the conversation counts as reading it, so back in the inbox "New messages" no
  // longer stands between the name and the words.
  systemBack();
  await expect.poll(() => inOneLine()).toContain('Faisal H I’ll come at five. Order ID');
  await pressAll('Delete Faisal H', 'NO');
  await see('I’ll come at five.');
  await press('Delete Faisal H');
  await see('My Messages Are you sure you want to delete this message?');
  // Neither a NO nor a failed deletion may remove the row, and so it can be pressed again on the
  // next line.
  await app.pressInVain('DeleteMessage', "YES, I'M SURE");
  await pressAll('Delete Faisal H', "YES, I'M SURE");
  await expect.poll(text).not.toContain('at five');
  // For Noura the conversation itself is now empty as well, while Faisal, who opens it next, still
  // has the message.
  void pushPage('ChatPage', drone);
  await see('Your inbox is empty, you have no messages yet.');

  await app.open('faisal', 'ChatPage', drone);
  await see('I’ll come at five.');
});

test('two taps on a conversation don’t send what was left there half-written', async () => {
  await app.open('faisal', 'MessagesInboxPage');
  await press('Yousef M');
  await type(field, 'I’d rather');
  systemBack();
  await see('My Messages');
  // The second tap comes right after the first and lands on Send, as the chat page has just
  // opened. Send being still usable afterwards shows that the draft is in the field: had it gone
  // out, the field would be empty and Send marked with ✗.
  for (const each of ['Yousef M', 'Send']) await press(each, { byFinger: true });
  expect(text()).not.toContain('✗ [Send]');
});

test('a message that comes into the open conversation is told, and whoever misses one can ask for it', async () => {
  await app.open('faisal', 'ChatPage', drone);
  expect(text()).not.toContain('Noura O: ');
  await nouraWrites('I have a case for you.');
  await see('Noura O: I have a case for you.');
  expect(text()).not.toContain('could not be loaded');
  // Only the loading fails here, not the writing. The message is already stored, so RETRY finds
  // it.
  app.failNext('GetMessages', { status: 503 });
  await nouraWrites('And a strap.');
  await see('New messages could not be loaded.');
  await press('RETRY');
  await see('Noura O: And a strap.');
});

test('a message that is read as it comes is told neither by a banner nor by the bell', async () => {
  listenToPushes(() => {});
  const arrives = () =>
    pushes.listener?.onArrival({
      target: 'NotificationType.messages',
      object: JSON.stringify({ OrderId: drone.orderId }),
    });
  await app.open('faisal', 'MainShell');
  // Starting without a dot means that a later true can come only from the arrival.
  hasUnreadNotificationsFlag.publish(false);
  void pushPage('ChatPage', drone);
  await see('This is not a live chat.');
  await nouraWrites('Bring a coat.');
  await whileTimeFlies(async () => {
    // With the conversation open, onArrival answers true and the bell stays as it is. After going
    // back, the same push gives the opposite pair: false, and a dot.
    expect([arrives(), hasUnreadNotificationsFlag.value]).toEqual([true, false]);
    await see('Noura O: Bring a coat.');
    vi.runAllTimers();
  });
  const notice = app.backend.store.first(
    notifications,
    `kind = 'messageWritten' and orderId = ?`,
    drone.orderId,
  );
  // Reading the message in the chat also settles the notice about it, which would otherwise wait
  // unseen in the list of notices.
  expect(notice).toMatchObject({ memberId: 'member-faisal', isSeen: true });
  systemBack();
  await whileTimeFlies(async () => {
    expect([arrives(), hasUnreadNotificationsFlag.value]).toEqual([false, true]);
    vi.runAllTimers();
  });
});

/**
 * A prepared answer waits in this list until its call is made. An empty list therefore shows that
 * the request has gone out, even if its answer is still held back.
 */
const seeAllAsked = () => expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);

test('a message that comes once its conversation was left isn’t taken for read', async () => {
  await app.open('faisal', 'MessagesInboxPage');
  const late = Promise.withResolvers<void>();
  // The answer is held until late.resolve(), so the page can be left while its messages are still
  // on their way.
  app.failNext('GetMessages', { heldUntil: late.promise });
  void pushPage('ChatPage', drone);
  await seeAllAsked();
  systemBack();
  await nouraWrites('I have a case for you.');
  await see('Noura O New messages I have a case for you.');
  // No failure is meant by a delay of 0. It serves as a mark: once it is used up, the inbox has
  // asked again, and the store can be looked at.
  app.failNext('GetAllMessages', { delay: 0 });
  late.resolve();
  await seeAllAsked();
  expect(app.backend.store.first(chatMessages, `message like '%a case for you.'`)?.isRead).toBe(false);
});

test('a conversation that can’t be had leads back', async () => {
  await app.open('faisal', 'OrderDetailsScreen', drone);
  app.failNext('GetMessages', { refusal: 'This order no longer exists.' });
  await press('SEND MESSAGE');
  await see('This order no longer exists.');
  await press('GO BACK');
  await see('SEND MESSAGE');
});

/**
 * Counts the lines that consist of ACCEPT alone. Without a match this is null and not an empty
 * list, so a length of 0 can't be expected of it.
 */
const offers = () => text().match(/^ACCEPT$/gm);

test('the bell keeps its dot for who has left the notices before they came', async () => {
  await app.open('faisal', 'MainShell');
  hasUnreadNotificationsFlag.publish(true);
  const late = Promise.withResolvers<void>();
  app.failNext('GetAllNotifications', { heldUntil: late.promise });
  const open = () => void pushPage('NotificationsPage');
  open();
  await seeAllAsked();
  systemBack();
  // The notices arrive when nobody looks at them any more, so the dot must stay. Opening the page
  // again and waiting there clears it.
  late.resolve();
  await see('Tabs');
  expect(hasUnreadNotificationsFlag.value).toBe(true);
  open();
  await expect.poll(() => hasUnreadNotificationsFlag.value).toBe(false);
});

test('a notice that was answered has nothing more to offer', async () => {
  await app.open('noura', 'NotificationsPage');
  expect(offers()).toHaveLength(3);
  // The last one asks for more days of a rental.
  await press('ACCEPT', { which: 3 });
  expect(await see("YES, I'M SURE")).not.toContain('has changed');
  await press('NO');
  await press('ACCEPT');
  const question = inOneLine(await see("YES, I'M SURE"));
  expect(question).not.toContain('has changed');
  // The notice doesn't tell that.
  expect(question).toContain('Delivery Method I will deliver');
  // Of the three offers, one is answered here and another falls away with it, which leaves 3 - 2 =
  // 1.
  await press("YES, I'M SURE");
  // Somebody else has asked for the same days.
  await expect.poll(offers).toHaveLength(1);
});

test('an inbox that didn’t come can be asked for again, and has what is written meanwhile', async () => {
  // Nothing was loaded before, so the failure takes the whole page. Further down the same failure
  // meets a filled list and becomes a notice beside it.
  app.failNext('GetAllMessages', { status: 503 });
  await app.open('faisal', 'MessagesInboxPage');
  // It isn't the member's connection that has failed.
  await see('Service is unavailable.');
  await press('RETRY');
  expect(inOneLine(await see('Yes, four of them'))).toMatch(/^\[Back\] My Messages/);
  await nouraWrites('And a strap.');
  await see('Noura O New messages And a strap.');
  expect(text()).not.toContain('could not be loaded');

  // Whoever comes back later takes the list for today's.
  systemBack();
  app.failNext('GetAllMessages', { status: 503 });
  void pushPage('MessagesInboxPage');
  expect(inOneLine(await see('New messages could not be loaded.'))).toContain('And a strap.');
  await press('RETRY');
  await expect.poll(text).not.toContain('could not be loaded');

  // Nothing stays in the other language.
  systemBack();
  // Changing the language must drop the loaded rows. If they stayed, the page would show them with
  // the small notice and not the failure in Arabic.
  applyLanguageCode('ar');
  app.failNext('GetAllMessages', { status: 503 });
  void pushPage('MessagesInboxPage');
  await see('الخدمة غير متاحة حالياً');
});

test.each([
  ['a day later', ['fromDate', 'toDate']],
  ['for a day more', ['toDate']],
] as const)(
  'a lender who reads an older notice hears that the renter wants the item %s',
  async (_when, dates) => {
    const { store } = app.backend;
    await app.open('noura', 'NotificationsPage');
    const asked = store.find(orders, lens);
    // Moving both dates shifts the rental: the 5th to the 7th becomes the 6th to the 8th. Moving
    // toDate alone makes it the 5th to the 8th. The store changes behind the open page, so the
    // notice on screen is the older one.
    for (const name of dates) {
      const day = readPlainDate(asked?.[name] ?? '');
      if (asked && day) store.update(orders, asked.id, { [name]: writePlainDate(addDays(day, 1)) });
    }
    await press('ACCEPT');
    await see('The borrower has changed this request. Please review it again.');
  },
);

test('what can’t be accepted any more is told, and not offered again', async () => {
  await app.open('noura', 'NotificationsPage');
  // The page was loaded before this, so it still offers ACCEPT for an order that is already
  // cancelled. After the refusal two of the three offers are left.
  app.backend.store.update(orders, lens, { status: 'cancelled' });
  await press('ACCEPT');
  await seeNotice('This order has changed since then.');
  await see('Zoom lens 70–200 Cancelled');
  systemBack();
  await see('My Notifications');
  await expect.poll(offers).toHaveLength(2);
});

test('who is asked about notifications can only go on to the system’s own question, and isn’t asked again', async () => {
  listenToPushes(() => {});
  // As some back ends begin.
  app.backend.store.update(members, 'member-layan', { pushNotifications: false });
  await app.open('layan', 'NotificationCategoriesPrompt');
  expect(inOneLine()).toContain('Rent Requests Messages Offers & Discounts Coupon Codes New Items');
  // Going back must not close the prompt: NEXT has to be there still.
  systemBack();
  // Some phones have no push service that would answer.
  const late = Promise.withResolvers<void>();
  // While subscribing hangs, the member must get on to the tabs all the same. The system's
  // question waits until it has finished.
  pushes.subscribe.mockReturnValueOnce(late.promise);
  await press('NEXT');
  await see('Tabs');
  expect(pushes.askPermission).not.toHaveBeenCalled();
  late.resolve();
  await expect.poll(() => pushes.askPermission.mock.calls).toHaveLength(1);
  expect(await readNotificationPopupShown()).toBe(true);
  await expect.poll(() => app.backend.store.find(members, 'member-layan')?.pushNotifications).toBe(true);
});
