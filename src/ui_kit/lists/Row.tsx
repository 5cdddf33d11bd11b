import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

import styles from './Row.module.css';

interface RowProps {
  title?: string | null;
  /** Shows the link beside the title. */
  onViewAll?: (() => void) | undefined;
  /** The link is an arrow without words. */
  hasBareArrow?: boolean;
  /** The cards. */
  children: ReactNode;
}

/** Cards side by side that can be pushed along, under a title. */
export function Row({ title, onViewAll, hasBareArrow = false, children }: RowProps): ReactNode {
  const linkText = pair('View All', 'عرض الكل');
  return (
    <section>
      {title && (
        <div className={styles.header}>
          <h2 className={classNames(text.inkBold17, text.headline, text.twoLines)}>{title}</h2>
          {onViewAll && (
            <button
              type="button"
              className={styles.link}
              aria-label={hasBareArrow ? linkText : undefined}
              onClick={onViewAll}
              data-easy-tap
            >
              {!hasBareArrow && (
                <span className={classNames(text.brandBold12, text.capitals)}>{upperLabel(linkText)}</span>
              )}
              <ChevronRight size="14rem" strokeWidth={2.6} aria-hidden data-mirrored />
            </button>
          )}
        </div>
      )}
      <div className={styles.cards}>{children}</div>
    </section>
  );
}
