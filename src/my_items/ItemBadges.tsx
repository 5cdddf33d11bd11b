/*
 * Two ready-made badges for an item, with their own words and colours but one label style. Neither
 * looks at the item: whoever shows them decides whether they apply.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { Badge } from '#ui_kit/cards/Badge.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ItemBadges.module.css';

const label = (): string => classNames(text.inkRegular11, styles.label);

export function FeaturedBadge(): ReactNode {
  return <Badge label={pair('Featured', 'مروّج')} color="var(--featured)" labelStyle={label()} />;
}

export function FreeDeliveryBadge(): ReactNode {
  return (
    <Badge label={pair('Free Delivery', 'توصيل مجاني')} color="var(--warm-orange)" labelStyle={label()} />
  );
}
