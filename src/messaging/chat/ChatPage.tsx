/*
 * Shows one conversation with a heading, its messages and a footer for writing. Loading only asks
 * the controller for the messages; they reach the page through the shared openedChats, so that
 * sending, loading again and deleting all show up here without being passed along. A conversation
 * that was opened before is drawn at once while the new answer is awaited. The footer depends on
 * whether writing is still allowed and whether the last loading failed.
 */
import { type ReactNode, useEffect, useState } from 'react';

import { endpoints } from '#backend/endpoints.ts';
import type { ChatMessage, OrderChat } from '#backend/models/messages.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { isOnTop } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { LongList } from '#ui_kit/lists/LongList.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { ScreenReaderText } from '#ui_kit/texts/ScreenReaderText.tsx';

import { chatController, isOwn, openedChats } from '../chat_controller.ts';
import { OutOfDateNotice } from '../OutOfDateNotice.tsx';
import { ChatOrderCard } from './ChatOrderCard.tsx';
import styles from './ChatPage.module.css';
import { MessageBubble } from './MessageBubble.tsx';
import { MessageField } from './MessageField.tsx';

/** What the two members of an order write to each other, or a member and support. */
export function ChatPage({ orderId, memberId }: PageArguments<'ChatPage'>): ReactNode {
  const { close } = usePage();
  const chat = useObservable(openedChats)?.[orderId];
  // The result is only a mark that loading is done, as the controller has published the messages
  // by then. A ChatFailed already has the fields of a loading failure and is handed on as it is.
  const loading = useLoading<true>(async () => {
    // A function, not a value: whether this page is on top is found out whenever it is called, not
    // when loading starts.
    const isInSight = () => isOnTop('ChatPage', { orderId });
    const loaded = await chatController.add({ type: 'ConversationRequested', orderId, isInSight });
    return loaded.type === 'ChatFailed' ? loaded : { kind: 'done', data: true };
  }, orderId);
  useChangesInSight(endpoints.getMessages.shows, loading.load);
  // The page's own argument goes first, then the other member of the order. Null stays possible,
  // and goes out as the destination.
  const recipientId = memberId ?? chat?.orderSummary?.memberId ?? null;

  // A failure shows as a notice only above messages that are already there; without them
  // LoadedView gets it. An unknown canChat (null) shows neither the field nor the closed notice,
  // hence the strict comparisons.
  return (
    <LargeTitlePageFrame
      title={chat ? writerOf(chat) : ''}
      footer={
        <>
          {chat && loading.failure && <OutOfDateNotice onRetry={() => void loading.load()} />}
          {chat?.canChat === true && <MessageField orderId={orderId} recipientId={recipientId} />}
          {chat?.canChat === false && <ClosedNotice />}
        </>
      }
    >
      {/* What was there before is there at once, and then up to date. */}
      {chat ? (
        <Conversation chat={chat} />
      ) : (
        <LoadedView loading={loading} onLeave={() => close()}>
          {() => null}
        </LoadedView>
      )}
    </LargeTitlePageFrame>
  );
}

/** Whom the member writes with. */
const writerOf = ({ orderSummary }: OrderChat): string =>
  orderSummary?.memberName ?? pair('Zumbal Support', 'فريق زمبال');

function Conversation({ chat }: { chat: OrderChat }): ReactNode {
  const { orderSummary, messages } = chat;
  const writer = writerOf(chat);
  // Rows are keyed by their position, since a message that was added right after sending has no id
  // yet. The order card needs a reference number, so a conversation without an order has none.
  return (
    <>
      <p className={classNames(text.brandRegular13, text.headline, styles.notice)}>
        {replyNotice(orderSummary?.responseRate ?? null)}
      </p>
      {orderSummary?.referenceNumber && <ChatOrderCard order={orderSummary} />}
      {messages?.length ? (
        <div className={styles.messages}>
          <LongList items={messages} keyOf={(_message, index) => index} beginsAtEnd leadsToEnd={isOwn}>
            {(message) => <MessageBubble message={message} writer={writer} />}
          </LongList>
        </div>
      ) : (
        <EmptyView
          picture="images/empty_message_img"
          message={pair('Your inbox is empty, you have no messages yet.', 'ليس لديك رسائل حتى الان.')}
        />
      )}
      <ArrivedMessages messages={messages ?? []} writer={writer} />
    </>
  );
}

/** What is sent and comes while the conversation is open is told at once, wherever in it the member is. */
function ArrivedMessages({
  messages,
  writer,
}: {
  messages: readonly ChatMessage[];
  writer: string;
}): ReactNode {
  // Messages that are there at first are not told. With 12 at the start, a 13th is what slice(12)
  // leaves, until the count becomes 13 and the log is empty again.
  const [countBefore, setCountBefore] = useState(messages.length);
  // The conversation itself has them, too: whoever reads on below it would hear them again.
  useEffect(() => {
    // Each new message starts the 5 seconds anew: if a 14th comes 3 seconds after the 13th, both
    // stay in the log until 5 seconds after the 14th.
    const timer = setTimeout(() => setCountBefore(messages.length), 5000);
    return () => clearTimeout(timer);
  }, [messages.length]);
  return (
    <ScreenReaderText>
      <span role="log">
        {messages.slice(countBefore).map((message, index) => (
          <span key={index}>{`${isOwn(message) ? pair('You', 'أنت') : writer}: ${message.message}`}</span>
        ))}
      </span>
    </ScreenReaderText>
  );
}

/** 0 days say that there is nothing to tell yet. */
function replyNotice(days: number | null): string {
  // Null takes the same way as 0. The mark before the Arabic range (U+200E) keeps "1-3" in
  // left-to-right order within a right-to-left sentence.
  const [english, arabic] = days
    ? counted(days, 'business day')
    : ['1-3 business days', '\u200E1-3 أيام عمل'];
  return pair(
    `This is not a live chat. Expect replies within ${english}`,
    `هذه ليست محادثة مباشرة. توقع الرد في غضون ${arabic}`,
  );
}

function ClosedNotice(): ReactNode {
  return (
    <footer className={styles.closed}>
      <p className={classNames(text.inkRegular14, text.paragraph, text.centred)}>
        {pair(
          'You can no longer message the user. You can text in your future rentals.',
          'لم يعد بإمكانك مراسلة المستخدم. يمكنك التواصل في إيجاراتك القادمة.',
        )}
      </p>
    </footer>
  );
}
