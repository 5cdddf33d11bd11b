/*
 * Draws one message with its time and words, and names its writer for screen readers only. Whether
 * it is the member's own is worked out from the current member's id, for both the side and the
 * name, so the two can't disagree.
 */
import type { ReactNode } from 'react';

import type { ChatMessage } from '#backend/models/messages.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';
import { ScreenReaderText } from '#ui_kit/texts/ScreenReaderText.tsx';

import { isOwn } from '../chat_controller.ts';
import { formatMessageTime } from '../message_time.ts';
import { MessageTime } from '../MessageTime.tsx';
import { MessageWords } from '../MessageWords.tsx';
import styles from './MessageBubble.module.css';

interface MessageBubbleProps {
  message: ChatMessage;
  /** Who wrote it, unless the member did. */
  writer: string;
}

/** The member's own messages stand at the end side. */
export function MessageBubble({ message, writer }: MessageBubbleProps): ReactNode {
  // React writes data-own out as "true" or "false", so styles have to match the value, not just
  // the attribute. The words find their own direction: an English message reads from the left in
  // an Arabic conversation, too.
  return (
    <div className={styles.row} data-own={isOwn(message)}>
      <div className={styles.bubble}>
        <ScreenReaderText>{isOwn(message) ? pair('You', 'أنت') : writer}</ScreenReaderText>
        <MessageTime>{formatMessageTime(message.date)}</MessageTime>
        <p
          className={classNames(text.inkRegular14, writtenParagraph(message.message), styles.words)}
          dir="auto"
        >
          <MessageWords>{message.message}</MessageWords>
        </p>
      </div>
    </div>
  );
}
