/*
 * Shows the item's address with a preview of its place. Both need a point that can be read from
 * the address; without one the section is left out, even if there are address lines.
 */
import type { ReactNode } from 'react';

import type { ProductAddress } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import { addressLines } from '#places/addresses/address_lines.ts';
import { PlacePreview } from '#places/PlacePreview.tsx';
import { readPoint } from '#places/point.ts';

import { ItemSection } from './ItemSection.tsx';

/** Where exactly the item is. Only its lender sees it so. */
export function ItemPlace({ address }: { address: ProductAddress | null }): ReactNode {
  const point = readPoint(address);
  if (!address || !point) return null;
  // Used twice: as separate lines, and joined into one name with the comma of the current
  // language.
  const lines = addressLines(address);
  return (
    <ItemSection title={pair('Item location', 'عنوان الغرض')} isWide>
      <PlacePreview point={point} name={lines.join(pair(', ', '، '))} address={lines} />
    </ItemSection>
  );
}
