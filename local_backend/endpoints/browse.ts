/*
 * Finds items, and members by name, for visitors with or without an account. A request is turned
 * into SQL conditions with their values: the list that is asked for, the keyword and the filters.
 * The same conditions then serve the count, the page of items and the price chart, so the three
 * agree with each other. Values travel as parameters beside the SQL, and must stand in the order
 * of its question marks.
 */
import type { MemberSearchHit } from '#backend/models/lists.ts';
import type { Part } from '#backend/models/record.ts';
import type { SortName } from '#backend/models/requests.ts';
import { readPlainDate, writePlainDate } from '#core/plain_date.ts';
import { areaDegrees } from '#places/point.ts';

import type { ApiRequest } from '../api_request.ts';
import { type Handlers, visitors } from '../handling.ts';
import { offers } from '../market/named_lists.ts';
import { nameOf, ratingOf } from '../members.ts';
import { answersQuickly } from '../orders/answers.ts';
import { bookedOut, plannedDays } from '../orders/availability.ts';
import { busiestLenders } from '../orders/earnings.ts';
import { addDays, countDays, daysFrom, weekDayOf } from '../orders/period.ts';
import { markedUpPerDay, markupFor } from '../orders/prices.ts';
import {
  byRelevance,
  type Condition,
  countOffered,
  findList,
  inAnyOf,
  type ItemList,
  listItems,
  matching,
  pageSize,
  priceChart,
  selectOffered,
} from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { holdsWords, keywordsIn, searchableName } from '../search_words.ts';
import { members } from '../tables.ts';

/** A search shows little at first, and the rest page by page. */
const searchPageSize = 5;

export const browseEndpoints = {
  getProducts: visitors((request) => {
    const { store, optionalText } = request;
    const keyword = optionalText('keyword') ?? '';
    // The list brings its own order, which counts only when the client asks for no sorting and
    // sends no keyword.
    const { condition, order } = listAskedFor(request);
    const conditions = [condition, matching(keyword), ...filters(request)];
    const pageNumber = pageAskedFor(request);
    const total = countOffered(store, conditions);
    // A page past the end is null, but page 0 is answered even when nothing was found. If the
    // total fills exactly two pages, pages 0 and 1 have items and page 2 is null.
    if (pageNumber > 0 && pageNumber * pageSize >= total) return null;
    return {
      products: listItems(
        request,
        selectOffered(store, {
          conditions,
          order: orderAskedFor(request) ?? (keyword ? byRelevance(keyword) : order),
          limit: pageSize,
          offset: pageNumber * pageSize,
        }),
      ),
      pageNumber,
      pageSize,
      totalRecords: total,
      totalProducts: total,
      totalProductsRecords: total,
      productsFilterGraph: priceChart(request, conditions),
    };
  }),

  searchProducts: visitors((request) => {
    const { store, optionalText, optionalFlag } = request;
    const keyword = optionalText('keyword') ?? '';
    const conditions = [matching(keyword), ...filters(request)];
    const pageNumber = pageAskedFor(request);
    // Items and members share the page number: page 2 skips ten of each and shows up to five of
    // each.
    const offset = pageNumber * searchPageSize;
    const includesProducts = optionalFlag('includeProducts') === true;
    // All members that match are fetched, since their number is part of the answer; the page is
    // cut from them below.
    const people = optionalFlag('includeMembers') ? membersCalled(request, keyword) : [];
    const productsFound = includesProducts ? countOffered(store, conditions) : 0;
    const order = orderAskedFor(request) ?? byRelevance(keyword);
    return {
      products: includesProducts
        ? listItems(request, selectOffered(store, { conditions, order, limit: searchPageSize, offset }))
        : [],
      members: people.slice(offset, offset + searchPageSize),
      pageNumber,
      pageSize: searchPageSize,
      totalRecords: productsFound + people.length,
      totalPeople: people.length,
      totalMembersRecords: people.length,
      totalProducts: productsFound,
      totalProductsRecords: productsFound,
      productsFilterGraph: priceChart(request, conditions),
    };
  }),
} satisfies Handlers;

/** A lender's items, those of an offer, or those of categories: the client sends one of the three. */
function listAskedFor({ member, optionalText, texts }: ApiRequest): ItemList {
  // If more than one is sent, the lender wins over the offer and the offer over the categories.
  const lenderId = optionalText('lenderId');
  if (lenderId) return { condition: { sql: 'products.memberId = ?', values: [lenderId] }, order: bestFirst };
  const offerId = optionalText('offerId');
  const ids = offerId ? [offerId] : texts('categoriesIds');
  const [first] = ids;
  // An offer is no category, and has no items as one.
  if (!offerId && offers.some(({ id }) => id === first)) return { condition: { sql: '0' }, order: bestFirst };
  // A single id may name a list with a condition and an order of its own. Several ids, or one that
  // findList doesn't know, match items in any of them, and no id at all matches everything.
  const named = first !== undefined && ids.length === 1 ? findList(first, member) : undefined;
  return named ?? { condition: ids.length > 0 ? inAnyOf(ids) : { sql: '1' }, order: bestFirst };
}

