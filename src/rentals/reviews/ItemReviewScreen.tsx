/*
 * Asks a renter to rate an item and then leads on to the review of the member they rented from.
 * The form itself is ReviewPage's; this page supplies its texts, builds the event to send and
 * decides where to go after sending or skipping. That depends on whether a member was passed in
 * and whether the item is asked about alone.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { popToFirstRoute, pushPage, replacePages } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { noteReviewed } from '#orders/life/open_review.ts';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { ReviewPage } from './ReviewPage.tsx';
import styles from './reviews.module.css';

/** A renter tells what the item was like, and is asked about its lender next, unless that is done. */
export function ItemReviewScreen({
  productId,
  orderId,
  item,
  member,
  isAskedAlone = false,
  isFromNotification = false,
}: PageArguments<'ItemReviewScreen'>): ReactNode {
  const { close } = usePage();

  // Stays empty without a member, and both ways out then leave instead of opening a review of
  // nobody.
  const next = member && { orderId, member, isFromNotification };

  // Runs for an earlier review too, so the item is noted either way. When asked alone, a new
  // review closes the page, but one sent before still leads on to the member.
  function goOnAfterSending(isNew: boolean): void {
    noteReviewed(orderId, 'item');
    // A step back doesn't lead to the same question again.
    if (next && !(isAskedAlone && isNew)) replacePages(['ItemReviewScreen'], 'MemberReviewScreen', next);
    else close();
  }

  // Nothing is noted here, and the page stays in the stack, so a step back returns to it.
  function skip(): void {
    if (next && !isAskedAlone) void pushPage('MemberReviewScreen', next);
    else popToFirstRoute();
  }

  return (
    <ReviewPage
      orderId={orderId}
      about={productId}
      subject={
        <>
          <NetworkImageView url={item.image} width={86} height={68} className={styles.photo} />
          <div className={styles.about}>
            <p className={classNames(text.inkRegular17, text.headline)} dir="auto">
              {item.name}
            </p>
            <ProductRating rating={item.rating} />
          </div>
        </>
      }
      question={pair('How would you rate the item?', 'ما هو تقييمك لهذا الغرض؟')}
      label={pair('Review the item', 'أضف تقييم عن الغرض')}
      hint={pair('Tell others about your rental experience.', 'أخبر الآخرين عن تجربة الإيجار.')}
      maxLines={7}
      ratingTitle={pair('Item Rating', 'تقييم الغرض')}
      buttonLabel={pair('Next', 'التالي')}
      eventOf={(written) => ({ type: 'ItemReviewSubmitted', productId, orderId, ...written })}
      onSent={goOnAfterSending}
      onSkip={skip}
    />
  );
}
