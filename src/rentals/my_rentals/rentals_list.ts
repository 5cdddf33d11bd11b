import { useRef, useState } from 'react';

import { callBackend } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { OrderStatusItem } from '#backend/models/configuration.ts';
import { type Part, present } from '#backend/models/record.ts';
import type { RentalListItem, RentalsPage, RentalsQuery } from '#backend/models/rentals.ts';
import { useChanges } from '#backend/use_changes.ts';
import type { PageOfItems } from '#core/list_pages.ts';
import { type LoadingPages, type Outcome, useLoadingPages } from '#core/loading.ts';
import { currentRentals } from '#orders/current_rentals.ts';
import { isFinalOrderStatus } from '#orders/order_statuses.ts';

export interface RentalsSide {
  readonly isRenting: boolean;
  readonly isPast: boolean;
}

export interface RentalsOfSide extends LoadingPages<RentalListItem> {
  /** The chosen chip; none for all statuses. */
  readonly status: OrderStatusItem | null;
  readonly chooseStatus: (status: OrderStatusItem | null) => void;
  /** The member has rentals that are over, on this side. */
  readonly hasPastRentals: boolean;
}

/** One side's rentals, current or past ones, page by page. */
export function useRentals({ isRenting, isPast }: RentalsSide): RentalsOfSide {
  const [status, chooseStatus] = useState<OrderStatusItem | null>(null);
  const [hasPastRentals, setHasPastRentals] = useState(false);
  const list = useRentalPages(
    rentalsQuery({ isRenting, isPast }, status),
    ({ hasRentingPastRentals, hasLendingPastRentals }) =>
      setHasPastRentals((isRenting ? hasRentingPastRentals : hasLendingPastRentals) ?? false),
    isRenting && !isPast && !status ? currentRentals : undefined,
  );
  return { ...list, status, chooseStatus, hasPastRentals };
}

export function rentalsQuery({ isRenting, isPast }: RentalsSide, status: OrderStatusItem | null) {
  return {
    rentingFlag: isRenting,
    orderStatus: status?.id ?? null,
    pastRentalsFlag: status ? isFinalOrderStatus(status) : isPast,
  };
}

interface ItemRequests extends LoadingPages<RentalListItem> {
  /** How many there are. Some may have been taken back since the list was shown that led here. */
  readonly count: number;
}

/** The requests of one status that a lender has got for one item. */
export function useItemRequests(
  item: Pick<RentalsQuery, 'productId' | 'orderStatus'>,
  toldCount: number,
): ItemRequests {
  const [count, setCount] = useState(toldCount);
  const query = { ...item, rentingFlag: false, pastRentalsFlag: false };
  const list = useRentalPages(query, ({ totalRecords }) => setCount(totalRecords ?? 0));
  return { ...list, count };
}

/** Rows, reply and query belong to the page that asks. They are asked for again when an order has changed. */
function useRentalPages(
  query: Part<RentalsQuery>,
  onAnswer: (page: RentalsPage) => void = () => {},
  firstPage?: typeof currentRentals,
): LoadingPages<RentalListItem> {
  // Whoever asks again later, such as by pulling the list down, wants to know what is true then.
  const prefetched = useRef(firstPage);
  const list = useLoadingPages(
    async (pageNumber): Promise<Outcome<PageOfItems<RentalListItem>>> => {
      const known = prefetched.current?.take();
      prefetched.current = undefined;
      const answer = await (known ?? callBackend('getRentals', { body: { ...query, pageNumber } }));
      if (answer.kind !== 'done') return answer;
      if (answer.data) onAnswer(answer.data);
      const items = present(answer.data?.rentals);
      return { kind: 'done', data: { items, total: answer.data?.totalRecords ?? 0 } };
    },
    JSON.stringify(query),
    ({ id }) => id,
  );
  useChanges(endpoints.getRentals.shows, list.renew);
  return list;
}
