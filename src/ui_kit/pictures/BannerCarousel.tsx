/*
 * Shows offers as an endless strip of buttons that glides on by itself, with dots over the
 * pictures. The carousel hook moves the slides through the viewport's ref and reports the current
 * page, which the dots follow. A tap hands the whole offer back to the caller, who decides where
 * it leads.
 */
import type { ReactNode } from 'react';

import type { BannerOffer } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './BannerCarousel.module.css';
import carousel from './Carousel.module.css';
import { useCarousel } from './carousel.ts';
import { NetworkImageView } from './NetworkImageView.tsx';
import { PageDots } from './PageDots.tsx';

interface BannerCarouselProps {
  /**
   * Slides are keyed by the banner's id, or by its place in the list when it has none.
   */
  banners: readonly BannerOffer[];
  /** Milliseconds until the next banner. */
  period: number;
  onTap: (banner: BannerOffer) => void;
}

/** The strip of banners that moves on by itself and has no end. */
export function BannerCarousel({ banners, period, onTap }: BannerCarouselProps): ReactNode {
  // With a period of 4000, the first move starts after 4 seconds and arrives at 8, just as the
  // next one starts. For members who prefer stillness no timer runs, and the strip moves only when
  // swiped.
  const { viewportRef, current } = useCarousel({ endless: true, period });
  return (
    <section className={styles.strip} aria-label={pair('Offers', 'العروض')}>
      <div ref={viewportRef} className={carousel.viewport}>
        <div className={carousel.track}>
          {banners.map((banner, index) => (
            <div key={banner.id ?? index} className={styles.page}>
              <Banner banner={banner} onTap={() => onTap(banner)} />
            </div>
          ))}
        </div>
      </div>
      <PageDots
        className={styles.dots}
        tone="white"
        count={banners.filter((banner) => banner.image).length}
        current={current}
      />
    </section>
  );
}

/**
 * The texts are children of the picture, which draws them only once it has loaded. Until then, or
 * when it fails, the button's label alone carries them. Absent parts are left out of the label, so
 * a title "Tents" and an action "See" give "Tents See".
 */
function Banner({ banner, onTap }: { banner: BannerOffer; onTap: () => void }): ReactNode {
  const { title, subTitle, actionLinkName } = banner;
  return (
    <button
      type="button"
      className={styles.banner}
      // Its texts come with the picture.
      aria-label={[title, subTitle, actionLinkName].filter(Boolean).join(' ')}
      onClick={onTap}
    >
      <NetworkImageView isWide url={banner.image}>
        <span className={styles.texts}>
          <span className={classNames(text.brandBold18, text.threeLines, styles.words)}>{title}</span>{' '}
          {subTitle && (
            <span className={classNames(text.blackRegular16, text.twoLines, styles.words)}>{subTitle}</span>
          )}
        </span>{' '}
        {actionLinkName && (
          <span className={classNames(text.whiteBold13, styles.action)}>{actionLinkName}</span>
        )}
      </NetworkImageView>
    </button>
  );
}
