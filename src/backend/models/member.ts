/*
 * Tables for members, their addresses and reviews, and for the lender shown beside an item.
 * MemberInfo is the strict one: its "req" keys fail the reply when they are missing, its "or" keys
 * fall back to an empty list, and the rest become null. The models are built as the module loads
 * and take HomeReview and ProductListItem from lists.ts, so an import back from there could meet a
 * model that doesn't exist yet.
 */
import { HomeReview, ProductListItem } from './lists.ts';
import {
  any,
  apiReply,
  bool,
  bools,
  dataReply,
  int,
  list,
  listOrNull,
  num,
  type Of,
  omitNull,
  or,
  record,
  req,
  text,
  texts,
} from './record.ts';

/**
 * Writing leaves out dateAdded, memberName and isVerified when they have no value, but the other
 * keys go out as null. Writing only a rating of 4 thus gives memberId, review, createdDate and
 * memberImage as null beside it.
 */
export const MemberReview = record({
  memberId: text,
  rating: num,
  ...texts('review', 'createdDate'),
  dateAdded: omitNull(text),
  memberName: omitNull(text),
  isVerified: omitNull(bool),
  memberImage: text,
});
export type MemberReview = Of<typeof MemberReview>;

/** Also the body that adds an address: a new one goes out without "id". Coordinates travel as texts. */
export const Address = record({
  id: omitNull(text),
  memberId: text,
  isDefault: bool,
  ...texts('countryName', 'cityName', 'address', 'addressName', 'zipCode', 'building', 'street'),
  ...texts('countryId', 'cityId', 'state', 'floor'),
  nearBy: or(text, ''),
  ...texts('latitude', 'longitude'),
  region: or(text, ''),
});
/**
 * A missing nearBy or region is read as an empty text, but a part written without them sends null.
 * Reading and then writing an address can therefore turn a null into an empty text.
 */
export type Address = Of<typeof Address>;

/** A member as the back end sends it. The signed-in member's own record is also stored on the device. */
export const MemberInfo = record({
  ...texts(
    'memberId',
    'firstName',
    'lastName',
    'email',
    'country',
    'city',
    'languageId',
    'countryId',
    'cityId',
  ),
  ...bools('isVerified', 'isActive'),
  addresses: listOrNull(Address),
  ...texts('joinedDate', 'memberType', 'profileImage'),
  rentedItemsCount: req(int),
  lendedItemsCount: req(int),
  zumbalOwedAmount: req(num),
  reviewsCount: req(int),
  itemsForRentCount: req(int),
  ...bools('mobileVerified', 'emailVerified'),
  ...texts('mobile', 'publicName', 'fullName'),
  approvedRentalsPercentage: req(int),
  biography: text,
  revenue: req(num),
  hasItems: req(bool),
  responseRate: req(int),
  completeYourProfile: req(bool),
  promotionalEmails: req(bool),
  pushNotifications: req(bool),
  orderEmails: req(bool),
  ...texts('birthDate', 'nationality', 'maritalStatus', 'gender'),
  memberRating: num,
  availableProducts: or(list(ProductListItem), []),
  reviews: or(list(MemberReview), []),
  ...texts('mobileCodeIso', 'socialType', 'notificationsEmail'),
  newMessageFlag: req(bool),
  missingLenderPaymentFlag: req(bool),
  updateYourPreferencesFlag: req(bool),
  userImage: any,
  ...bools('isSingle', 'isMarried', 'isParent', 'isMale', 'isFemale'),
  ...texts('nationalityCode', 'mobileNumber', 'mobileCode', 'customLenderMarkup'),
  ...bools(
    'hasCompletedOrders',
    'hasUnreadNotifications',
    'hasDraftItems',
    'hasIdProof',
    'hasApprovedIdProof',
  ),
  ...texts('idProofImage', 'idProofId'),
  canChangePasswordFlag: bool,
  favoriteCategories: list(text),
  ...texts('corporateName', 'userFamily'),
});
export type MemberInfo = Of<typeof MemberInfo>;

/**
 * The required keys of the member count only when there is a member: data that is null is read as
 * null without complaint. With a member, a missing revenue fails at "data.revenue", together with
 * all other misfits found.
 */
export const UserInfoResponse = dataReply(MemberInfo);

export const AddressList = record({ addresses: list(Address) });

export const AddressesResponse = apiReply(AddressList);

export const LenderSummary = record({
  ...texts('id', 'name'),
  rating: num,
  profileImage: text,
  isVerified: bool,
  bio: text,
});
export type LenderSummary = Of<typeof LenderSummary>;

/** The lender block of an item's page. */
export const LenderProfile = record({
  review: HomeReview,
  memberDetails: LenderSummary,
  moreFromLender: listOrNull(ProductListItem),
});
/**
 * Each of the three parts may be null on its own, and moreFromLender may also hold null entries.
 */
export type LenderProfile = Of<typeof LenderProfile>;

export const LenderProfileResponse = dataReply(LenderProfile);
