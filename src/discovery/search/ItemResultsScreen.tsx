/*
 * Lists the items of one search in a grid and lets the member sort them, filter them or see them
 * on a map. The first page comes with the route's arguments; later pages, and the list under new
 * choices, are asked for through find. Both sheets end in the same function, which replaces the
 * choices, and their JSON text tells useFoundPages that the list is a different one.
 */
import MapPinned from 'lucide-react/icons/map-pinned';
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal';
import { useState, type ReactNode } from 'react';

import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { ObservableValue } from '#core/observable.ts';
import { idOfItem, itemTiles } from '#items/ProductTile.tsx';
import { ScreenReaderNews } from '#ui_kit/texts/ScreenReaderText.tsx';

import { BarAction } from '../SearchableBar.tsx';
import { buildBrowseFilterBody, noChoices, type BrowseChoices } from '../sort_and_filter/browse_choices.ts';
import { chooseSort } from '../sort_and_filter/choose_sort.ts';
import { showFilterSheet } from '../sort_and_filter/FilterSheet.tsx';
import { find, pageOf, useFoundPages } from './find.ts';
import { ResultsPage } from './ResultsPage.tsx';

/** All items that a search has found, to sort and to narrow down. */
export function ItemResultsScreen({
  keyword,
  items,
  priceChart,
}: PageArguments<'ItemResultsScreen'>): ReactNode {
  // Starts as the shared noChoices object, which is compared by identity below: the count is
  // announced once a sheet has given other choices, not on opening.
  const [choices, setChoices] = useState(noChoices);
  // Wrapped once, because the filter sheet expects an observable. It keeps the prices of the
  // original search, whatever is filtered later.
  const [pricesOfSearch] = useState(() => new ObservableValue(priceChart));
  const list = useFoundPages(
    items,
    async (pageNumber) => {
      const answer = await find({
        keyword,
        includeMembers: false,
        includeProducts: true,
        pageNumber,
        ...buildBrowseFilterBody(choices),
      });
      // An answer that isn't done is passed on as it is, so the list gets the failure itself and
      // not an empty page, which would mean the end.
      return answer.kind === 'done'
        ? pageOf(answer.data?.products, answer.data?.totalProductsRecords)
        : answer;
    },
    idOfItem,
    JSON.stringify(choices),
  );

  async function choose(sheet: Promise<BrowseChoices | undefined>): Promise<void> {
    const chosen = await sheet;
    // A sheet closed without a choice gives undefined, and the list stays as it was.
    if (chosen) setChoices(chosen);
  }

  const { total } = list;
  // The map gets the items loaded so far, and its button has no action while there are none.
  return (
    <>
      <ScreenReaderNews>
        {choices !== noChoices && total !== null ? pair(...counted(total, 'item')) : ''}
      </ScreenReaderNews>
      <ResultsPage
        title={pair('Items', 'أغراض')}
        count={list.items.length}
        list={list}
        {...itemTiles}
        actions={
          <>
            <BarAction
              label={pair('Map', 'الخريطة')}
              onPressed={
                list.items.length > 0
                  ? () => void pushPage('MapSearchScreen', { items: list.items })
                  : undefined
              }
              Icon={MapPinned}
            />
            <BarAction
              label={pair('Filter', 'فلتر')}
              onPressed={() => void choose(showFilterSheet(choices, pricesOfSearch))}
              Icon={SlidersHorizontal}
            />
          </>
        }
        onSort={() => void choose(chooseSort(choices))}
      />
    </>
  );
}
