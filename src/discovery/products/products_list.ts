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

/** "failed" is what a failure leaves behind once the member has put its message away without trying again. */
type Condition = 'loading' | 'refreshing' | 'loading more' | 'failing' | 'failed' | 'still';

interface ProductsList {
  items: readonly ProductListItem[];
  condition: Condition;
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
  const isFailureDismissed = useFailureSheet(state, loadMore);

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

  function condition(): Condition {
    if (!query) return 'still';
    if (isRefreshing) return 'refreshing';
    return isFailureDismissed ? 'failed' : conditions[state.type];
  }

  return {
    items: page?.products ?? [],
    condition: condition(),
    loadMore: state.type === 'ProductFailed' || (page && mayHaveMore(page, state)) ? loadMore : undefined,
    refresh,
    search: (keyword) => setQuery((before) => before && { ...before, keyword }),
    sort,
    sortCount,
  };
}

const conditions: Record<ProductState['type'], Condition> = {
  ProductInitial: 'loading',
  ProductLoading: 'loading',
  ProductDetailsLoaded: 'still',
  ProductsPageUpdating: 'loading more',
  ProductsPageLoaded: 'still',
  ProductsPageEmpty: 'still',
  ProductFailed: 'failing',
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

/** Says that something has failed as soon as the member is on the page. True once they have put the message away. */
function useFailureSheet(state: ProductState, retry: () => void): boolean {
  const { isTop } = usePage();
  const [reported, setReported] = useState<ProductState>();
  const [dismissed, setDismissed] = useState<ProductState>();
  useEffect(() => {
    if (state.type !== 'ProductFailed' || !isTop || state === reported) return;
    setReported(state);
    void showErrorSheet({ message: state.message }).then((retries) =>
      retries ? retry() : setDismissed(state),
    );
  }, [state, isTop, reported, retry]);
  return state === dismissed;
}
