/*
 * Lets the user tick subcategories of one category in a draggable sheet. The ticks live in the
 * sheet's own state, and toggle hands the list to onChosen after each change. Closing carries no
 * result: the cross and "Add" both call onClose and nothing else, so the caller has to act on
 * onChosen and not on the promise.
 */
import { useState, type ReactNode } from 'react';

import type { Category } from '#backend/models/catalogue.ts';
import { present } from '#backend/models/record.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { ImageTile } from '#ui_kit/cards/ImageTile.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './SubcategoryPickerSheet.module.css';

/**
 * The title spells this number out by itself, so the two have to change together. Once two are
 * ticked, selectable is false for all tiles, the ticked ones included.
 */
const mostSubcategories = 2;

type OnChosen = (subcategoryIds: readonly string[]) => void;

/** Each tick counts at once, however the sheet is closed. */
export function showSubcategoryPicker(category: Category, onChosen: OnChosen): Promise<void> {
  return showSheet(
    (close) => <SubcategoryPickerSheet category={category} onChosen={onChosen} onClose={() => close()} />,
    { draggable: true },
  );
}

interface SubcategoryPickerSheetProps {
  category: Category;
  onChosen: OnChosen;
  onClose: () => void;
}

function SubcategoryPickerSheet({ category, onChosen, onClose }: SubcategoryPickerSheetProps): ReactNode {
  // Empty at first, since the sheet isn't told of an earlier choice.
  const [ticked, setTicked] = useState<readonly string[]>([]);

  function toggle(id: string): void {
    // A new array in the order of ticking: a, then b gives [a] and [a, b]; another tap on a leaves
    // [b].
    const chosen = ticked.includes(id) ? ticked.filter((each) => each !== id) : [...ticked, id];
    setTicked(chosen);
    // Takes the list worked out here, as ticked keeps its old value until the next render.
    onChosen(chosen);
  }

  return (
    <div className={styles.sheet}>
      <header className={styles.head}>
        <h2 className={classNames(text.inkBold17, text.headline)}>
          {pair('Select up to 2 subcategories', 'حدد الفئة الفرعية (اختر 2 كحد أقصى)')}
        </h2>
        <CloseButton onPressed={onClose} />
      </header>
      <div className={styles.subcategories}>
        {category.subCategories.map(({ id, name, image }) => (
          <ImageTile
            key={id}
            url={image}
            caption={name ?? ''}
            selected={present([id]).some((each) => ticked.includes(each))}
            selectable={ticked.length < mostSubcategories}
            onTap={() => toggle(id ?? '')}
            height={160}
          />
        ))}
      </div>
      {ticked.length > 0 && (
        <footer className={styles.foot}>
          <AppButton label={pair('Add', 'أضف')} width={213} onPressed={onClose} />
        </footer>
      )}
    </div>
  );
}
