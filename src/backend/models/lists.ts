/*
 * Tables for what lists and cards of items show: search pages, the home feed, reviews and blocked
 * dates. ProductListItem, HomeReview and FilterGraph are the shared parts, and a change to one of
 * them reaches each reply that nests it. The choice between the two list kinds matters: a null
 * element in a "list" fails the whole reply, while "listOrNull" keeps it as an empty entry that
 * the user of the list has to skip.
 */
import { Category } from './catalogue.ts';
import {
  apiReply,
  bool,
  bools,
  dataReply,
  int,
  ints,
  list,
  listOrNull,
  num,
  nums,
  type Of,
  or,
  record,
  text,
  texts,
} from './record.ts';

/** The short form of an item, as cards show it. */
export const ProductListItem = record({
  ...texts('id', 'productId', 'image', 'title'),
  ...nums('rentalPerDay', 'rating'),
  ...bools('freeDelivery', 'featured'),
  ...texts(
    'subCategory',
    'subCategoryId',
    'subCategoryName',
    'categoryName',
    'categoryId',
    'latitude',
    'longitude',
  ),
  isFavorite: bool,
  ...nums('originalRentalPerHour', 'originalRentalPerDay', 'originalRentalPerWeek', 'originalRentalPerMonth'),
});
export type ProductListItem = Of<typeof ProductListItem>;

/** A price chart: the numbers are price points, each with the count of items at the same index. */
export const FilterGraph = record({ numbers: listOrNull(int), count: listOrNull(int) });
/**
 * Null entries are kept in both lists, because dropping one would shift the indexes that pair
 * them. With numbers [10, 20] and count [3, 0], three items belong to 10 and none to 20. A price
 * point of 10.5 fails, since both lists take whole numbers.
 */
export type FilterGraph = Of<typeof FilterGraph>;

export const ProductsPage = record({
  products: list(ProductListItem),
  ...nums('pageNumber', 'totalRecords', 'pageSize', 'totalProductsRecords', 'totalProducts'),
  productsFilterGraph: FilterGraph,
});

/**
 * Spelled out because dataReply has no key for responseTime, and a key that isn't in the table is
 * dropped when reading.
 */
export const ProductsResponse = record({ data: ProductsPage, message: text, status: int, responseTime: int });

export const HomeSection = record({ ...texts('id', 'title'), items: listOrNull(ProductListItem) });
export type HomeSection = Of<typeof HomeSection>;

/**
 * The count rentalsCount travels as a text here: "12" is read and 12 fails, as nothing converts
 * between the two.
 */
export const HeroOfTheMonth = record({
  ...texts('userId', 'title', 'image', 'displayName', 'rentalsCount'),
  totalAmount: num,
});

export const BannerOffer = record({
  ...texts('id', 'title', 'subTitle', 'image'),
  order: num,
  ...texts('action', 'actionId', 'actionInfo', 'actionLinkName'),
});
export type BannerOffer = Of<typeof BannerOffer>;

export const HomeReview = record({
  ...texts('memberName', 'memberId', 'productId'),
  rating: num,
  ...texts('review', 'image'),
  order: num,
  isVerified: bool,
  ...texts('createdDate', 'reviewerId', 'reviewerName'),
});
export type HomeReview = Of<typeof HomeReview>;

/**
 * A section that is missing gives null, while a section without items gives a record whose items
 * are null, so both levels need a check. The feed is read as one piece: a single wrong price in
 * any section leaves no feed at all. Its "categories" are sections with items, and
 * "categoriesList" holds the plain categories.
 */
export const HomeFeed = record({
  rentAgainFlag: or(bool, false),
  recommended: HomeSection,
  featured: HomeSection,
  newly: HomeSection,
  popular: HomeSection,
  recentlyViewed: HomeSection,
  trendingSearches: list(text),
  homeReviews: listOrNull(HomeReview),
  seasonalOffers: listOrNull(BannerOffer),
  bannerOffers: listOrNull(BannerOffer),
  categoriesList: listOrNull(Category),
  heroesOfTheMonth: listOrNull(HeroOfTheMonth),
  categories: listOrNull(HomeSection),
  isGuest: bool,
});
export type HomeFeed = Of<typeof HomeFeed>;

export const HomeData = record({ homeItems: HomeFeed });
export type HomeData = Of<typeof HomeData>;

export const HomeResponse = dataReply(HomeData);

/**
 * Reading keeps the reviews in the order in which they came; their "order" numbers don't sort
 * them.
 */
export const ReviewsPage = record({
  reviews: list(HomeReview),
  ...ints('pageNumber', 'totalRecords', 'pageSize'),
});
export type ReviewsPage = Of<typeof ReviewsPage>;

export const ReviewsResponse = record({ data: ReviewsPage, message: text, status: int, responseTime: int });

/** The whole hours of one date that can't be rented. */
export const DateHours = record({ date: text, hours: list(int) });
export type DateHours = Of<typeof DateHours>;

/** The outcome of an availability check, a reply inside the reply's data. */
export const BlockedDays = record({
  message: text,
  status: int,
  success: bool,
  blockedDates: list(text),
  /** For the quantity that was asked about; null when the back end knows only the item's own. */
  nonAvailableDateHours: list(DateHours),
  hasTheRequestedQuantity: bool,
});
export type BlockedDays = Of<typeof BlockedDays>;

/**
 * There are two outcomes here, read independently of each other: "success" and "status" of the
 * envelope, and those inside its data. Neither is derived from the other, so code that needs the
 * answer of the check has to look at the inner ones.
 */
export const BlockedDaysResponse = apiReply(BlockedDays);

export const MemberSearchHit = record({
  ...texts('memberId', 'image'),
  ...bools('isVerified', 'isQuickReplies'),
  rating: num,
  name: text,
});
export type MemberSearchHit = Of<typeof MemberSearchHit>;

/**
 * Products and members share one page number, but each list can be null or empty without the
 * other. All counts must be whole here, whereas ProductsPage also takes fractions.
 */
export const GlobalSearchResult = record({
  products: list(ProductListItem),
  members: list(MemberSearchHit),
  ...ints(
    'pageNumber',
    'totalRecords',
    'totalPeople',
    'totalProducts',
    'pageSize',
    'totalProductsRecords',
    'totalMembersRecords',
  ),
  productsFilterGraph: FilterGraph,
});
export type GlobalSearchResult = Of<typeof GlobalSearchResult>;

export const GlobalSearchResponse = apiReply(GlobalSearchResult);
