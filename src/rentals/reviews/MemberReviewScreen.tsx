/*
 * Lets either side of a rental rate the other and then leaves the reviews. The member's isBorrower
 * flag picks the texts and decides whether the review is noted on the phone. ReviewPage collects
 * and sends the words; finish then shows the thanks and goes back to the notifications or to the
 * first page.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import {
  isPageOpen,
  isStillThereAfter,
  popToFirstRoute,
  popUntilRouteNamed,
} from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { noteReviewed } from '#orders/life/open_review.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { ImagePromptSheet } from '#ui_kit/feedback/feedback.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { NameText } from '#ui_kit/texts/NameText.tsx';

import { ReviewPage } from './ReviewPage.tsx';
import styles from './reviews.module.css';

/** What one side of a rental says about the other. */
export function MemberReviewScreen({
  orderId,
  member,
  isFromNotification = false,
}: PageArguments<'MemberReviewScreen'>): ReactNode {
  const { memberId, name, image, rating, isVerified, isBorrower } = member;

  // Leaves after the thanks sheet is done with, and not at all when isStillThereAfter answers no:
  // the member is then elsewhere, and popping would take them away from there.
  async function finish(isNew: boolean): Promise<void> {
    // A borrower is rated by the lender, and that isn't noted. The mark "lender" is read again
    // when a notification asks for a review that may exist already.
    if (!isBorrower) noteReviewed(orderId, 'lender');
    // Nobody is thanked for words that come too late.
    if (isNew && !(await isStillThereAfter(showThanks()))) return;
    // The notifications are looked for in the stack first, as they may have been left since;
    // without them the way leads to the first page.
    if (isFromNotification && isPageOpen('NotificationsPage')) popUntilRouteNamed('NotificationsPage');
    else popToFirstRoute();
  }

  // Brackets are dropped from the name, so "A (B)" reads "A B".
  return (
    <ReviewPage
      orderId={orderId}
      about={memberId}
      subject={
        <>
          <UserAvatar photo={image} size="small" isVerified={isVerified} />
          <div className={styles.about}>
            <p className={classNames(text.inkRegular17, text.headline)} dir="auto">
              <NameText>{name?.replace(/[()]/g, '')}</NameText>
            </p>
            <ProductRating rating={rating} />
          </div>
        </>
      }
      {...(isBorrower ? borrowerTexts() : lenderTexts())}
      maxLines={10}
      buttonLabel={pair('Finish', 'تم')}
      eventOf={(written) => ({ type: 'MemberReviewSubmitted', memberId, orderId, ...written })}
      onSent={(isNew) => void finish(isNew)}
      onSkip={popToFirstRoute}
    />
  );
}

/**
 * Spread into the props of ReviewPage, so the keys have to keep the names of those props.
 */
function borrowerTexts() {
  return {
    question: pair('Rate your experience with the borrower', 'يرجى تقييم تجربتك مع المستأجر.'),
    label: pair('Review the borrower', 'أكتب تقييم مفصل عن المستأجر'),
    hint: pair('Tell others about your experience with the borrower.', 'أخبر الآخرين عن تجربتك مع المستأجر.'),
    ratingTitle: pair('Borrower Rating', 'تقييم المستأجر'),
  };
}

/**
 * Has to give the same four keys as the texts for a borrower.
 */
function lenderTexts() {
  return {
    question: pair('Rate your experience with the lender', 'يرجى تقييم تجربتك مع المؤجر.'),
    label: pair('Review the lender', 'أكتب تقييم مفصل عن المؤجر'),
    hint: pair('Tell others about your experience with the lender.', 'أخبر الآخرين عن تجربتك مع المؤجر.'),
    ratingTitle: pair('Lender Rating', 'تقييم المؤجر'),
  };
}

/**
 * Its promise is what finish waits for before it moves on.
 */
function showThanks(): Promise<void> {
  return showSheet((close) => (
    <ImagePromptSheet
      imageAsset="images/ic_sharing"
      title={pair('Thank you for sharing!', 'شكرا لك!')}
      description={pair(
        'Your feedback helps others make a better decision.',
        'تقييمك يساعد الاخرين على اتخاذ قرار أفضل.',
      )}
      buttons={<AppButton tone="light" label={pair('Done', 'تم')} onPressed={() => close()} />}
    />
  ));
}
