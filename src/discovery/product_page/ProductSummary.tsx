import Eye from 'lucide-react/icons/eye';
import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { findItemCondition } from '#items/item_lookups.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { Awaited } from './Awaited.tsx';
import styles from './ProductSummary.module.css';

interface ProductSummaryProps {
  product: Product | null;
  /** The product is what its card knew: some of it, or nothing. */
  isLoading: boolean;
  onReviews: () => void;
}

/** Category, name, and how the item is liked. */
export function ProductSummary({ product, isLoading, onReviews }: ProductSummaryProps): ReactNode {
  const category = product?.categoriesList?.length ? product.categories?.[0] : undefined;
  const condition = findItemCondition(product);
  const title = product?.name ?? product?.secondName ?? '';
  return (
    <section className={styles.summary}>
      <div className={styles.place}>
        {category ? (
          <p className={classNames(text.brandBold12, styles.category)}>
            <span className={classNames(text.oneLine, text.levelled)}>{category.name}</span>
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
          <>
            {product && (
              <button
                type="button"
                className={classNames(text.inkRegular13, styles.figure)}
                onClick={onReviews}
                data-easy-tap
              >
                <ProductReviewsFigure product={product} />
              </button>
            )}
            <span className={classNames(text.inkRegular13, styles.figure)}>
              <Eye size="14rem" strokeWidth={2.4} className={styles.eye} aria-hidden />
              <span className={text.levelled}>
                {toWholeAmount(product?.viewsCount ?? 0, 1)} {pair('views', 'مشاهدات')}
              </span>
            </span>
            {condition?.title && (
              <span className={classNames(text.inkRegular12, styles.condition)}>
                {condition.image && <img src={condition.image} alt="" draggable={false} />}
                <span className={text.levelled}>{condition.title}</span>
              </span>
            )}
          </>
        )}
      </div>
    </section>
  );
}

/** "4 (12) Reviews": the average without its fraction. */
export function ProductReviewsFigure({ product }: { product: Product }): ReactNode {
  const [rating, count] = [toWholeAmount(product.rating, 1), toWholeAmount(product.reviewsCount, 1)];
  return (
    <>
      <Star size="14rem" fill="currentcolor" className={styles.star} aria-hidden />
      <span className={text.levelled}>{`${rating} (${count}) ${pair('Reviews', 'التقييمات')}`}</span>
    </>
  );
}
