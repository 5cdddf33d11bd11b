import type { ReactNode } from 'react';

import type { ChatMessage } from '#backend/models/messages.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { isOwn } from '../chat_controller.ts';
import { formatMessageTime } from '../message_time.ts';
import { MessageTime } from '../MessageTime.tsx';
import styles from './MessageBubble.module.css';

/** The member's own messages stand at the end side. */
export function MessageBubble({ message }: { message: ChatMessage }): ReactNode {
  return (
    <div className={styles.row} data-own={isOwn(message)}>
      <div className={styles.bubble}>
        <MessageTime>{formatMessageTime(message.date)}</MessageTime>
        <p className={classNames(text.inkRegular14, text.paragraph, styles.words)} dir="auto">
          {message.message}
        </p>
      </div>
    </div>
  );
}
