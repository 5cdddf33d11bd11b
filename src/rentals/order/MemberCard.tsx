/*
 * Shows who the other member is and what can be done about them. Two things decide on each button:
 * a flag of the order allows it, and the caller must have passed actions. Reporting and reviewing
 * are handed to the caller, while the profile and the chat are opened from here.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { NameText } from '#ui_kit/texts/NameText.tsx';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import styles from './MemberCard.module.css';

/**
 * The member fields of the order describe the other side, whichever side is looking, so the card
 * needs no word on who is the lender.
 */
interface MemberCardProps {
  order: RentalOrder;
  /** Without them the card only tells who it is. */
  actions: { report: () => void; review: () => void } | undefined;
}

/** The other member of the order. */
export function MemberCard({ order, actions }: MemberCardProps): ReactNode {
  // The flags bring their buttons one by one, and the row for them is drawn if at least one is
  // set: with canMessage alone it holds a single button. Messaging uses nothing from actions, yet
  // is left out without them, so that a card for looking back has no buttons at all. The name
  // still opens the profile.
  const { memberId, memberName, memberImage, memberRating, isVerified, canMessage, canReview } = order;
  return (
    <section className={classNames(opening.card, styles.card)}>
      <div className={styles.member}>
        <UserAvatar photo={memberImage} size="large" isVerified={isVerified} />
        <div className={styles.about}>
          <button
            type="button"
            className={opening.open}
            aria-label={memberName}
            onClick={() => void pushPage('MemberProfilePage', { memberId })}
          >
            <h2 className={classNames(text.inkBold17, text.headline)} dir="auto">
              <NameText>{memberName}</NameText>
            </h2>
          </button>
          <ProductRating rating={memberRating} />
        </div>
        {order.canReport && actions && (
          <TextButton
            className={styles.report}
            label={upperLabel(pair('Report', 'بلّغ عن المستخدم'))}
            onPressed={actions.report}
          />
        )}
      </div>
      {(canReview || canMessage) && actions && (
        <div className={styles.buttons}>
          {canReview && (
            <AppButton tone="light" label={pair('Write Review', 'كتابة تقييم')} onPressed={actions.review} />
          )}
          {canMessage && (
            <AppButton
              label={pair('Send Message', 'إرسال رسالة')}
              onPressed={() => void pushPage('ChatPage', { memberId, orderId: order.orderId })}
            />
          )}
        </div>
      )}
    </section>
  );
}
