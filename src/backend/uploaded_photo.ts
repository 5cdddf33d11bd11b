import { pair } from '#core/language.ts';
import type { LoadingFailure, Outcome } from '#core/loading.ts';

import type { UploadedPhoto } from './models/requests.ts';

const chunkLength = 0x8000;

/**
 * Photos as the back end takes them: inside the JSON of a request. One that was chosen can be gone by now, or lie in a
 * cloud that is out of reach.
 */
export async function encodePhotos(photos: readonly File[]): Promise<Outcome<UploadedPhoto[]>> {
  try {
    return { kind: 'done', data: await Promise.all(photos.map(encodePhoto)) };
  } catch {
    return unreadablePhoto();
  }
}

async function encodePhoto(photo: File): Promise<UploadedPhoto> {
  const bytes = new Uint8Array(await photo.arrayBuffer());
  const letters: string[] = [];
  // In pieces, since a call takes only so many arguments.
  for (let start = 0; start < bytes.length; start += chunkLength) {
    letters.push(String.fromCharCode(...bytes.subarray(start, start + chunkLength)));
  }
  return { base64: btoa(letters.join('')), filename: photo.name };
}

function unreadablePhoto(): LoadingFailure {
  const message = pair(
    'This photo can’t be read. Please choose another one.',
    'تعذرت قراءة هذه الصورة. الرجاء اختيار صورة أخرى.',
  );
  return { kind: 'refused', message };
}
