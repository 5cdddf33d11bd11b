import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { upperLabel } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { RowProductTile } from '../ProductTile.tsx';
import styles from './ItemRowSection.module.css';

interface ItemRowSectionProps {
  title: string;
  linkText?: string | null;
  hasArrow: boolean;
  items: readonly ProductListItem[];
  onOpenAll: () => void;
  /** The item of the page itself, which the row leaves out. */
  productId: string | null;
}

/** Further items side by side. */
export function ItemRowSection(props: ItemRowSectionProps): ReactNode {
  const { title, linkText, hasArrow, items, onOpenAll, productId } = props;
  if (items.length === 0) return null;
  return (
    <section className={styles.section}>
      <div className={styles.header}>
        <h2 className={text.inkBold17}>{title}</h2>
        {(linkText || hasArrow) && (
          <button
            type="button"
            className={classNames(text.brandBold12, text.capitals, styles.link)}
            aria-label={linkText ? undefined : title}
            onClick={onOpenAll}
            data-easy-tap
          >
            {linkText && upperLabel(linkText)}
            {hasArrow && <ChevronRight size="14rem" strokeWidth={2.6} aria-hidden data-mirrored />}
          </button>
        )}
      </div>
      <div className={styles.row}>
        {items
          .filter((item) => item.productId !== productId)
          .map((item, index) => (
            <RowProductTile key={item.productId ?? index} item={item} />
          ))}
      </div>
    </section>
  );
}
