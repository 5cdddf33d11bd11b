/*
 * Turns a stored review into the entry that a client's list shows, and looks up its writer's name
 * and picture among the members with each call.
 */
import type { HomeReview } from '#backend/models/lists.ts';
import type { Part } from '#backend/models/record.ts';

import type { ApiRequest } from './api_request.ts';
import { nameOf } from './members.ts';
import type { Row } from './store.ts';
import { members, type productReviews } from './tables.ts';

/** A review of an item with the picture of who wrote it. */
export function listedReview(request: ApiRequest, review: Row<typeof productReviews>): Part<HomeReview> {
  const { store, say, picture } = request;
  // A reviewer who can't be found doesn't cost the review its place: name and verification become
  // null, while rating and text still go out.
  const reviewer = store.find(members, review.reviewerId);
  const reviewerName = reviewer && nameOf(request, reviewer);
  return {
    memberName: reviewerName ?? null,
    memberId: review.reviewerId,
    reviewerId: review.reviewerId,
    reviewerName: reviewerName ?? null,
    productId: review.productId,
    rating: review.rating,
    review: say(review.review || review.arabicReview, review.arabicReview || review.review),
    image: picture(reviewer?.profileImage),
    isVerified: reviewer?.emailVerified ?? null,
    createdDate: review.createdDate,
  };
}
