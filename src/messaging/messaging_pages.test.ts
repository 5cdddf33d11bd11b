/*
 * Checks the parts of messaging more closely: the chat page, single inbox rows, message bubbles,
 * notification tiles and the tips on delivery. Some tests open whole pages, while others load data
 * through the app and then show one component alone with app.show. Expectations are often taken
 * from the loaded data, so the backend must have answered before they are read. Where a press
 * leads is read from the top of the navigation stack.
 */
import { createElement } from 'react';
import { expect, test, vi } from 'vitest';

import { appForTests, buttons, hasPicture, press, see, text, type, valueOf } from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import { NotificationItem } from '#backend/models/messages.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { currentMember } from '#core/current_member.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { hasUnreadNotificationsFlag } from '#member/push.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

import { dataOf } from '../../local_backend/testing.ts';
import { MessageBubble } from './chat/MessageBubble.tsx';
import { chatController, conversations, openedChats } from './chat_controller.ts';
import { ConversationRow } from './inbox/ConversationRow.tsx';
import { showDeliveryTips } from './notifications/DeliveryTips.tsx';
import { NotificationTile } from './notifications/NotificationTile.tsx';

const app = appForTests();

const drone = 'order-scheduledforrent-camera-drone-with-three-batteries-faisal';
const cancelled = 'order-cancelled-camcorder-for-long-events-faisal';

/**
 * With memberId null the page has to learn from the loaded conversation whom the member is writing
 * to.
 */
const openChat = (who: string, orderId: string) => app.open(who, 'ChatPage', { orderId, memberId: null });

const markup = (): string => document.body.innerHTML;

test('a conversation tells whom it is with, what it is about, and who has written what', async () => {
  await openChat('faisal', drone);
  // Opened chats are kept by order id. Reading the summary from there spares the test from
  // repeating numbers that the local backend made up.
  const { orderSummary, messages } = openedChats.value?.[drone] ?? {};
  expect(text()).toMatch(/^\[Back\]\nNoura O\n/);
  expect(text()).toContain(`Expect replies within ${orderSummary?.responseRate} business days`);
  expect(text()).toContain(`Camera drone\nOrder ID: ${orderSummary?.referenceNumber}\n245`);
  expect(hasPicture(orderSummary?.productImage)).toBe(true);
  const bubbles = messages?.map((message) =>
    createElement(MessageBubble, { message, writer: 'Noura O', key: message.id }),
  );
  // Shown without their page, the bubbles are the only source of text, so the list below can be
  // exact.
  await app.show(bubbles);
  // Lines with four digits in a row or a clock time are dropped, as they tell when something was
  // written. "120 metres" has only three digits and stays.
  expect(
    text()
      .split('\n')
      .filter((line) => !/\d{4}|\d:\d\d/.test(line)),
  ).toEqual([
    ...['Noura O', 'Hello Faisal! The drone is charged and ready.'],
    ...['You', 'Great, thank you! Are the spare propellers in the case as well?'],
    ...['Noura O', 'Yes, four of them, and three batteries. Please fly below 120 metres.'],
  ]);
  // Attributes are read as text, hence 'true' and 'false' in quotes.
  const own = [...document.querySelectorAll('[data-own]')].map((each) => each.getAttribute('data-own'));
  expect(own).toEqual(['false', 'true', 'false']);
});

test('a lender of whom 0 days are told answers when anybody does', async () => {
  // A rate of 0 must not be shown as "within 0 business days"; the general 1-3 days take its
  // place.
  app.failNext('GetMessages', { body: { status: 200, data: { orderSummary: { responseRate: 0 } } } });
  await openChat('faisal', drone);
  expect(text()).toContain('Expect replies within 1-3 business days');
});

test('what is sent goes to the other member, also where only the conversation knows who that is', async () => {
  await openChat('faisal', drone);
  expect(buttons()).not.toContain('Send');
  await type('Write Message', 'See you at five!');
  await press('Send');
  await expect.poll(() => valueOf('Write Message')).toBe('');
  // Opening the chat as Noura loads it from her side, which proves that the message was stored
  // with the right sender and receiver, and not merely added to Faisal's screen.
  await openChat('noura', drone);
  expect(openedChats.value?.[drone]?.messages?.at(-1)).toMatchObject({
    message: 'See you at five!',
    sourceId: 'member-faisal',
    destinationId: 'member-noura',
  });
});

test('nobody can write about a rental that was called off, and who can’t see what is new is told', async () => {
  const closed = 'You can no longer message the user.';
  await openChat('faisal', cancelled);
  // The first opening has filled the chat, so this failure leaves its content standing. Both texts
  // must show together: that writing is over, and that new messages could not be loaded.
  app.failNext('GetMessages', { status: 503 });
  void pushPage('ChatPage', { orderId: cancelled });
  expect(await see('New messages could not be loaded.\nRETRY')).toContain(closed);
  expect(text()).not.toContain('Write Message');
  // What was told of the cancelled rental must not carry over to a chat that is still open for
  // writing.
  await openChat('faisal', drone);
  expect(text()).not.toContain(closed);
});

