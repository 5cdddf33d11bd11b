/*
 * Shows reviews from the home feed in a titled row, where a tap on a card opens the item reviewed.
 * Each card holds the quoted text with its marks, and under it the reviewer's picture, name and
 * rating. Without reviews the row and its title are left out.
 */
import { memo, type ReactNode } from 'react';

import type { HomeReview } from '#backend/models/lists.ts';
import { present } from '#backend/models/record.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { Row } from '#ui_kit/lists/Row.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { hasLetters, text, writtenParagraph } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import styles from './ReviewsView.module.css';

interface ReviewsViewProps {
  reviews: readonly (HomeReview | null)[] | null;
}

/** What members say of the items they have rented. */
export const ReviewsView = memo(function ReviewsView({ reviews }: ReviewsViewProps): ReactNode {
  const shown = present(reviews);
  if (shown.length === 0) return null;
  return (
    <Row title={pair('Reviews', 'تقييمات')}>
      {shown.map((review, index) => (
        <HomeReviewCard key={index} review={review} />
      ))}
    </Row>
  );
});

/**
 * With letters in the review, dir="auto" takes the direction from the first letter that has one:
 * an Arabic review runs from right to left on an English page too. A text without letters, such as
 * "5/5", keeps the direction of the page.
 */
function HomeReviewCard({ review }: { review: HomeReview }): ReactNode {
  return (
    <button
      type="button"
      className={styles.card}
      onClick={() => void pushPage('ProductDetailsScreen', { productId: review.productId ?? '' })}
    >
      {/* The marks stand where its own language begins and ends. */}
      <span className={styles.quotation} dir={hasLetters(review.review) ? 'auto' : undefined}>
        <AssetPicture name="icons/ic_start_quotations" width={18} height={14} />
        <span className={classNames(text.inkRegular13, writtenParagraph(review.review), text.threeLines)}>
          {review.review}
        </span>
        <AssetPicture name="icons/ic_end_quotation" width={18} height={14} />
      </span>
      <span className={styles.reviewer}>
        <NetworkImageView url={review.image} width={30} height={30} className={styles.image} />
        <span className={text.inkBold13}>
          <CutText>{review.memberName}</CutText>
        </span>
        <ProductRating rating={review.rating} />
      </span>
    </button>
  );
}
