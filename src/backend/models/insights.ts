/*
 * Tables for statistics about rentals and earnings, nested from small records up to the envelopes
 * of four replies. Reading starts at an envelope and goes down through its data, and one value of
 * the wrong kind fails the whole reply. A missing key gives null, also where a list or a nested
 * record belongs, so null has to be handled apart from an empty list.
 */
import { apiReply, int, ints, list, num, nums, type Of, record, text, texts } from './record.ts';

export const InsightSummary = record({
  ...nums('numberOfRentals', 'acceptedRentalsRate', 'numberOfItems'),
  ...texts('favoriteCategoryId', 'favoriteCategory', 'topPerformingItemId', 'topPerformingItemName'),
});
export type InsightSummary = Of<typeof InsightSummary>;

export const MostRentedItem = record({
  ...texts('productId', 'title'),
  ...nums('rentalPerDay', 'timesRented'),
  image: text,
});
export type MostRentedItem = Of<typeof MostRentedItem>;

/** A point of a chart; "entity" is a text that holds the number of its month or year. */
export const InsightNumber = record({ amount: num, entity: text });
export type InsightNumber = Of<typeof InsightNumber>;

/**
 * The count timesRented must be whole here, while MostRentedItem also takes a fraction. An
 * averageDaysPerRental of 2.5 in the third product of a page fails at
 * "data.products[2].averageDaysPerRental".
 */
export const ItemPerformance = record({
  ...texts('productId', 'title', 'image'),
  ...nums('rating', 'totalRevenue'),
  ...ints('timesRented', 'daysRented', 'hoursRented', 'views'),
  averageRevenue: num,
  averageDaysPerRental: int,
  rentalPerDay: num,
});
export type ItemPerformance = Of<typeof ItemPerformance>;

export const ItemPerformancePage = record({
  products: list(ItemPerformance),
  ...nums('pageNumber', 'totalRecords', 'pageSize'),
});

export const UserInsights = record({
  points: num,
  ...texts('grade', 'date', 'shortDescription'),
  totalAmount: num,
  numbers: list(InsightNumber),
  details: InsightSummary,
  mostRented: list(MostRentedItem),
  products: list(ItemPerformance),
});
export type UserInsights = Of<typeof UserInsights>;

/** What the lender earned from one order. */
export const EarningEntry = record({ ...texts('orderReference', 'orderId'), earning: num, date: text });
export type EarningEntry = Of<typeof EarningEntry>;

export const ProductInsights = record({
  product: ItemPerformance,
  numbers: list(InsightNumber),
  history: list(EarningEntry),
});

export const UserInsightsResponse = apiReply(UserInsights);

export const ProductsInsightsResponse = apiReply(ItemPerformancePage);

export const ProductInsightsResponse = apiReply(ProductInsights);

/**
 * The data is the list itself, so a misfit in its fourth entry is placed at "data[3].earning".
 */
export const RentalHistoryResponse = apiReply(list(EarningEntry));
