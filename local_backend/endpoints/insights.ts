/*
 * Turns a member's finished rentals into reports: a dashboard, a searchable list of items, and the
 * details and history of one item. Each request starts from `earningsOf`, and the helpers filter,
 * group and sum that one list, so the totals, charts and items rest on the same figures.
 * `performanceOf` gives the figures of a single item and is shared by all three reports. Nothing
 * is stored, so a report is worked out anew with each call.
 */
import type { ItemPerformance } from '#backend/models/insights.ts';
import type { Part } from '#backend/models/record.ts';
import { holdsText } from '#core/plain_letters.ts';

import type { MemberRequest } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { findCategory } from '../market/categories.ts';
import { answersOf } from '../orders/answers.ts';
import { type Earning, earningsOf, sumOf } from '../orders/earnings.ts';
import { isHourly, lengthOf, today } from '../orders/period.ts';
import { productName, selectOffered } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { products, type Product } from '../tables.ts';

const itemsOnAPage = 10;
const itemsOnTheDashboard = 3;
const yearsInAChart = 4;
const latestRentals = 5;

export const insightEndpoints = {
  getUserInsights: forMembers((request) => {
    const { store, member } = request;
    // Fetched once and handed to every helper, so that the total, the chart and the items can't
    // disagree within one answer.
    const earnings = earningsOf(store, member.id);
    const own = ownItems(request);
    const items = own.map((item) => performanceOf(request, item, earnings));
    // Sorting is stable: items with equal revenue stay in the order of `ownItems`, the newest
    // first. The first of them is also the top performing item.
    const best = items.toSorted((one, other) => other.totalRevenue - one.totalRevenue);
    return {
      totalAmount: sumOf(earnings),
      numbers: numbersOf(request, earnings),
      details: {
        numberOfRentals: earnings.length,
        numberOfItems: own.filter(({ status }) => status !== 'removed').length,
        acceptedRentalsRate: answersOf(store, member.id).accepted,
        favoriteCategory: favouriteCategory(request, earnings),
        topPerformingItemId: best[0]?.productId ?? null,
        topPerformingItemName: best[0]?.title ?? null,
      },
      products: earnings.length > 0 ? best.slice(0, itemsOnTheDashboard) : [],
      mostRented: mostRented(request),
    };
  }),

  getProductsInsights: forMembers((request) => {
    const { store, member, optionalNumber, optionalText } = request;
    const earnings = earningsOf(store, member.id);
    const keyword = optionalText('keyword') ?? '';
    // Pages count from 0. A missing number becomes 0, -1 is raised to 0 and 2.7 is cut to 2, so
    // the slice below never starts before the list.
    const pageNumber = Math.max(0, Math.trunc(optionalNumber('pageNumber') ?? 0));
    // Filtering and sorting run over all items before the page is cut, because the figures to sort
    // by exist only after `performanceOf`. Page 1 then takes positions 10 to 19, and
    // `totalRecords` counts every match, not just those on the page.
    const found = ownItems(request)
      .filter(({ name, arabicName }) => holdsText(`${name} ${arabicName}`, keyword))
      .map((item) => performanceOf(request, item, earnings))
      .toSorted(askedOrder(request));
    return {
      products: found.slice(pageNumber * itemsOnAPage, (pageNumber + 1) * itemsOnAPage),
      pageNumber,
      pageSize: itemsOnAPage,
      totalRecords: found.length,
    };
  }),

  getProductInsightsDetails: forMembers((request) => {
    // Must come first: it refuses an item of somebody else before anything about it is worked out.
    const item = findOwnItem(request);
    const earnings = earningsOfItem(request, item);
    return {
      product: performanceOf(request, item, earnings),
      numbers: numbersOf(request, earnings),
      history: earnings.slice(0, latestRentals).map(historyEntry),
    };
  }),

  getProductRentalHistory: forMembers((request) =>
    earningsOfItem(request, findOwnItem(request)).map(historyEntry),
  ),
} satisfies Handlers;

/** What has earned something stays in the reports, also when it is a draft again or gone. */
function ownItems({ store, member }: MemberRequest): Product[] {
  // A draft that has never been rented is left out, while one with rentals stays, whatever its
  // status. The id settles the order of items created at the same moment, which keeps pages from
  // shifting between calls.
  return store.select(
    products,
    `where memberId = ? and (status in ('available', 'freezed') or timesRented > 0) order by createdDate desc, id`,
    member.id,
  );
}

function findOwnItem({ store, member, text }: MemberRequest): Product {
  const item = store.find(products, text('productId'));
  // An unknown id and somebody else's item get the same answer, so the reply doesn't tell whether
  // the item exists. `refuse` doesn't return, which is why `item` is certain to be there below.
  if (item?.memberId !== member.id) refuse('This isn’t one of your items.', 'هذا الغرض ليس من أغراضك.', 404);
  return item;
}

function earningsOfItem({ store, member }: MemberRequest, { id }: Product): Earning[] {
  // Starts from the member's own earnings instead of querying by item, so the amounts match those
  // on the dashboard.
  return earningsOf(store, member.id).filter(({ order }) => order.productId === id);
}

