/*
 * Lays an item's photos side by side for swiping, with dots below when there are several. Absent
 * photos are dropped first, and the slides, their names, the dots and the tapped index all count
 * only what is left. With a tap handler each photo is a button, otherwise a plain picture.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import carousel from './Carousel.module.css';
import { useCarousel } from './carousel.ts';
import { NetworkImageView } from './NetworkImageView.tsx';
import { PageDots } from './PageDots.tsx';
import styles from './PhotoCarousel.module.css';

interface PhotoCarouselProps {
  photos: readonly (string | null | undefined)[];
  /** Opens the photos in full. */
  onTap?: (index: number) => void;
}

/** The photos of an item across the whole width of its page. */
export function PhotoCarousel({ photos, onTap }: PhotoCarouselProps): ReactNode {
  // With a single photo the ref isn't attached, so no carousel starts and the page stays 0.
  const { viewportRef, current } = useCarousel();
  // From [null, a, b], a tap on b reports 1, not 2: the caller has to count without the absent
  // ones too.
  const present = photos.filter((photo) => photo != null);
  // Counts from one: index 0 of three photos is "Photo 1 of 3". A button carries it as its label,
  // a plain photo as its description.
  const nameOf = (index: number): string =>
    pair(`Photo ${index + 1} of ${present.length}`, `الصورة ${index + 1} من ${present.length}`);
  return (
    <section aria-label={pair('Photos', 'الصور')}>
      {/* A single photo has nowhere to go. */}
      <div ref={present.length > 1 ? viewportRef : undefined} className={carousel.viewport}>
        <div className={carousel.track}>
          {present.map((photo, index) =>
            onTap ? (
              <button
                key={index}
                type="button"
                className={styles.photo}
                aria-label={nameOf(index)}
                onClick={() => onTap(index)}
              >
                <NetworkImageView isWide url={photo} />
              </button>
            ) : (
              <div key={index} className={styles.photo}>
                <NetworkImageView isWide url={photo} description={nameOf(index)} />
              </div>
            ),
          )}
        </div>
      </div>
      {present.length > 1 && <PageDots className={styles.dots} count={present.length} current={current} />}
    </section>
  );
}
