import { currentMemberId } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { currentSession, type Session } from '#core/session.ts';
import {
  backFromChoosing,
  choosePhotos,
  photoOfEndedRun,
  type PhotoProblem,
  takePhoto,
} from '#platform/camera.ts';
import { editImage } from '#platform/image_editor.ts';
import { openPreferences } from '#platform/preferences.ts';

import { showErrorSnackbar, whileLoading } from '../feedback/feedback.tsx';

/** Every photo that leaves the device fits into a square of this side, in pixels. */
const longestSide = 1600;
const quality = 0.82;

/**
 * What a photo is taken for, an item by its id or by that of its listing. When the system ends the app while its camera
 * is open, `photoOfEndedCamera` gives the photo to the page of the same purpose.
 */
export type PhotoPurpose = `item ${string}` | 'identity proof';

const purposeKey = 'cameraPurpose';

/** Opens the camera. Nothing when the member takes no photo. */
export function takeItemPhoto(purpose: PhotoPurpose): Promise<File | null> {
  return coverApp(take(purpose));
}

async function take(purpose: PhotoPurpose): Promise<File | null> {
  const session = currentSession();
  const preferences = await openPreferences();
  await preferences.store(purposeKey, forMember(purpose));
  const photo = await takePhoto({ longestSide });
  await preferences.remove(purposeKey);
  return only(await receive(photo instanceof File ? [photo] : (photo ?? []), 'camera', session));
}

/** Lets the member choose several photos of the gallery, up to the limit if there is one. Empty when they choose none. */
export function pickItemPhotos(limit?: number): Promise<File[]> {
  return coverApp(choose(limit));
}

/**
 * From the tap on, until the photos are there. A second tap would lose an iPhone's first choice. On Android it would open
 * another camera, and the photo of one of the two would stay on the phone.
 */
function coverApp<Photos>(photos: Promise<Photos>): Promise<Photos> {
  const back = backFromChoosing();
  return back ? whileLoading(photos, { appearsAfter: back }) : photos;
}

async function choose(limit?: number): Promise<File[]> {
  const session = currentSession();
  const photos = await choosePhotos({ longestSide, limit });
  const source = limit === 1 ? 'gallery, one photo' : 'gallery';
  return receive(typeof photos === 'string' ? photos : photos.slice(0, limit), source, session);
}

/** Lets the member choose one photo of the gallery. Nothing when they choose none. */
export async function pickGalleryPhoto(): Promise<File | null> {
  return only(await pickItemPhotos(1));
}

/**
 * Android may end the app while its camera is open. A page that takes photos asks for that photo when it opens; it is
 * given once, and only to the member who took it.
 */
export async function photoOfEndedCamera(purpose: PhotoPurpose): Promise<File | null> {
  const preferences = await openPreferences();
  if ((await preferences.read(purposeKey)) !== forMember(purpose)) return null;
  const session = currentSession();
  await preferences.remove(purposeKey);
  const photo = await photoOfEndedRun();
  return only(await receive(photo ? [photo] : [], 'camera', session));
}

function forMember(purpose: PhotoPurpose): string {
  return `${purpose} ${currentMemberId.value ?? ''}`;
}

type PhotoSource = 'camera' | 'gallery' | 'gallery, one photo';

/** The photos belong to the session that has asked for them: whoever has signed in meanwhile doesn't get them. */
async function receive(
  photos: readonly File[] | PhotoProblem,
  source: PhotoSource,
  { end }: Session,
): Promise<File[]> {
  if (end.aborted) return [];
  if (typeof photos === 'string') {
    showErrorSnackbar(problems[photos][source]());
    return [];
  }
  const prepared = await prepare(photos);
  return end.aborted ? [] : prepared;
}

const galleryNotAllowed = (): string =>
  pair(
    'Zumbal isn’t allowed to see your photos. You can allow it in your phone’s settings.',
    'لا يُسمح لزمبال بالوصول إلى صورك. يمكنك السماح بذلك من إعدادات هاتفك.',
  );

const photoUnreadable = (): string =>
  pair(
    'This photo can’t be opened. Please choose another one.',
    'لا يمكن فتح هذه الصورة. الرجاء اختيار صورة أخرى.',
  );

const problems: Record<PhotoProblem, Record<PhotoSource, () => string>> = {
  'not allowed': {
    camera: () =>
      pair(
        'Zumbal isn’t allowed to use the camera. You can allow it in your phone’s settings.',
        'لا يُسمح لزمبال باستخدام الكاميرا. يمكنك السماح بذلك من إعدادات هاتفك.',
      ),
    gallery: galleryNotAllowed,
    'gallery, one photo': galleryNotAllowed,
  },
  failed: {
    camera: () =>
      pair(
        'The camera didn’t return a photo. Please try again.',
        'لم نحصل على صورة من الكاميرا. الرجاء المحاولة مرة أخرى.',
      ),
    // The phone gives none of them then, and doesn't tell which one it was.
    gallery: () =>
      pair(
        'One of the photos can’t be opened, so none was added. Please choose again without it.',
        'لا يمكن فتح إحدى الصور، لذلك لم تُضف أي صورة. الرجاء الاختيار مرة أخرى من دونها.',
      ),
    'gallery, one photo': photoUnreadable,
  },
};

function only(photos: readonly File[]): File | null {
  return photos[0] ?? null;
}

/** Upright, small enough to send, and without what the camera noted in it. The member is told what can't be read. */
async function prepare(photos: readonly File[]): Promise<File[]> {
  if (photos.length === 0) return [];
  const prepared = await whileLoading(prepareEach(photos));
  if (prepared.length < photos.length) tellUnreadablePhotos(photos.length);
  return prepared;
}

async function prepareEach(photos: readonly File[]): Promise<File[]> {
  const prepared: File[] = [];
  // One after the other, since each of them is large while it is open.
  for (const photo of photos) {
    const image = await editImage(photo, { longestSide, quality });
    if (image) prepared.push(new File([image], jpegName(photo.name), { type: image.type }));
  }
  return prepared;
}

/** The number is that of all photos that were opened. */
export function tellUnreadablePhotos(count: number): void {
  showErrorSnackbar(
    count === 1
      ? photoUnreadable()
      : pair(
          'Some of the photos can’t be opened. Please choose others.',
          'لا يمكن فتح بعض الصور. الرجاء اختيار صور أخرى.',
        ),
  );
}

function jpegName(name: string): string {
  return `${name.replace(/\.\w+$/, '')}.jpg`;
}
