import { useEffect, useRef, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { assetAddress } from '#ui_kit/pictures/AssetPicture.tsx';
import { onNextChance } from '#ui_kit/pictures/failed_pictures.ts';

import { followFingers } from './photo_gestures.ts';
import styles from './PhotoViewerScreen.module.css';

/** One photo that can be looked at closely. */
export function PhotoViewerScreen({ photo }: PageArguments<'PhotoViewerScreen'>): ReactNode {
  const placeRef = useRef<HTMLDivElement>(null);
  const photoRef = useRef<HTMLImageElement>(null);

  const [isMissing, setIsMissing] = useState(false);

  useEffect(() => {
    if (placeRef.current && photoRef.current) return followFingers(placeRef.current, photoRef.current);
  }, []);

  useEffect(() => {
    if (isMissing) return onNextChance(() => setIsMissing(false));
  }, [isMissing]);

  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <BackButton />
      </header>
      <div ref={placeRef} className={styles.place}>
        <img
          ref={photoRef}
          className={styles.photo}
          src={isMissing ? assetAddress('images/ic_default_image') : photo}
          alt={pair('Photo', 'الصورة')}
          draggable={false}
          onError={() => setIsMissing(true)}
        />
      </div>
    </div>
  );
}
