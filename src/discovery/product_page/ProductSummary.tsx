/*
 * Shows the category, name and figures of an item at the head of its page. While the details are
 * loading, each known piece is shown and placeholders of fixed size stand in for a missing
 * category or name. The figures wait for the whole item, even if a preview is there.
 */
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { ItemFigures } from '#items/details/ItemFigures.tsx';
import { nameOfItem } from '#items/item_name.ts';
import { Awaited } from '#ui_kit/feedback/Awaited.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ProductSummary.module.css';

interface ProductSummaryProps {
  product: Product | null;
  /** The product is what its card knew: some of it, or nothing. */
  isLoading: boolean;
  onReviews: () => void;
}

/** Category, name, and how the item is liked. */
export function ProductSummary({ product, isLoading, onReviews }: ProductSummaryProps): ReactNode {
  // The list decides whether there is a category at all, the other field supplies it. With an
  // empty or missing list no category is shown, whatever the other field holds.
  const category = product?.categoriesList?.length ? product.categories?.[0] : undefined;
  const title = nameOfItem(product);
  return (
    <section className={styles.summary}>
      <div className={styles.place}>
        {category?.name ? (
          <p className={classNames(text.brandBold12, styles.category)}>
            <span className={text.oneLine}>{category.name}</span>
          </p>
        ) : (
          isLoading && <Awaited width={90} height={24} />
        )}
      </div>
      <h1 className={classNames(text.inkRegular22, text.headline, styles.title)} dir={title && 'auto'}>
        {title || (isLoading && <Awaited width={220} height={26} />)}
      </h1>
      <div className={styles.figures}>
        {isLoading ? (
          <Awaited width={200} height={16} />
        ) : (
          <ItemFigures product={product} onReviews={onReviews} />
        )}
      </div>
    </section>
  );
}
