import type { ReactNode } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { present } from '#backend/models/record.ts';
import { replacePage } from '#core/navigation/navigation.ts';
import { ItemCard } from '#items/ProductTile.tsx';
import { Row } from '#ui_kit/lists/Row.tsx';

import styles from './ItemRowSection.module.css';

interface ItemRowSectionProps {
  title: string;
  items: readonly (ProductListItem | null)[] | null | undefined;
  /** The item of the page itself, which the row leaves out. */
  productId: string | null;
  onOpenAll: (() => void) | undefined;
  hasBareArrow?: boolean;
}

/** Further items side by side. */
export function ItemRowSection({ items, productId, onOpenAll, ...row }: ItemRowSectionProps): ReactNode {
  const shown = present(items);
  if (shown.length === 0) return null;
  return (
    <div className={styles.section}>
      <Row {...row} onViewAll={onOpenAll}>
        {shown
          .filter((item) => item.productId !== productId)
          .map((item, index) => (
            <ItemCard
              key={item.productId ?? index}
              item={item}
              chip={item.subCategoryName}
              // It takes this page's place, so that the way back stays short.
              onOpen={() => replacePage('ProductDetailsScreen', { productId: item.productId ?? '', item })}
            />
          ))}
      </Row>
    </div>
  );
}
