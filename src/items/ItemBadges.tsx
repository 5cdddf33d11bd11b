import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { Badge } from '#ui_kit/cards/Badge.tsx';

export function FeaturedBadge(): ReactNode {
  return <Badge label={pair('Featured', 'مروّج')} ground="yellow" />;
}

/** On a photo, and beside chips that are purple themselves, it is orange. */
export function FreeDeliveryBadge({ ground = 'orange' }: { ground?: 'purple' | 'orange' }): ReactNode {
  return <Badge label={pair('Free Delivery', 'توصيل مجاني')} ground={ground} />;
}
