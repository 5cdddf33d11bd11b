/*
 * Draws one review as a card: photo, name and rating on top, the date beside them when there is
 * one, and the words below. It holds no state; what is shown comes from the props, and the caller
 * formats the date.
 */
import Clock from 'lucide-react/icons/clock';
import type { ReactNode } from 'react';

import { OpeningName } from '#ui_kit/cards/OpeningName.tsx';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import styles from './ReviewCard.module.css';

/**
 * An empty `date` drops the clock along with the text. Without `onOpen` the name is plain cut text
 * that can't be pressed.
 */
interface ReviewCardProps {
  review: {
    readonly memberName?: string | null;
    /** The member's photo. */
    readonly image: string | null;
    readonly rating: number | null;
    readonly review: string | null;
  };
  /** When it was written, for reading. */
  date: string;
  /** Opens the one who wrote it. */
  onOpen?: (() => void) | undefined;
}

/** What one member says of an item, or of another member. */
export function ReviewCard({ review, date, onOpen }: ReviewCardProps): ReactNode {
  // The review's own letters decide its direction through `dir="auto"`, so Arabic words read right
  // to left on an English page too. `bdi` keeps the date's direction from mixing with what
  // surrounds it.
  return (
    <article className={classNames(opening.card, styles.card)}>
      <div className={styles.who}>
        <NetworkImageView
          className={styles.photo}
          url={review.image}
          placeholderAsset="images/default_zumbal_image"
        />
        <div className={styles.name}>
          <p className={text.inkBold14}>
            {onOpen ? (
              <OpeningName onOpen={onOpen}>{review.memberName}</OpeningName>
            ) : (
              <CutText>{review.memberName}</CutText>
            )}
          </p>
          <ProductRating rating={review.rating} />
        </div>
        {date && (
          <p className={classNames(text.quietRegular12, styles.date)}>
            <Clock size="13rem" strokeWidth={2.2} aria-hidden />
            <bdi>{date}</bdi>
          </p>
        )}
      </div>
      <p className={classNames(text.inkRegular14, writtenParagraph(review.review), styles.words)} dir="auto">
        {review.review}
      </p>
    </article>
  );
}
