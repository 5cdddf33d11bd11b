/*
 * Draws one conversation of the inbox as a card. A press on the title opens the chat page, and a
 * press on the bin is passed up through onDelete. The row keeps no state and deletes nothing
 * itself.
 */
import Trash2 from 'lucide-react/icons/trash-2';
import type { ReactNode } from 'react';

import type { Conversation } from '#backend/models/messages.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';
import { ScreenReaderText } from '#ui_kit/texts/ScreenReaderText.tsx';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import { formatMessageTime } from '../message_time.ts';
import { MessageTime } from '../MessageTime.tsx';
import { MessageWords } from '../MessageWords.tsx';
import styles from './ConversationRow.module.css';

interface ConversationRowProps {
  /**
   * Some of its values may be missing. Without an orderId a press on the title does nothing,
   * without an orderReference that line is left out, and without a title the bin is labelled with
   * "Delete" alone.
   */
  conversation: Conversation;
  /** It stays on top, and can't be deleted. */
  isPinned: boolean;
  /**
   * Called at once on the press, so asking the member first is up to the caller.
   */
  onDelete: () => void;
}

/**
 * The bin stands beside the opening button and not within it, so pressing one never sets off the
 * other. "New messages" is inside that button and is read out as part of its name, for those who
 * can't see the unread styling.
 */
export function ConversationRow({ conversation, isPinned, onDelete }: ConversationRowProps): ReactNode {
  const { orderId, title, lastMessage, memberImage, isVerified, isRead, date, orderReference } = conversation;
  return (
    <article className={classNames(opening.card, styles.row)} data-pinned={isPinned} data-unread={!isRead}>
      <UserAvatar photo={memberImage} size="medium" isVerified={isVerified} />
      <div className={styles.words}>
        <MessageTime>{formatMessageTime(date)}</MessageTime>
        <button
          type="button"
          className={opening.open}
          onClick={() => orderId && void pushPage('ChatPage', { orderId })}
        >
          <h2 className={text.inkBold15}>
            <CutText>{title}</CutText>
          </h2>
          {!isRead && <ScreenReaderText>{pair('New messages', 'رسائل جديدة')}</ScreenReaderText>}
        </button>
        <p className={text.inkRegular14}>
          <CutText>
            <MessageWords>{lastMessage}</MessageWords>
          </CutText>
        </p>
        {orderReference && (
          <p className={text.quietRegular12}>
            {pair('Order ID', 'رقم الطلب')}: {orderReference}
          </p>
        )}
      </div>
      {!isPinned && (
        <IconButton
          label={`${pair('Delete', 'حذف')} ${title ?? ''}`}
          onPressed={onDelete}
          className={styles.delete}
        >
          <Trash2 size="20rem" strokeWidth={2} aria-hidden />
        </IconButton>
      )}
    </article>
  );
}
