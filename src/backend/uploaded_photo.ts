import type { UploadedPhoto } from './models/requests.ts';

const chunkLength = 0x8000;

/** A photo as the back end takes it: inside the JSON of a request. */
export async function encodePhoto(photo: File): Promise<UploadedPhoto> {
  const bytes = new Uint8Array(await photo.arrayBuffer());
  const letters: string[] = [];
  // In pieces, since a call takes only so many arguments.
  for (let start = 0; start < bytes.length; start += chunkLength) {
    letters.push(String.fromCharCode(...bytes.subarray(start, start + chunkLength)));
  }
  return { base64: btoa(letters.join('')), filename: photo.name };
}
