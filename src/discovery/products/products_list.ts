import { useState } from 'react';

import { fetchData } from '#backend/client.ts';
import type { FilterGraph, ProductListItem } from '#backend/models/lists.ts';
import type { ProductsFilter } from '#backend/models/requests.ts';
import { useLoadingPages, type LoadingPages } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { learnFavourites } from '#items/wish_lists/favourites.ts';

import {
  buildBrowseFilterBody,
  type BrowseChoices,
  type ItemFilters,
} from '../sort_and_filter/browse_choices.ts';
import { useSortSheet } from '../sort_and_filter/choose_sort.ts';
import { showFilterSheet } from '../sort_and_filter/FilterSheet.tsx';

type ListArguments = PageArguments<'ProductsScreen'>;

/** What a list shows. It is the same for all its pages, whatever the member chooses meanwhile. */
interface ListQuery {
  readonly source: { lenderId: string } | { offerId: string } | { categoriesIds: string[] };
  /** Empty for the whole list. */
  readonly keyword: string;
  readonly choices: BrowseChoices;
}

const noChoices: BrowseChoices = { sort: null, filters: {} };

/** Once the member has been to the filter, the back end hears of each switch of a list, also when it is off. */
const switchedOff: ItemFilters = {
  hasSecurityDeposit: false,
  freeDelivery: false,
  minOrderQuantity: 1,
  distance: 1,
};

interface ProductsList extends LoadingPages<ProductListItem> {
  /** An empty keyword brings the whole list back. */
  search: (keyword: string) => void;
  sort: () => Promise<void>;
  filter: () => Promise<void>;
  /** Not all of the list is wanted: there is a keyword, or a filter. */
  isNarrowed: boolean;
  /** What is chosen counts for the whole list: a search ends with it. */
  choiceCount: number;
}

/** The list of a products page, and what the member does with it. */
export function useProductsList(list: ListArguments): ProductsList {
  const [query, setQuery] = useState(() => openingQuery(list));
  const [choiceCount, setChoiceCount] = useState(0);
  const { priceChart, ...pages } = useProductPages(query, choiceCount);
  const { choices } = query ?? { choices: noChoices };
  const chooseSort = useSortSheet();

  async function refresh(): Promise<void> {
    if (!query || query.choices === noChoices) return pages.reload();
    setQuery({ ...query, choices: noChoices });
  }

  function show(chosen: BrowseChoices | undefined): void {
    if (!chosen || !query) return;
    setQuery({ source: chosenSource(list), keyword: '', choices: chosen });
    setChoiceCount((count) => count + 1);
  }

  async function filter(): Promise<void> {
    const filters = { ...switchedOff, ...choices.filters };
    show(await showFilterSheet({ ...choices, filters }, priceChart));
  }

  return {
    ...pages,
    reload: refresh,
    search: (keyword) => setQuery((before) => before && { ...before, keyword }),
    sort: async () => show(await chooseSort(choices)),
    filter,
    isNarrowed: query !== null && (query.keyword !== '' || Object.keys(choices.filters).length > 0),
    choiceCount,
  };
}

interface ProductPages extends LoadingPages<ProductListItem> {
  /** How the prices of the whole list are spread; none until the first page has come. */
  priceChart: FilterGraph | null;
}

function useProductPages(query: ListQuery | null, listNumber: number): ProductPages {
  // By their queries, since an answer can come after the list has changed.
  const [priceCharts] = useState(() => new WeakMap<ListQuery, FilterGraph | null>());
  const pages = useLoadingPages(
    async (pageNumber) => {
      if (!query) throw new Error('Nothing is asked for without a query.');
      const answer = await fetchData('getProducts', { body: productsBody(query, pageNumber) });
      if (answer.kind !== 'done') return answer;
      const { products, totalProductsRecords, productsFilterGraph } = answer.data;
      priceCharts.set(query, productsFilterGraph);
      learnFavourites(products ?? []);
      // The back end counts one more than there are.
      const total = Math.max((totalProductsRecords ?? 0) - 1, 0);
      return { kind: 'done', data: { items: products ?? [], total } };
    },
    query && JSON.stringify([query, listNumber]),
  );
  return { ...pages, priceChart: (query && priceCharts.get(query)) ?? null };
}

export function productsBody({ source, keyword, choices }: ListQuery, pageNumber: number): ProductsFilter {
  return { ...source, ...(keyword && { keyword }), pageNumber, ...buildBrowseFilterBody(choices) };
}

function categoryIdsOf({ selectedCategoryIds, selectedCategoryId }: ListArguments): string[] {
  return selectedCategoryIds ?? (selectedCategoryId ? [selectedCategoryId] : []);
}

/** None when the page was opened without saying for what. */
function openingQuery(list: ListArguments): ListQuery | null {
  if (!list.lenderId && categoryIdsOf(list).length === 0) return null;
  // The back end finds the offer by itself.
  const source = list.isOffer && !list.lenderId ? { offerId: '' } : chosenSource(list);
  return { source, keyword: '', choices: noChoices };
}

/** Once the member has chosen something, an offer is asked for like a category. */
function chosenSource(list: ListArguments): ListQuery['source'] {
  return list.lenderId ? { lenderId: list.lenderId } : { categoriesIds: categoryIdsOf(list) };
}
