import { drawEdited, type ImageEdit } from './draw_edited.ts';

export type { ImageArea, ImageEdit } from './draw_edited.ts';

/** Makes a JPEG out of any picture that the device can read; nothing when it can't. */
export async function editImage(image: Blob, edit: ImageEdit): Promise<Blob | null> {
  const edited = await editAside(image, edit);
  return edited === 'no worker' ? drawEdited(image, edit).catch(() => null) : edited;
}

/** The page stays responsive meanwhile. */
function editAside(image: Blob, edit: ImageEdit): Promise<Blob | null | 'no worker'> {
  return new Promise((resolve) => {
    // Older iPhones can only draw in the page itself.
    if (typeof OffscreenCanvas === 'undefined') return resolve('no worker');
    const worker = new Worker(new URL('./image_editor_worker.ts', import.meta.url), { type: 'module' });
    const end = (edited: Blob | null | 'no worker'): void => {
      worker.terminate();
      resolve(edited);
    };
    worker.addEventListener('message', ({ data }: MessageEvent<Blob | null>) => end(data));
    // Its code can't be loaded, such as after an update or without a connection.
    worker.addEventListener('error', () => end('no worker'));
    worker.postMessage([image, edit]);
  });
}
