/*
 * Shows the package size that belongs to the product as a single row with a picture, a title and a
 * summary. The size isn't read from the product directly but looked up with findPackageDimension.
 */
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import { findPackageDimension } from '#items/item_lookups.ts';
import { text } from '#ui_kit/styles/text.ts';

import { ItemSection } from './ItemSection.tsx';
import { PictureRow } from './PictureRow.tsx';

/** How large the item is to carry; not for one that is never carried. */
export function PackageSize({ product }: { product: Product }): ReactNode {
  const size = findPackageDimension(product);
  // Without a matching size the heading goes too, so no empty section is left on the page.
  if (!size) return null;
  return (
    <ItemSection title={pair('Package Dimensions', 'مقاسات الغرض')}>
      <PictureRow picture={size.image && <img src={size.image} alt="" draggable={false} />}>
        <p className={text.inkRegular14}>{size.title}</p>
        <p className={text.inkRegular12}>{size.summary}</p>
      </PictureRow>
    </ItemSection>
  );
}
