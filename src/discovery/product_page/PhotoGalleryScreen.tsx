import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { useCarousel } from '#ui_kit/pictures/carousel.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { PageDots } from '#ui_kit/pictures/PageDots.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './PhotoGalleryScreen.module.css';

/** All photos of an item: one large, the others to choose from. */
export function PhotoGalleryScreen({ photos }: PageArguments<'PhotoGalleryScreen'>): ReactNode {
  const { viewportRef, current, show } = useCarousel({ centred: true });
  const photo = photos[current] ?? '';
  return (
    <div className={styles.page}>
      <div className={styles.bar}>
        <BackButton />
      </div>
      <h1 className={classNames(text.inkRegular22, styles.title)}>{pair('Photos', 'الصور')}</h1>
      <button
        type="button"
        className={styles.large}
        aria-label={pair('View up close', 'عرض الصورة عن قرب')}
        onClick={() => void pushPage('PhotoViewerScreen', { photo })}
      >
        <NetworkImageView isWide url={photo} />
        <span className={classNames(text.whiteBold14, styles.counter)} dir="ltr">
          <span>
            {photos.indexOf(photo) + 1}/{photos.length}
          </span>
        </span>
      </button>
      {photos.length > 1 && (
        <>
          <div ref={viewportRef} className={styles.strip}>
            <div className={styles.track}>
              {photos.map((each, index) => (
                <button
                  key={index}
                  type="button"
                  className={styles.small}
                  aria-label={pair(
                    `Photo ${index + 1} of ${photos.length}`,
                    `الصورة ${index + 1} من ${photos.length}`,
                  )}
                  aria-current={index === current}
                  onClick={() => show(index)}
                >
                  <NetworkImageView url={each} />
                </button>
              ))}
            </div>
          </div>
          <PageDots count={photos.length} current={current} />
        </>
      )}
    </div>
  );
}
