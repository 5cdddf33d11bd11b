/*
 * Shows the category grid with a search field above it, and stands a loader or a failure in its
 * place while no categories are there. List, search text and state are kept outside the component:
 * typing goes to filterCategories, and the observables bring the result back. Pulling down and the
 * retry button send the same CategoriesRequested event. The failure view draws on two controllers,
 * since either of them may hold the reason.
 */
import type { ReactNode } from 'react';

import { useControllerState } from '#core/controller.ts';
import { pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { useObservable } from '#core/observable.ts';
import { homeController } from '#home/home_controller.ts';
import { useTabTop } from '#home/tab_top.ts';
import {
  categoriesController,
  categoriesFullList,
  categoriesShownList,
  categorySearchText,
  filterCategories,
} from '#items/categories_controller.ts';
import { openSubcategories } from '#items/open_category.ts';
import { FailureView } from '#ui_kit/feedback/FailureView.tsx';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';
import { SearchBox } from '#ui_kit/fields/SearchBox.tsx';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';
import { ScreenReaderText } from '#ui_kit/texts/ScreenReaderText.tsx';

import styles from './CategoriesScreen.module.css';
import { CategoryGrid, CategoryTile } from './CategoryTile.tsx';

/** The second tab: all categories, or those that the search finds. */
export function CategoriesScreen(): ReactNode {
  const categories = useObservable(categoriesShownList) ?? [];
  const typed = useObservable(categorySearchText) ?? '';
  const { type } = useControllerState(categoriesController);
  // An empty full list counts as missing only until CategoriesLoaded. After that, and after a
  // search without hits, the grid shows its own empty text.
  const areMissing = useObservable(categoriesFullList)?.length === 0 && type !== 'CategoriesLoaded';
  return (
    <div className={styles.page}>
      <h1>
        <ScreenReaderText>{pair('Categories', 'الفئات')}</ScreenReaderText>
      </h1>
      <SearchBox
        className={styles.search}
        hint={pair('Search for category', 'البحث عن فئة')}
        value={typed}
        onChange={filterCategories}
      />
      <div className={styles.sheet}>
        <div ref={useTabTop()} className={styles.scroll}>
          <PullToRefresh onRefresh={refresh} />
          {areMissing ? (
            <MissingCategories />
          ) : (
            <CategoryGrid emptyText={pair('No categories found', 'لم يتم العثور على فئات')}>
              {categories.map((category, index) => (
                <CategoryTile
                  key={category.id ?? index}
                  category={category}
                  onTap={() => openSubcategories(category)}
                />
              ))}
            </CategoryGrid>
          )}
        </div>
      </div>
    </div>
  );
}

/**
 * Resolves to the failure for PullToRefresh, or to undefined when the request ended in another
 * state.
 */
async function refresh(): Promise<LoadingFailure | undefined> {
  const asked = await categoriesController.add({ type: 'CategoriesRequested' });
  return asked.type === 'CategoriesFailed' ? asked.failure : undefined;
}

/** The home load brings them along. When it doesn't get that far, they can be asked for here. */
function MissingCategories(): ReactNode {
  const failure = useFailure();
  if (!failure) return <Loader />;
  return (
    <FailureView
      failure={failure}
      onRetry={() => void categoriesController.add({ type: 'CategoriesRequested' })}
    />
  );
}

/**
 * Null means that there is nothing to report yet, and the caller shows the loader. Both states are
 * read before the first return, so the order of hooks stays the same.
 */
function useFailure(): LoadingFailure | null {
  const asked = useControllerState(categoriesController);
  const home = useControllerState(homeController);
  // Checked first, so that a retry shows the loader even if the home load has failed before.
  if (asked.type === 'CategoriesLoading') return null;
  if (asked.type === 'CategoriesFailed') return asked.failure;
  return home.type === 'HomeFailed' ? home.failure : null;
}
