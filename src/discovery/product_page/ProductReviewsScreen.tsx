import { useEffect, useRef, useState, type ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import type { ReviewsPage } from '#backend/models/lists.ts';
import { pair, upperLabel } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { AppButton } from '#ui_kit/AppButton.tsx';
import { BackButton } from '#ui_kit/IconButton.tsx';
import { Spinner } from '#ui_kit/Spinner.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ProductReviewsScreen.module.css';
import { ReviewCard } from './ReviewCard.tsx';

/** All reviews of an item. Its page has brought the first ones along. */
export function ProductReviewsScreen({
  productId,
  page: firstPage,
}: PageArguments<'ProductReviewsScreen'>): ReactNode {
  const { reviews, hasMore, hasFailed, loadMore } = useReviews(productId, firstPage);
  return (
    <main className={styles.page}>
      <header className={styles.bar}>
        <BackButton />
      </header>
      <h1 className={classNames(text.inkRegular22, styles.title)}>{pair('Reviews', 'التقييمات')}</h1>
      <ul className={styles.reviews}>
        {reviews.map((review, index) => (
          <ReviewCard key={index} review={review} />
        ))}
      </ul>
      {hasFailed ? (
        <div className={styles.more}>
          <AppButton
            tone="light"
            width={113}
            label={upperLabel(pair('Retry', 'اعادة المحاولة'))}
            onPressed={loadMore}
          />
        </div>
      ) : (
        hasMore && <EndOfList key={reviews.length} onNear={loadMore} />
      )}
    </main>
  );
}

interface Reviews {
  reviews: NonNullable<ReviewsPage['reviews']>;
  hasMore: boolean;
  hasFailed: boolean;
  loadMore: () => void;
}

function useReviews(productId: string, firstPage: ReviewsPage): Reviews {
  const [pages, setPages] = useState([firstPage]);
  const [hasFailed, setHasFailed] = useState(false);
  const reviews = pages.flatMap((page) => page.reviews ?? []);
  const last = pages.at(-1);

  async function loadMore(): Promise<void> {
    setHasFailed(false);
    const answer = await callBackend('getReviews', { body: { productId, pageNumber: pages.length } });
    const next = answer.ok ? answer.data : null;
    if (next) setPages([...pages, next]);
    else setHasFailed(true);
  }

  return {
    reviews,
    hasMore: Boolean(last?.reviews?.length) && reviews.length < (last?.totalRecords ?? 0),
    hasFailed,
    loadMore: () => void loadMore(),
  };
}

function EndOfList({ onNear }: { onNear: () => void }): ReactNode {
  const ref = useRef<HTMLDivElement>(null);
  const latest = useRef(onNear);
  useEffect(() => {
    if (!ref.current) return;
    const observer = new IntersectionObserver(([entry]) => {
      if (!entry?.isIntersecting) return;
      observer.disconnect();
      latest.current();
    });
    observer.observe(ref.current);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={ref} className={styles.more}>
      <Spinner />
    </div>
  );
}
