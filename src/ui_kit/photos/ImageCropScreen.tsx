import RotateCw from 'lucide-react/icons/rotate-cw';
import { useState, type ReactNode } from 'react';
import Cropper from 'react-easy-crop';

import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { editImage, type ImageEdit } from '#platform/image_editor.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { CloseButton, IconButton } from '../buttons/IconButton.tsx';
import { whileLoading } from '../feedback/feedback.tsx';
import { useLightStatusBar } from '../frames/status_bar_icons.ts';
import { usePictureAddress } from '../pictures/picture_address.ts';
import styles from './ImageCropScreen.module.css';
import { tellUnreadablePhotos } from './pick_photos.ts';

const widestZoom = 8;
const middle = { x: 0, y: 0 };

/** Cuts a part out of a photo, which can also be turned. It closes with the new photo. */
export function ImageCropScreen({
  photo,
  quality = 0.95,
  keepsShape = false,
}: PageArguments<'ImageCropScreen'>): ReactNode {
  const { close } = usePage<File>();
  const [turned, setTurned] = useState<{ image: Blob; turn: number }>({ image: photo, turn: 0 });
  const [crop, setCrop] = useState(middle);
  const [zoom, setZoom] = useState(1);
  const [aspect, setAspect] = useState(1);
  const [area, setArea] = useState<ImageEdit['area']>();
  const address = usePictureAddress(turned.image);
  useLightStatusBar();

  async function rotate(): Promise<void> {
    const turn = (turned.turn + 90) % 360;
    const image = await whileLoading(editImage(photo, { turn, quality }));
    if (!image) return tellUnreadablePhotos(1);
    setTurned({ image, turn });
    setCrop(middle);
    setZoom(1);
  }

  async function saveItemCropResult(): Promise<void> {
    const bytes = await whileLoading(
      cropImageBytes(photo, { turn: turned.turn, ...(area && { area }), quality }),
    );
    if (!bytes) return tellUnreadablePhotos(1);
    const seconds = Math.floor(Date.now() / 1000);
    close(new File([bytes], `${seconds}.jpg`, { type: bytes.type }));
  }

  return (
    <div className={styles.page} data-takes-fingers="true">
      <header className={styles.bar}>
        <CloseButton onPressed={() => close()} />
      </header>
      <div className={styles.stage}>
        {address && (
          <Cropper
            image={address}
            aspect={aspect}
            crop={crop}
            zoom={zoom}
            maxZoom={widestZoom}
            showGrid={false}
            onMediaLoaded={({ naturalWidth, naturalHeight }) => {
              if (keepsShape) setAspect(naturalWidth / naturalHeight);
            }}
            onCropChange={setCrop}
            onZoomChange={setZoom}
            onCropAreaChange={(_shares, pixels) => setArea(pixels)}
            classes={{ cropAreaClassName: styles.frame ?? '' }}
            // The colour of what is cut off: the page's own, half through.
            style={{ cropAreaStyle: { color: 'rgb(30 24 66 / 60%)' } }}
            cropperProps={{
              'aria-label': pair('The part of the photo to keep', 'الجزء الذي سيبقى من الصورة'),
            }}
          />
        )}
      </div>
      <footer className={styles.actions}>
        <IconButton label={pair('Rotate', 'تدوير')} onPressed={() => void rotate()} className={styles.rotate}>
          <RotateCw size="22rem" strokeWidth={2.2} aria-hidden />
        </IconButton>
        <AppButton label={pair('Crop', 'قص')} onPressed={area && (() => void saveItemCropResult())} />
      </footer>
    </div>
  );
}

/** The bytes of the new JPEG; nothing when the photo can't be read. */
function cropImageBytes(photo: Blob, edit: ImageEdit): Promise<Blob | null> {
  return editImage(photo, edit);
}
