import type { ReactNode } from 'react';

import type { HomeReview } from '#backend/models/lists.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { readDayOfMoment } from '#core/plain_date.ts';
import { ReviewCard } from '#member/ReviewCard.tsx';

/** What a renter says of the item. It leads to the renter. */
export function ItemReviewCard({ review }: { review: HomeReview }): ReactNode {
  const { createdDate, reviewerId } = review;
  return (
    <ReviewCard
      review={review}
      date={formatDisplayDate(readDayOfMoment(createdDate))}
      onOpen={reviewerId ? () => void pushPage('MemberProfilePage', { memberId: reviewerId }) : undefined}
    />
  );
}
