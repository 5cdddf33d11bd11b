import type { SortName } from '#backend/models/requests.ts';
import { pair } from '#core/language.ts';
import { alphabeticalSort, showSortSheet, type SortOption } from '#ui_kit/sheets/SortSheet.tsx';

import type { BrowseChoices } from './browse_choices.ts';

const options: readonly SortOption<SortName>[] = [
  { name: 'priceSort', heading: () => pair('By Price', 'حسب السعر') },
  { name: 'ratingSort', heading: () => pair('By Rating', 'حسب التقييم') },
  alphabeticalSort,
];

/** Gives the new choices once the list is to be shown in the order that the member has chosen. */
export async function chooseSort(choices: BrowseChoices): Promise<BrowseChoices | undefined> {
  const chosen = await showSortSheet(options, choices.sort);
  return chosen && { ...choices, ...chosen };
}
