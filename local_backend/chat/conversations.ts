/*
 * Builds a member's conversations out of single messages: those with the same orderId belong
 * together, and support has an id of its own in that place. The list and the unread mark both read
 * through messagesOf, and addMessage gives the times by which messages are ordered. Reading can
 * also write, since a member without a word from support gets the welcome first.
 */
import { randomUUID } from 'node:crypto';

import type { ChatOrderSummary, Conversation } from '#backend/models/messages.ts';
import type { Part } from '#backend/models/record.ts';

import type { MemberRequest } from '../api_request.ts';
import { nameOf } from '../members.ts';
import { answersQuickly } from '../orders/answers.ts';
import { sideOf } from '../orders/find_order.ts';
import { pricesRecord } from '../orders/records.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import { productName } from '../product_lists.ts';
import type { Row, Store } from '../store.ts';
import { chatMessages, orders, products, type Order } from '../tables.ts';
import { supportConversationId, supportId, welcome } from './support.ts';

type ChatMessage = Row<typeof chatMessages>;
type Written = Pick<ChatMessage, 'orderId' | 'sourceId' | 'destinationId' | 'message'> & Partial<ChatMessage>;

let latest = 0;

/**
 * Two messages in millisecond 1000 get 1000 and 1001, so sorting by sentDate keeps their order. An
 * id or a date that the caller passes wins over the one made here.
 */
export function addMessage(store: Store, written: Written): void {
  // An answer of the same millisecond still comes after its question.
  latest = Math.max(Date.now(), latest + 1);
  store.insert(chatMessages, { id: randomUUID(), sentDate: new Date(latest).toISOString(), ...written });
}

/** What the member still has of their conversations, the oldest first. */
export function messagesOf({ store, member }: Pick<MemberRequest, 'store' | 'member'>): ChatMessage[] {
  // Deleting only notes the member in deletedBy, so a welcome that was deleted is still found here
  // and isn't sent again.
  if (!store.first(chatMessages, 'orderId = ? and destinationId = ?', supportConversationId, member.id)) {
    const [message, arabicMessage] = welcome;
    const support = { orderId: supportConversationId, sourceId: supportId, destinationId: member.id };
    // Stored as read, or every new member would begin with an unread message.
    addMessage(store, { ...support, message, arabicMessage, isRead: true });
  }
  return store
    .select(chatMessages, 'where sourceId = ?1 or destinationId = ?1 order by sentDate', member.id)
    .filter(({ deletedBy }) => !deletedBy.includes(member.id));
}

const isUnreadBy =
  (memberId: string) =>
  ({ destinationId, isRead }: ChatMessage): boolean =>
    destinationId === memberId && !isRead;

export const hasUnreadMessages = ({ store, member }: Pick<MemberRequest, 'store' | 'member'>): boolean =>
  messagesOf({ store, member }).some(isUnreadBy(member.id));

/** One for each order, the newest first; support stands above them. */
export function conversationsOf(request: MemberRequest): Part<Conversation>[] {
  // Turned round, the newest message comes first. Groups keep the order in which their first
  // message turns up, so the conversations are sorted by their latest message, and each starts
  // with it.
  const byOrder = Map.groupBy(messagesOf(request).toReversed(), ({ orderId }) => orderId);
  const rows = [...byOrder].map(([orderId, messages]) => conversationRow(request, orderId, messages));
  // The sort is stable: only support moves to the top, and the others stay as they were.
  return rows.toSorted((one, other) => Number(isWithSupport(other)) - Number(isWithSupport(one)));
}

const isWithSupport = ({ orderId }: Part<Conversation>) => orderId === supportConversationId;

function conversationRow(
  request: MemberRequest,
  orderId: string,
  messages: readonly ChatMessage[],
): Part<Conversation> {
  const { store, say, picture, member } = request;
  const [newest] = messages;
  // Support's id belongs to no order, so there is no other member either, and the title and
  // picture of support are used.
  const order = store.find(orders, orderId);
  const other = order && memberOn(oppositeOf(sideOf(request, order)), order, store);
  return {
    orderId,
    title: other ? nameOf(request, other) : say('Zumbal Support', 'فريق زمبال'),
    lastMessage: newest && say(newest.message, newest.arabicMessage || newest.message),
    memberImage: picture(order ? other?.profileImage : 'icons/zumbal.svg'),
    isVerified: other?.emailVerified ?? null,
    isRead: !messages.some(isUnreadBy(member.id)),
    date: newest?.sentDate ?? null,
    orderReference: order?.referenceNumber ?? null,
  };
}

/** What stands above the messages of an order. */
export function chatSummary(request: MemberRequest, order: Order): Part<ChatOrderSummary> {
  const { store, picture } = request;
  const product = store.find(products, order.productId);
  const side = sideOf(request, order);
  const other = memberOn(oppositeOf(side), order, store);
  const { prices } = order.fees;
  // The lender sees the price per day as it is in the order's fees, the other side the marked-up
  // one.
  return {
    orderId: order.id,
    referenceNumber: order.referenceNumber,
    orderStatus: order.status,
    productId: order.productId,
    productName: product && productName(request, product),
    productImage: picture(product?.photos[0]),
    rentalPerDay: side === 'lender' ? prices.pricePerDay : pricesRecord(order).markedUpPerDay,
    memberId: other?.id ?? null,
    memberName: other && nameOf(request, other),
    memberImage: picture(other?.profileImage),
    isVerified: other?.emailVerified ?? false,
    // Here it counts the days in which the member usually answers.
    responseRate: other && !answersQuickly(store, other.id) ? 3 : 2,
  };
}
