import ArrowDownUp from 'lucide-react/icons/arrow-down-up';
import { useDeferredValue, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { AppButton } from '#ui_kit/AppButton.tsx';
import { EndlessGrid } from '#ui_kit/EndlessGrid.tsx';
import { IconButton } from '#ui_kit/IconButton.tsx';
import { Loader } from '#ui_kit/LoadingView.tsx';
import { Spinner } from '#ui_kit/Spinner.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { NothingFound } from '../NothingFound.tsx';
import { ProductTile } from '../ProductTile.tsx';
import { useProductsList } from './products_list.ts';
import { ProductsBar } from './ProductsBar.tsx';
import styles from './ProductsScreen.module.css';

/** The items of a category, of several categories, of an offer, or of a lender. */
export function ProductsScreen(list: PageArguments<'ProductsScreen'>): ReactNode {
  const { items, condition, loadMore, refresh, search, sort, sortCount } = useProductsList(list);
  // The page itself comes first.
  const showsLoader = useDeferredValue(condition === 'loading', false) && condition === 'loading';

  const header = (
    <div className={styles.heading}>
      <h1 className={classNames(text.blackBold20, text.headline, text.twoLines, styles.title)}>
        {list.selectedCategoryName}
      </h1>
      <IconButton label={pair('Sort', 'الترتيب')} className={styles.sort} onPressed={() => void sort()}>
        <ArrowDownUp size="18rem" strokeWidth={2.2} aria-hidden />
      </IconButton>
    </div>
  );

  const footers = {
    loading: null,
    refreshing: null,
    failing: null,
    'loading more': (
      <div className={styles.more}>
        <Spinner />
      </div>
    ),
    failed: (
      <div className={items.length > 0 ? styles.more : styles.empty}>
        <AppButton
          tone="light"
          width={113}
          label={upperLabel(pair('Retry', 'اعادة المحاولة'))}
          onPressed={loadMore}
        />
      </div>
    ),
    still: items.length === 0 && <NothingFound message={pair('Coming Soon', 'قريبا')} />,
  };

  return (
    <div className={styles.page}>
      <ProductsBar
        key={sortCount}
        startsSearching={list.startsSearching && sortCount === 0}
        onSearch={search}
      />
      <EndlessGrid
        items={items}
        Tile={ProductTile}
        // The cells are 163 wide for 230 high.
        rowHeight={229.3}
        header={header}
        footer={footers[condition]}
        onEndNear={condition === 'still' ? loadMore : undefined}
        onRefresh={refresh}
        listKey={items[0]}
      />
      {showsLoader && (
        <div className={styles.loading} data-late>
          <Loader />
        </div>
      )}
    </div>
  );
}
