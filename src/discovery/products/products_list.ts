import { useCallback, useEffect, useState } from 'react';

import type { ProductListItem, ProductsPage } from '#backend/models/lists.ts';
import { useControllerState } from '#core/controller.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { showErrorSheet } from '#ui_kit/feedback.tsx';

import { clearChoices } from './browse_choices.ts';
import {
  createProductController,
  type ListQuery,
  type ProductController,
  type ProductState,
} from './product_controller.ts';
import { showSortSheet } from './SortSheet.tsx';

type ListArguments = PageArguments<'ProductsScreen'>;

interface ProductsList {
  items: readonly ProductListItem[];
  condition: 'loading' | 'refreshing' | 'loading more' | 'failed' | 'still';
  /** Loads the next page, or the one that failed. None when there is no further page. */
  loadMore: (() => void) | undefined;
  refresh: () => Promise<void>;
  /** An empty keyword brings the whole list back. */
  search: (keyword: string) => void;
  sort: () => Promise<void>;
  /** Each sort shows the whole list: a search ends with it. */
  sortCount: number;
}

/** The list of a products page, and what the member does with it. */
export function useProductsList(list: ListArguments): ProductsList {
  const [controller] = useState(createController);
  const [query, setQuery] = useState(() => openingQuery(list));
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [sortCount, setSortCount] = useState(0);
  const state = useControllerState(controller);
  const page = useObservable(controller.productsPageHolder);
  const loadMore = useCallback(() => void controller.add({ type: 'ProductsPageRequested' }), [controller]);
  useFailureSheet(state, loadMore);

  useEffect(() => {
    if (!query) return;
    void controller.add({ type: 'ProductsPageRequested', query }).then((answer) => {
      // What still stands on the page answers an earlier question.
      if (answer.type === 'ProductFailed') controller.productsPageHolder.publish(null);
    });
  }, [controller, query]);

  async function refresh(): Promise<void> {
    if (!query) return;
    setIsRefreshing(true);
    clearChoices(controller.choices);
    await controller.add({ type: 'ProductsPageRequested', query });
    setIsRefreshing(false);
  }

  async function sort(): Promise<void> {
    if (!(await showSortSheet(controller.choices)) || !query) return;
    setQuery({ source: sortedSource(list), keyword: '' });
    setSortCount((count) => count + 1);
  }

  return {
    items: page?.products ?? [],
    condition: isRefreshing ? 'refreshing' : query ? conditions[state.type] : 'still',
    loadMore: state.type === 'ProductFailed' || (page && mayHaveMore(page, state)) ? loadMore : undefined,
    refresh,
    search: (keyword) => setQuery((before) => before && { ...before, keyword }),
    sort,
    sortCount,
  };
}

const conditions: Record<ProductState['type'], ProductsList['condition']> = {
  ProductInitial: 'loading',
  ProductLoading: 'loading',
  ProductDetailsLoaded: 'still',
  ProductsPageUpdating: 'loading more',
  ProductsPageLoaded: 'still',
  ProductsPageEmpty: 'still',
  ProductFailed: 'failed',
};

function createController(): ProductController {
  const controller = createProductController();
  // None chosen, which is not the same as never asked: the sort sheet proposes a sort only then.
  clearChoices(controller.choices);
  return controller;
}

function categoryIdsOf({ selectedCategoryIds, selectedCategoryId }: ListArguments): string[] {
  return selectedCategoryIds ?? (selectedCategoryId ? [selectedCategoryId] : []);
}

/** None when the page was opened without saying for what. */
function openingQuery(list: ListArguments): ListQuery | null {
  if (!list.lenderId && categoryIdsOf(list).length === 0) return null;
  // The back end finds the offer by itself.
  const source = list.isOffer && !list.lenderId ? { offerId: '' } : sortedSource(list);
  return { source, keyword: '' };
}

/** A sorted offer is asked for like a category. */
function sortedSource(list: ListArguments): ListQuery['source'] {
  return list.lenderId ? { lenderId: list.lenderId } : { categoriesIds: categoryIdsOf(list) };
}

/** The back end counts one more than there are. A page that brings nothing is the last one, whatever it counts. */
export function mayHaveMore({ products, totalProductsRecords }: ProductsPage, state: ProductState): boolean {
  if (state.type !== 'ProductsPageLoaded' || state.itemsAdded === 0) return false;
  return products?.length !== Math.max((totalProductsRecords ?? 0) - 1, 0);
}

/** Says once that something has failed, as soon as the member is on the page. */
function useFailureSheet(state: ProductState, retry: () => void): void {
  const { isTop } = usePage();
  const [reported, setReported] = useState<ProductState>();
  useEffect(() => {
    if (state.type !== 'ProductFailed' || !isTop || state === reported) return;
    setReported(state);
    void showErrorSheet({ message: state.message }).then((retries) => {
      if (retries) retry();
    });
  }, [state, isTop, reported, retry]);
}
