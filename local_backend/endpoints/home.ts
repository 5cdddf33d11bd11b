import type { BannerOffer, HomeReview, HomeSection } from '#backend/models/lists.ts';
import type { Part } from '#backend/models/record.ts';

import type { ApiRequest } from '../api_request.ts';
import { type Handlers, visitors } from '../handling.ts';
import { categories } from '../market/categories.ts';
import { banners, categorySections, trendingSearches } from '../market/home.ts';
import { homeSections, offers } from '../market/named_lists.ts';
import { firstNameOf, nameOf } from '../members.ts';
import { inAnyOf, isOffered, listItems, recentlyViewedId, selectOffered } from '../product_lists.ts';
import { members, productReviews, products, productViews } from '../tables.ts';
import { listedCategories } from './categories.ts';

const cardsInARow = 10;

export const homeEndpoints = {
  getHome: visitors((request) => {
    const { member } = request;
    return {
      homeItems: {
        rentAgainFlag: false,
        isGuest: !member,
        recommended: section(request, 'recommended'),
        featured: section(request, 'featured'),
        newly: section(request, 'newly'),
        popular: section(request, 'popular'),
        recentlyViewed: member ? recentlyViewed(request, member.id) : null,
        trendingSearches: trendingSearches.map((each) => request.say(...each)),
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

function section(request: ApiRequest, name: keyof typeof homeSections): Part<HomeSection> {
  const { id, title, arabicTitle, where, order } = homeSections[name];
  const favourites = name === 'recommended' ? (request.member?.favoriteCategories ?? []) : [];
  // What the member likes comes first; without enough of it, what others like follows.
  const conditions = [{ sql: where }];
  const liked =
    favourites.length > 0
      ? selectOffered(request.store, {
          conditions: [...conditions, inAnyOf(favourites)],
          order,
          limit: cardsInARow,
        })
      : [];
  const known = new Set(liked.map((each) => each.id));
  const others = selectOffered(request.store, { conditions, order, limit: cardsInARow * 2 }).filter(
    (each) => !known.has(each.id),
  );
  return {
    id,
    title: request.say(title, arabicTitle),
    items: listItems(request, [...liked, ...others].slice(0, cardsInARow)),
  };
}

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

function recentlyViewed(request: ApiRequest, memberId: string): Part<HomeSection> {
  const { store, say } = request;
  const viewed = store.select(
    productViews,
    'where memberId = ? order by viewedDate desc limit ?',
    memberId,
    cardsInARow,
  );
  const found = viewed.flatMap(({ productId }) => store.find(products, productId) ?? []).filter(isOffered);
  return {
    id: recentlyViewedId,
    title: say('Recently viewed', 'شاهدتها مؤخراً'),
    items: listItems(request, found),
  };
}

/** The reviews that say something about their item, with the item's photo. */
function bestReviews(request: ApiRequest): Part<HomeReview>[] {
  const { store, say, picture } = request;
  const found = store.select(
    productReviews,
    'where isHighlighted = 1 order by rating desc, createdDate desc limit 6',
  );
  return found.map((review, order) => {
    const reviewer = store.find(members, review.reviewerId);
    return {
      memberName: reviewer && firstNameOf(request, reviewer),
      memberId: review.reviewerId,
      reviewerId: review.reviewerId,
      reviewerName: reviewer && nameOf(request, reviewer),
      productId: review.productId,
      rating: review.rating,
      review: say(review.review, review.arabicReview || review.review),
      image: picture(store.find(products, review.productId)?.photos[0]),
      order,
      isVerified: reviewer?.emailVerified,
      createdDate: review.createdDate,
    };
  });
}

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
  return request.store
    .select(members, 'where isDeleted = 0 order by earlierLendings desc limit 3')
    .map((member) => ({
      userId: member.id,
      title: request.say('Hero of the month', 'بطل الشهر'),
      image: request.picture(member.profileImage),
      displayName: nameOf(request, member),
      rentalsCount: String(member.earlierLendings),
      totalAmount: null,
    }));
}
