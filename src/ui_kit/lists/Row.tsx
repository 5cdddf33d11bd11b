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
    <section className={styles.row}>
      {title && (
        <div className={styles.header}>
          <h2 className={classNames(text.inkBold17, text.headline, text.twoLines)}>{title}</h2>
          {onViewAll && (
            <button
              type="button"
              className={styles.link}
              aria-label={hasBareArrow ? linkText : undefined}
              // oxlint-disable-next-line jsx-a11y/role-supports-aria-props -- every role takes it; the rule is older than that
              aria-description={title}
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

/** A page full of rows has a hundred cards: those far beyond the edge are drawn once their row is pushed. */
function Cards({ children }: { children: ReactNode }): ReactNode {
  const [isWhole, setIsWhole] = useState(false);
  const ref = useRef<HTMLDivElement>(null);

  // With new cards there is another last one to watch.
  useEffect(() => {
    const last = ref.current?.lastElementChild;
    if (isWhole || !last) return;
    const observer = new IntersectionObserver(
      (entries) => {
        // All at once: a row that is flung would stop where its cards end.
        if (entries.at(-1)?.isIntersecting) startTransition(() => setIsWhole(true));
      },
      { root: ref.current, rootMargin: '0% 40%' },
    );
    observer.observe(last);
    return () => observer.disconnect();
  }, [isWhole, children]);

  return (
    <div ref={ref} className={styles.cards}>
      {Children.toArray(children).slice(0, isWhole ? undefined : firstCards)}
    </div>
  );
}
