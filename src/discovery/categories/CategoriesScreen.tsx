import type { ReactNode } from 'react';

import {
  categoriesController,
  categoriesShownList,
  categorySearchText,
  filterCategories,
} from '#items/categories_controller.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';
import { SearchBox } from '#ui_kit/fields/SearchBox.tsx';

import styles from './CategoriesScreen.module.css';
import { CategoryGrid, CategoryTile } from './CategoryTile.tsx';
import { openSubcategories } from '#items/open_category.ts';

/** The second tab: all categories, or those that the search finds. */
export function CategoriesScreen(): ReactNode {
  const categories = useObservable(categoriesShownList) ?? [];
  const typed = useObservable(categorySearchText) ?? '';
  return (
    <main className={styles.page}>
      <SearchBox
        className={styles.search}
        hint={pair('Search for category', 'البحث عن فئة')}
        value={typed}
        onChange={filterCategories}
      />
      <div className={styles.sheet}>
        <div className={styles.scroll}>
          <PullToRefresh onRefresh={() => categoriesController.add({ type: 'CategoriesRequested' })} />
          <CategoryGrid emptyText={pair('No categories found', 'لم يتم العثور على فئات')}>
            {categories.map((category, index) => (
              <CategoryTile
                key={category.id ?? index}
                category={category}
                onTap={() => openSubcategories(category)}
              />
            ))}
          </CategoryGrid>
        </div>
      </div>
    </main>
  );
}
