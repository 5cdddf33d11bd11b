/*
 * Lists an item's reviews page by page in an endless list. The first request is answered from the
 * page that the caller hands over, later ones by the back end, and both kinds take the same path
 * into the list's items and total.
 */
import { useRef, type ReactNode } from 'react';

import { fetchData } from '#backend/client.ts';
import type { ReviewsPage } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';
import { useLoadingPages } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { EndlessList } from '#ui_kit/lists/EndlessList.tsx';

import { ItemReviewCard } from './ItemReviewCard.tsx';
import styles from './ProductReviewsScreen.module.css';

/** All reviews of an item. Its page has brought the first ones along; whatever is asked for later is new. */
export function ProductReviewsScreen({
  productId,
  page: firstPage,
}: PageArguments<'ProductReviewsScreen'>): ReactNode {
  // A ref and not state, since using up the given page mustn't draw the screen again.
  const given = useRef<ReviewsPage | null>(firstPage);
  const list = useLoadingPages(
    async (pageNumber) => {
      const known = given.current;
      // Cleared before anything is awaited, so the given page serves exactly one request. If it
      // stayed, every further page would repeat the first reviews.
      given.current = null;
      const answer = known
        ? { kind: 'done' as const, data: known }
        : await fetchData('getReviews', { body: { productId, pageNumber } });
      // A failed answer goes to the list unchanged, which leaves its handling to the loading code.
      if (answer.kind !== 'done') return answer;
      return { kind: 'done', data: { items: answer.data.reviews ?? [], total: answer.data.totalRecords } };
    },
    productId,
    // They have no ids, and the addresses of their pictures may be signed anew.
    (review) => JSON.stringify({ ...review, image: null }),
  );
  return (
    <LargeTitlePageFrame title={pair('Reviews', 'التقييمات')}>
      <EndlessList
        list={list}
        keyOf={(_review, index) => index}
        emptyMessage={pair('No Reviews available yet', 'لا يوجد تقييمات حتى الآن')}
      >
        {(review) => (
          <div className={styles.review}>
            <ItemReviewCard review={review} />
          </div>
        )}
      </EndlessList>
    </LargeTitlePageFrame>
  );
}
