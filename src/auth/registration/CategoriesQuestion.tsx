/*
 * Lets several categories be chosen from a grid of tiles. The caller owns the chosen ids and gets
 * a new array with each tap. The tiles come from the shared categoriesFullList; while that is
 * empty, six blank tiles hold the place and the list is requested.
 */
import { useEffect, type ReactNode } from 'react';

import type { Category } from '#backend/models/catalogue.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { categoriesController, categoriesFullList } from '#items/categories_controller.ts';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';
import { CheckMark } from '#ui_kit/fields/AppCheckbox.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './CategoriesQuestion.module.css';

interface CategoriesQuestionProps {
  chosenIds: readonly string[];
  onChange: (chosenIds: string[]) => void;
}

export function CategoriesQuestion({ chosenIds, onChange }: CategoriesQuestionProps): ReactNode {
  const categories = useCategories();

  // Takes out an id that is there and puts a new one at the end: from ['a', 'b'], a tap on 'b'
  // gives ['a'] and a tap on 'c' gives ['a', 'b', 'c']. The array passed in is left as it was,
  // since it belongs to the caller.
  function toggle(id: string): void {
    onChange(chosenIds.includes(id) ? chosenIds.filter((each) => each !== id) : [...chosenIds, id]);
  }

  return (
    <section className={styles.question}>
      <h2 className={classNames(text.inkRegular16, text.headline)}>
        {pair('What categories are you most interested in renting?', 'ما هي الفئات التي تهمك؟')}
      </h2>
      <div className={styles.grid} aria-busy={categories.length === 0}>
        {categories.length === 0 &&
          Array.from({ length: 6 }, (_, index) => <span key={index} className={styles.tile} />)}
        {categories.map((category) => (
          <CategoryChoiceTile
            key={category.id}
            category={category}
            isChosen={chosenIds.includes(category.id ?? '')}
            onTap={() => toggle(category.id ?? '')}
          />
        ))}
      </div>
    </section>
  );
}

/** The list is there as a rule, since the home feed brings it along. */
function useCategories(): readonly Category[] {
  const categories = useObservable(categoriesFullList) ?? [];
  const isMissing = categories.length === 0;
  useEffect(() => {
    if (isMissing) void loadCategories();
  }, [isMissing]);
  return categories;
}

/**
 * Asks again for as long as the request fails and the member wants to retry. Once they close the
 * sheet, the blank tiles stay until the list is filled in some other way. The result is used only
 * to notice a failure; the tiles are drawn from the observable list.
 */
async function loadCategories(): Promise<void> {
  const loading = await categoriesController.add({ type: 'CategoriesRequested' });
  if (loading.type !== 'CategoriesFailed') return;
  if (await showErrorSheet({ message: loading.failure.message, showCloseIcon: true })) await loadCategories();
}

interface CategoryChoiceTileProps {
  category: Category;
  isChosen: boolean;
  onTap: () => void;
}

/**
 * The button has the role of a checkbox, so that assistive technology can tell whether the
 * category is chosen and not only that it can be pressed.
 */
function CategoryChoiceTile({ category, isChosen, onTap }: CategoryChoiceTileProps): ReactNode {
  return (
    <button type="button" role="checkbox" aria-checked={isChosen} className={styles.tile} onClick={onTap}>
      <NetworkImageView url={category.image} className={styles.picture} />
      <CheckMark value={isChosen} className={styles.mark} />
      <span className={classNames(text.whiteBold14, text.headline, styles.name)}>{category.name}</span>
    </button>
  );
}
