import { downloadPicture } from '#platform/download.ts';

import type { ListingPhoto } from '../../add_item_form.ts';

export const mostPhotos = 10;

/** Fetches those that only the back end has. Nothing when one of them can't be had. */
export async function loadPhotos(photos: readonly ListingPhoto[]): Promise<File[] | null> {
  const files = await Promise.all(photos.map(loadPhoto));
  return files.every((file) => file !== null) ? files : null;
}

async function loadPhoto(photo: ListingPhoto, index: number): Promise<File | null> {
  if (photo instanceof File) return photo;
  const picture = await downloadPicture(photo);
  return picture && new File([picture], `photo${index + 1}`, { type: picture.type });
}
