/*
 * Renders one notification as a card: avatar, day of receipt, message, action buttons and an
 * optional note. The message becomes a button only when the notice concerns an order, and then
 * leads to openOrder. The action buttons pass the whole notification together with the pressed
 * button to runNotificationButton, which picks what to do. Nothing is kept here between renders.
 */
import type { ReactNode } from 'react';

import type { NotificationButton, NotificationItem } from '#backend/models/messages.ts';
import { findAction, lenderActions } from '#core/enumerations.ts';
import { formatDateString } from '#core/formatting.ts';
import { upperLabel } from '#core/language.ts';
import { guardFromSlips } from '#core/navigation/second_tap.ts';
import { readDayOfMoment } from '#core/plain_date.ts';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { EmphasisedText } from '#ui_kit/texts/EmphasisedText.tsx';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import { MessageTime } from '../MessageTime.tsx';
import { openOrder, runNotificationButton } from './button_actions.ts';
import styles from './NotificationTile.module.css';

export function NotificationTile({ notification }: { notification: NotificationItem }): ReactNode {
  const { message, image, isVerified, subMessage, receptionDate, orderId } = notification;
  // Buttons with a missing or blank label are left out of the row only. The notification passed on
  // keeps its full list, and detailsOf in button_actions.ts fills gaps from the first button
  // there, even one that isn't shown.
  const buttons = notification.buttons?.filter(({ text: label }) => label?.trim()) ?? [];
  const kind = notification.notificationType?.toLowerCase();
  // Both parts are needed: a notice of another kind, or one without an order, shows its message as
  // a plain paragraph. The same kind later tells openOrder whether the member is the renter.
  const isAboutOrder = orderId !== null && (kind === 'borrower' || kind === 'lender');
  return (
    <article className={classNames(opening.card, styles.tile)} data-kind={kind}>
      <UserAvatar photo={image} size="medium" isVerified={isVerified} />
      <div className={styles.content}>
        <MessageTime>{formatDateString(readDayOfMoment(receptionDate))}</MessageTime>
        {isAboutOrder ? (
          <button
            type="button"
            className={classNames(opening.open, styles.message)}
            onClick={() => openOrder(notification, kind === 'borrower')}
          >
            <EmphasisedText>{message}</EmphasisedText>
          </button>
        ) : (
          <p className={styles.message}>
            <EmphasisedText>{message}</EmphasisedText>
          </p>
        )}
        {buttons.length > 0 && (
          <div className={styles.buttons}>
            {buttons.map((button, index) => (
              <TileButton
                key={index}
                button={button}
                onPressed={() => runNotificationButton(notification, button)}
              />
            ))}
          </div>
        )}
        {subMessage && (
          <p className={classNames(text.inkRegular14, text.headline, styles.note)}>{subMessage}</p>
        )}
      </div>
    </article>
  );
}

/**
 * The look follows the button's type and the guard follows its action, so the two vary
 * independently. A missing type counts as not negative, and a missing text gives an empty label
 * instead of failing.
 */
function TileButton({ button, onPressed }: { button: NotificationButton; onPressed: () => void }): ReactNode {
  const isLight = button.type?.toLowerCase() === 'negative';
  // All others open a page, or ask first.
  const commits = findAction(lenderActions, button.action) === 'SendNotification';
  return (
    <button
      ref={commits ? guardFromSlips : undefined}
      type="button"
      className={styles.button}
      data-light={isLight}
      onClick={onPressed}
      data-easy-tap
    >
      <span className={classNames(text.whiteBold12, text.capitals)}>{upperLabel(button.text ?? '')}</span>
    </button>
  );
}
