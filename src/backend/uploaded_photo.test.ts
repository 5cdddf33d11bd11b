/*
 * Encodes photos as the app would and checks both outcomes: bytes that survive the trip, and a
 * refusal with its message.
 */
import { expect, test } from 'vitest';

import { encodePhotos } from './uploaded_photo.ts';

test('a photo arrives whole, however large', async () => {
  // These bytes fill three pieces of 32,768 and part of a fourth. 251 doesn't divide that length,
  // so swapped pieces would show.
  const bytes = Uint8Array.from({ length: 100_000 }, (_, index) => index % 251);
  const photos = await encodePhotos([new File([bytes], 'tent.jpg')]);
  if (photos.kind !== 'done') throw new Error(photos.message);
  const [{ base64, filename } = { base64: '', filename: '' }] = photos.data;
  expect(filename).toBe('tent.jpg');
  expect(Buffer.from(base64, 'base64').equals(bytes)).toBe(true);
});

test('a photo that is gone by now is named as the reason', async () => {
  // The object's own `arrayBuffer` hides the one of `File`.
  const gone = Object.assign(new File([], 'tent.jpg'), {
    arrayBuffer: () => Promise.reject(new DOMException('Gone', 'NotFoundError')),
  });
  expect(await encodePhotos([gone])).toEqual({
    kind: 'refused',
    message: 'This photo can’t be read. Please choose another one.',
  });
});
