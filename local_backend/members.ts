import type { MemberReview } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';

import type { ApiRequest } from './api_request.ts';
import type { Store } from './store.ts';
import { memberReviews, members, type Member } from './tables.ts';

export function firstNameOf({ say }: ApiRequest, { firstName, arabicFirstName }: Member): string {
  return say(firstName, arabicFirstName ?? firstName);
}

export function lastNameOf({ say }: ApiRequest, { lastName, arabicLastName }: Member): string {
  return say(lastName, arabicLastName ?? lastName);
}

const article = /^(?:al[- ]|ال)/i;

/**
 * All that others see of a last name is its first letter, which isn't that of the article: "Al-Harbi", "الحربي". A name
 * that has none in English only begins with the same letters in Arabic.
 */
export function lastInitialOf(request: ApiRequest, member: Member): string {
  const hasArticle = article.test(member.lastName);
  const [initial = ''] = lastNameOf(request, member).replace(hasArticle ? article : '', '');
  return initial;
}

/** The name that others see, unless the whole last name is given. A company's is its own. */
export function nameOf(
  request: ApiRequest,
  member: Member,
  lastName = lastInitialOf(request, member),
): string {
  return member.corporateName ?? `${firstNameOf(request, member)} ${lastName}`.trim();
}

export function mobileOf({ mobileCode, mobileNumber }: Member): string | null {
  return mobileNumber && `${mobileCode ?? ''}${mobileNumber}`;
}

/** The average of what others wrote about the member; none before the first review. */
export function ratingOf(store: Store, memberId: string): number | null {
  const [found] = store.query(
    'select avg(rating) as average from memberReviews where memberId = ?',
    memberId,
  );
  const average = found?.['average'];
  return typeof average === 'number' ? Math.round(average * 10) / 10 : null;
}

export function reviewsOf(request: ApiRequest, memberId: string): Part<MemberReview>[] {
  const { store, say, picture } = request;
  return store.select(memberReviews, 'where memberId = ? order by createdDate desc', memberId).map((each) => {
    const reviewer = store.find(members, each.reviewerId);
    return {
      memberId: each.reviewerId,
      rating: each.rating,
      review: say(each.review || each.arabicReview, each.arabicReview || each.review),
      createdDate: each.createdDate,
      dateAdded: each.createdDate,
      memberName: reviewer && nameOf(request, reviewer),
      memberImage: picture(reviewer?.profileImage),
      isVerified: reviewer?.emailVerified,
    };
  });
}
