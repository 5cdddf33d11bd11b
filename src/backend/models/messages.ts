import { bool, bools, dataReply, int, list, num, nums, type Of, or, record, text, texts } from './record.ts';

export const SendMessageResponse = record({ message: text, status: int });

export const ChatMessage = record({
  ...texts('sourceId', 'destinationId', 'date', 'orderId', 'message', 'id'),
  isRead: bool,
});
export type ChatMessage = Of<typeof ChatMessage>;

/** The order shown above its conversation; the member in it is the other one. */
export const ChatOrderSummary = record({
  ...texts('memberId', 'orderId', 'productId', 'orderStatus', 'productName', 'referenceNumber'),
  ...texts('productImage', 'memberImage', 'memberName'),
  rentalPerDay: num,
  isVerified: bool,
  responseRate: int,
});
export type ChatOrderSummary = Of<typeof ChatOrderSummary>;

export const OrderChat = record({
  canChat: bool,
  orderSummary: ChatOrderSummary,
  messages: list(ChatMessage),
});
export type OrderChat = Of<typeof OrderChat>;

export const MessagesResponse = dataReply(OrderChat);

/** One row of the inbox; there is one for each order. */
export const Conversation = record({
  ...texts('orderId', 'title', 'lastMessage', 'memberImage'),
  isVerified: bool,
  isRead: or(bool, false),
  ...texts('date', 'orderReference'),
});
export type Conversation = Of<typeof Conversation>;

export const ConversationList = record({ messages: list(Conversation) });

export const ConversationsResponse = dataReply(ConversationList);

/**
 * "action" is a word of `lenderActions` or `borrowerActions`, in any case of letters; the type "negative" gives the second
 * look.
 */
export const NotificationButton = record({
  ...texts('text', 'action', 'id', 'route', 'type'),
  memberName: or(text, ''),
  memberRate: num,
  lenderName: or(text, ''),
  ...texts('image', 'productName'),
  ...nums('productRate', 'orderTotal', 'orderSecurityDeposit', 'orderDaysCount', 'orderHoursCount'),
});
export type NotificationButton = Of<typeof NotificationButton>;

export const NotificationItem = record({
  destinationId: text,
  type: int,
  ...texts('message', 'orderId', 'image'),
  buttons: list(NotificationButton),
  ...bools('isLender', 'isVerified'),
  ...texts('mainRoute', 'subMessage', 'receptionDate', 'notificationType', 'productId'),
});
export type NotificationItem = Of<typeof NotificationItem>;

export const NotificationList = record({ notifications: list(NotificationItem) });

export const NotificationsResponse = dataReply(NotificationList);

/** What a push about an order carries. Its keys begin with capitals. */
export const PushPayload = record({
  ...texts('BorrowerId', 'LenderId', 'OrderId', 'MemberId', 'ProductId', 'Type', 'CreatedDate'),
  ...texts('ProductImage', 'ProductName'),
  ProductRate: num,
  LenderName: text,
  MemberRate: num,
  ...texts('MemberImage', 'MemberName'),
  IsLender: bool,
});
export type PushPayload = Of<typeof PushPayload>;
