/*
 * Answers what an item's page asks for: the item with its address, a page of its reviews, and the
 * days and hours at which it is blocked. The item and its blocked days both go through one lookup
 * by id, which refuses with a 404 what the asker may not see. Opening an item also writes: it can
 * raise the item's view counter and notes the visit under the member. Guests are served too, so
 * `member` may be undefined throughout, and prices, address and favourite state depend on who
 * asks.
 */
import type { Product as ProductRecord } from '#backend/models/product.ts';
import type { Part } from '#backend/models/record.ts';

import { sayCity, sayPlace } from '../addresses.ts';
import type { ApiRequest } from '../api_request.ts';
import { type Handlers, visitors } from '../handling.ts';
import { findCategory } from '../market/categories.ts';
import { cityOf, countryId } from '../market/cities.ts';
import { blockedDays, blockedHours } from '../orders/availability.ts';
import { knownPlaceOf } from '../orders/houses.ts';
import { markUp, markupFor } from '../orders/prices.ts';
import { currentOrders } from '../own_items.ts';
import { areaOf, inAnyOf, listItems, selectOffered } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { listedReview } from '../reviews.ts';
import { collectionItems, orders, productReviews, products, productViews, type Product } from '../tables.ts';
import { wholeWeek } from '../week_hours.ts';
import { listedCategories } from './categories.ts';

/**
 * Sets the query's limit and its offset, and goes out as `pageSize`, so the three can't disagree.
 */
const reviewsOnAPage = 10;

export const productEndpoints = {
  getProduct: visitors((request) => {
    const { member, store, say, picture } = request;
    // The lookup stands before the count, so that a refused request leaves no view behind.
    const product = findVisibleProduct(request, request.text('Id'));
    countView(request, product);
    const city = cityOf(product.cityId);
    const known = knownPlaceOf(request, product);
    // Only someone who may know the house gets the building. For everyone else it is null, and so
    // is `floor` below, which repeats it.
    const building = known === 'house' ? product.building : null;
    const region = say(product.region, product.arabicRegion || product.region);
    // Who knows the area alone gets the region's name as the street, no postcode, and the
    // coordinates that `areaOf` gives in place of the item's own. With any other answer from
    // `knownPlaceOf` all four values are the item's own. A new address field that tells the exact
    // place has to be held back here as well.
    const { street, zipCode, latitude, longitude } =
      known === 'area' ? { street: region, zipCode: null, ...areaOf(product) } : product;
    return {
      details: productRecord(request, product),
      isFavorite: member
        ? store.count(collectionItems, 'where memberId = ? and productId = ?', member.id, product.id) > 0
        : false,
      categories: listedCategories(request).filter(({ id }) => id && product.categoryIds.includes(id)),
      categoriesList: product.categoryIds,
      subCategoriesList: product.subcategoryIds,
      subCategoriesIds: product.subcategoryIds,
      tags: product.tags.map(({ id, name, arabicName }) => ({ id, name: say(name, arabicName) })),
      images: product.photos.map((each) => picture(each)),
      address: {
        id: `address-${product.id}`,
        productId: product.id,
        isDefault: true,
        countryId,
        countryName: say('Saudi Arabia', 'المملكة العربية السعودية'),
        cityId: product.cityId,
        cityName: sayCity(request, product),
        region,
        street: sayPlace(request, city, street),
        building,
        floor: building,
        zipCode,
        latitude,
        longitude,
      },
      Days: wholeWeek(product.weekHours),
      deliveryMethods: product.deliveryMethodIds,
      similarItems: listItems(request, similarTo(request, product)),
    };
  }),

  getReviews: visitors((request) => {
    const { store, text, optionalNumber } = request;
    const productId = text('productId');
    // Pages count from 0. A missing number gives 0, 1.9 gives 1 and -3 gives 0, so the offset is
    // never negative; page 2 skips 20 reviews.
    const pageNumber = Math.max(0, Math.trunc(optionalNumber('pageNumber') ?? 0));
    // The id settles the order of reviews with the same date. Without it, such a review could turn
    // up on two pages or on none.
    const found = store.select(
      productReviews,
      'where productId = ? order by createdDate desc, id limit ? offset ?',
      productId,
      reviewsOnAPage,
      pageNumber * reviewsOnAPage,
    );
    // A page past the last one gives null too, even when the item has reviews on earlier pages.
    if (found.length === 0) return null;
    return {
      reviews: found.map((review, order) => ({ ...listedReview(request, review), order })),
      pageNumber,
      pageSize: reviewsOnAPage,
      totalRecords: store.count(productReviews, 'where productId = ?', productId),
    };
  }),

  getProductBlockedDays: visitors((request) => {
    // The same check as for the page itself, so the calendar of another member's draft is refused
    // as well.
    const product = findVisibleProduct(request, request.text('productId'));
    // Without a quantity one piece is meant. The flag below compares it with all the pieces of the
    // item, whatever the dates; the dates themselves are left to the two blocked lists.
    const quantity = request.optionalNumber('requestedQuantity') ?? 1;
    return {
      status: 200,
      success: true,
      hasTheRequestedQuantity: quantity <= product.quantity,
      blockedDates: blockedDays(request.store, product, quantity),
      nonAvailableDateHours: blockedHours(request.store, product, quantity),
    };
  }),
} satisfies Handlers;