test('a row of the inbox tells its conversation, leads there, and can be deleted unless it is support’s', async () => {
  await app.open('noura', 'MainShell');
  await chatController.add({ type: 'InboxRequested' });
  // Support comes first in the list, and the rest are conversations about orders.
  const [support, ...others] = conversations.value ?? [];
  const onDelete = vi.fn<() => void>();
  const showRow = (conversation = support, isPinned = false) =>
    app.show(conversation && createElement(ConversationRow, { conversation, isPinned, onDelete }));
  const lens = others.find(({ orderId }) => orderId?.includes('lens'));
  await showRow(others.find(({ orderId }) => orderId === cancelled));
  expect(text()).not.toContain('New messages');
  await showRow(support, true);
  expect(buttons()).toEqual(['Zumbal Support']);
  // A missing title must not end up as "null" in the label of the bin.
  await showRow(lens && { ...lens, title: null });
  expect(buttons().at(-1)).toBe('Delete');
  await showRow(lens);
  expect(text()).toMatch(/Faisal H\nNew messages\nHi Noura, .* sensor\?\nOrder ID: \d+/);
  expect(hasPicture(lens?.memberImage)).toBe(true);
  await press('Delete');
  expect(onDelete).toHaveBeenCalledOnce();
  await press('Faisal H');
  expect(topRoute()).toMatchObject({ name: 'ChatPage', arguments: { orderId: lens?.orderId } });
  // Still once, from the press on Delete before: opening the conversation must not delete it.
  expect(onDelete).toHaveBeenCalledOnce();
});

test.each([
  ['MessagesInboxPage', 'GetAllMessages', { messages: [] }, 'Your inbox is empty, you have no messages yet.'],
  ['NotificationsPage', 'GetAllNotifications', { notifications: [] }, 'You have no notifications yet.'],
] as const)('%s says when there is nothing, and why it can’t be had', async (page, call, nothing, told) => {
  await app.open('faisal', 'MainShell');
  hasUnreadNotificationsFlag.publish(true);
  app.failNext(call, { refusal: 'Not today' });
  void pushPage(page);
  await see('Not today');
  // A refused loading has shown the member nothing, so the bell keeps its dot.
  expect(hasUnreadNotificationsFlag.value).toBe(true);
  app.failNext(call, { body: { status: 200, data: nothing } });
  await press('RETRY');
  await see(told);
  // An empty list of notices still counts as seen and clears the dot, whereas the inbox never
  // touches it.
  expect(hasUnreadNotificationsFlag.value).toBe(page !== 'NotificationsPage');
});

/** The first notification with these words. */
async function showNotice(who: string, words: string) {
  await app.open(who, 'MainShell');
  // The request is made as the member who is signed in, so it has to follow app.open.
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications ?? [];
  const notification = list.find(({ message }) => message?.includes(words));
  // Fails with the words that were looked for, which tells more than an empty tile would.
  if (!notification) throw new Error(`Nobody has told ${who} "${words}"`);
  await app.show(createElement(NotificationTile, { notification }));
  return notification;
}

test.each([
  [
    'noura',
    'would like to rent',
    /^\[Verified\]\n.* 20\d\d\nFaisal H\n.*\nZoom lens\n70–200\n:\n.* 3 days, 276 SAR, .*\.\nACCEPT\nREJECT\nPlease answer by .*$/,
  ],
  ['faisal', 'can’t lend you', /\nSIMILAR ITEMS\nOTHER DATES$/],
  ['noura', 'Your ID is', /^\d+ \w+ 20\d\d\nYour ID is\nverified\n/],
])('%s reads that somebody "%s"', async (who, words, told) => {
  const { image } = await showNotice(who, words);
  expect(text()).toMatch(told);
  // Not every notice has a picture, so it is looked for only where one is given.
  if (image) expect(hasPicture(image)).toBe(true);
});

test('the name of an item keeps its own order in a notice of the other language', async () => {
  await showNotice('noura', 'would like to rent');
  // With dir="auto" the browser takes the direction from the name's own letters and not from the
  // sentence around it.
  expect(markup()).toMatch(/dir="auto"[^>]*>Zoom lens/);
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
  await showNotice(who, words);
  // Cleared first, so that whatever is found afterwards was set by this press. Noura lends and
  // leaves false, Faisal rents and leaves true, and buttons that open no order leave it undefined.
  rentingFlag.publish(undefined);
  await press(button);
  expect(topRoute()).toMatchObject({ name: opened, arguments: given });
  expect(rentingFlag.value).toBe(isRenting);
});

test.each([
  ['lender', 'Pack your item well', 'Driver will ask to scan the QR code'],
  ['renter', 'when you receive it & on the last day', 'if the lender raised a dispute'],
] as const)(
  'a %s gets tips of their own, with the number that the driver will call',
  async (side, ...tips) => {
    await app.open('faisal', 'MainShell');
    // The number is set by hand, since the driver's tip is left out for a member without one.
    currentMember.publish(memberRecord({ mobile: '+966 50 123' }));
    void showDeliveryTips(side);
    for (const tip of [...tips, '{+966 50 123}']) await see(tip);
  },
);

test('the second button knows what only the first one tells', async () => {
  // Only the first button carries a name, a picture and a rating. The second has just its own id,
  // so the tile must fill in the rest from its neighbour.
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
  await app.show(createElement(NotificationTile, { notification: NotificationItem.of(about) }));
  await press('RATE THE LENDER');
  // The id m1 comes from the pressed button; Sara, her picture and the 4 come from the other one.
  expect(topRoute()).toMatchObject({
    name: 'MemberReviewScreen',
    arguments: { member: { memberId: 'm1', name: 'Sara', image: 'sara.jpg', rating: 4 } },
  });
});
