/*
 * Shows the subcategories of the category given in the page arguments, with a search that opens in
 * the bar. Two states work together: the typed text, which also says whether the field is open,
 * and the list on show. Each handler sets both, because the list isn't derived from the text while
 * drawing. A tile opens its subcategory only if that has items, and the button below opens the
 * whole category.
 */
import { useState, type ReactNode } from 'react';

import type { Subcategory } from '#backend/models/catalogue.ts';
import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { holdsText } from '#core/plain_letters.ts';
import { openProducts, openSubcategoryProducts } from '#items/open_category.ts';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import page from '#ui_kit/frames/PlainPage.module.css';
import { SearchableBar } from '../SearchableBar.tsx';
import { CategoryGrid, CategoryTile } from './CategoryTile.tsx';
import styles from './SubcategoriesScreen.module.css';

/** The subcategories of one category, and the way to all of its items. */
export function SubcategoriesScreen({
  selectedCategory: category,
}: PageArguments<'SubcategoriesScreen'>): ReactNode {
  // The initializer runs only on the first render, so later renders don't sort again.
  const [shown, setShown] = useState(() => filledFirst(category.subCategories));
  /** Null while the search field is closed. */
  const [typed, setTyped] = useState<string | null>(null);

  function search(next: string): void {
    setTyped(next);
    // Filters the category's full list and not the one on show, so deleting a letter brings tiles
    // back.
    setShown(category.subCategories.filter(({ name }) => holdsText(name, next)));
  }

  // False leaves the page untouched when no search is open. Otherwise the step back is spent on
  // closing the search, whatever is typed.
  useBackAction(() => {
    if (typed === null) return false;
    setShown(category.subCategories);
    setTyped(null);
    return true;
  });

  /** With a text in the field the first tap only clears it. */
  function closeSearch(): void {
    setShown(category.subCategories);
    // From "tent" the first tap leads to an empty text and the field stays open. The empty text is
    // falsy, so the second tap leads to null and closes it.
    setTyped(typed ? '' : null);
  }

  return (
    <div className={page.page}>
      <SearchableBar typed={typed} onOpen={() => setTyped('')} onChange={search} onClose={closeSearch} />
      <div className={styles.scroll}>
        <h1 className={classNames(text.blackBold20, text.headline, styles.title)}>{category.name}</h1>
        <CategoryGrid emptyText={pair('No subcategories found', 'لم يتم العثور على فئات فرعية')}>
          {shown.map((subcategory, index) => (
            <CategoryTile
              key={subcategory.id ?? index}
              category={subcategory}
              badge={subcategory.hasItems ? undefined : pair('Coming Soon', 'قريبا')}
              onTap={subcategory.hasItems ? () => openSubcategoryProducts(category, subcategory) : undefined}
            />
          ))}
        </CategoryGrid>
      </div>
      <BottomButton label={pair('View All', 'عرض الكل ')} onPressed={() => openProducts(category)} />
    </div>
  );
}

/**
 * Keeps the given order within both groups: empty A, filled B, empty C, filled D become B, D, A,
 * C. The result is a new array, so the page arguments stay as they are.
 */
function filledFirst(subcategories: readonly Subcategory[]): Subcategory[] {
  return [
    ...subcategories.filter((each) => each.hasItems),
    ...subcategories.filter((each) => !each.hasItems),
  ];
}
