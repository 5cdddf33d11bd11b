import { useState, type ReactNode } from 'react';

import { categoriesFullList } from '#items/categories_controller.ts';
import { pair } from '#core/language.ts';

import { ProductsScreen } from '../products/ProductsScreen.tsx';

/** The start of the search: it finds items, of all categories. */
export function GlobalSearchScreen(): ReactNode {
  const [categoryIds] = useState(() => (categoriesFullList.value ?? []).flatMap(({ id }) => id ?? []));
  return (
    <ProductsScreen
      selectedCategoryName={pair('What are you looking for?', 'عن ماذا تبحث؟')}
      selectedCategoryIds={categoryIds}
      startsSearching
    />
  );
}