/**
 * Pages count from 0. A missing or negative number gives the first page, and 2.7 gives page 2.
 */
function pageAskedFor({ optionalNumber }: ApiRequest): number {
  return Math.max(0, Math.trunc(optionalNumber('pageNumber') ?? 0));
}

/**
 * The rating is weighted by the number of reviews, up to ten, so that a few good ones don't beat
 * many. A 5 from two reviews gives 10, and a 4 from thirty gives 40. Featured items come before
 * all others.
 */
const bestFirst = 'products.featured desc, products.rating * min(products.reviewsCount, 10) desc';

/** None when the client leaves it to the back end. */
function orderAskedFor({ language, optionalText }: ApiRequest): string | undefined {
  const [own, other] = language === 'ar' ? ['arabicName', 'name'] : ['name', 'arabicName'];
  const columns = {
    // An item without a name in this language shows the other one.
    alphabeticalSort: `coalesce(nullif(products.${own}, ''), products.${other}) collate nocase`,
    priceSort: 'products.pricePerDay',
    ratingSort: 'products.rating',
  } satisfies Record<SortName, string>;
  // Several sortings can be combined. The order of the columns above decides which goes first, not
  // the order in the request: with a name and a price sorting, the price only orders items of the
  // same name. Only 'desc' sorts downwards; other values sort upwards.
  const orders = Object.entries(columns).flatMap(([input, column]) => {
    const direction = optionalText(input);
    if (direction === null) return [];
    // Items without a price or a rating come last, whichever way the others go.
    return `${column} ${direction === 'desc' ? 'desc' : 'asc'} nulls last`;
  });
  // Without a sorting the joined text is empty and becomes undefined, which lets the callers fall
  // back with ??.
  return orders.join(', ') || undefined;
}

/** Items that are rented by the hour, too, are offered on the days of their schedule alone. */
function onWeekdaysOf(fromDate: string, toDate: string): Condition {
  // Each weekday counts once, however long the period is: Friday to Monday gives four, and ten
  // days give all seven.
  const weekdays = [...new Set(daysFrom(fromDate, toDate).map(weekDayOf))];
  const marks = weekdays.map(() => '?').join(', ');
  // The item needs hours on all of these weekdays. For Friday to Monday the subquery has to count
  // four different days; an item with hours on Friday and Saturday gives two and drops out. The
  // number comes first in the values because its question mark stands before the list.
  return {
    sql: `products.pricePerHour is null or products.weekHours = '[]' or ? = (
      select count(distinct value ->> 'dayNumber') from json_each(products.weekHours)
      where value ->> 'dayNumber' in (${marks}) and json_array_length(value, '$.hours') > 0)`,
    values: [weekdays.length, ...weekdays],
  };
}

