/*
 * Shows a row of small figures for an item: its reviews, its views and its condition. The product
 * may still be null, and each part handles that in its own way. ReviewsFigure is exported apart
 * from the row, so the same star and text can stand elsewhere without the button.
 */
import Eye from 'lucide-react/icons/eye';
import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { reviewsText } from '#member/reviews_text.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { findItemCondition } from '../item_lookups.ts';
import styles from './ItemFigures.module.css';

interface ItemFiguresProps {
  product: Product | null;
  /** Without it the figures can only be read. */
  onReviews?: () => void;
}

/** How an item is liked, how often it was looked at, and the condition that it is in. */
export function ItemFigures({ product, onReviews }: ItemFiguresProps): ReactNode {
  // Looked up before the null check, so the lookup has to accept a null product.
  const condition = findItemCondition(product);
  // Without a product the reviews button is left out, but the views stay and count 0. The
  // condition needs a title to appear; its picture is optional.
  return (
    <div className={styles.figures}>
      {product && (
        <button
          type="button"
          className={classNames(text.inkRegular13, styles.figure)}
          disabled={!onReviews}
          onClick={onReviews}
          data-easy-tap
        >
          <ReviewsFigure product={product} />
        </button>
      )}
      <span className={classNames(text.inkRegular13, styles.figure)}>
        <Eye size="14rem" strokeWidth={2.4} className={styles.eye} aria-hidden />
        <span>{pair(...counted(product?.viewsCount ?? 0, 'view'))}</span>
      </span>
      {condition?.title && (
        <span className={classNames(text.inkRegular12, styles.condition)}>
          {condition.image && <img src={condition.image} alt="" draggable={false} />}
          <span className={text.oneLine}>{condition.title}</span>
        </span>
      )}
    </div>
  );
}

export function ReviewsFigure({ product }: { product: Product }): ReactNode {
  // A fragment without a wrapper, so the star and the text become direct children of whatever
  // holds them and take their layout from it.
  return (
    <>
      <Star size="14rem" fill="currentcolor" className={styles.star} aria-hidden />
      <span>{reviewsText(product.rating, product.reviewsCount)}</span>
    </>
  );
}
