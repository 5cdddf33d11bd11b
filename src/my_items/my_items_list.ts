import { useState } from 'react';

import { callBackend } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { MyProductItem } from '#backend/models/drafts.ts';
import type { MyProductsFilter } from '#backend/models/requests.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { type LoadingPages, useLoadingPages } from '#core/loading.ts';

interface MyItemsList extends LoadingPages<MyProductItem> {
  /** False until there was something that can be searched. */
  readonly canBeSearched: boolean;
  /** Shows what the back end finds by this. */
  readonly find: (filter: MyProductsFilter) => void;
  readonly showAll: () => void;
  /** A deleted item is gone at once, and what is left is shown whole. */
  readonly forget: (item: MyProductItem) => void;
}

const everything: MyProductsFilter = {};

/** The lender's own items. They come all at once. */
export function useMyItems(): MyItemsList {
  const [filter, setFilter] = useState(everything);
  const [deletedIds, setDeletedIds] = useState<readonly (string | null)[]>([]);
  const list = useLoadingPages(
    async () => {
      const answer = await callBackend('getMyProducts', { body: filter });
      if (answer.kind !== 'done') return answer;
      const items = answer.data?.products ?? [];
      return { kind: 'done', data: { items, total: items.length } };
    },
    JSON.stringify(filter),
    ({ productId }) => productId,
  );
  useChangesInSight(endpoints.getMyProducts.shows, list.renew);

  const items = list.items.filter(({ productId }) => !deletedIds.includes(productId));
  const [canBeSearched, setCanBeSearched] = useState(false);
  if (!canBeSearched && items.length > 0) setCanBeSearched(true);

  return {
    ...list,
    items,
    canBeSearched,
    find: setFilter,
    showAll: () => setFilter(everything),
    forget({ productId }) {
      setDeletedIds([...deletedIds, productId]);
      setFilter(everything);
    },
  };
}
