/*
 * Collects the photos of a listing, lets the lender edit, delete or reorder them, and keeps them
 * in the shared form. Photos are either files picked on this device or addresses of pictures that
 * the back end holds. New files pass through outsideApp, which keeps the step while a picker or
 * the camera is open, and a photo from an ended camera arrives through useEndedCamera. An address
 * may stop working while the page is open, so the item is loaded again for display and, if needed,
 * for editing.
 */
import { useEffect, useRef, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { type Outcome, useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { pictureName } from '#core/picture_name.ts';
import { ownIdOf } from '#items/new_listing.ts';
import { showErrorSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { PhotoSources } from '#ui_kit/photos/PhotoSources.tsx';
import { PhotoTile } from '#ui_kit/photos/PhotoTile.tsx';
import {
  photoOfEndedCamera,
  type PhotoPurpose,
  pickItemPhotos,
  takeItemPhoto,
} from '#ui_kit/photos/pick_photos.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type ListingPhoto, stepNumbers } from '../../add_item_form.ts';
import { loadItem } from '../../drafts/load_item.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { forgetKeptStep, keepStep } from '../ended_camera.ts';
import { showPhotoTips } from '../ListingTipsSheet.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import { TipsButton } from '../TipsButton.tsx';
import styles from './AddItemPhotosStep.module.css';
import { loadPhoto, mostPhotos, withAddressesOf } from './listing_photos.ts';

/** What renters see first. */
export function AddItemPhotosStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.photos, opening);
  const { form, change } = step;
  const { photos } = form;
  const hasRoom = photos.length < mostPhotos;
  // The listing may have been open for longer than its photos' addresses hold.
  const { value: latest } = useLoading(
    () => loadItem(form.id),
    photos.some((each) => typeof each === 'string') ? form.id : null,
  );

  // Reads the form at the moment of the change, because photos may arrive after an await. The
  // limit cuts from the end: four files added to eight photos leave room for the first two.
  const add = (added: readonly File[]): void =>
    change((now) => ({ photos: [...now.photos, ...added].slice(0, mostPhotos) }));
  const purpose = `item ${ownIdOf(form.id)}` as const;
  useEndedCamera(purpose, add);
  // Older browsers never tell that no photo was chosen.
  useEffect(() => forgetKeptStep, []);

  async function chooseFromGallery(): Promise<void> {
    // The picker is told how much room is left, for example three with seven photos in the list.
    add(await outsideApp(() => pickItemPhotos(mostPhotos - photos.length)));
  }

  async function takePhoto(): Promise<void> {
    const photo = await outsideApp(() => takeItemPhoto(purpose));
    if (photo) add([photo]);
  }

  // The step has to be kept before the choice begins, since the system may end the app while
  // another one is in front. If choose rejects, the step stays kept until the page goes and the
  // effect above forgets it.
  async function outsideApp<Photos>(choose: () => Promise<Photos>): Promise<Photos> {
    keepStep({ page: 'AddItemPhotosStep', returnToOverview: step.returnToOverview });
    const chosen = await choose();
    forgetKeptStep();
    return chosen;
  }

  async function loadToEdit(photo: ListingPhoto, number: number): Promise<Outcome<File>> {
    const loaded = await loadPhoto(photo, number);
    if (loaded.kind !== 'refused') return loaded;
    // Its address may have ended: the page may have been open for long.
    const item = await loadItem(form.id);
    // If the item can't be loaded the list is empty, and the default makes current the same photo.
    // The first refusal is then returned, as it is when the address hasn't changed and a second
    // try would ask for the same thing.
    const [current = photo] = item.kind === 'done' ? withAddressesOf(item.data.form, [photo]) : [];
    return current === photo ? loaded : loadPhoto(current, number);
  }

  async function edit(index: number): Promise<void> {
    const photo = photos[index];
    // Loading counts photos from 1 while the list counts from 0. An index without a photo ends the
    // method before anything is loaded.
    const loaded = photo && (await whileLoading(loadToEdit(photo, index + 1)));
    if (!loaded) return;
    if (loaded.kind !== 'done') return showErrorSnackbar(loaded.message);
    const edited = await pushPage('PhotoEditSheet', {
      photo: loaded.data,
      mayBecomeCover: index > 0,
      action: () => <TipsButton onPressed={showPhotoTips} />,
    });
    if (!edited) return;
    // A new cover moves to the front; otherwise the photo returns to its own place.
    const place = edited !== 'deleted' && edited.isCover ? 0 : index;
    const kept = edited === 'deleted' ? [] : [edited.photo];
    // One that the camera has taken may have come meanwhile.
    change((now) => {
      // The old photo is taken out first, then the edited one is put in at its place. With a, b,
      // c, making the third the cover leaves a, b and gives c, a, b. A deletion puts nothing back.
      // The index still fits after the wait if photos were merely added, because add appends them
      // at the end.
      const others = now.photos.filter((_, at) => at !== index);
      return { photos: [...others.slice(0, place), ...kept, ...others.slice(place)] };
    });
  }

  // Fresh addresses are used for display alone; the form keeps the ones it has. The grid's indexes
  // fit both lists, since withAddressesOf keeps order and length.
  return (
    <AddItemStepHeader
      step={step}
      title={pair('Add Photos', 'اضافة صور')}
      next={photos.length > 0 && orFinish(step, pair('Choose Item Location', 'اختر موقع الغرض'))}
      nextWidth={225}
      onNext={() => void step.goOn()}
    >
      {photos.length > 0 ? (
        <PhotoGrid
          photos={latest ? withAddressesOf(latest.form, photos) : photos}
          onEdit={(index) => void edit(index)}
          onDelete={(index) => change({ photos: photos.filter((_, place) => place !== index) })}
        />
      ) : (
        <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.empty)}>
          {pair('Please add up to 10 photos for your item.', 'الرجاء اختيار 10 صور كحد أقصى.')}
        </p>
      )}
      <PhotoSources
        tone={photos.length > 0 ? 'light' : 'brand'}
        onGallery={hasRoom ? () => void chooseFromGallery() : undefined}
        onCamera={hasRoom ? () => void takePhoto() : undefined}
      />
    </AddItemStepHeader>
  );
}

