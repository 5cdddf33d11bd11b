import { drawEdited, type ImageEdit } from './draw_edited.ts';

export type { ImageArea, ImageEdit } from './draw_edited.ts';

/** Makes a JPEG out of any picture that the device can read; nothing when it can't. The page stays responsive. */
export function editImage(image: Blob, edit: ImageEdit): Promise<Blob | null> {
  // Older iPhones can only draw in the page itself.
  if (typeof OffscreenCanvas === 'undefined') return drawEdited(image, edit).catch(() => null);

  return new Promise((resolve) => {
    const worker = new Worker(new URL('./image_editor_worker.ts', import.meta.url), { type: 'module' });
    const end = (edited: Blob | null): void => {
      worker.terminate();
      resolve(edited);
    };
    worker.addEventListener('message', ({ data }: MessageEvent<Blob | null>) => end(data));
    worker.addEventListener('error', () => end(null));
    worker.postMessage([image, edit]);
  });
}
