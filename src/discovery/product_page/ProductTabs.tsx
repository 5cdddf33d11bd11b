import { useState, type AnimationEvent, type KeyboardEvent, type ReactNode, type Ref } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ProductTabs.module.css';

const tabs = ['overview', 'reviews', 'lender'] as const;
export type ProductTab = (typeof tabs)[number];

interface ProductTabsProps {
  ref: Ref<HTMLElement>;
  selected: ProductTab;
  onSelect: (tab: ProductTab) => void;
  content: (tab: ProductTab) => ReactNode;
}

/** The tabs stay in sight while their content scrolls. A new content comes from the side of its tab. */
export function ProductTabs({ ref, selected, onSelect, content }: ProductTabsProps): ReactNode {
  const [{ shown, leaving }, setShown] = useState<{ shown: ProductTab; leaving?: ProductTab }>({
    shown: selected,
  });
  if (shown !== selected) setShown({ shown: selected, leaving: shown });

  const labels: Record<ProductTab, string> = {
    overview: pair('overview', 'مواصفات'),
    reviews: pair('reviews', 'تقييمات'),
    lender: pair('lender', 'المؤجر'),
  };
  const comesFromEnd = leaving !== undefined && tabs.indexOf(selected) > tabs.indexOf(leaving);

  function select(tab: ProductTab, bar: HTMLElement | null): void {
    onSelect(tab);
    const section = bar?.parentElement;
    // Once the bar has stuck, a new content begins below it and not somewhere in its middle.
    if (section && bar.offsetTop > section.offsetTop) section.scrollIntoView({ behavior: 'instant' });
  }

  function walk(event: KeyboardEvent<HTMLElement>): void {
    const ahead = document.dir === 'rtl' ? 'ArrowLeft' : 'ArrowRight';
    const step = event.key === ahead ? 1 : event.key.startsWith('Arrow') ? -1 : 0;
    const next = tabs[tabs.indexOf(selected) + step];
    if (!step || !next) return;
    event.preventDefault();
    onSelect(next);
    event.currentTarget.querySelectorAll('button')[tabs.indexOf(next)]?.focus();
  }

  function endSlide(event: AnimationEvent): void {
    if (event.target === event.currentTarget) setShown({ shown: selected });
  }

  return (
    <section ref={ref} className={styles.section}>
      <div className={styles.bar} role="tablist" tabIndex={-1} onKeyDown={walk}>
        {tabs.map((tab) => (
          <button
            key={tab}
            type="button"
            role="tab"
            aria-selected={tab === selected}
            tabIndex={tab === selected ? 0 : -1}
            className={classNames(text.inkBold15, text.capitals, styles.tab)}
            onClick={(event) => select(tab, event.currentTarget.parentElement)}
          >
            {upperLabel(labels[tab])}
          </button>
        ))}
      </div>
      <div className={styles.contents} data-from-end={comesFromEnd}>
        {tabs
          .filter((tab) => tab === selected || tab === leaving)
          .map((tab) => (
            <div
              key={tab}
              role="tabpanel"
              aria-label={labels[tab]}
              className={classNames(
                styles.content,
                tab === leaving ? styles.leaving : leaving && styles.entering,
              )}
              inert={tab === leaving}
              onAnimationEnd={tab === leaving ? endSlide : undefined}
            >
              {content(tab)}
            </div>
          ))}
      </div>
    </section>
  );
}
