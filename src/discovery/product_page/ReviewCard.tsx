/*
 * Draws one review as a list item: picture, name, rating and date of the member, and their words
 * below. It is a li element, so it belongs directly inside a list. A missing rating is shown as 0,
 * and the text finds its own direction, whatever the language of the app.
 */
import type { ReactNode } from 'react';

import type { HomeReview } from '#backend/models/lists.ts';
import { formatDisplayDate, roundToOneDecimal } from '#core/formatting.ts';
import { LabelValueText } from '#ui_kit/texts/LabelValueText.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ReviewCard.module.css';

/** What one member says of an item. */
export function ReviewCard({ review }: { review: HomeReview }): ReactNode {
  // The label is left out if the formatted date is empty, so that no blank piece takes up room
  // beside the name.
  const date = formatDisplayDate(review.createdDate);
  return (
    <li className={styles.card}>
      <div className={styles.who}>
        <NetworkImageView
          className={styles.photo}
          url={review.image}
          placeholderAsset="images/default_zumbal_image"
        />
        <div className={styles.name}>
          <p className={classNames(text.inkBold14, text.oneLine)}>{review.memberName}</p>
          <ProductRating rating={roundToOneDecimal(review.rating ?? 0)} />
        </div>
        {date && <LabelValueText label="" value={date} textStyle={text.inkRegular12} />}
      </div>
      <p className={classNames(text.inkRegular14, text.paragraph, styles.words)} dir="auto">
        {review.review}
      </p>
    </li>
  );
}
