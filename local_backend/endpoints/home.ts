/*
 * Gathers everything the home screen shows into one answer, for guests and members alike. The
 * handler builds rows of items, highlighted reviews, banners, categories and three top lenders,
 * mostly through helpers that read from the request's store. Rows of items share one path: a named
 * list or a category supplies conditions and an order, `selectOffered` applies the common limit,
 * and `listItems` shapes the result. Texts go through `say`, which receives the English and the
 * Arabic wording, and images through `picture`.
 */
import type { BannerOffer, HomeReview, HomeSection } from '#backend/models/lists.ts';
import type { Part } from '#backend/models/record.ts';

import type { ApiRequest } from '../api_request.ts';
import { type Handlers, visitors } from '../handling.ts';
import { categories } from '../market/categories.ts';
import { banners, categorySections, trendingSearches } from '../market/home.ts';
import { homeSections, type NamedList, offers } from '../market/named_lists.ts';
import { firstNameOf, nameOf } from '../members.ts';
import { busiestLenders, finishedRentals } from '../orders/earnings.ts';
import { hasRentedBefore } from '../orders/lists.ts';
import {
  findList,
  inAnyOf,
  isOffered,
  listItems,
  recentlyViewedId,
  selectOffered,
} from '../product_lists.ts';
import { members, productReviews, products } from '../tables.ts';
import { listedCategories } from './categories.ts';

/**
 * Shared by the named sections and the category sections, so that both kinds of row have the same
 * limit.
 */
const cardsInARow = 10;

export const homeEndpoints = {
  getHome: visitors((request) => {
    // `member` is undefined for a guest. That is why the rental history is asked for only after a
    // check, and why a guest gets null for the recently viewed section instead of an empty one.
    const { member, store, say } = request;
    // The id of a named list serves twice: `section` finds the query by it, and it goes out as the
    // id of the section.
    const named = ({ id, title, arabicTitle }: NamedList) => section(request, id, say(title, arabicTitle));
    return {
      homeItems: {
        rentAgainFlag: member !== undefined && hasRentedBefore(store, member.id),
        isGuest: !member,
        recommended: named(homeSections.recommended),
        featured: named(homeSections.featured),
        newly: named(homeSections.newly),
        popular: named(homeSections.popular),
        recentlyViewed: member
          ? section(request, recentlyViewedId, say('Recently viewed', 'شاهدتها مؤخراً'))
          : null,
        trendingSearches: trendingSearches.map((each) => say(...each)),
        homeReviews: bestReviews(request),
        seasonalOffers: seasonalOffers(request),
        bannerOffers: bannerOffers(request),
        categoriesList: listedCategories(request),
        heroesOfTheMonth: heroes(request),
        categories: categorySections.map((id) => categorySection(request, id)),
      },
    };
  }),
} satisfies Handlers;

/** The first items of the list that "VIEW ALL" opens. */
function section(request: ApiRequest, id: string, title: string): Part<HomeSection> {
  // The member goes into the lookup because the recently viewed list depends on who asks. An id
  // without a list still gives a section with its title and no items, so one missing list doesn't
  // fail the whole home screen.
  const list = findList(id, request.member);
  if (!list) return { id, title, items: [] };
  const { condition, order } = list;
  const found = selectOffered(request.store, { conditions: [condition], order, limit: cardsInARow });
  return { id, title, items: listItems(request, found) };
}

/**
 * Unlike `section`, this needs no named list: the category id itself is the condition, and the
 * items with the most reviews come first. An id that isn't among the categories gets a null title,
 * but its items are still looked up.
 */
function categorySection(request: ApiRequest, categoryId: string): Part<HomeSection> {
  const category = categories.find((each) => each.id === categoryId);
  return {
    id: categoryId,
    title: category ? request.say(category.name, category.arabicName) : null,
    items: listItems(
      request,
      selectOffered(request.store, {
        conditions: [inAnyOf([categoryId])],
        order: 'products.reviewsCount desc',
        limit: cardsInARow,
      }),
    ),
  };
}

const mostReviews = 6;

/** The reviews that say something about their item, with the item's photo. What can't be rented any more isn't praised. */
function bestReviews(request: ApiRequest): Part<HomeReview>[] {
  const { store, say, picture } = request;
  // Sorted by rating, with the newer review first among equals. The `flatMap` filters and pairs in
  // one step: an empty array drops a review whose item is missing or not offered, and the others
  // keep their item at hand for the photo.
  const found = store
    .select(productReviews, 'where isHighlighted = 1 order by rating desc, createdDate desc')
    .flatMap((review) => {
      const item = store.find(products, review.productId);
      return item && isOffered(item) ? [{ review, item }] : [];
    });
  // The cut comes after the filter, so dropped reviews make room for later ones: of eight
  // highlighted reviews with two dropped, six still show. `order` is the position after the cut, 0
  // to 5.
  return found.slice(0, mostReviews).map(({ review, item }, order) => {
    // The reviewer may not be found. Then the names and `isVerified` are undefined, while the ids
    // from the review still go out. An Arabic text that is null or empty gives way to the original
    // review.
    const reviewer = store.find(members, review.reviewerId);
    return {
      memberName: reviewer && firstNameOf(request, reviewer),
      memberId: review.reviewerId,
      reviewerId: review.reviewerId,
      reviewerName: reviewer && nameOf(request, reviewer),
      productId: review.productId,
      rating: review.rating,
      review: say(review.review, review.arabicReview || review.review),
      image: picture(item.photos[0]),
      order,
      isVerified: reviewer?.emailVerified,
      createdDate: review.createdDate,
    };
  });
}

/**
 * An offer's id is also its `actionId`, so it must stay the id under which the app can open that
 * offer. `order` counts from 0 in the sequence of the array.
 */
function seasonalOffers({ say, picture }: ApiRequest): Part<BannerOffer>[] {
  return offers.map(({ id, title, arabicTitle, image }, order) => ({
    id,
    title: say(title, arabicTitle),
    image: picture(image),
    action: 'Offer',
    actionId: id,
    order,
  }));
}

function bannerOffers({ say, picture }: ApiRequest): Part<BannerOffer>[] {
  // The three texts are pairs of wordings that are spread into `say`. All other fields pass
  // through unchanged, and since `rest` comes first, the position in the array decides `order`.
  return banners.map(({ title, subTitle, actionLinkName, image, ...rest }, order) => ({
    ...rest,
    title: say(...title),
    subTitle: say(...subTitle),
    actionLinkName: say(...actionLinkName),
    image: picture(image),
    order,
  }));
}

function heroes(request: ApiRequest) {
  // The id breaks ties, so lenders who are equally busy keep the same order from one call to the
  // next. The count shown is worked out again for each of the three, and goes out as a string.
  return request.store
    .select(members, `where isDeleted = 0 order by ${busiestLenders}, id limit 3`)
    .map((member) => ({
      userId: member.id,
      title: request.say('Hero of the month', 'بطل الشهر'),
      image: request.picture(member.profileImage),
      displayName: nameOf(request, member),
      rentalsCount: String(finishedRentals(request.store, 'lenderId', member.id)),
      totalAmount: null,
    }));
}
