/*
 * Lets the member pick or take one photo of their identity card and keeps it in `pickedIdProof`,
 * outside the component. Picking, editing and deleting all write to that value, and the component
 * draws whatever it holds: the photo with its actions, or the request with the two sources.
 */
import { useEffect, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { memberValue, useObservable } from '#core/observable.ts';
import { photoOfEndedCamera, pickGalleryPhoto, takeItemPhoto } from '#ui_kit/photos/pick_photos.ts';
import { PhotoSources } from '#ui_kit/photos/PhotoSources.tsx';
import { PhotoTile } from '#ui_kit/photos/PhotoTile.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './IdProofPhoto.module.css';

/** The photo that the member has picked and not sent yet. Whoever leaves the page finds it again. */
export const pickedIdProof = memberValue<File>();

/** Where the member takes a photo of their identity card, and sees it before it is sent. */
export function IdProofPhoto(): ReactNode {
  const photo = useObservable(pickedIdProof);

  // Runs once, when the page appears, to fetch a photo from a camera visit that this page didn't
  // see the end of.
  useEffect(() => {
    void photoOfEndedCamera('identity proof').then(keep);
  }, []);

  async function edit(picked: File): Promise<void> {
    // The sheet takes and returns a list. No result leaves the photo as it was, while an empty
    // list means that it was removed, so null is published.
    const edited = await pushPage('PhotoEditSheet', { photos: [picked], index: 0, isIdProof: true });
    if (edited) pickedIdProof.publish(edited[0] ?? null);
  }

  if (photo) {
    return (
      <PhotoTile
        photo={photo}
        label={pair('ID proof', 'إثبات الهوية')}
        className={styles.photo}
        onEdit={() => void edit(photo)}
        onDelete={() => pickedIdProof.publish(null)}
      />
    );
  }
  return (
    <div className={styles.request}>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.words)}>
        {pair(
          'You can add a copy of your ID card, Passport, or Absher card. Don’t worry, this data will not go public. It helps protect you from fraud.',
          'يمكنك إضافة بطاقة الهوية أو جواز السفر أو بطاقة أبشر ..\nلا تقلق، لن يتم نشر هذه البيانات للعامة. هي تساعد على حمايتك من الاحتيال.',
        )}
      </p>
      <PhotoSources
        onGallery={() => void pickGalleryPhoto().then(keep)}
        onCamera={() => void takeItemPhoto('identity proof').then(keep)}
      />
    </div>
  );
}

/**
 * Coming back without a photo must not wipe out one that is already there.
 */
function keep(photo: File | null): void {
  if (photo) pickedIdProof.publish(photo);
}
