/*
 * Draws the feed's categories as a row of cards, each with a large picture and a few subcategories
 * under it. The strip sorts out missing entries, the card cuts the subcategories and makes the tap
 * handlers, and the small tiles only draw and report the tap. It keeps no state, and memo skips
 * drawing while the list is the same object.
 */
import { memo, type ReactNode } from 'react';

import type { Category, Subcategory } from '#backend/models/catalogue.ts';
import { present } from '#backend/models/record.ts';
import { openSubcategories, openSubcategoryProducts } from '#items/open_category.ts';
import { Row } from '#ui_kit/lists/Row.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { CaptionedPicture } from '../CaptionedPicture.tsx';
import styles from './CategoriesStrip.module.css';

interface CategoriesStripProps {
  categories: readonly (Category | null)[] | null;
}

/** All categories side by side, each with its first subcategories. */
export const CategoriesStrip = memo(function CategoriesStrip({
  categories,
}: CategoriesStripProps): ReactNode {
  const shown = present(categories);
  if (shown.length === 0) return null;
  return (
    <Row>
      {shown.map((category, index) => (
        <CategoryCard key={category.id ?? index} category={category} />
      ))}
    </Row>
  );
});

/**
 * A category with five subcategories shows the first three, and one with a single subcategory
 * shows just that.
 */
const mostSubcategories = 3;

function CategoryCard({ category }: { category: Category }): ReactNode {
  return (
    <div className={styles.card}>
      <CaptionedPicture
        url={category.image}
        caption={category.name}
        captionStyle={text.whiteBold15}
        className={styles.category}
        onTap={() => openSubcategories(category)}
      />
      {category.subCategories.slice(0, mostSubcategories).map((subcategory, index) => (
        <SubcategoryTile
          key={subcategory.id ?? index}
          subcategory={subcategory}
          onTap={() => openSubcategoryProducts(category, subcategory)}
        />
      ))}
    </div>
  );
}

/**
 * Gets its handler from the card, because opening a subcategory also takes the category around it.
 * Picture and name lie in one button, so both react to the tap.
 */
function SubcategoryTile({ subcategory, onTap }: { subcategory: Subcategory; onTap: () => void }): ReactNode {
  return (
    <button type="button" className={styles.subcategory} onClick={onTap}>
      <NetworkImageView url={subcategory.image} className={styles.photo} />
      <span className={classNames(text.brandBold13, text.headline, text.twoLines, styles.subcategoryName)}>
        {subcategory.name}
      </span>
    </button>
  );
}
