import Camera from 'lucide-react/icons/camera';
import Images from 'lucide-react/icons/images';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { AppButton, type ButtonTone } from '../buttons/AppButton.tsx';
import styles from './PhotoSources.module.css';

interface PhotoSourcesProps {
  /** Light once there are photos, since going on is then the thing to do. */
  tone?: ButtonTone;
  /** Without them the buttons are disabled. */
  onGallery: (() => void) | undefined;
  onCamera: (() => void) | undefined;
}

/** The two buttons that bring photos. */
export function PhotoSources({ tone = 'brand', onGallery, onCamera }: PhotoSourcesProps): ReactNode {
  const icon = { size: '18rem', strokeWidth: 2.2, 'aria-hidden': true } as const;
  return (
    <div className={styles.sources}>
      <AppButton
        tone={tone}
        label={pair('Upload photos From Gallery', 'حمّل الصور')}
        labelIcon={<Images {...icon} />}
        onPressed={onGallery}
      />
      <AppButton
        tone={tone}
        label={pair('Take a Photo', 'التقط صورة')}
        labelIcon={<Camera {...icon} />}
        onPressed={onCamera}
      />
    </div>
  );
}
