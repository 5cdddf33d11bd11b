/*
 * Lays out a list of items as an endless grid, with a bar for searching, filtering and the map
 * above it, and the sort in its heading. `useProductsList` owns the list and its choices; this
 * component passes its functions on to the controls and its state to the grid and the footer. The
 * loader waits for a deferred render, so that the page is drawn without it first, and the second
 * check of the condition takes it away as soon as loading ends.
 */
import { useDeferredValue, type ReactNode } from 'react';

import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { itemTiles } from '#items/ProductTile.tsx';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';
import { EndlessGrid } from '#ui_kit/lists/EndlessGrid.tsx';
import { ListFooter } from '#ui_kit/lists/ListFooter.tsx';
import { NameText } from '#ui_kit/texts/NameText.tsx';
import { ScreenReaderNews } from '#ui_kit/texts/ScreenReaderText.tsx';

import page from '#ui_kit/frames/PlainPage.module.css';
import { ListHeading } from '../ListHeading.tsx';
import { useProductsList } from './products_list.ts';
import { ProductsBar } from './ProductsBar.tsx';
import styles from './ProductsScreen.module.css';

/** The items of a category, of several categories, of an offer, or of a lender. */
export function ProductsScreen(list: PageArguments<'ProductsScreen'>): ReactNode {
  // What remains in `pages` is handed whole to the grid and to the footer, so both work from the
  // same state.
  const { search, sort, filter, isNarrowed, choiceCount, ...pages } = useProductsList(list);
  const { items, total, condition, reload } = pages;
  // The page itself comes first.
  const showsLoader = useDeferredValue(condition === 'loading', false) && condition === 'loading';

  // An empty list means two things: the member's own search or filters match nothing, or there is
  // nothing here yet.
  const emptyMessage = isNarrowed ? pair('No results found', 'لا يوجد نتائج') : pair('Coming Soon', 'قريبا');

  // `choiceCount` is the key of the bar: when it changes, the bar is mounted anew and forgets both
  // the typed text and the keyword it last searched for. The number of items is read out for a
  // narrowed list alone.
  return (
    <div className={page.page}>
      <ProductsBar
        key={choiceCount}
        onSearch={search}
        onFilter={() => void filter()}
        onMap={items.length > 0 ? () => void pushPage('MapSearchScreen', { items }) : undefined}
      />
      <ScreenReaderNews>
        {isNarrowed && total !== null ? pair(...counted(total, 'item')) : ''}
      </ScreenReaderNews>
      <EndlessGrid
        list={pages}
        {...itemTiles}
        header={
          <ListHeading onSort={() => void sort()}>
            <NameText>{list.selectedCategoryName}</NameText>
          </ListHeading>
        }
        footer={
          showsLoader ? (
            <div className={styles.loading} data-late>
              <Loader />
            </div>
          ) : (
            <ListFooter list={pages} emptyMessage={emptyMessage} />
          )
        }
        onRefresh={reload}
      />
    </div>
  );
}