/** A draft is visible to its lender alone. */
function findVisibleProduct({ member, store }: ApiRequest, id: string): Product {
  // A removed item is hidden from everybody, its lender included. A guest's id is undefined and so
  // matches no lender, which hides drafts from guests.
  const product = store.find(products, id);
  const isVisible =
    product &&
    product.status !== 'removed' &&
    (product.status !== 'draft' || product.memberId === member?.id);
  // An unknown id, a removed item and another member's draft get the same answer, so it doesn't
  // reveal that a draft exists.
  return isVisible ? product : refuse('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.', 404);
}

/**
 * `Required` makes the compiler ask for every field of the record, which is why fields without a
 * value are written out as null instead of being left away.
 */
function productRecord(request: ApiRequest, product: Product): Required<Part<ProductRecord>> {
  const { member, say } = request;
  const isOwn = member?.id === product.memberId;
  // A missing price stays null and a price of 0 stays 0; neither reaches `markUp`. The markup
  // depends on the member who asks, so these values differ between viewers.
  const forRenters = (price: number | null) => price && markUp(price, markupFor(member));
  // An id whose category isn't found keeps its place in the list, with null for both names.
  // `analyticsName` skips `say`, so it is the same in both languages.
  const reference = (id: string) => {
    const category = findCategory(id);
    return {
      id,
      name: category ? say(category.name, category.arabicName) : null,
      analyticsName: category?.name ?? null,
    };
  };
  const { description, arabicDescription } = product;
  // The `rentalPer…` and `originalRentalPer…` fields both carry the lender's price, and only
  // `markedUpPer…` includes the markup. The hourly flag tests for null, so an hourly price of 0
  // still counts as one. An item is editable only for its lender, and only while it has no current
  // orders.
  return {
    id: product.id,
    memberId: product.memberId,
    sku: product.sku,
    stepNumber: product.stepNumber,
    doneStepsList: product.doneSteps,
    published: product.status !== 'draft',
    isEditable: isOwn && currentOrders(request.store, product).length === 0,
    creationDate: product.createdDate,
    name: say(product.name, product.arabicName),
    secondName: say(product.arabicName, product.name),
    // A text that was given in one language only stands for both.
    description: say(description || arabicDescription, arabicDescription || description),
    secondDescription: say(arabicDescription || description, description || arabicDescription),
    categories: product.categoryIds.map(reference),
    categoriesList: product.categoryIds,
    subCategories: product.subcategoryIds.map(reference),
    subCategoriesList: product.subcategoryIds,
    itemConditionId: product.conditionId,
    packageDimensions: product.packageDimensionId,
    quantity: product.quantity,
    minRental: product.minimumDays,
    maxRental: product.maximumDays,
    rentalPerDay: product.pricePerDay,
    rentalPerWeek: product.pricePerWeek,
    rentalPerMonth: product.pricePerMonth,
    rentalPerHour: product.pricePerHour,
    rentalPerHourFlag: product.pricePerHour !== null,
    originalRentalPerDay: product.pricePerDay,
    originalRentalPerWeek: product.pricePerWeek,
    originalRentalPerMonth: product.pricePerMonth,
    originalRentalPerHour: product.pricePerHour,
    markedUpPerDay: forRenters(product.pricePerDay),
    markedUpPerWeek: forRenters(product.pricePerWeek),
    markedUpPerMonth: forRenters(product.pricePerMonth),
    markedUpPerHour: forRenters(product.pricePerHour),
    retailPrice: product.retailPrice,
    securityDepositFlag: product.asksDeposit || product.securityDeposit > 0,
    securityDepositValue: product.securityDeposit,
    scheduleType: product.scheduleType,
    minRentalPeriod: product.minimumHours,
    defaultWorkingHourFlag: product.hasDefaultHours,
    borrowerPickupFlag: product.borrowerPickup,
    freeDeliveryFlag: product.freeDelivery,
    deliveryMethods: product.deliveryMethodIds,
    deliveryMethodId: product.deliveryMethodIds[0] ?? null,
    deliveryFeesLessThen25: product.deliveryFeeUnder25,
    deliveryFeesMoreThen25: product.deliveryFeeFrom25,
    featured: product.featured,
    rating: product.rating,
    reviewsCount: product.reviewsCount,
    viewsCount: product.views,
    rentalsCount: product.timesRented,
    isFreezedForever: product.frozenForever,
    freezedDatesRanges: product.frozenPeriods,
    availableFromDate: null,
    availableToDate: null,
    freezedDates: null,
    deliveryAddress: null,
    nonAvailableDates: blockedDays(request.store, product),
    nonAvailableDateHours: blockedHours(request.store, product),
    showAvailabilityFlag: product.status === 'available' && !product.frozenForever,
    shareLink: `${request.origin}/productdetails?productid=${encodeURIComponent(product.id)}`,
  };
}

