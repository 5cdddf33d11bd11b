import type { ReactNode } from 'react';

import type { ProductAddress } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import { PlacePreview } from '#places/PlacePreview.tsx';
import { readPoint } from '#places/point.ts';

import { ItemSection } from './ItemSection.tsx';

/** Where exactly the item is. Only its lender sees it so. */
export function ItemPlace({ address }: { address: ProductAddress | null }): ReactNode {
  const point = readPoint(address);
  if (!address || !point) return null;
  const { building, street, zipCode, region, cityName, countryName } = address;
  const lines = [[building, street], [zipCode, region, cityName], [countryName]]
    .map((parts) => parts.filter(Boolean).join(', '))
    .filter(Boolean);
  return (
    <ItemSection title={pair('Item location', 'عنوان الغرض')} isWide>
      <PlacePreview point={point} name={lines.join(', ')} address={lines} />
    </ItemSection>
  );
}
