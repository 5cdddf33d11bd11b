/*
 * Lists a member's orders page by page, as renter or as lender, and tells whether they have past
 * ones on either side. ordersOf does the reading from the store; narrowing to one order or item,
 * grouping and cutting out the page follow in memory, so totalRecords counts the rows of all pages
 * after grouping. Grouping relies on the sorting of ordersOf to put the newest first.
 */
import type { Part } from '#backend/models/record.ts';
import type { RentalsPage } from '#backend/models/rentals.ts';

import type { MemberRequest } from '../api_request.ts';
import { statusId } from '../market/configuration/statuses.ts';
import type { Store } from '../store.ts';
import { orders, type Order } from '../tables.ts';
import { rentalRow } from './records.ts';
import { currentStatuses, type OrderStatus, pastStatuses, type Side } from './status.ts';

const pageSize = 10;

/** One page of what a member rents or lends. */
export function listRentals(request: MemberRequest): Part<RentalsPage> {
  const { store, member, optionalFlag, optionalNumber, optionalText } = request;
  const side = optionalFlag('rentingFlag') ? 'renter' : 'lender';
  const [orderId, productId] = [optionalText('orderId'), optionalText('productId')];
  const wanted = ordersOf(store, member.id, side, statusesAskedFor(request)).filter(
    (each) => (!orderId || each.id === orderId) && (!productId || each.productId === productId),
  );
  // A lender who asks for one order or item gets a row for each request, so that those hidden in a
  // group can be reached.
  const isGrouped = side === 'lender' && !orderId && !productId;
  const rows = isGrouped ? groupRequests(wanted) : wanted.map((order) => ({ order, requests: 1 }));
  // Pages count from 0: page 2 has the rows 20 to 29. A fraction is cut off, and a negative number
  // gives the first page.
  const pageNumber = Math.max(0, Math.trunc(optionalNumber('pageNumber') ?? 0));
  const hasRentingPastRentals = ordersOf(store, member.id, 'renter', pastStatuses).length > 0;
  const hasLendingPastRentals = ordersOf(store, member.id, 'lender', pastStatuses).length > 0;
  return {
    rentals: rows
      .slice(pageNumber * pageSize, (pageNumber + 1) * pageSize)
      .map(({ order, requests }) => rentalRow(request, order, requests)),
    pageNumber,
    pageSize,
    totalRecords: rows.length,
    hasPastRentals: hasRentingPastRentals || hasLendingPastRentals,
    hasRentingPastRentals,
    hasLendingPastRentals,
  };
}

export const hasRentedBefore = (store: Store, memberId: string): boolean =>
  ordersOf(store, memberId, 'renter', ['completed']).length > 0;

/** A single status counts before the choice between current and past ones. */
function statusesAskedFor({ optionalFlag, optionalText }: MemberRequest): readonly OrderStatus[] {
  const id = optionalText('orderStatus');
  if (id) return [...currentStatuses, ...pastStatuses].filter((each) => statusId(each) === id);
  return optionalFlag('pastRentalsFlag') ? pastStatuses : currentStatuses;
}

function ordersOf(store: Store, memberId: string, side: Side, statuses: readonly OrderStatus[]): Order[] {
  // One mark for each status, so three give "?, ?, ?".
  const marks = statuses.map(() => '?').join(', ');
  const whose = side === 'renter' ? 'renterId' : 'lenderId';
  // The id settles ties between equal dates, so that rows don't wander between pages.
  return store.select(
    orders,
    `where ${whose} = ? and status in (${marks}) order by changedDate desc, id`,
    memberId,
    ...statuses,
  );
}

/** The lender sees all requests that wait for an answer about one item in one row. */
function groupRequests(found: readonly Order[]): { order: Order; requests: number }[] {
  // A map keeps the order in which its keys came, so a group stands where its newest request
  // stood. Three waiting requests for one item become one row with requests 3.
  const groups = Map.groupBy(found, (each) =>
    each.status === 'pendingapproval' ? `requests for ${each.productId}` : each.id,
  );
  return [...groups.values()].flatMap(([newest, ...others]) =>
    newest ? { order: newest, requests: others.length + 1 } : [],
  );
}
