/*
 * Renders an item's SKU and the day it was posted as sibling texts, leaving their arrangement to
 * the parent.
 */
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { readDayOfMoment } from '#core/plain_date.ts';
import { text } from '#ui_kit/styles/text.ts';
import { LabelValueText } from '#ui_kit/texts/LabelValueText.tsx';

/** Two texts: the item's number, and since when it has been offered. */
export function ItemOrigin({ product }: { product: Product | null }): ReactNode {
  // A missing or empty SKU drops its line, while the date's line is rendered even when the product
  // is null.
  return (
    <>
      {product?.sku && <p className={text.quietRegular13}>SKU {product.sku}</p>}
      <LabelValueText
        label={pair('Posted on: ', 'نشرت بتاريخ:  ')}
        value={formatDisplayDate(readDayOfMoment(product?.creationDate))}
        textStyle={text.inkRegular13}
      />
    </>
  );
}
