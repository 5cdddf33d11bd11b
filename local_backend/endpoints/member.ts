/*
 * Answers who a member is, to the member and to others. One public record is built for everybody,
 * and for members asking about themselves a private record is laid over it, replacing its
 * placeholders with real values. The lender box beside an item is a smaller answer of its own,
 * with one review and more of the lender's items. Nothing here writes to the store. A deleted
 * member is answered like one that never existed.
 */
import type { MemberInfo } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';

import { addressesOf } from '../addresses.ts';
import type { ApiRequest } from '../api_request.ts';
import { hasUnreadMessages } from '../chat/conversations.ts';
import { forMembers, type Handlers, visitors } from '../handling.ts';
import { cityOf } from '../market/cities.ts';
import { firstNameOf, lastInitialOf, lastNameOf, mobileOf, nameOf, ratingOf, reviewsOf } from '../members.ts';
import { answersOf } from '../orders/answers.ts';
import { earningsOf, finishedRentals, sumOf } from '../orders/earnings.ts';
import { hasRentedBefore } from '../orders/lists.ts';
import { countOffered, listItems, selectOffered } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { listedReview } from '../reviews.ts';
import { members, notifications, payouts, productReviews, products, type Member } from '../tables.ts';

/**
 * In `getUserInfo` the order of the two spreads matters. Both records have fields such as
 * `lastName`, `revenue` and `newMessageFlag`, and the later one wins; swapped, members would see
 * their own revenue as 0 and their last name as an initial.
 */
export const memberEndpoints = {
  getUserInfo: forMembers((request) => ({
    ...publicRecord(request, request.member),
    ...privateRecord(request, request.member),
  })),

  getMemberInfo: visitors((request) => {
    // The row of a deleted account still exists, so finding it isn't enough: `isDeleted` has to be
    // checked too. Both cases get the same 404.
    const member = request.store.find(members, request.text('memberId'));
    if (!member || member.isDeleted) refuse('This member has left Zumbal.', 'غادر هذا العضو زمبال.', 404);
    return publicRecord(request, member);
  }),

  getMoreFromLender: visitors((request) => {
    const { store, picture, say } = request;
    const lender = store.find(members, request.text('lenderId'));
    // `refuse` ends the request, which is why `lender` can be used below without further checks.
    if (!lender || lender.isDeleted) refuse('This member has left Zumbal.', 'غادر هذا العضو زمبال.', 404);
    // The best review across all of the lender's items, and among equally good ones the latest. If
    // there is none, `review` is undefined and the answer carries null.
    const [review] = store.select(
      productReviews,
      'where productId in (select id from products where memberId = ?) order by rating desc, createdDate desc limit 1',
      lender.id,
    );
    // A missing biography is passed on as it is, and one without an Arabic text is shown in its
    // original wording in both languages.
    return {
      review: review ? listedReview(request, review) : null,
      memberDetails: {
        id: lender.id,
        name: nameOf(request, lender),
        rating: ratingOf(store, lender.id),
        profileImage: picture(lender.profileImage),
        isVerified: lender.emailVerified,
        bio: lender.biography && say(lender.biography, lender.arabicBiography ?? lender.biography),
      },
      moreFromLender: listItems(request, offersOf(request, lender, 30)),
    };
  }),
} satisfies Handlers;

function offersOf({ store }: ApiRequest, lender: Member, limit: number) {
  // The same condition is used for `itemsForRentCount` in `publicRecord`, so that count and this
  // list speak of the same items, except that the list stops at `limit`.
  const conditions = [{ sql: 'products.memberId = ?', values: [lender.id] }];
  // Featured items come first, then the newest, so the limit cuts off the older ones that aren't
  // featured.
  return selectOffered(store, {
    conditions,
    order: 'products.featured desc, products.createdDate desc',
    limit,
  });
}

