import { expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { keptPrivately } from '#platform/testing.ts';

import { issueToken } from '../../local_backend/credentials.ts';
import { backendForTests, dataOf } from '../../local_backend/testing.ts';
import { keepTyped, typedFor } from './chat/typed_messages.ts';
import { chatController, conversations, openedChats } from './chat_controller.ts';

const orderId = 'order-pendingapproval-zoom-lens-70-200-mm-faisal';
const backend = backendForTests();

/** Opens the conversation on a device that knows nothing of it yet. */
async function openAs(name: 'noura' | 'faisal'): Promise<void> {
  // The reset comes first, so that nothing of the previous member is left. The id has to fit the
  // name the back end is called by, because it decides which messages count as the member's own.
  resetMember();
  backend.callAs(name);
  currentMemberId.publish(`member-${name}`);
  await chatController.add({ type: 'ConversationRequested', orderId });
}

const send = (message: string) =>
  chatController.add({ type: 'MessageSent', orderId, destinationId: null, message });

const texts = () => openedChats.value?.[orderId]?.messages?.map(({ message }) => message) ?? [];
const countOf = (message: string) => texts().filter((each) => each === message).length;

test('what one writes is new to the other until they open it', async () => {
  const isNew = async () => {
    await chatController.add({ type: 'InboxRequested' });
    const row = conversations.value?.find((each) => each.orderId === orderId);
    return { isRead: row?.isRead, dot: dataOf(await callBackend('getUserInfo'))?.newMessageFlag };
  };
  await openAs('faisal');
  await send('Does it come with a hood?');
  expect(texts().at(-1)).toBe('Does it come with a hood?');
  // Without a date this is NaN, which is not less than a minute either, so the test fails then,
  // too.
  const written = Date.parse(openedChats.value?.[orderId]?.messages?.at(-1)?.date ?? '');
  expect(Math.abs(Date.now() - written)).toBeLessThan(60_000);
  // Only the caller changes here. Opening the conversation, as openAs does, would already make it
  // read.
  backend.callAs('noura');
  expect(await isNew()).toEqual({ isRead: false, dot: true });
  await openAs('noura');
  expect(texts().at(-1)).toBe('Does it come with a hood?');
  expect(await isNew()).toEqual({ isRead: true, dot: false });
});

test.each([
  {
    does: 'is delivered, though the messages can’t be loaded again',
    failure: { path: 'api/Order/GetMessages', status: 503 },
    state: 'MessageDelivered',
    copies: 1,
  },
  {
    does: 'is delivered, though the answer got lost',
    failure: { path: 'api/Order/SendMessage', lost: true },
    state: 'MessageDelivered',
    copies: 1,
  },
  {
    does: 'has failed when the back end refused it',
    failure: { path: 'api/Order/SendMessage', refusal: 'Not now' },
    state: 'ChatFailed',
    copies: 0,
  },
  {
    does: 'has failed when it never got there',
    failure: { path: 'api/Order/SendMessage', status: 503 },
    state: 'ChatFailed',
    copies: 0,
  },
])('a message $does', async ({ does, failure, state, copies }) => {
  await openAs('faisal');
  const before = texts().length;
  // Queued after opening, which loads the messages itself and would use up a failure meant for
  // later.
  backend.standIns.failNext(failure);
  // The case's own description is the message, so copies from different cases can't be mixed up.
  expect((await send(does)).type).toBe(state);
  expect(countOf(does)).toBe(copies);
  expect(texts().length).toBe(before + copies);
});

test('a message that nobody knows anything of isn’t sent twice', async () => {
  await openAs('faisal');
  backend.standIns.failNext({ path: 'api/Order/SendMessage', lost: true });
  backend.standIns.failNext({ path: 'api/Order/GetMessages', status: 503 });
  // The message is stored, but its answer is lost and the look at the conversation fails as well.
  // It stays noted as unclear, with 0 copies before.
  expect((await send('Is it heavy?')).type).toBe('ChatFailed');
  // The same words again lead to a look first: 1 copy is more than 0, so nothing is sent a second
  // time.
  expect((await send('Is it heavy?')).type).toBe('MessageDelivered');
  expect(countOf('Is it heavy?')).toBe(1);
  // Nor when the app was ended before the answer, with the words still in the field.
  backend.standIns.failNext({ path: 'api/Order/SendMessage', lost: true });
  backend.standIns.failNext({ path: 'api/Order/GetMessages', status: 503 });
  keepTyped(orderId, 'Is it wide?');
  await send('Is it wide?');
  resetMember();
  // Earlier versions of the app have kept it under this name, too.
  expect([...keptPrivately.keys()]).toContain('unsent member-faisal: unclear messages');
  // The member's id is part of the name it is kept under, so it is set before restoring.
  currentMemberId.publish('member-faisal');
  await restoreUnsent();
  await chatController.add({ type: 'ConversationRequested', orderId });
  // Loading alone has settled it: the copy was found, the note dropped and the words taken out of
  // the field.
  expect([countOf('Is it wide?'), typedFor(orderId)]).toEqual([1, '']);
  // With the note gone, the same words are a new message.
  await send('Is it wide?');
  expect(countOf('Is it wide?')).toBe(2);
  // Whoever asks the same again later means it.
  await send('Is it heavy?');
  await send('Is it heavy?');
  expect(countOf('Is it heavy?')).toBe(3);
  // The earlier ones don't stand for one that never got there.
  backend.standIns.failNext({ path: 'api/Order/SendMessage', status: 503 });
  // 3 copies were there before and 3 are there after the look, so this one is not taken for
  // delivered.
  expect((await send('Is it heavy?')).type).toBe('ChatFailed');
});

test('what was written on another phone doesn’t stand for what never got there', async () => {
  await openAs('faisal');
  backend.standIns.failNext({ path: 'api/Order/SendMessage', status: 503 });
  backend.standIns.failNext({ path: 'api/Order/GetMessages', status: 503 });
  await send('Is it new?');
  // Goes past the controller, so openedChats doesn't know of it until the next look. That look
  // finds a new message of the member's, but not these words, and so the question is sent after
  // all.
  await callBackend('sendMessage', { body: { OrderId: orderId, Message: 'Hello!', DestinationId: null } });
  await send('Is it new?');
  expect(countOf('Is it new?')).toBe(1);
});

test('a message that is seen in the conversation before its answer comes is there once', async () => {
  await openAs('faisal');
  const late = Promise.withResolvers<void>();
  // The message is stored at once and only its answer waits.
  backend.standIns.failNext({ path: 'api/Order/SendMessage', heldUntil: late.promise });
  keepTyped(orderId, 'Ha');
  const sending = send('Ha');
  // Each round loads the conversation. The one that finds the copy also settles the note and takes
  // "Ha" out of the field.
  await expect
    .poll(async () => {
      await chatController.add({ type: 'ConversationRequested', orderId });
      return countOf('Ha');
    })
    .toBe(1);
  // The next one begins with the same words.
  keepTyped(orderId, 'Ha ha');
  // The late answer finds its note gone, and neither adds a copy nor touches the field. Otherwise
  // there would be a second "Ha", and "Ha ha" would be cut to " ha".
  late.resolve();
  await sending;
  expect([countOf('Ha'), typedFor(orderId)]).toEqual([1, 'Ha ha']);
});

test('an answer that is overtaken by a later one takes no message away', async () => {
  await openAs('faisal');
  // Opening asks for the inbox without waiting for it. That request has to be over, or it would be
  // the one held up below.
  await expect.poll(() => conversations.value).toBeDefined();
  const late = Promise.withResolvers<void>();
  for (const path of ['api/Order/GetMessages', 'api/Order/GetAllMessages']) {
    backend.standIns.failNext({ path, heldUntil: late.promise });
  }
  const ask = () =>
    Promise.all([
      chatController.add({ type: 'ConversationRequested', orderId }),
      chatController.add({ type: 'InboxRequested' }),
    ]);
  const slow = ask();
  // Both slow requests have been picked up now, so the second round isn't held.
  await expect.poll(() => backend.standIns.failuresAhead).toEqual([]);
  // Sent with the other member's token, which leaves the test's own caller as it is.
  await fetch(new URL('/api/Order/SendMessage', backend.url), {
    method: 'POST',
    headers: { token: issueToken(backend.store, 'member-noura') },
    body: JSON.stringify({ OrderId: orderId, Message: 'It has a hood.' }),
  });
  await ask();
  late.resolve();
  // The older answers arrive last and are not published, as a newer question was asked meanwhile.
  await slow;
  expect(texts()).toContain('It has a hood.');
  expect(conversations.value?.map(({ lastMessage }) => lastMessage)).toContain('It has a hood.');
});

test('the dot on "Messages" goes with the last unread one, whether it was read or deleted', async () => {
  const drone = 'order-scheduledforrent-camera-drone-with-three-batteries-faisal';
  await openAs('faisal');
  // Set by hand, so that its going can be seen.
  currentMember.publish(memberRecord({ newMessageFlag: true }));
  const hasDot = () => currentMember.value?.newMessageFlag;
  await chatController.add({ type: 'ConversationRequested', orderId: drone });
  // Polled, because the inbox that clears the dot is loaded after the conversation without being
  // awaited.
  await expect.poll(hasDot).toBe(false);
  backend.callAs('noura');
  await callBackend('sendMessage', { body: { OrderId: drone, Message: 'See you!', DestinationId: null } });
  backend.callAs('faisal');
  await chatController.add({ type: 'InboxRequested' });
  expect(hasDot()).toBe(true);
  await chatController.add({ type: 'ConversationDeleted', orderId: drone });
  expect(hasDot()).toBe(false);
  // Other conversations remain: the dot went because none of them is unread, not because the inbox
  // is empty.
  expect(conversations.value).not.toEqual([]);
  // The order still leads there.
  expect(openedChats.value?.[drone]?.messages).toEqual([]);
});

test('who deletes a conversation leaves it to the other', async () => {
  await openAs('faisal');
  const remove = () => chatController.add({ type: 'ConversationDeleted', orderId });
  await send('Is it free?');
  backend.standIns.failNext({ path: 'api/Order/SendMessage', status: 503 });
  backend.standIns.failNext({ path: 'api/Order/GetMessages', status: 503 });
  // Leaves a note that 1 copy was there before.
  await send('Is it free?');
  backend.standIns.failNext({ path: 'api/Order/DeleteMessage', status: 503 });
  // The inbox is loaded after the failure and still has the row, so the failure stands.
  expect((await remove()).type).toBe('ChatFailed');
  backend.standIns.failNext({ path: 'api/Order/DeleteMessage', lost: true });
  // Here the inbox no longer has the row, which proves the deletion although its answer was lost.
  expect((await remove()).type).toBe('InboxLoaded');
  expect(conversations.value?.some((each) => each.orderId === orderId)).toBe(false);
  // What never got there is sent now, though its like has gone with the others.
  await send('Is it free?');
  // After the deletion 0 copies are left, not more than the 1 noted, so the message goes out and
  // stands alone.
  expect(texts()).toEqual(['Is it free?']);
  await openAs('noura');
  expect(texts()).not.toEqual([]);
});
