import { mapNetworkError } from '#backend/failure.ts';
import { pair } from '#core/language.ts';
import type { LoadingFailure, Outcome } from '#core/loading.ts';
import { pictureName } from '#core/picture_name.ts';
import { downloadPicture } from '#platform/download.ts';
import { HttpFailure } from '#platform/http.ts';

import type { AddItemForm, ListingPhoto } from '../../add_item_form.ts';

export const mostPhotos = 10;

/** Photos of the item at the addresses that it has now: those of an earlier answer may have ended. */
export function withAddressesOf(now: AddItemForm, photos: readonly ListingPhoto[]): ListingPhoto[] {
  const addresses = new Map(now.photos.map((each) => [typeof each === 'string' && pictureName(each), each]));
  // Where addresses differ in what is signed alone, nobody can tell which photo each belongs to.
  if (addresses.size < now.photos.length) return [...photos];
  return photos.map((photo) => (typeof photo === 'string' && addresses.get(pictureName(photo))) || photo);
}

/** Fetches those that only the back end has: all of them or none. */
export async function loadPhotos(photos: readonly ListingPhoto[]): Promise<Outcome<File[]>> {
  const loaded = await Promise.all(photos.map((photo, index) => loadPhoto(photo, index + 1)));
  const failure = loaded.find((each) => each.kind !== 'done');
  return failure ?? { kind: 'done', data: loaded.flatMap((each) => (each.kind === 'done' ? each.data : [])) };
}

/** The number is the one that the photo has in the listing. */
export async function loadPhoto(photo: ListingPhoto, number: number): Promise<Outcome<File>> {
  if (photo instanceof File) return { kind: 'done', data: photo };
  const picture = await downloadPicture(photo);
  if (picture === 'gone') return missingPhoto(number);
  if (picture === 'out of reach') {
    return { kind: 'unreachable', message: mapNetworkError(new HttpFailure('silence')) };
  }
  return { kind: 'done', data: new File([picture], `photo${number}`, { type: picture.type }) };
}

function missingPhoto(number: number): LoadingFailure {
  const message = pair(
    `Photo ${number} no longer exists. Please remove it from your photos.`,
    `الصورة ${number} لم تعد موجودة. الرجاء إزالتها من صورك.`,
  );
  return { kind: 'refused', message };
}
