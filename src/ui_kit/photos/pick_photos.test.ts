import { afterEach, expect, test, vi } from 'vitest';

import { startSession } from '#core/session.ts';

import { photoOfEndedCamera, pickGalleryPhoto, takeItemPhoto } from './pick_photos.ts';

const photo = new File(['card'], 'card.heic');
/**
 * Hoisted, because the mocks below are lifted above the imports. The mock looks the function up at
 * each call, so a test can swap it.
 */
const editing = vi.hoisted(() => ({ meanwhile: () => {} }));

vi.mock('#platform/camera.ts', () => ({
  takePhoto: async () => photo,
  choosePhotos: async () => [photo],
  backFromChoosing: () => null,
  photoOfEndedRun: async () => photo,
}));
vi.mock('#platform/image_editor.ts', () => ({
  editImage: async (image: Blob) => {
    editing.meanwhile();
    return image;
  },
}));

afterEach(() => {
  editing.meanwhile = () => {};
});

test.each([
  ['camera', () => takeItemPhoto('identity proof')],
  ['gallery', pickGalleryPhoto],
  [
    'camera, over which the app has ended',
    async () => {
      const { openPreferences } = await import('#platform/preferences.ts');
      // Stored anew for each take, since a matching read removes it. The space at the end is where
      // the member's id would follow; none is set here.
      await (await openPreferences()).store('cameraPurpose', 'identity proof ');
      return photoOfEndedCamera('identity proof');
    },
  ],
])('a photo of the %s is for whoever has asked for it', async (_source, take) => {
  startSession('noura');
  expect((await take())?.name).toBe('card.jpg');
  // The sign-in turns out to have expired while the photo is made smaller.
  editing.meanwhile = () => startSession('');
  expect(await take()).toBeNull();
});

test('a photo over which the app has ended goes into no other listing', async () => {
  const { openPreferences } = await import('#platform/preferences.ts');
  await (await openPreferences()).store('cameraPurpose', 'item tent ');
  // A mismatch returns before the stored purpose is removed, so the right page can still ask
  // afterwards.
  expect(await photoOfEndedCamera('item boat')).toBeNull();
  expect(await photoOfEndedCamera('item tent')).not.toBeNull();
});
