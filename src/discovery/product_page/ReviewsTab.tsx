/*
 * Shows the first few reviews of an item once they have loaded, and a spinner until then. The
 * loaded page is used twice: its first three reviews appear here, and the whole page is handed to
 * the screen with all reviews, which can then begin without a request of its own.
 */
import type { ReactNode } from 'react';

import type { ReviewsPage } from '#backend/models/lists.ts';
import type { Product } from '#backend/models/product.ts';
import { pair, upperLabel } from '#core/language.ts';
import type { Loading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { ReviewsFigure } from '#items/details/ItemFigures.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { ItemReviewCard } from './ItemReviewCard.tsx';
import styles from './ReviewsTab.module.css';
import { TabSpinner } from './TabSpinner.tsx';

interface ReviewsTabProps {
  product: Product | null;
  reviews: Loading<ReviewsPage>;
}

/** The latest reviews of the item. */
export function ReviewsTab({ product, reviews }: ReviewsTabProps): ReactNode {
  return (
    <LoadedView loading={reviews} loader={<TabSpinner />}>
      {(page) => <TopReviews product={product} page={page} />}
    </LoadedView>
  );
}

/**
 * Split off from the tab because it needs a page that has arrived. The product may still be null;
 * then the average and the button are left out, but the reviews are shown.
 */
function TopReviews({ product, page }: { product: Product | null; page: ReviewsPage }): ReactNode {
  const reviews = page.reviews ?? [];
  // A page without a list of reviews is treated like one with an empty list.
  if (reviews.length === 0) {
    return (
      <p className={classNames(text.inkRegular14, styles.none)}>
        {pair('No Reviews available yet', 'لا يوجد تقييمات حتى الآن')}
      </p>
    );
  }
  // Of 12 reviews three are shown, with a button to the rest. With exactly three there is no
  // button, as the other screen would have nothing to add.
  return (
    <div className={styles.tab}>
      <h2 className={text.inkBold17}>{pair('Top Reviews', 'أهم التقييمات')}</h2>
      {product && (
        <p className={classNames(text.inkRegular13, styles.average)}>
          <ReviewsFigure product={product} />
        </p>
      )}
      <ul className={styles.reviews}>
        {reviews.slice(0, 3).map((review, index) => (
          <li key={index}>
            <ItemReviewCard review={review} />
          </li>
        ))}
      </ul>
      {product?.id && reviews.length > 3 && (
        <button
          type="button"
          className={classNames(text.brandBold12, text.capitals, styles.all)}
          onClick={() => void pushPage('ProductReviewsScreen', { productId: product.id ?? '', page })}
          data-easy-tap
        >
          {upperLabel(pair('View All reviews', 'عرض جميع التقييمات'))}
        </button>
      )}
    </div>
  );
}
