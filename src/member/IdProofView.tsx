/*
 * Shows the member's proof of identity, or tips and the two photo sources while there is none. Two
 * observable values feed it: the photo picked just now and the image already on file. The handlers
 * stand outside the component and only write to the shared values, and the view redraws from
 * those.
 */
import Camera from 'lucide-react/icons/camera';
import IdCard from 'lucide-react/icons/id-card';
import Lightbulb from 'lucide-react/icons/lightbulb';
import ZapOff from 'lucide-react/icons/zap-off';
import { useEffect, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { PhotoSources } from '#ui_kit/photos/PhotoSources.tsx';
import { PhotoTile } from '#ui_kit/photos/PhotoTile.tsx';
import { photoOfEndedCamera, pickGalleryPhoto, takeItemPhoto } from '#ui_kit/photos/pick_photos.ts';
import { IconDisc } from '#ui_kit/pictures/IconDisc.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { pickedIdProof, removeIdProof } from './id_proof.ts';
import { idProofImage } from './id_proof_image.ts';
import styles from './IdProofView.module.css';

/** The body of every page that asks for a proof of identity: how to take a good photo, then the photo itself. */
export function IdProofView(): ReactNode {
  const picked = useObservable(pickedIdProof);
  const onFile = useObservable(idProofImage);

  // Runs once, when the view appears. The purpose given here is the same as in `takeItemPhoto`
  // below, and the two have to agree for the photo to be found again.
  useEffect(() => {
    void photoOfEndedCamera('identity proof').then(keep);
  }, []);

  // The picked photo hides the one on file. Deleting it therefore brings the one on file back into
  // view, and only a second deletion calls `removeIdProof`. Editing is offered for a picked photo
  // alone, since the sheet is given a `File`.
  const photo = picked ?? onFile;
  return (
    <div className={styles.view}>
      {photo ? (
        <>
          <PhotoHint />
          <PhotoTile
            photo={photo}
            label={pair('ID Proof', 'اثبات الهوية')}
            onEdit={picked ? () => void edit(picked) : undefined}
            // One that is only on this device goes from there: whatever the back end has stays.
            onDelete={picked ? () => pickedIdProof.publish(null) : () => void removeIdProof()}
            className={styles.photo}
          />
        </>
      ) : (
        <Invitation />
      )}
    </div>
  );
}

/** A new photo takes the place of the one before it. */
function keep(photo: File | null): void {
  // Null leaves the present photo alone, so a visit to the gallery or camera that brings nothing
  // back costs nothing.
  if (photo) pickedIdProof.publish(photo);
}

async function edit(photo: File): Promise<void> {
  // There are three ends: no result changes nothing, "deleted" clears the picked photo, and
  // anything else carries the edited photo that replaces it.
  const edited = await pushPage('PhotoEditSheet', { photo, isIdProof: true });
  if (edited) pickedIdProof.publish(edited === 'deleted' ? null : edited.photo);
}

function PhotoHint(): ReactNode {
  return (
    <p className={classNames(text.inkRegular14, text.paragraph)}>
      {pair(
        'Use clear copy of your ID card, Passport, or Absher card. It helps protect you from fraud.',
        'استخدم نسخة واضحة من بطاقة الهوية أو جواز السفر أو بطاقة أبشر. هذا يساعد على حمايتك من الاحتيال.',
      )}
    </p>
  );
}

/**
 * The sources are offered only here, so a member who sees a photo has to delete it before they can
 * choose another.
 */
function Invitation(): ReactNode {
  // The text of a tip is also the key of its list item, so no two tips may read the same in either
  // language.
  const tips = [
    { Icon: Lightbulb, tip: pair('Use room light', 'استخدم ضوء الغرفة') },
    { Icon: ZapOff, tip: pair('No flash', 'لا تستخدم فلاش') },
    { Icon: Camera, tip: pair('Hold the camera stable', 'ثبّت الكاميرا') },
  ];
  return (
    <>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.reason)}>
        {pair(
          'You can add a copy of your ID card, Passport, or Absher card. Don’t worry, this data will not go public. It helps protect you from fraud.',
          'يمكنك إضافة بطاقة الهوية أو جواز السفر أو بطاقة أبشر ..\nلا تقلق، لن يتم نشر هذه البيانات للعامة. هي تساعد على حمايتك من الاحتيال.',
        )}
      </p>
      <IconDisc size={140} className={styles.card}>
        <IdCard size="72rem" strokeWidth={1.4} aria-hidden />
      </IconDisc>
      <ul className={styles.tips}>
        {tips.map(({ Icon, tip }) => (
          <li key={tip}>
            <Icon size="20rem" strokeWidth={2} aria-hidden />
            <span className={classNames(text.inkRegular13, text.headline, text.centred)}>{tip}</span>
          </li>
        ))}
      </ul>
      <PhotoSources
        onGallery={() => void pickGalleryPhoto().then(keep)}
        onCamera={() => void takeItemPhoto('identity proof').then(keep)}
      />
    </>
  );
}
