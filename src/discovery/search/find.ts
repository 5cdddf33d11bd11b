import { useRef } from 'react';

import { callBackend, type BackendAnswer } from '#backend/client.ts';
import type { SearchQuery } from '#backend/models/requests.ts';
import { useChanges } from '#backend/use_changes.ts';
import type { PageOfItems } from '#core/list_pages.ts';
import { type LoadingPages, type Outcome, useLoadingPages } from '#core/loading.ts';

/** Asks for items, members or both by a word. */
export function find(query: SearchQuery): Promise<BackendAnswer<'searchProducts'>> {
  return callBackend('searchProducts', { body: query });
}

/** One page of what was found. The back end tells the end of a search by a page without anything. */
export function pageOf<Item>(
  items: readonly Item[] | null | undefined,
  total: number | null = null,
): Outcome<PageOfItems<Item>> {
  return { kind: 'done', data: { items: items ?? [], total, isRoughTotal: true } };
}

/** All that was found, page by page. The search has brought the first page along; whatever is asked for later is new. */
export function useFoundPages<Item>(
  firstPage: readonly Item[],
  ask: (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>,
  keyOf: (item: Item) => unknown,
  subject?: string,
): LoadingPages<Item> {
  const given = useRef(firstPage);
  const list = useLoadingPages(
    async (pageNumber) => {
      const items = given.current;
      given.current = [];
      return items.length > 0 ? pageOf(items) : ask(pageNumber);
    },
    subject,
    keyOf,
  );
  useChanges(['items', 'ratings'], list.renew);
  return list;
}
