import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';

import { appForTests, press, pressAll, see, seeNotice, tapTwice, text } from '#app/testing.tsx';
import { goBack, pushPage } from '#core/navigation/navigation.ts';
import { isOverlayRouteOpen } from '#core/navigation/overlays.ts';

import { NetworkImageView } from '../pictures/NetworkImageView.tsx';
import { PhotoCarousel } from '../pictures/PhotoCarousel.tsx';
import { PhotoTile } from './PhotoTile.tsx';
import { pickGalleryPhoto, pickItemPhotos, takeItemPhoto } from './pick_photos.ts';

const editImage = vi.hoisted(() => vi.fn<(photo: Blob, edit: object) => Promise<Blob | null>>());
vi.mock('#platform/image_editor.ts', () => ({ editImage }));
const camera = vi.hoisted(() => ({ takePhoto: vi.fn(), choosePhotos: vi.fn(), backFromChoosing: vi.fn() }));
vi.mock('#platform/camera.ts', () => camera);

const app = appForTests();
beforeEach(() => {
  editImage.mockReset().mockImplementation(async () => new Blob(['edited'], { type: 'image/jpeg' }));
  camera.backFromChoosing.mockReturnValue(null);
});

const photo = new File(['tent'], 'tent.jpg', { type: 'image/jpeg' });
const pictures = (): HTMLImageElement[] => [...document.querySelectorAll('img')];

/** The browser has fetched a picture, which nobody does here. */
async function load(address: string): Promise<void> {
  const find = () => pictures().find(({ src }) => src.startsWith(address));
  await expect.poll(find).toBeDefined();
  const picture = find() as HTMLImageElement;
  Object.assign(picture, { decode: async () => {} });
  picture.dispatchEvent(new Event('load'));
}

test('a photo is turned and cut out of the one that was taken, and can become the cover', async () => {
  await app.open('noura', 'MainShell');
  const edited = pushPage('PhotoEditSheet', { photo, mayBecomeCover: true });
  await press('Crop/Rotate');
  await load('blob:');
  const shown = () => pictures().at(-1)?.src;
  const before = shown();
  await press('Rotate');
  await expect.poll(shown).not.toBe(before);
  await pressAll('Rotate', 'CROP', 'MAKE COVER');
  expect(await edited).toMatchObject({ isCover: true, photo: { size: 'edited'.length, type: 'image/jpeg' } });
  expect(editImage.mock.calls).toEqual([
    [photo, { turn: 90, quality: 0.75 }],
    [photo, { turn: 180, quality: 0.75 }],
    [photo, { turn: 180, quality: 0.75, area: expect.anything() }],
  ]);
});

test.each([
  ['SAVE CHANGES', { photo, isCover: false }],
  ['Delete', 'deleted'],
  ['Back', undefined],
])('a photo that was looked at: %s', async (button, result) => {
  await app.open('noura', 'MainShell');
  const edited = pushPage('PhotoEditSheet', { photo, isIdProof: true, action: () => 'Tips' });
  expect(await see('ID Proof')).not.toContain('MAKE COVER');
  await see('Tips');
  await load('blob:');
  await press(button);
  expect(await edited).toEqual(result);
});

test.each(['Rotate', 'CROP'])('a photo that the phone can’t open is left as it is: %s', async (button) => {
  editImage.mockResolvedValue(null);
  await app.open('noura', 'MainShell');
  const cropped = pushPage('ImageCropScreen', { photo });
  await load('blob:');
  await press(button);
  await seeNotice('This photo can’t be opened.');
  await press('Close');
  expect(await cropped).toBeUndefined();
});

test('photos of the gallery are made small enough to send, and no more of them taken than there is room for', async () => {
  await app.open('noura', 'MainShell');
  camera.choosePhotos.mockResolvedValue([photo, new File(['bag'], 'bag.heic'), photo]);
  const photos = await pickItemPhotos(2);
  expect(photos.map(({ name, type }) => `${name} ${type}`)).toEqual([
    'tent.jpg image/jpeg',
    'bag.jpg image/jpeg',
  ]);
  expect(camera.choosePhotos).toHaveBeenCalledWith({ longestSide: 1600, limit: 2 });
  expect(editImage).toHaveBeenCalledWith(photo, { longestSide: 1600, quality: 0.82 });
  // One of them can't be read.
  editImage.mockResolvedValueOnce(null);
  expect(await pickItemPhotos(2)).toHaveLength(1);
  await seeNotice('Some of the photos can’t be opened.');
});

const takeTentPhoto = () => takeItemPhoto('item tent');

test.each([
  ['photo from the camera', takeTentPhoto, 'not allowed', 'Zumbal isn’t allowed to use the camera.'],
  ['photo from the camera', takeTentPhoto, 'failed', 'The camera didn’t return a photo.'],
  ['photo from the gallery', pickGalleryPhoto, 'not allowed', 'Zumbal isn’t allowed to see your photos.'],
  ['photo from the gallery', pickGalleryPhoto, 'failed', 'This photo can’t be opened.'],
  ['photos from the gallery', pickItemPhotos, 'not allowed', 'Zumbal isn’t allowed to see your photos.'],
  ['photos from the gallery', pickItemPhotos, 'failed', 'One of the photos can’t be opened, so none was'],
])('who gets no %s hears why', async (_what, pick, problem, notice) => {
  await app.open('noura', 'MainShell');
  camera.takePhoto.mockResolvedValue(problem);
  camera.choosePhotos.mockResolvedValue(problem);
  expect([(await pick()) ?? []].flat()).toEqual([]);
  await seeNotice(notice);
});

