/*
 * Lets members talk with the other side of an order and with support. Both kinds of conversation
 * share one table and are told apart by `orderId`, which for support is a fixed id with no order
 * behind it. Hence each path first asks whether it deals with support and looks up an order only
 * if not. Reading marks messages as read, and deleting hides them for one side.
 */
import type { MemberRequest } from '../api_request.ts';
import { addMessage, chatSummary, conversationsOf, messagesOf } from '../chat/conversations.ts';
import { supportAnswer, supportConversationId, supportId } from '../chat/support.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { notify } from '../notifications/notify.ts';
import { findOrder, sideOf } from '../orders/find_order.ts';
import { canMessage } from '../orders/life.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import { refuse } from '../refusal.ts';
import { chatMessages, notifications } from '../tables.ts';

/**
 * Counted as JavaScript counts string length, blanks included: 2000 passes, 2001 is refused. An
 * emoji usually takes two or more.
 */
const longestMessage = 2000;

export const messageEndpoints = {
  getAllMessages: forMembers((request) => ({ messages: conversationsOf(request) })),

  /** Who opens a conversation has read it, and the notice of what was written there has nothing more to tell. */
  getMessages: forMembers((request) => {
    const { store, member, say } = request;
    const orderId = request.text('OrderId');
    const notice = 'memberId = ? and kind = ? and orderId = ?';
    const told = store.first(notifications, notice, member.id, 'messageWritten', orderId);
    // Leaving it unseen would keep `hasUnreadNotifications` true for a message that the member is
    // just looking at.
    if (told) store.update(notifications, told.id, { isSeen: true });
    // Null stands for support from here on: there is no summary then, and writing is always
    // possible.
    const order = orderId === supportConversationId ? null : findOrder(request, orderId);
    const messages = messagesOf(request).filter((each) => each.orderId === orderId);
    for (const { id, destinationId, isRead } of messages) {
      // Only what was sent to this member. Their own messages stay unread until the other side
      // opens the conversation.
      if (destinationId === member.id && !isRead) store.update(chatMessages, id, { isRead: true });
    }
    return {
      canChat: order === null || canMessage(request, order),
      orderSummary: order && chatSummary(request, order),
      messages: messages.map(({ message, arabicMessage, sentDate, ...each }) => ({
        ...each,
        message: say(message, arabicMessage || message),
        date: sentDate,
      })),
    };
  }),

  sendMessage: forMembers((request) => {
    const { store, member, body } = request;
    // As it was typed, with its blanks and lines.
    const message = typeof body['Message'] === 'string' ? body['Message'] : '';
    // Trimmed for this check alone. A message of nothing but blanks is refused, any other is
    // stored with its blanks.
    if (!message.trim()) refuse('Please write something first.', 'الرجاء كتابة رسالة أولاً.');
    if (message.length > longestMessage) refuse('This message is too long.', 'هذه الرسالة طويلة جداً.');
    const orderId = request.text('OrderId');
    if (orderId === supportConversationId) writeToSupport(request, message);
    else {
      const order = findOrder(request, orderId);
      // An order can be found and readable while its conversation is already closed, so `canChat`
      // in `getMessages` and this check ask the same question.
      if (!canMessage(request, order)) {
        refuse('You can no longer message this member.', 'لم يعد بإمكانك مراسلة هذا العضو.', 409);
      }
      // The receiving side: if the sender rents, this is the lender, and the other way round. Both
      // the address of the message and the notice depend on it.
      const side = oppositeOf(sideOf(request, order));
      const destinationId = memberOn(side, order, store)?.id ?? '';
      addMessage(store, { orderId, sourceId: member.id, destinationId, message });
      notify(request, 'messageWritten', order, side);
    }
    return null;
  }),

  deleteMessage: forMembers((request) => {
    const { store, member, text } = request;
    // The rows are kept and the member's id is added to `deletedBy`, so the other side doesn't
    // lose the conversation.
    for (const { id, orderId, deletedBy } of messagesOf(request)) {
      if (orderId !== text('OrderId')) continue;
      store.update(chatMessages, id, { deletedBy: [...deletedBy, member.id] });
    }
    return null;
  }),
} satisfies Handlers;

export function writeToSupport(
  { store, member }: Pick<MemberRequest, 'store' | 'member'>,
  message: string,
): void {
  // Support answers at once, so each call stores two messages: the member's own, then the reply
  // with the two sides swapped. The member's message goes in first so that the reply follows it.
  const orderId = supportConversationId;
  addMessage(store, { orderId, sourceId: member.id, destinationId: supportId, message });
  const [answer, arabicMessage] = supportAnswer(message);
  addMessage(store, {
    orderId,
    sourceId: supportId,
    destinationId: member.id,
    message: answer,
    arabicMessage,
  });
}
