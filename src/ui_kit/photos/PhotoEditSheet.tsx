import CropIcon from 'lucide-react/icons/crop';
import Trash2 from 'lucide-react/icons/trash-2';
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments, PageResult } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';

import { AppButton } from '../buttons/AppButton.tsx';
import { BottomButton } from '../frames/BottomBar.tsx';
import { StepPage } from '../frames/StepPage.tsx';
import { usePictureAddress } from '../pictures/picture_address.ts';
import { text } from '../styles/text.ts';
import styles from './PhotoEditSheet.module.css';

/** It closes with the photo as it is then, or with nothing when nothing changes. */
export function PhotoEditSheet({
  photo: given,
  mayBecomeCover = false,
  isIdProof = false,
  action,
}: PageArguments<'PhotoEditSheet'>): ReactNode {
  const { close } = usePage<PageResult<'PhotoEditSheet'>>();
  const [photo, setPhoto] = useState(given);
  const address = usePictureAddress(photo);

  async function crop(): Promise<void> {
    const cropped = await pushPage('ImageCropScreen', { photo, quality: 0.75, keepsShape: isIdProof });
    if (cropped) setPhoto(cropped);
  }

  return (
    <StepPage
      title={isIdProof ? pair('ID Proof', 'اثبات الهوية') : pair('Upload photos', 'حمل الصورة')}
      end={action?.()}
      footer={
        <BottomButton
          label={pair('Save Changes', 'حفظ التغييرات')}
          width={187.5}
          onPressed={() => close({ photo, isCover: false })}
        />
      }
    >
      <div className={styles.photo}>
        {address && <img src={address} alt="" draggable={false} />}
        {mayBecomeCover && (
          <AppButton
            label={pair('Make cover', 'حدد صورة الغلاف')}
            width={134}
            onPressed={() => close({ photo, isCover: true })}
            className={styles.cover}
          />
        )}
      </div>
      <div className={styles.actions}>
        <button type="button" onClick={() => void crop()}>
          <CropIcon size="20rem" strokeWidth={2.2} aria-hidden />
          <span className={text.brandBold13}>{pair('Crop/Rotate', 'عدّل')}</span>
        </button>
        <button type="button" onClick={() => close('deleted')}>
          <Trash2 size="20rem" strokeWidth={2.2} aria-hidden />
          <span className={text.brandBold13}>{pair('Delete', 'حذف')}</span>
        </button>
      </div>
    </StepPage>
  );
}