/**
 * Up to eight offered items, chosen by this item's categories and without the item itself. The
 * best rated come first, those without a rating last.
 */
function similarTo({ store }: ApiRequest, { id, categoryIds }: Product): Product[] {
  const conditions = [inAnyOf(categoryIds), { sql: 'products.id <> ?', values: [id] }];
  return selectOffered(store, { conditions, order: 'products.rating desc nulls last', limit: 8 });
}

/**
 * Keeps two things: the item's counter, and one row per member and item with the latest visit.
 * Lenders looking at their own items change neither.
 */
function countView({ member, store }: ApiRequest, product: Product): void {
  if (member?.id === product.memberId) return;
  // The page of an order asks for its item, too.
  const hasOrdered =
    member &&
    store.first(orders, `productId = ? and renterId = ? and status <> 'draft'`, product.id, member.id);
  // Guests count at each visit, and so do members until they have an order for the item that is
  // more than a draft. The new number comes from the row read at the start of the request; nothing
  // is awaited in between, so no other request in this process can change the counter meanwhile.
  if (!hasOrdered) store.update(products, product.id, { views: product.views + 1 });
  if (!member) return;
  // Both ids together make the key, so a second visit finds the first one's row and only moves its
  // date. This happens for members who have ordered, too.
  const id = `${member.id} ${product.id}`;
  const viewedDate = new Date().toISOString();
  if (store.find(productViews, id)) store.update(productViews, id, { viewedDate });
  else store.insert(productViews, { id, memberId: member.id, productId: product.id, viewedDate });
}
