/*
 * Pairs the reading endpoints with functions that make the list of inputs to ask them with. These
 * functions get `told`, which looks up values in earlier answers, so ids from one answer become
 * the inputs of a later question. The order of `questions` therefore matters: an entry finds
 * something only in answers to what stands above it. An empty list means that the endpoint is not
 * asked at all.
 */
import type { callBackend } from '#backend/client.ts';
import type { EndpointName } from '#backend/endpoints.ts';
import { browserAppInformation } from '#platform/app_information.ts';

import type { AnsweredName } from '../local_backend/handling.ts';

/** The back end's endpoints that only read, as their names tell. */
export type QuestionName = Extract<AnsweredName, `${'get' | 'search' | 'check'}${string}`>;

/**
 * Taken from the second parameter of `callBackend`, so that a changed endpoint shows up here as a
 * type error. `NonNullable` takes off the `undefined` of a call without input.
 */
export type Input<Name extends EndpointName> = NonNullable<Parameters<typeof callBackend<Name>>[1]>;

/** What earlier answers have under a key, wherever it stands in them: `told('getRentals', 'id')`. */
export type Told = (name: QuestionName, key: string) => readonly string[];

/**
 * One empty input asks one time, without body or query. An empty list would skip the endpoint.
 */
const once = () => [{}];

const ownItems = (told: Told) => told('getMyProducts', 'productId');
/**
 * The same product may be among the member's own and on the home page: the set keeps it from being
 * asked about twice.
 */
const items = (told: Told) => [
  ...new Set([
    ...told('getDraftProducts', 'id'),
    ...ownItems(told),
    ...told('getRentals', 'productId'),
    ...told('getHome', 'productId'),
  ]),
];
const intervals = ['month', 'year'] as const;

/** What each is asked with, in this order. The compiler names an endpoint that is missing. */
export const questions: { readonly [Name in QuestionName]: (told: Told) => readonly Input<Name>[] } = {
  getUserInfo: once,
  getAllConfigurations: once,
  getUpdate: () => ['Android', 'iOS'].map((os) => ({ query: { v: browserAppInformation.version, os } })),
  checkEmail: () => [{ body: { email: 'nobody@example.com' } }],
  getAllCategories: () => [{}, { query: { searchCategories: true } }],
  getHome: once,
  getTodoList: once,
  getAllAddresses: once,
  getLenderPayout: once,
  getPaymentCardsList: once,

  // One question for each category on the home page, and only for the first page of its products.
  getProducts: (told) =>
    told('getHome', 'categoryId').map((id) => ({ body: { categoriesIds: [id], pageNumber: 0 } })),
  searchProducts: (told) =>
    [...told('getHome', 'trendingSearches'), ...told('getUserInfo', 'firstName')].map((keyword) => ({
      body: { keyword, includeMembers: true, includeProducts: true, pageNumber: 0 },
    })),
  getCollectionsList: once,
  getCollection: (told) =>
    told('getCollectionsList', 'id').map((collectionId) => ({ body: { collectionId } })),

  // Four questions: both values of `pastRentalsFlag` with `rentingFlag` true, then both with
  // false.
  getRentals: () =>
    [true, false].flatMap((rentingFlag) =>
      [false, true].map((pastRentalsFlag) => ({ body: { rentingFlag, pastRentalsFlag, pageNumber: 0 } })),
    ),
  getOrderDetails: (told) => told('getRentals', 'id').map((OrderId) => ({ body: { OrderId } })),
  getAllNotifications: once,
  getAllMessages: once,
  getMessages: (told) => told('getAllMessages', 'orderId').map((OrderId) => ({ body: { OrderId } })),

  getMyProducts: () => [{ body: {} }],
  getDraftProducts: once,
  getUserInsights: () => intervals.map((interval) => ({ body: { interval } })),
  getProductsInsights: () => [{ body: { pageNumber: 0 } }],
  // Three products of one's own make six questions: month and year of the first, then of the next.
  getProductInsightsDetails: (told) =>
    ownItems(told).flatMap((productId) => intervals.map((interval) => ({ body: { productId, interval } }))),
  getProductRentalHistory: (told) => ownItems(told).map((productId) => ({ body: { productId } })),

  // The key is `Id` here, `OrderId` for orders and `productId` below: a copied entry needs the
  // spelling of its own endpoint.
  getProduct: (told) => items(told).map((Id) => ({ body: { Id } })),
  getProductBlockedDays: (told) =>
    items(told).map((productId) => ({ query: { productId, requestedQuantity: 1 } })),
  getReviews: (told) => items(told).map((productId) => ({ body: { productId, pageNumber: 0 } })),
  // These two depend on the answers of `getProduct`, so they have to stay below it.
  getMoreFromLender: (told) => told('getProduct', 'memberId').map((lenderId) => ({ body: { lenderId } })),
  getMemberInfo: (told) => told('getProduct', 'memberId').map((memberId) => ({ query: { memberId } })),
};

/** With these the app begins, before anybody has signed in. */
export const askedByGuests = ['getAllConfigurations', 'getUpdate', 'getHome', 'getAllCategories'] as const;

/** Without a value under this key the app tells of an error. All else that is missing it takes for empty. */
export const needed: { readonly [Name in QuestionName]?: string } = {
  getAllConfigurations: 'countries',
  getHome: 'homeItems',
  getUserInfo: 'data',
  getMemberInfo: 'data',
  getAllCategories: 'data',
  getProduct: 'data',
  getOrderDetails: 'data',
};