const historyEntry = ({ order, amount, date }: Earning) => ({
  orderId: order.id,
  orderReference: order.referenceNumber,
  earning: amount,
  date,
});

/**
 * Takes the earnings of all items or of just this one, since it filters by item itself.
 */
function performanceOf({ say, picture }: MemberRequest, item: Product, allEarnings: readonly Earning[]) {
  const earnings = allEarnings.filter(({ order }) => order.productId === item.id);
  const total = sumOf(earnings);
  // Adds up the lengths of either the hourly rentals or the others. The two must never be mixed,
  // as `lengthOf` counts hours for the one kind and days for the other.
  const count = (isCounted: boolean) =>
    earnings
      .filter(({ order }) => isHourly(order) === isCounted)
      .reduce((sum, { order }) => sum + lengthOf(order), 0);
  const daysRented = count(false);
  // Only rentals by the day divide the days. Three of them with 2, 3 and 3 days and one of 5 hours
  // give 8 days and 5 hours, and an average of 8 / 3, rounded to 3. The average revenue divides by
  // all four. Both averages are 0 when there is nothing to divide by.
  const rentalsByDay = earnings.filter(({ order }) => !isHourly(order)).length;
  return {
    productId: item.id,
    title: productName({ say }, item),
    image: picture(item.photos[0]),
    rating: item.rating,
    totalRevenue: total,
    timesRented: earnings.length,
    daysRented,
    hoursRented: count(true),
    views: item.views,
    averageRevenue: earnings.length > 0 ? total / earnings.length : 0,
    averageDaysPerRental: rentalsByDay > 0 ? Math.round(daysRented / rentalsByDay) : 0,
    rentalPerDay: item.pricePerDay,
  } satisfies Part<ItemPerformance>;
}

type Performance = ReturnType<typeof performanceOf>;

/** The best earners first, unless another order is asked for. */
function askedOrder({ optionalText }: MemberRequest) {
  // The order of these entries matters: when a request asks for several sorts, the first one found
  // here wins and the others are ignored.
  const sorts = {
    timesRentedSort: ({ timesRented }: Performance) => timesRented,
    totalRevenueSort: ({ totalRevenue }: Performance) => totalRevenue,
    daysRentedSort: ({ daysRented }: Performance) => daysRented,
    numberOfViewsSort: ({ views }: Performance) => views,
  };
  return (one: Performance, other: Performance): number => {
    for (const [name, amountOf] of Object.entries(sorts)) {
      const direction = optionalText(name);
      // `asc` sorts upwards, and any other text that isn't empty sorts downwards.
      if (direction) return (amountOf(one) - amountOf(other)) * (direction === 'asc' ? 1 : -1);
    }
    // Reached only when no sort by a figure was asked for. It compares the titles in the language
    // of the request, not the stored names.
    const alphabetical = optionalText('alphabeticalSort');
    if (alphabetical) return one.title.localeCompare(other.title) * (alphabetical === 'asc' ? 1 : -1);
    return other.totalRevenue - one.totalRevenue;
  };
}

/** The last twelve months, or the last years, up to the present one. */
function numbersOf({ optionalText }: MemberRequest, earnings: readonly Earning[]) {
  const [year = 0, month = 0] = today().split('-').map(Number);
  const isYearly = optionalText('interval') === 'year';
  // In 2026 the years run from 2023 to 2026. In March 2026 the first month is `Date.UTC(2026,
  // -9)`, which rolls back to April 2025, and the last is March 2026. UTC is needed because
  // `toISOString` writes UTC, and a local midnight could slip into the month before.
  const periods = isYearly
    ? Array.from({ length: yearsInAChart }, (_, index) => String(year - yearsInAChart + 1 + index))
    : Array.from({ length: 12 }, (_, index) =>
        new Date(Date.UTC(year, month - 12 + index)).toISOString().slice(0, 7),
      );
  // A period is the beginning of an ISO date, so `2025-04` matches each day of that month and
  // `2025` the whole year. A month goes out without its leading zero, as `4`.
  return periods.map((period) => ({
    entity: isYearly ? period : String(Number(period.slice(5))),
    amount: sumOf(earnings.filter(({ date }) => date.startsWith(period))),
  }));
}

function favouriteCategory({ store, say }: MemberRequest, earnings: readonly Earning[]): string | null {
  // Counts rentals, not money, under the first category of each item. With no earnings there is no
  // group, and the result is null.
  const counts = Map.groupBy(
    earnings,
    ({ order }) => store.find(products, order.productId)?.categoryIds[0] ?? '',
  );
  const [favourite] = [...counts].toSorted(([, one], [, other]) => other.length - one.length);
  const category = favourite && findCategory(favourite[0]);
  return category ? say(category.name, category.arabicName) : null;
}

/**
 * Looks at the offers of all members, not only at those of the one who asks.
 */
function mostRented({ store, say, picture }: MemberRequest) {
  return selectOffered(store, { conditions: [], order: 'products.timesRented desc', limit: 2 }).map(
    (item) => ({
      productId: item.id,
      title: productName({ say }, item),
      rentalPerDay: item.pricePerDay,
      timesRented: item.timesRented,
      image: picture(item.photos[0]),
    }),
  );
}
