import { pushPage } from '#core/navigation/navigation.ts';
import { pickGalleryPhoto } from '#ui_kit/photos/pick_photos.ts';

import { changeAccount } from '../change_account.ts';

/** The member picks a photo and cuts it out; leaving either step changes nothing. */
export async function changeProfilePhoto(): Promise<void> {
  const picked = await pickGalleryPhoto();
  const image = picked && (await pushPage('ImageCropScreen', { photo: picked }));
  if (image) await changeAccount({ type: 'UploadProfilePhotoRequested', image });
}

export async function removeProfilePhoto(): Promise<void> {
  await changeAccount({ type: 'UploadProfilePhotoRequested', image: null });
}
