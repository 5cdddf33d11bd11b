import { useEffect, useRef, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { assetAddress } from '#ui_kit/pictures/AssetPicture.tsx';

import { followFingers } from './photo_gestures.ts';
import styles from './PhotoViewerScreen.module.css';

/** One photo that can be looked at closely. */
export function PhotoViewerScreen({ photo }: PageArguments<'PhotoViewerScreen'>): ReactNode {
  const placeRef = useRef<HTMLDivElement>(null);
  const photoRef = useRef<HTMLImageElement>(null);

  useEffect(() => {
    if (placeRef.current && photoRef.current) return followFingers(placeRef.current, photoRef.current);
  }, []);

  return (
    <main className={styles.page}>
      <header className={styles.bar}>
        <BackButton />
      </header>
      <div ref={placeRef} className={styles.place}>
        <img
          ref={photoRef}
          className={styles.photo}
          src={photo}
          alt={pair('Photo', 'الصورة')}
          draggable={false}
          onError={({ currentTarget }) => {
            currentTarget.src = assetAddress('images/ic_default_image');
          }}
        />
      </div>
    </main>
  );
}
