import ChevronRight from 'lucide-react/icons/chevron-right';
import { Children, startTransition, useEffect, useRef, useState, type ReactNode } from 'react';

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
      <Cards>{children}</Cards>
    </section>
  );
}

/** More than a phone shows at once. */
const firstCards = 4;

/** The cards far beyond the edge are drawn when the row is pushed towards them: a page full of rows has a hundred. */
function Cards({ children }: { children: ReactNode }): ReactNode {
  const cards = Children.toArray(children);
  const [count, setCount] = useState(firstCards);
  const ref = useRef<HTMLDivElement>(null);
  const hasMore = count < cards.length;

  useEffect(() => {
    const last = ref.current?.lastElementChild;
    if (!hasMore || !last) return;
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.at(-1)?.isIntersecting) startTransition(() => setCount(count + firstCards));
      },
      { root: ref.current, rootMargin: '0% 30%' },
    );
    observer.observe(last);
    return () => observer.disconnect();
  }, [hasMore, count]);

  return (
    <div ref={ref} className={styles.cards}>
      {cards.slice(0, count)}
    </div>
  );
}
