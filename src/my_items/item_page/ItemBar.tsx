/*
 * Floats a back button and a link to the item's insights over the photos, and folds once they have
 * scrolled away. After mounting, an effect finds the header inside the scrolling page and has
 * watchScrolledAway report to setIsFolded. The state reaches the stylesheet as data-folded.
 */
import ArrowLeft from 'lucide-react/icons/arrow-left';
import ChartColumn from 'lucide-react/icons/chart-column';
import { useEffect, useRef, useState, type ReactNode, type RefObject } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { watchScrolledAway } from '#ui_kit/frames/scrolled_away.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ItemBar.module.css';

interface ItemBarProps {
  productId: string;
  /** What scrolls below the bar; the photos are its header. */
  pageRef: RefObject<HTMLElement | null>;
}

/** The buttons over the photos. They get a white ground once the photos have scrolled away. */
export function ItemBar({ productId, pageRef }: ItemBarProps): ReactNode {
  // Closing without a value tells the page below that nothing was deleted.
  const { close } = usePage();
  const ref = useRef<HTMLDivElement>(null);
  const [isFolded, setIsFolded] = useState(false);

  // Refs are filled before effects run, so the page can be read here although it is rendered after
  // the bar. The header is looked up once and has to be there at the first render; otherwise the
  // bar stays unfolded.
  useEffect(() => {
    const [bar, scroller] = [ref.current, pageRef.current];
    const photos = scroller?.querySelector('header');
    if (!bar || !scroller || !photos) return;
    // What is returned here is the effect's cleanup, which React runs when the bar goes. The bar's
    // height is measured once, at this moment.
    return watchScrolledAway(photos, { scroller, barHeight: bar.clientHeight }, setIsFolded);
  }, [pageRef]);

  return (
    <div ref={ref} className={styles.bar} data-folded={isFolded}>
      <IconButton label={pair('Back', 'رجوع')} className={styles.back} onPressed={() => close()}>
        <ArrowLeft size="20rem" strokeWidth={2.4} aria-hidden data-mirrored />
      </IconButton>
      <button
        type="button"
        className={classNames(text.brandBold13, styles.insights)}
        data-easy-tap
        onClick={() => void pushPage('ItemInsightsPage', { productId })}
      >
        <ChartColumn size="15rem" strokeWidth={2.6} aria-hidden />
        <span>{pair('Insights', 'تقارير')}</span>
      </button>
    </div>
  );
}
