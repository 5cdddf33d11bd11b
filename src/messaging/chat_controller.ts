import { type BackendAnswer, callBackend } from '#backend/client.ts';
import type { ChatMessage, Conversation, OrderChat } from '#backend/models/messages.ts';
import { noteQuestion } from '#backend/order_of_requests.ts';
import { tableOf } from '#core/blank_form.ts';
import { appController } from '#core/controller.ts';
import { currentMemberId, noteNewMessages } from '#core/current_member.ts';
import { appLocale } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { currentMoment } from '#core/market_time.ts';
import { memberValue } from '#core/observable.ts';
import { unsentValue } from '#core/unsent.ts';

import { takeSentAway } from './chat/typed_messages.ts';

type ChatEvent =
  | { type: 'InboxRequested' }
  | { type: 'ConversationDeleted'; orderId: string | null }
  | { type: 'ConversationRequested'; orderId: string; isInSight?: () => boolean }
  /** The text goes out as it was typed. */
  | { type: 'MessageSent'; orderId: string; destinationId: string | null; message: string };

interface ChatFailed extends LoadingFailure {
  readonly type: 'ChatFailed';
}

export type ChatState =
  | { type: 'ChatInitial' }
  | { type: 'InboxLoaded' }
  | { type: 'ConversationLoaded' }
  | { type: 'MessageDelivered' }
  | ChatFailed;

/** The member's conversations, one for each order and one with support. */
export const conversations = memberValue<readonly Conversation[]>();

/** The conversations that the member has opened, by their orders. */
export const openedChats = memberValue<Readonly<Record<string, OrderChat>>>({});

// Names and support's answers are in the language in which they were asked for.
appLocale.subscribe(() => {
  conversations.clear();
  openedChats.clear();
});

interface UnclearMessage {
  message: string;
  /** How many of the member's messages said the same before. */
  copiesBefore: number;
}

/**
 * What was sent and isn't answered, by its order. It may have got there, so it isn't sent again without a look, also when
 * the app was ended meanwhile.
 */
const unclearMessages = unsentValue<Readonly<Record<string, UnclearMessage | undefined>>>(
  'unclear messages',
  tableOf({ message: '', copiesBefore: 0 }),
);

export const chatController = appController<ChatEvent, ChatState>({
  initial: { type: 'ChatInitial' },
  on: {
    InboxRequested: () => loadInbox(),

    async ConversationDeleted({ orderId }) {
      const deleted = await keepInbox(callBackend('deleteMessage', { body: { OrderId: orderId } }));
      // After a lost answer, or without the inbox in it, that itself tells whether it was done.
      const asked = deleted.type === 'ChatFailed' ? await loadInbox() : deleted;
      const isGone = conversations.value?.every((each) => each.orderId !== orderId);
      if (asked.type !== 'InboxLoaded' || !isGone) return deleted;
      // The order still leads to the conversation.
      const chat = orderId && openedChats.value?.[orderId];
      if (chat) keepChat(orderId, { ...chat, messages: [] });
      return asked;
    },

    async ConversationRequested({ orderId, isInSight }) {
      const loaded = await loadChat(orderId, isInSight);
      // Its messages count as read now.
      if (loaded.type === 'ConversationLoaded') void chatController.add({ type: 'InboxRequested' });
      return loaded;
    },

    async MessageSent({ orderId, destinationId, message }) {
      const earlier = unclearMessages.value[orderId];
      if (earlier?.message === message) {
        const found = await lookFor(orderId, earlier);
        if (found) return found;
      }
      const unclear = { message, copiesBefore: countOwn(orderId, message) };
      keepUnclear(orderId, unclear);
      const sent = await callBackend('sendMessage', {
        body: { OrderId: orderId, Message: message, DestinationId: destinationId },
      });
      if (sent.kind === 'unreachable') return (await lookFor(orderId, unclear)) ?? failed(sent);
      // A push from the other member may have brought it along.
      const isKnown = unclearMessages.value[orderId] !== unclear;
      keepUnclear(orderId, undefined);
      if (sent.kind === 'refused') return failed(sent);
      if (!isKnown) {
        // It is there at once, also when the messages can't be loaded again.
        addOwn(orderId, message);
        takeSentAway(orderId, message);
      }
      return { type: 'MessageDelivered' };
    },
  },
});

/** The answer was lost: the conversation itself tells whether the message got there. Null: it didn't. */
async function lookFor(orderId: string, unclear: UnclearMessage): Promise<ChatState | null> {
  const loaded = await loadChat(orderId);
  if (loaded.type === 'ChatFailed') return loaded;
  if (!isThere(orderId, unclear)) return null;
  void chatController.add({ type: 'InboxRequested' });
  return { type: 'MessageDelivered' };
}

/** Fewer copies than before: the conversation was deleted meanwhile. */
const isThere = (orderId: string, { message, copiesBefore }: UnclearMessage): boolean =>
  countOwn(orderId, message) > copiesBefore;

/** A message that is there is no longer to be sent. The next one with the same words is another one. */
function settleUnclear(orderId: string): void {
  const unclear = unclearMessages.value[orderId];
  if (!unclear || !isThere(orderId, unclear)) return;
  keepUnclear(orderId, undefined);
  takeSentAway(orderId, unclear.message);
}

function keepUnclear(orderId: string, message: UnclearMessage | undefined): void {
  unclearMessages.publish({ ...unclearMessages.value, [orderId]: message });
}

const loadInbox = (): Promise<ChatState> => keepInbox(callBackend('getAllMessages'));

async function keepInbox(
  asked: Promise<BackendAnswer<'getAllMessages' | 'deleteMessage'>>,
): Promise<ChatState> {
  const isNewest = noteQuestion('inbox');
  const answer = await asked;
  if (answer.kind !== 'done') return failed(answer);
  if (!isNewest()) return { type: 'InboxLoaded' };
  const rows = answer.data?.messages ?? [];
  conversations.publish(rows);
  noteNewMessages(rows.some(({ isRead }) => !isRead));
  return { type: 'InboxLoaded' };
}

async function loadChat(orderId: string, isInSight?: () => boolean): Promise<ChatState> {
  const isNewest = noteQuestion(`conversation ${orderId}`);
  const answer = await callBackend('getMessages', {
    body: { OrderId: orderId },
    ...(isInSight && { isInSight }),
  });
  if (answer.kind !== 'done') return failed(answer);
  if (isNewest()) keepChat(orderId, answer.data ?? { canChat: null, orderSummary: null, messages: [] });
  settleUnclear(orderId);
  return { type: 'ConversationLoaded' };
}

function keepChat(orderId: string, chat: OrderChat): void {
  openedChats.publish({ ...openedChats.value, [orderId]: chat });
}

const failed = ({ kind, message, isAnswered }: LoadingFailure): ChatFailed => ({
  type: 'ChatFailed',
  kind,
  message,
  isAnswered,
});

export const isOwn = ({ sourceId }: ChatMessage): boolean => sourceId === currentMemberId.value;

function countOwn(orderId: string, message: string): number {
  const messages = openedChats.value?.[orderId]?.messages ?? [];
  return messages.filter((each) => isOwn(each) && each.message === message).length;
}

function addOwn(orderId: string, message: string): void {
  const chat = openedChats.value?.[orderId];
  if (!chat) return;
  const own: ChatMessage = {
    id: null,
    orderId,
    sourceId: currentMemberId.value ?? null,
    destinationId: null,
    message,
    date: new Date(currentMoment()).toISOString(),
    isRead: false,
  };
  keepChat(orderId, { ...chat, messages: [...(chat.messages ?? []), own] });
}