/** A filter that is off is sent as false, and asks for nothing. */
function filters(request: ApiRequest): Condition[] {
  const { member, store, optionalFlag, optionalNumber, optionalText, texts } = request;
  const conditions: Condition[] = [];
  if (optionalFlag('hasSecurityDeposit')) conditions.push({ sql: 'products.securityDeposit > 0' });
  if (optionalFlag('freeDelivery')) conditions.push({ sql: 'products.freeDelivery = 1' });

  // The limits are compared with the price after the markup for this member, not with the bare
  // column.
  const price = markedUpPerDay(markupFor(member));
  const lowest = optionalNumber('dailyRentalPriceFrom');
  const highest = optionalNumber('dailyRentalPriceTo');
  if (lowest !== null) conditions.push({ sql: `${price} >= ?`, values: [lowest] });
  if (highest !== null) conditions.push({ sql: `${price} <= ?`, values: [highest] });

  const quantity = optionalNumber('minOrderQuantity');
  if (quantity !== null) conditions.push({ sql: 'products.quantity >= ?', values: [quantity] });

  const conditionIds = texts('itemConditionIds');
  if (conditionIds.length > 0) {
    conditions.push({
      sql: `products.conditionId in (${conditionIds.map(() => '?').join(', ')})`,
      values: conditionIds,
    });
  }

  const fromDate = filterDay(optionalText('rentalDateRangeFrom'));
  // A start without an end means a single day. An end without a start sets no date filter.
  const toDate = filterDay(optionalText('rentalDateRangeTo')) ?? fromDate;
  if (fromDate && toDate) {
    const days = countDays(fromDate, toDate);
    conditions.push({ sql: '? between products.minimumDays and products.maximumDays', values: [days] });
    // Checked before the bookings are looked up and the period is spread into single days, so that
    // work stays bounded. The dates are compared as text, which works because the year comes
    // first, then month and day.
    if (toDate > addDays(fromDate, plannedDays))
      refuse('Please choose fewer days.', 'الرجاء اختيار أيام أقل.');
    // Whole days are asked for, and one piece unless the client wants more.
    const taken = bookedOut(store, {
      fromDate,
      toDate,
      fromHour: null,
      toHour: null,
      quantity: quantity ?? 1,
    });
    // A frozen period is in the way when it starts by the last day and ends no earlier than the
    // first, which is why toDate comes first in the values. Frozen from the 10th to the 12th, an
    // item is out for the 12th to the 14th. If nothing is booked out, the list is empty, which
    // SQLite accepts and which excludes nothing.
    conditions.push(
      {
        sql: `not exists (select 1 from json_each(products.frozenPeriods)
        where substr(value ->> 'fromDate', 1, 10) <= ? and substr(value ->> 'toDate', 1, 10) >= ?)`,
        values: [toDate, fromDate],
      },
      { sql: `products.id not in (${taken.map(() => '?').join(', ')})`, values: taken },
      onWeekdaysOf(fromDate, toDate),
    );
  }

  const latitude = optionalNumber('userLatitude');
  const longitude = optionalNumber('userLongitude');
  const distance = optionalNumber('distanceTo');
  // The filter needs all three numbers; with one missing, the distance is ignored.
  if (latitude !== null && longitude !== null && distance !== null)
    conditions.push(within(distance, latitude, longitude));
  return conditions;
}

/**
 * Kilometres on a flat map, which is exact enough within a country, to what anybody may know of an item's place: with the
 * house itself in its reach, a filter that is moved step by step would find it.
 */
function within(distance: number, latitude: number, longitude: number): Condition {
  const kilometresPerDegree = 111.2;
  // A degree of longitude shrinks towards the poles: at 60 degrees of latitude the factor is 0.5,
  // so it spans 55.6 kilometres in place of 111.2.
  const narrowing = Math.cos((latitude * Math.PI) / 180);
  // Rounds to the nearest multiple of areaDegrees, so items of the same area are equally far away.
  const areaOf = (column: string) =>
    `round(cast(products.${column} as real) / ${areaDegrees}) * ${areaDegrees}`;
  const north = `(${areaOf('latitude')} - ?)`;
  const east = `((${areaOf('longitude')} - ?) * ?)`;
  // Both sides stay squared, which saves a root in SQL: 55.6 kilometres are 0.5 degrees, and the
  // limit is 0.25. Each difference is written twice to square it, so its values are repeated in
  // the same order.
  return {
    sql: `${north} * ${north} + ${east} * ${east} <= ?`,
    values: [
      latitude,
      latitude,
      longitude,
      narrowing,
      longitude,
      narrowing,
      (distance / kilometresPerDegree) ** 2,
    ],
  };
}

/** "03-05-2025" is the fifth of March. */
function filterDay(sent: string | null): string | null {
  if (sent === null) return null;
  // Moves the year to the front, giving "2025-03-05" for the example. Text in another form goes to
  // readPlainDate as it was sent.
  const date = readPlainDate(sent.replace(/^(\d\d-\d\d)-(\d{4})$/, '$2-$1'));
  return date ? writePlainDate(date) : refuse('The dates can’t be read.', 'تعذرت قراءة التواريخ.');
}

function membersCalled(request: ApiRequest, keyword: string): Part<MemberSearchHit>[] {
  const { store, picture } = request;
  // A keyword that leaves no words to search for finds nobody, while an empty one goes on to the
  // members without narrowing them by a word.
  const words = keywordsIn(keyword);
  if (words.length === 0 && keyword !== '') return [];
  // The id settles ties between lenders, so the order stays the same from one page to the next.
  return store
    .select(members, `where isDeleted = 0 and isActive = 1 order by ${busiestLenders}, id`)
    .filter(({ firstName, lastName, arabicFirstName, arabicLastName, corporateName }) => {
      // First and last name are joined before the search, so a full name can match in either
      // language; a company's name is searched as well.
      const names = [[firstName, lastName], [arabicFirstName, arabicLastName], [corporateName]];
      return holdsWords(names.map((each) => searchableName(each.join(' '))).join(''), words);
    })
    .map((member) => ({
      memberId: member.id,
      name: nameOf(request, member),
      image: picture(member.profileImage),
      isVerified: member.emailVerified,
      isQuickReplies: answersQuickly(store, member.id),
      rating: ratingOf(store, member.id),
    }));
}
