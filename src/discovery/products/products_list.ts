import { useState } from 'react';

import { fetchData } from '#backend/client.ts';
import type { FilterGraph, ProductListItem } from '#backend/models/lists.ts';
import type { ProductsFilter } from '#backend/models/requests.ts';
import { useChanges } from '#backend/use_changes.ts';
import type { PageOfItems } from '#core/list_pages.ts';
import { type LoadingFailure, type LoadingPages, type Outcome, useLoadingPages } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { ObservableValue } from '#core/observable.ts';
import { idOfItem } from '#items/ProductTile.tsx';

import {
  areWithoutEffect,
  buildBrowseFilterBody,
  noChoices,
  type BrowseChoices,
} from '../sort_and_filter/browse_choices.ts';
import { chooseSort } from '../sort_and_filter/choose_sort.ts';
import { showFilterSheet } from '../sort_and_filter/FilterSheet.tsx';

type ListArguments = PageArguments<'ProductsScreen'>;

/** What a list shows. It is the same for all its pages, whatever the member chooses meanwhile. */
interface ListQuery {
  readonly source: { lenderId: string } | { offerId: string } | { categoriesIds: string[] };
  /** Empty for the whole list. */
  readonly keyword: string;
  readonly choices: BrowseChoices;
}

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

/** A query is asked anew for each of them, also when it is the same as before. */
interface ShownList extends ListQuery {
  readonly number: number;
  /** Its own, since an answer can come after the list has changed. */
  readonly priceChart: ObservableValue<FilterGraph>;
}

/** The list of a products page, and what the member does with it. */
export function useProductsList(list: ListArguments): ProductsList {
  const [shown, setShown] = useState(() => openingList(list));
  const [choiceCount, setChoiceCount] = useState(0);
  const pages = useLoadingPages(
    (pageNumber) => askForPage(shown, pageNumber),
    shown && String(shown.number),
    idOfItem,
  );
  useChanges(['items', 'ratings'], pages.renew);
  const { keyword, choices, priceChart } = shown ?? emptyList;

  function change(parts: Partial<ListQuery>): void {
    setShown((before) => {
      if (!before) return null;
      const list = { ...before, ...parts, number: before.number + 1 };
      return hasPriceLimit(list) ? list : { ...list, priceChart: new ObservableValue() };
    });
  }

  /** What was chosen goes with the old list. */
  async function refresh(): Promise<LoadingFailure | undefined> {
    if (areWithoutEffect(choices)) return pages.reload();
    change({ choices: noChoices });
    return undefined;
  }

  function show(chosen: BrowseChoices | undefined): void {
    if (!chosen) return;
    change({ keyword: '', choices: chosen });
    setChoiceCount((count) => count + 1);
  }

  return {
    ...pages,
    reload: refresh,
    search: (typed) => change({ keyword: typed }),
    sort: async () => show(await chooseSort(choices)),
    filter: async () => show(await showFilterSheet(choices, priceChart)),
    isNarrowed: keyword !== '' || !areWithoutEffect({ ...choices, sort: null }),
    choiceCount,
  };
}

async function askForPage(
  list: ShownList | null,
  pageNumber: number,
): Promise<Outcome<PageOfItems<ProductListItem>>> {
  if (!list) throw new Error('Nothing is asked for without a query.');
  const answer = await fetchData('getProducts', { body: productsBody(list, pageNumber) });
  if (answer.kind !== 'done') return answer;
  const { products, productsFilterGraph, totalProductsRecords: total } = answer.data;
  // Behind the last page there may be nothing at all.
  if (productsFilterGraph && !hasPriceLimit(list)) list.priceChart.publish(productsFilterGraph);
  return { kind: 'done', data: { items: products ?? [], total, isRoughTotal: true } };
}

/** The chart of such a list may end at the limit, which could never be raised again: the chart from before stays. */
const hasPriceLimit = ({ choices }: ListQuery): boolean => choices.filters.highestDailyPrice !== undefined;

export function productsBody({ source, keyword, choices }: ListQuery, pageNumber: number): ProductsFilter {
  return { ...source, ...(keyword && { keyword }), pageNumber, ...buildBrowseFilterBody(choices) };
}

const emptyList = { keyword: '', choices: noChoices, priceChart: new ObservableValue<FilterGraph>() };

/** None when the page was opened without saying for what. */
function openingList(list: ListArguments): ShownList | null {
  const source = sourceOf(list);
  return source && { ...emptyList, source, number: 0, priceChart: new ObservableValue() };
}

function sourceOf({ lenderId, isOffer, ...list }: ListArguments): ListQuery['source'] | null {
  if (lenderId) return { lenderId };
  const categoriesIds =
    list.selectedCategoryIds ?? (list.selectedCategoryId ? [list.selectedCategoryId] : []);
  const [first] = categoriesIds;
  if (first === undefined) return null;
  return isOffer ? { offerId: first } : { categoriesIds };
}
