import { createElement } from 'react';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { NotificationItem } from '#backend/models/messages.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import { closeEverything, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentStack, openOverlays } from '#core/navigation/stack.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { hasUnreadNotificationsFlag } from '#member/push.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';
import { draw, drawLoaded } from '#ui_kit/testing.ts';

import { type BackendForTests, dataOf, startBackendForTests } from '../../local_backend/testing.ts';
import { ChatPage } from './chat/ChatPage.tsx';
import { MessageBubble } from './chat/MessageBubble.tsx';
import { keepTyped, typedFor } from './chat/typed_messages.ts';
import { chatController, conversations, openedChats } from './chat_controller.ts';
import { ConversationRow } from './inbox/ConversationRow.tsx';
import { MessagesInboxPage } from './inbox/MessagesInboxPage.tsx';
import { showDeliveryTips } from './notifications/DeliveryTips.tsx';
import { NotificationsPage } from './notifications/NotificationsPage.tsx';
import { NotificationTile } from './notifications/NotificationTile.tsx';

vi.mock('#core/loading.ts', () => import('#ui_kit/testing.ts'));
vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));

let backend: BackendForTests;

beforeAll(async () => {
  backend = await startBackendForTests();
  await configurationController.add({ type: 'ConfigurationRequested' });
});
beforeEach(() => replaceAllPages('MainShell'));
afterEach(() => {
  closeEverything();
  backend.standIns.reset();
});
afterAll(() => backend.close());

const drone = 'order-scheduledforrent-camera-drone-with-three-batteries-faisal';
const cancelled = 'order-cancelled-camcorder-for-long-events-faisal';

function startAs(name: string): void {
  resetMember();
  backend.callAs(name);
  currentMemberId.publish(`member-${name}`);
}

const chatOf = (orderId: string, memberId: string | null = null) =>
  createElement(ChatPage, { orderId, memberId });

test('a conversation tells whom it is with, what it is about, and who has written what', async () => {
  startAs('faisal');
  const { text, markup } = await drawLoaded(chatOf(drone));
  const { orderSummary, messages } = openedChats.value?.[drone] ?? {};
  expect(text).toMatch(/^\[Back\]\nNoura O\n/);
  expect(text).toContain(`Expect replies within ${orderSummary?.responseRate} business days`);
  expect(text).toContain(
    `Camera drone with three batteries\nOrder ID: ${orderSummary?.referenceNumber}\n245`,
  );
  expect(markup).toContain(orderSummary?.productImage);
  const bubbles = (messages ?? []).map((message) =>
    draw(createElement(MessageBubble, { message, writer: 'Noura O' })),
  );
  expect(bubbles.map((bubble) => bubble.text.split('\n').toSpliced(1, 1))).toEqual([
    ['Noura O', 'Hello Faisal! The drone is charged and ready.'],
    ['You', 'Great, thank you! Are the spare propellers in the case as well?'],
    ['Noura O', 'Yes, four of them, and three batteries. Please fly below 120 metres.'],
  ]);
  expect(bubbles.map((bubble) => bubble.markup.includes('data-own="true"'))).toEqual([false, true, false]);
});

test('what is sent goes to the other member, also where only the conversation knows who that is', async () => {
  startAs('faisal');
  const page = () => drawLoaded(chatOf(drone));
  await page();
  expect((await page()).buttons).not.toContain('Send');
  keepTyped(drone, 'See you at five!');
  (await page()).press('Send');
  await expect.poll(() => typedFor(drone)).toBe('');
  startAs('noura');
  await page();
  expect(openedChats.value?.[drone]?.messages?.at(-1)).toMatchObject({
    message: 'See you at five!',
    sourceId: 'member-faisal',
    destinationId: 'member-noura',
  });
});

test('nobody can write about a rental that was called off, and who can’t see what is new is told', async () => {
  startAs('faisal');
  const closed = 'You can no longer message the user.';
  await drawLoaded(chatOf(cancelled));
  backend.standIns.failNext({ path: 'api/Order/GetMessages', status: 503 });
  const old = await drawLoaded(chatOf(cancelled));
  expect(old.text).toContain(closed);
  expect(old.text).toContain('New messages could not be loaded.\nRETRY');
  expect(old.text).not.toContain('Write Message');
  expect((await drawLoaded(chatOf(drone))).text).not.toContain(closed);
});

test('a row of the inbox tells its conversation, leads there, and can be deleted unless it is support’s', async () => {
  startAs('noura');
  await chatController.add({ type: 'InboxRequested' });
  const [support, ...others] = conversations.value ?? [];
  const onDelete = vi.fn<() => void>();
  const row = (conversation = support, isPinned = false) =>
    conversation && draw(createElement(ConversationRow, { conversation, isPinned, onDelete }));
  const lens = others.find(({ orderId }) => orderId?.includes('lens'));
  const unread = row(lens);
  expect(unread?.text).toMatch(/Faisal H\nNew messages\nHi Noura, .* sensor\?\nOrder ID: \d+/);
  expect(unread?.markup).toContain(lens?.memberImage);
  expect(row(others.find(({ orderId }) => orderId === cancelled))?.text).not.toContain('New messages');
  unread?.press('Faisal H');
  expect(currentStack().routes.at(-1)).toMatchObject({
    name: 'ChatPage',
    arguments: { orderId: lens?.orderId },
  });
  expect(onDelete).not.toHaveBeenCalled();
  unread?.press('Delete');
  expect(onDelete).toHaveBeenCalledOnce();
  expect(row(support, true)?.buttons).toEqual(['Zumbal Support']);
  expect(
    row(lens && { ...lens, title: null })
      ?.buttons.at(-1)
      ?.trim(),
  ).toBe('Delete');
});

