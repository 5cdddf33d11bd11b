/*
 * Lists a lender's items with their figures, page by page, and lets the lender search or sort
 * them. What is asked for lives in one `question` state: a keyword, a sort or null for the plain
 * list. Typing, clearing and sorting change that question, useItemPerformances loads pages for it,
 * and bodyOf turns it into a request. A keyword and a sort exclude each other, so setting one
 * drops the other.
 */
import ArrowDownUp from 'lucide-react/icons/arrow-down-up';
import { useState, type ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { ItemPerformance } from '#backend/models/insights.ts';
import type { ProductsInsightsBody } from '#backend/models/requests.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { useLoadingPages, type LoadingPages } from '#core/loading.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { shortestKeyword, useSearchWhileTyping } from '#ui_kit/fields/debouncer.ts';
import { SearchBox } from '#ui_kit/fields/SearchBox.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { EndlessList } from '#ui_kit/lists/EndlessList.tsx';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';
import { alphabeticalSort, showSortSheet, type Sort, type SortOption } from '#ui_kit/sheets/SortSheet.tsx';

import styles from './ItemAnalyticsPage.module.css';
import { ItemPerformanceCard } from './ItemPerformanceCard.tsx';

/**
 * Taken from the request body: any field other than the page number and the keyword counts as a
 * sort. A new field that isn't a sort must be excluded here too, or the types will accept it as
 * one.
 */
type SortName = Exclude<keyof ProductsInsightsBody, 'pageNumber' | 'keyword'>;

/**
 * Headings are functions, so `pair` runs when a heading is drawn and not when the module loads.
 * The tests pick a direction by its position in the sheet, so a new order here needs new positions
 * there.
 */
const sortOptions: readonly SortOption<SortName>[] = [
  { name: 'timesRentedSort', heading: () => pair('By Times Rented', 'حسب المرات المستأجرة') },
  { name: 'totalRevenueSort', heading: () => pair('By Total Revenue', 'حسب إجمالي الإيرادات') },
  { name: 'daysRentedSort', heading: () => pair('By Days Rented', 'حسب الأيام المؤجرة') },
  { name: 'numberOfViewsSort', heading: () => pair('By Number of Views', 'حسب عدد المشاهدات') },
  alphabeticalSort,
];

/** What is asked for; all pages of the list belong to it. */
type Question = { keyword: string } | { sort: Sort<SortName> } | null;

/** How each of the lender's items does. */
export function ItemAnalyticsPage(): ReactNode {
  // The text in the box and the question are kept apart: the box follows each keystroke, while the
  // question changes when a search is due, and with it the list.
  const [typed, setTyped] = useState('');
  const [question, setQuestion] = useState<Question>(null);
  const whileTyping = useSearchWhileTyping((keyword) => setQuestion({ keyword }));
  const list = useItemPerformances(question);
  useChangesInSight(endpoints.getProductsInsights.shows, list.renew);

  // Going from "drone" to "dr" falls below the shortest keyword, so the keyword question is
  // dropped. A question that sorts is left alone, so a letter or two typed over a sorted list
  // doesn't undo the order.
  function type(next: string): void {
    setTyped(next);
    whileTyping.type(next);
    // Too little to search for: the whole list comes back by itself.
    if (next.length < shortestKeyword && question && 'keyword' in question) setQuestion(null);
  }

  // The waiting search is cancelled first. Otherwise it could still fire after the box is emptied
  // and put the old keyword back as the question.
  function clear(): void {
    whileTyping.cancel();
    setTyped('');
    setQuestion(null);
  }

  // The sheet opens with the present sort, or with null while searching. Leaving it without a
  // result changes nothing, not even a typed keyword. A result without a sort ends in the plain
  // list, since `clear` has set the question to null; with one, the later setQuestion wins over
  // that null.
  async function sort(): Promise<void> {
    const chosen = await showSortSheet(sortOptions, question && 'sort' in question ? question.sort : null);
    if (!chosen) return;
    clear();
    if (chosen.sort) setQuestion({ sort: chosen.sort });
  }

  // Enter in an empty box does nothing, as searching for an empty keyword would replace a chosen
  // sort. The Clear button is likewise there just while the box holds text.
  return (
    <PageAppBar title={pair('Item Analytics', 'تقارير الغرض')}>
      <div className={styles.search}>
        <SearchBox
          hint={pair('Search...', 'البحث...')}
          value={typed}
          onChange={type}
          onSubmit={() => typed && whileTyping.searchNow(typed)}
          end={typed && <TextButton label={pair('Clear', 'مسح')} onPressed={clear} />}
        />
        <IconButton label={pair('Sort', 'الترتيب')} className={styles.sort} onPressed={() => void sort()}>
          <ArrowDownUp size="20rem" strokeWidth={2.2} aria-hidden />
        </IconButton>
      </div>
      <PullToRefresh onRefresh={list.reload} />
      <EndlessList
        list={list}
        keyOf={({ productId }) => productId ?? ''}
        emptyMessage={pair('No results found', 'لا يوجد نتائج')}
      >
        {(item) => (
          <div className={styles.item}>
            <ItemPerformanceCard item={item} />
          </div>
        )}
      </EndlessList>
    </PageAppBar>
  );
}

/**
 * The question is passed on as a string because its objects are made anew with each choice: two
 * questions with the same content give the same string, where the objects themselves would differ.
 */
function useItemPerformances(question: Question): LoadingPages<ItemPerformance> {
  return useLoadingPages(
    async (pageNumber) => {
      // An answer other than `done` is handed on as it is, so the list learns why loading failed.
      // A `done` answer without data becomes an empty page with a total of 0.
      const loaded = await callBackend('getProductsInsights', { body: bodyOf(question, pageNumber) });
      if (loaded.kind !== 'done') return loaded;
      const { products, totalRecords } = loaded.data ?? {};
      return { kind: 'done', data: { items: products ?? [], total: totalRecords ?? 0 } };
    },
    JSON.stringify(question),
    ({ productId }) => productId,
  );
}

/** A sorted list names every sort, so that the back end forgets the one before. */
function bodyOf(question: Question, pageNumber: number): ProductsInsightsBody {
  // Sorting by total revenue, highest first, sends 'desc' for totalRevenueSort and null for the
  // other four. The plain list and a search send no sort fields at all.
  if (!question) return { pageNumber };
  if ('keyword' in question) return { pageNumber, keyword: question.keyword };
  const { by, isAscending } = question.sort;
  const direction = (name: SortName) => (name === by ? (isAscending ? 'asc' : 'desc') : null);
  return {
    pageNumber,
    timesRentedSort: direction('timesRentedSort'),
    totalRevenueSort: direction('totalRevenueSort'),
    daysRentedSort: direction('daysRentedSort'),
    alphabeticalSort: direction('alphabeticalSort'),
    numberOfViewsSort: direction('numberOfViewsSort'),
  };
}