/** What everybody may know. The client can't read a member without the counts, so the private ones are 0 here. */
function publicRecord(request: ApiRequest, member: Member): Part<MemberInfo> {
  const { store, say, picture } = request;
  // There may be no city for the member's `cityId`, in which case the record says null.
  const city = cityOf(member.cityId);
  // Fetched once for two fields, so `reviewsCount` can't differ from the length of `reviews`.
  const reviews = reviewsOf(request, member.id);
  const answers = answersOf(store, member.id);
  // Anybody may read this, so a new field belongs here only if strangers may see it. The id proof,
  // for one, is reduced to whether it exists and is approved; its image is in the private record.
  // `hasItems` is broader than `itemsForRentCount`: it leaves out just drafts and removed items.
  return {
    memberId: member.id,
    firstName: firstNameOf(request, member),
    lastName: lastInitialOf(request, member),
    fullName: nameOf(request, member),
    publicName: nameOf(request, member),
    corporateName: member.corporateName,
    memberType: member.memberType,
    country: say('Saudi Arabia', 'المملكة العربية السعودية'),
    countryId: member.countryId,
    city: city ? say(city.name, city.arabicName) : null,
    cityId: member.cityId,
    biography: member.biography && say(member.biography, member.arabicBiography ?? member.biography),
    profileImage: picture(member.profileImage),
    joinedDate: member.joinedDate,
    isActive: member.isActive,
    isVerified: member.emailVerified,
    emailVerified: member.emailVerified,
    mobileVerified: member.mobileVerified,
    hasIdProof: member.idProofImage !== null,
    hasApprovedIdProof: member.idProofApproved,
    rentedItemsCount: finishedRentals(store, 'renterId', member.id),
    lendedItemsCount: finishedRentals(store, 'lenderId', member.id),
    itemsForRentCount: countOffered(store, [{ sql: 'products.memberId = ?', values: [member.id] }]),
    // One that is frozen at the moment is an item, too.
    hasItems:
      store.count(products, `where memberId = ? and status not in ('draft', 'removed')`, member.id) > 0,
    approvedRentalsPercentage: answers.accepted,
    responseRate: answers.given,
    memberRating: ratingOf(store, member.id),
    reviewsCount: reviews.length,
    reviews,
    availableProducts: listItems(request, offersOf(request, member, 10)),
    zumbalOwedAmount: 0,
    revenue: 0,
    completeYourProfile: false,
    promotionalEmails: false,
    pushNotifications: false,
    orderEmails: false,
    newMessageFlag: false,
    missingLenderPaymentFlag: false,
    updateYourPreferencesFlag: false,
  };
}

/** What only the member gets to see. */
function privateRecord(request: ApiRequest, member: Member): Part<MemberInfo> {
  const { store, picture } = request;
  // One answer feeds three flags, whatever its capitals. "Married" gives `isMarried` true and the
  // other two false, while no answer gives null for all three, so "not told" stays different from
  // "no".
  const answers = member.maritalStatus?.toLowerCase();
  // Used three times below: as `revenue`, as `zumbalOwedAmount`, and to tell whether payout
  // details are missing.
  const earned = sumOf(earningsOf(store, member.id));
  // `missingLenderPaymentFlag` is raised for somebody who has earned something or has an item that
  // isn't removed, and has no payout entry yet. A first draft is enough: earnings 0, one item, no
  // payouts gives true. `completeYourProfile` stays true until picture, biography and proven
  // mobile are all there.
  return {
    lastName: lastNameOf(request, member),
    fullName: nameOf(request, member, lastNameOf(request, member)),
    email: member.email,
    languageId: member.languageId,
    addresses: addressesOf(request, member.id),
    mobile: mobileOf(member),
    mobileNumber: member.mobileNumber,
    mobileCode: member.mobileCode,
    mobileCodeIso: member.mobileCodeIso,
    socialType: member.socialType,
    canChangePasswordFlag: member.socialType === 'Email',
    birthDate: member.birthDate,
    nationality: member.nationality,
    nationalityCode: member.nationalityCode,
    gender: member.gender,
    isMale: member.gender ? member.gender === 'Male' : null,
    isFemale: member.gender ? member.gender === 'Female' : null,
    maritalStatus: member.maritalStatus,
    isSingle: answers ? answers === 'single' : null,
    isMarried: answers ? answers === 'married' : null,
    isParent: answers ? answers === 'parent' : null,
    userFamily: member.userFamily,
    favoriteCategories: member.favoriteCategories,
    missingLenderPaymentFlag:
      (earned > 0 || store.count(products, `where memberId = ? and status <> 'removed'`, member.id) > 0) &&
      store.count(payouts, 'where memberId = ?', member.id) === 0,
    notificationsEmail: member.notificationsEmail,
    promotionalEmails: member.promotionalEmails,
    pushNotifications: member.pushNotifications,
    orderEmails: member.orderEmails,
    customLenderMarkup: member.customLenderMarkup,
    idProofId: member.idProofId,
    idProofImage: picture(member.idProofImage),
    revenue: earned,
    // The client shows this one as the member's revenue.
    zumbalOwedAmount: earned,
    hasDraftItems: store.count(products, `where memberId = ? and status = 'draft'`, member.id) > 0,
    hasCompletedOrders: hasRentedBefore(store, member.id),
    hasUnreadNotifications: store.count(notifications, 'where memberId = ? and isSeen = 0', member.id) > 0,
    newMessageFlag: hasUnreadMessages({ store, member }),
    completeYourProfile: !member.profileImage || !member.biography || !member.mobileVerified,
    updateYourPreferencesFlag: !member.hasPreferences,
  };
}