test('while a phone works on the chosen photos, nothing else can be tapped; the loader shows when the member is back', async () => {
  const [back, chosen] = [Promise.withResolvers<void>(), Promise.withResolvers<File[]>()];
  camera.choosePhotos.mockReturnValue(chosen.promise);
  await app.open('noura', 'MainShell');
  // A browser may never tell that none was chosen.
  void pickItemPhotos();
  expect(isOverlayRouteOpen()).toBe(false);
  camera.backFromChoosing.mockReturnValue(back.promise);
  const photos = pickItemPhotos();
  const cover = () => document.querySelector('[role="dialog"]')?.parentElement?.dataset['unseen'];
  await expect.poll(cover).toBe('true');
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(cover()).toBe('true');
  back.resolve();
  await expect.poll(cover).toBe('false');
  chosen.resolve([photo]);
  expect(await photos).toHaveLength(1);
  await expect.poll(isOverlayRouteOpen).toBe(false);
});

test('two taps in a row delete one photo, not the next one too', async () => {
  function Photos() {
    const [photos, setPhotos] = useState(['a', 'b']);
    return photos.map((each, index) => (
      <PhotoTile
        key={each}
        photo={photo}
        label={`Photo ${each}`}
        isCover={index === 0}
        onDelete={() => setPhotos(photos.filter((other) => other !== each))}
      />
    ));
  }
  await app.show(<Photos />);
  expect(text()).toBe('[Photo a]\nCover\n[Delete]\n[Photo b]\n[Delete]');
  await tapTwice('Delete');
  expect(text()).toBe('[Photo b]\nCover\n[Delete]');
});

test('a picture that could not be had is tried again after the next page, and its caption waits for it', async () => {
  const tent = 'https://zumbal.example/tent.jpg';
  const seen = () => pictures().map(({ src }) => src.replace(/.*\/(?=.)/, ''));
  await app.show(<NetworkImageView url={tent}>Rented 9 times</NetworkImageView>);
  const fail = () => pictures().at(-1)?.dispatchEvent(new Event('error'));
  fail();
  await expect.poll(seen).toEqual(['ic_default_image.svg', 'tent.jpg']);
  fail();
  await expect.poll(seen).toEqual(['ic_default_image.svg']);
  void pushPage('FaqPage');
  goBack();
  await expect.poll(seen).toEqual(['ic_default_image.svg', 'tent.jpg?width=400']);
  expect(text()).not.toContain('Rented');
  await load(tent);
  await see('Rented 9 times');

  // A page that shows it large begins with what is there already.
  await app.show(<NetworkImageView url={tent} isWide />);
  expect(seen()).toEqual(['tent.jpg?width=400', 'tent.jpg?width=800']);
});

test('a picture that isn’t made smaller for the app comes as it is, and is asked for so from then on', async () => {
  const bag = 'https://zumbal.example/bag.jpg';
  const asked = () => pictures().at(-1)?.src;
  await app.show(<NetworkImageView url={bag} />);
  expect(asked()).toBe(`${bag}?width=400`);
  pictures().at(-1)?.dispatchEvent(new Event('error'));
  await expect.poll(asked).toBe(bag);
  await load(bag);
  await app.show(<p>Another page</p>);
  await app.show(<NetworkImageView url={bag} />);
  expect(asked()).toBe(bag);
});

test('a picture whose address is signed anew stays until it has come again, and is asked for again if it hadn’t come', async () => {
  const tent = 'https://zumbal.example/tent.jpg';
  function Tent() {
    const [answer, setAnswer] = useState(1);
    return (
      <button type="button" onClick={() => setAnswer(answer + 1)}>
        <NetworkImageView url={`${tent}?width=9&sig=${answer}`}>Answer {answer}</NetworkImageView>
      </button>
    );
  }
  const seen = () => pictures().map(({ src }) => src.replace(/.*(?==)/, ''));
  await app.show(<Tent />);
  pictures().at(-1)?.dispatchEvent(new Event('error'));
  await expect.poll(() => pictures().length).toBe(1);
  document.querySelector('button')?.click();
  await expect.poll(seen).toEqual([expect.stringContaining('ic_default_image'), '=2']);
  await load(tent);
  await see('Answer 2');
  pictures()
    .at(-1)
    ?.dispatchEvent(new Event('animationend', { bubbles: true }));
  await expect.poll(seen).toEqual(['=2']);
  await press('Answer 2');
  await see('Answer 3');
  expect(seen()).toEqual(['=3']);
});

test('each of an item’s photos leads to itself', async () => {
  const open = vi.fn();
  await app.show(<PhotoCarousel photos={['tent', null, 'bag']} onTap={open} />);
  expect(text()).toBe('[Photos]\n[Photo 1 of 2]\n[Photo 2 of 2]');
  await press('Photo 2 of 2');
  expect(open.mock.calls).toEqual([[1]]);
});