/** Gives the photo that was taken while the system had ended the app. */
function useEndedCamera(purpose: PhotoPurpose, onPhoto: (photos: readonly File[]) => void): void {
  // The ref lets the effect depend on purpose alone. Otherwise the callback, which is new at each
  // render, would make it ask for the photo again each time.
  const latest = useRef(onPhoto);
  useEffect(() => {
    void photoOfEndedCamera(purpose).then((photo) => photo && latest.current([photo]));
  }, [purpose]);
}

interface PhotoGridProps {
  photos: readonly ListingPhoto[];
  onEdit: (index: number) => void;
  onDelete: (index: number) => void;
}

function PhotoGrid({ photos, onEdit, onDelete }: PhotoGridProps): ReactNode {
  const keys = keysOf(photos);
  return (
    <ul className={styles.photos}>
      {photos.map((photo, index) => (
        <li key={keys[index]}>
          <PhotoTile
            photo={photo}
            label={`${pair('Photo', 'صورة')} ${index + 1}`}
            isCover={index === 0}
            onEdit={() => onEdit(index)}
            onDelete={() => onDelete(index)}
          />
        </li>
      ))}
    </ul>
  );
}

/** Keys that stay with their photos when others go; the same photo may be there twice. */
function keysOf(photos: readonly ListingPhoto[]): string[] {
  // A stored photo is known by its picture name, so an address that is merely signed anew keeps
  // its key and its tile isn't mounted again.
  const names = photos.map((photo) =>
    typeof photo === 'string' ? pictureName(photo) : `${photo.name} ${photo.size}`,
  );
  // The number counts equal names earlier in the list: a, b, a gives 'a 0', 'b 0', 'a 1'.
  return names.map(
    (name, index) => `${name} ${names.slice(0, index).filter((each) => each === name).length}`,
  );
}
