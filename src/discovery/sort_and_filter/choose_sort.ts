import { useRef } from 'react';

import { pair } from '#core/language.ts';
import { alphabeticalSort, showSortSheet, type SortOption } from '#ui_kit/sheets/SortSheet.tsx';

import type { BrowseChoices, SortName } from './browse_choices.ts';

const options: readonly SortOption<SortName>[] = [
  { name: 'priceSort', heading: () => pair('By Price', 'حسب السعر') },
  { name: 'ratingSort', heading: () => pair('By Rating', 'حسب التقييم') },
  alphabeticalSort,
];

/**
 * Gives the new choices once the list is to be shown in the order that the member has chosen. Whoever leaves the sheet
 * by a tap beside it finds their tick again.
 */
export function useSortSheet(): (choices: BrowseChoices) => Promise<BrowseChoices | undefined> {
  const left = useRef<{ choices: BrowseChoices; sort: BrowseChoices['sort'] }>(undefined);

  return async (choices) => {
    const { sort = { by: 'priceSort', isAscending: true } } =
      left.current?.choices === choices ? left.current : choices;
    const chosen = await showSortSheet(options, sort, (ticked) => {
      left.current = { choices, sort: ticked };
    });
    return chosen && { ...choices, ...chosen };
  };
}
