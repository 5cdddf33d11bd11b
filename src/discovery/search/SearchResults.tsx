/*
 * Turns one answer of the back end into tabs of items and people, each with its first rows and a
 * way to all the others. listsOf does the sorting out for both exports: SearchResults draws its
 * lists, and describeFound puts them into a sentence for screen readers, so the two agree on what
 * counts as found. If no list is left, the caller's proposals are shown under a short message.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import { useState, type ReactNode } from 'react';

import type { GlobalSearchResult } from '#backend/models/lists.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { ItemRow, PersonRow } from './found_cards.tsx';
import styles from './SearchResults.module.css';

interface SearchResultsProps {
  keyword: string;
  result: GlobalSearchResult | null;
  /** Shown when nothing was found. */
  proposals: ReactNode;
}

/** The first items and members that a search has found, and the ways to the others. */
export function SearchResults({ keyword, result, proposals }: SearchResultsProps): ReactNode {
  // Kept as a label and not as a position, so that a list that drops out can't move the choice to
  // its neighbour.
  const [chosen, setChosen] = useState('');
  const lists = listsOf(keyword, result);
  // Searched again, one of them may have nothing any more.
  const list = lists.find(({ label }) => label === chosen) ?? lists[0];
  if (!list) {
    return (
      <div className={styles.nothing}>
        <p className={classNames(text.inkRegular17, text.centred)}>{nothingFound()}</p>
        {proposals}
      </div>
    );
  }

  // The button to all results depends on the total: 5 rows of 12 show it, 1 row of 1 doesn't. An
  // unknown total is Infinity, so the button is then offered in any case.
  return (
    <>
      <div className={styles.tabs} role="tablist">
        {lists.map(({ label }) => (
          <button
            key={label}
            type="button"
            role="tab"
            aria-selected={label === list.label}
            className={classNames(text.capitals, styles.tab)}
            onClick={() => setChosen(label)}
            data-easy-tap
          >
            {upperLabel(label)}
          </button>
        ))}
      </div>
      <div key={list.label} className={styles.list} role="tabpanel" aria-label={list.label}>
        {list.rows}
        {list.rows.length < list.total && (
          <button
            type="button"
            className={classNames(text.brandBold13, text.capitals, styles.viewAll)}
            onClick={list.viewAll}
            data-easy-tap
          >
            <span>{upperLabel(pair('View All Result', 'عرض جميع النتائج'))}</span>
            <ChevronRight size="16rem" strokeWidth={2.6} aria-hidden data-mirrored />
          </button>
        )}
      </div>
    </>
  );
}

/**
 * A function, so that the language is looked up when the words are needed and not when the module
 * loads.
 */
const nothingFound = () => pair('No results found', 'لا يوجد نتائج');

/** Said when the search has ended: "Items: 4, People: 1". */
export function describeFound(result: GlobalSearchResult | null): string {
  // The keyword matters only to viewAll, which isn't called here.
  const lists = listsOf('', result).map(({ label, rows, total }) => {
    // Infinity can't be read out: 5 rows without a total become "Items: 5".
    const count = total === uncounted ? rows.length : total;
    return `${label}: ${count}`;
  });
  // Without lists the joined text is empty, and the message takes its place.
  return lists.join(pair(', ', '، ')) || nothingFound();
}

interface FoundList {
  label: string;
  rows: ReactNode[];
  total: number;
  viewAll: () => void;
}

/** There may be more than is shown. */
const uncounted = Infinity;

/** Items before people. What has found nothing has no list. */
function listsOf(keyword: string, result: GlobalSearchResult | null): FoundList[] {
  const items = result?.products ?? [];
  const members = result?.members ?? [];
  const priceChart = result?.productsFilterGraph ?? null;
  const lists: FoundList[] = [
    {
      label: pair('Items', 'أغراض'),
      rows: items.map((item, index) => <ItemRow key={item.productId ?? index} item={item} />),
      total: result?.totalProductsRecords ?? uncounted,
      // The first rows and the prices go along, so the next page can start without asking again.
      viewAll: () => void pushPage('ItemResultsScreen', { keyword, items, priceChart }),
    },
    {
      label: pair('People', 'المستخدمين'),
      rows: members.map((member, index) => <PersonRow key={member.memberId ?? index} member={member} />),
      total: result?.totalMembersRecords ?? uncounted,
      viewAll: () =>
        void pushPage('PeopleResultsScreen', { keyword, members, total: result?.totalPeople ?? 0 }),
    },
  ];
  // The rows decide, not the total: a list that has a total but no rows gets no tab.
  return lists.filter(({ rows }) => rows.length > 0);
}
