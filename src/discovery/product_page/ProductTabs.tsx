/*
 * Draws a row of tabs and slides between their contents. The parent owns the selection; this
 * component only remembers which tab it showed last, so that the old content can stay for the
 * length of the slide. A tap goes up to the parent, comes back as a new selection, and the end of
 * the animation removes the old content.
 */
import { useImperativeHandle, useRef, useState, type AnimationEvent, type ReactNode, type Ref } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { TabRow } from '#ui_kit/buttons/TabRow.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';

import styles from './ProductTabs.module.css';

/**
 * The order counts: it is the order in the row, and it decides from which side a content comes.
 */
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
  const sectionRef = useRef<HTMLElement>(null);
  const barRef = useRef<HTMLDivElement>(null);
  // The section is needed here for scrolling and by the parent as well, so one element serves both
  // refs.
  useImperativeHandle(ref, () => sectionRef.current as HTMLElement);
  const [{ shown, leaving }, setShown] = useState<{ shown: ProductTab; leaving?: ProductTab }>({
    shown: selected,
  });
  // Setting state while rendering makes React start over before anything is painted, so the new
  // tab never flashes up without its slide. The condition is false on the second pass, which ends
  // the loop.
  if (shown !== selected) setShown({ shown: selected, leaving: shown });

  const labels: Record<ProductTab, string> = {
    overview: pair('overview', 'مواصفات'),
    reviews: pair('reviews', 'تقييمات'),
    lender: pair('lender', 'المؤجر'),
  };
  // From overview (0) to lender (2) the content comes from the end, from lender back to reviews
  // (1) from the start.
  const comesFromEnd = leaving !== undefined && tabs.indexOf(selected) > tabs.indexOf(leaving);

  function select(tab: ProductTab): void {
    onSelect(tab);
    const [section, bar] = [sectionRef.current, barRef.current];
    // Once the bar has stuck, a new content begins below it and not somewhere in its middle.
    if (section && bar && bar.offsetTop > section.offsetTop) section.scrollIntoView({ behavior: 'instant' });
  }

  // Animations inside the content bubble up to here, too. Only the panel's own end may remove the
  // leaving tab.
  function endSlide(event: AnimationEvent): void {
    if (event.target === event.currentTarget) setShown({ shown: selected });
  }

  return (
    <section ref={sectionRef} className={styles.section}>
      <div ref={barRef} className={styles.bar}>
        <TabRow
          tabs={tabs.map((tab) => ({ value: tab, label: upperLabel(labels[tab]) }))}
          selected={selected}
          onSelect={select}
        />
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