test.each([
  [
    MessagesInboxPage,
    'api/Order/GetAllMessages',
    { messages: [] },
    'Your inbox is empty, you have no messages yet.',
  ],
  [
    NotificationsPage,
    'api/Account/GetAllNotifications',
    { notifications: [] },
    'You have no notifications yet.',
  ],
])('%o says when there is nothing, and why it can’t be had', async (page, path, nothing, told) => {
  startAs('faisal');
  replaceAllPages('NotificationsPage');
  hasUnreadNotificationsFlag.publish(true);
  backend.standIns.failNext({ path, refusal: 'Not today' });
  expect((await drawLoaded(createElement(page))).text).toContain('Not today');
  expect(hasUnreadNotificationsFlag.value).toBe(true);
  backend.standIns.failNext({ path, body: { status: 200, data: nothing } });
  expect((await drawLoaded(createElement(page))).text).toContain(told);
  expect(hasUnreadNotificationsFlag.value).toBe(page !== NotificationsPage);
});

/** The first notification with these words. */
async function tileOf(who: string, words: string) {
  startAs(who);
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications ?? [];
  const notification = list.find(({ message }) => message?.includes(words));
  if (!notification) throw new Error(`Nobody has told ${who} "${words}"`);
  return { notification, ...draw(createElement(NotificationTile, { notification })) };
}

test.each([
  [
    'noura',
    'would like to rent',
    /^\[Verified\]\n.* 20\d\d\nFaisal H\n.*\nZoom lens 70–200 mm\n.* 3 days, 276 SAR\.\nACCEPT\nREJECT\nPlease answer by .*$/,
  ],
  ['faisal', 'can’t lend you', /\nSIMILAR ITEMS\nOTHER DATES$/],
  ['noura', 'Your ID is', /^\d+ \w+ 20\d\d\nYour ID is\nverified\n/],
])('%s reads that somebody "%s"', async (who, words, told) => {
  const { text, markup, notification } = await tileOf(who, words);
  expect(text).toMatch(told);
  if (notification.image) expect(markup).toContain(notification.image);
});

test('the name of an item keeps its own order in a notice of the other language', async () => {
  expect((await tileOf('noura', 'would like to rent')).markup).toMatch(/dir="auto"[^>]*>Zoom lens/);
});

test.each([
  ['noura', 'has cancelled', 'has cancelled', 'OrderDetailsScreen', { orderId: cancelled }, false],
  [
    'faisal',
    'accepted your request for the (Camera drone',
    'accepted',
    'OrderDetailsScreen',
    { orderId: drone },
    true,
  ],
  [
    'faisal',
    'accepted your request for the (Camera drone',
    'MESSAGE',
    'ChatPage',
    { orderId: drone },
    undefined,
  ],
  ['faisal', 'Welcome', 'CONTACT US', 'ContactUsPage', {}, undefined],
])('%s was told "%s": a tap on "%s" opens %s', async (who, words, button, opened, given, isRenting) => {
  const tile = await tileOf(who, words);
  rentingFlag.publish(undefined);
  tile.press(button);
  expect(currentStack().routes.at(-1)).toMatchObject({ name: opened, arguments: given });
  expect(rentingFlag.value).toBe(isRenting);
});

test.each([
  ['lender', 'Pack your item well', 'Driver will ask to scan the QR code'],
  ['renter', 'when you receive it & on the last day', 'if the lender raised a dispute'],
] as const)('a %s gets tips of their own, with the number that the driver will call', (side, ...tips) => {
  currentMember.publish(memberRecord({ mobile: '+966 50 123' }));
  void showDeliveryTips(side);
  const { text } = draw(
    openOverlays()
      .at(-1)
      ?.content(() => {}),
  );
  for (const tip of [...tips, '{+966 50 123}']) expect(text).toContain(tip);
});

test('the second button knows what only the first one tells', () => {
  const [first, second] = [
    {
      text: 'Rate the item',
      action: 'RateAndReview',
      id: 'p1',
      memberName: 'Sara',
      image: 'sara.jpg',
      memberRate: 4,
    },
    { text: 'Rate the lender', action: 'ReviewLender', id: 'm1' },
  ];
  const about = { orderId: 'o1', isLender: false, notificationType: 'borrower', buttons: [first, second] };
  draw(createElement(NotificationTile, { notification: NotificationItem.read(about) })).press(
    'RATE THE LENDER',
  );
  expect(currentStack().routes.at(-1)).toMatchObject({
    name: 'MemberReviewScreen',
    arguments: { member: { memberId: 'm1', name: 'Sara', image: 'sara.jpg', rating: 4 } },
  });
});
