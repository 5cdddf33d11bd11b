import { deviceAnswers, runsOnPhone } from './device_answers.ts';
import { isAndroid } from './platform_name.ts';
import { listenThrough } from './plugin_listener.ts';

/** What the system may do to a photo before it hands it over, so that large ones need less memory. */
interface PhotoSize {
  longestSide: number;
}

/** Nothing when the member takes none, or doesn't let the app use the camera. */
export async function takePhoto({ longestSide }: PhotoSize): Promise<File | null> {
  if (!runsOnPhone) return (await askBrowser({ capture: 'environment' }))[0] ?? null;
  const { Camera, CameraDirection, CameraResultType, CameraSource } = await import('@capacitor/camera');
  try {
    // The plugin's newer "takePhoto" gives nothing back once Android has ended the app meanwhile.
    const photo = await Camera.getPhoto({
      source: CameraSource.Camera,
      resultType: CameraResultType.Uri,
      direction: CameraDirection.Rear,
      width: longestSide,
      height: longestSide,
    });
    return await readPhoto(photo.webPath);
  } catch {
    return null;
  }
}

interface Choice extends PhotoSize {
  /** How many photos the member may choose. */
  limit: number;
}

/** Empty when the member chooses none, or doesn't let the app see the photos. */
export async function choosePhotos({ longestSide, limit }: Choice): Promise<File[]> {
  if (!runsOnPhone) return askBrowser({ multiple: limit > 1 });
  const { Camera } = await import('@capacitor/camera');
  try {
    const { results } = await Camera.chooseFromGallery({
      allowMultipleSelection: limit > 1,
      limit,
      targetWidth: longestSide,
      targetHeight: longestSide,
    });
    const photos = await Promise.all(results.map(({ webPath }) => readPhoto(webPath)));
    return photos.filter((photo) => photo !== null);
  } catch {
    return [];
  }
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
        if (pluginId === 'Camera') end((data as { webPath?: string } | undefined)?.webPath);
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
  return photo && new File([photo], address.slice(address.lastIndexOf('/') + 1), { type: photo.type });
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
