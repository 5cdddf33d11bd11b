import type { CameraSource, Photo } from '@capacitor/camera';

import { onAppResume } from './app_visibility.ts';
import { deviceAnswers, runsOnPhone } from './device_answers.ts';
import { isAndroid } from './platform_name.ts';
import { listenThrough } from './plugin_listener.ts';

/** What the system may do to a photo before it hands it over, so that large ones need less memory. */
interface PhotoSize {
  longestSide: number;
}

/** Why there is no photo, when it wasn't the member who changed their mind. */
export type PhotoProblem = 'not allowed' | 'failed';

/** Nothing when the member takes none. */
export async function takePhoto({ longestSide }: PhotoSize): Promise<File | PhotoProblem | null> {
  if (!runsOnPhone) return (await askBrowser({ capture: 'environment' }))[0] ?? null;
  return getPhoto('CAMERA', longestSide);
}

interface Choice extends PhotoSize {
  /** How many photos the member may choose; as many as they like when absent. */
  limit: number | undefined;
}

/** Empty when the member chooses none. */
export async function choosePhotos({ longestSide, limit }: Choice): Promise<File[] | PhotoProblem> {
  if (!runsOnPhone) return askBrowser({ multiple: limit !== 1 });
  if (limit === 1) {
    const photo = await getPhoto('PHOTOS', longestSide);
    return typeof photo === 'string' ? photo : photo ? [photo] : [];
  }
  const { Camera } = await import('@capacitor/camera');
  try {
    const { photos } = await Camera.pickImages({
      limit: limit ?? 0,
      width: longestSide,
      height: longestSide,
    });
    const read = await Promise.all(photos.map(({ webPath }) => readPhoto(webPath)));
    const chosen = read.filter((photo) => photo !== null);
    return chosen.length > 0 ? chosen : 'failed';
  } catch (error) {
    return problemOf(error) ?? [];
  }
}

/**
 * Ends when the member is back from choosing photos: a phone may still work on them for seconds. Null in a browser, which
 * gives them at once; an older one never tells that none was chosen.
 */
export function backFromChoosing(): Promise<void> | null {
  return runsOnPhone ? backInApp() : null;
}

async function backInApp(): Promise<void> {
  const { App } = await import('@capacitor/app');
  await new Promise<void>((resolve) => {
    // Android's photos may leave a part of the app in sight, and then the web view knows of no absence.
    const stopListening = isAndroid() ? listenThrough(App.addListener('resume', end)) : onAppResume(end);
    function end(): void {
      stopListening();
      resolve();
    }
  });
}

/**
 * The plugin's newer functions give nothing back once Android has ended the app meanwhile, and photos as they were taken,
 * in forms that not every web view can read.
 */
async function getPhoto(source: `${CameraSource}`, longestSide: number): Promise<File | PhotoProblem | null> {
  const { Camera, CameraDirection, CameraResultType } = await import('@capacitor/camera');
  try {
    const photo = await Camera.getPhoto({
      source: source as CameraSource,
      // Android keeps a photo of the camera for good, and in its backups, once the app was told the place of its file.
      // One of the gallery lies among what can go, and only its file tells how a mirrored photo is turned upright.
      resultType: source === 'CAMERA' ? CameraResultType.DataUrl : CameraResultType.Uri,
      direction: CameraDirection.Rear,
      width: longestSide,
      height: longestSide,
    });
    return (await readPhoto(photo.dataUrl ?? photo.webPath)) ?? 'failed';
  } catch (error) {
    return problemOf(error);
  }
}

/** The plugin tells what happened by its English words alone, on both systems the same. */
function problemOf(error: unknown): PhotoProblem | null {
  const { message = '' } = error as { message?: string };
  if (/cancelled/i.test(message)) return null;
  return /denied access/i.test(message) ? 'not allowed' : 'failed';
}

const restoredResultComesWithinMilliseconds = 1000;

/**
 * Android may end the app while its camera is open. The photo waits for the app's next start, and is given once;
 * nothing when there is none.
 */
export async function photoOfEndedRun(): Promise<File | null> {
  if (!runsOnPhone) {
    const photo = deviceAnswers.photoOfEndedRun;
    delete deviceAnswers.photoOfEndedRun;
    return readPhoto(photo);
  }
  if (!isAndroid()) return null;
  const { App } = await import('@capacitor/app');
  const address = await new Promise<string | undefined>((resolve) => {
    const stopListening = listenThrough(
      App.addListener('appRestoredResult', ({ pluginId, data }) => {
        if (pluginId === 'Camera') end((data as Partial<Photo> | undefined)?.dataUrl);
      }),
    );
    const timer = setTimeout(() => end(undefined), restoredResultComesWithinMilliseconds);
    function end(found: string | undefined): void {
      clearTimeout(timer);
      stopListening();
      resolve(found);
    }
  });
  return readPhoto(address);
}

async function readPhoto(address: string | undefined): Promise<File | null> {
  if (!address) return null;
  const photo = await fetch(address).then(
    (reply) => reply.blob(),
    () => null,
  );
  if (!photo) return null;
  const name = address.startsWith('data:')
    ? `photo-${Date.now()}.jpg`
    : address.slice(address.lastIndexOf('/') + 1);
  return new File([photo], name, { type: photo.type });
}

function askBrowser(look: Partial<Pick<HTMLInputElement, 'multiple' | 'capture'>>): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), {
      type: 'file',
      accept: 'image/*',
      hidden: true,
      ...look,
    });
    const end = (): void => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.addEventListener('change', end);
    input.addEventListener('cancel', end);
    // Safari tells nothing of an input that isn't in the page.
    document.body.append(input);
    input.click();
  });
}
