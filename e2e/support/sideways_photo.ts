import type { Page } from '@playwright/test';

/** What a camera notes in its photo: "turn me by a quarter to the right before you show me". */
const turnNote = Buffer.from(
  'ffe10022457869660000' + '4d4d002a00000008' + '0001' + '011200030000000100060000' + '00000000',
  'hex',
);
const startOfPhoto = 2;

/** A photo as phones store it: large, lying on its side, with a note that tells so. */
export async function sidewaysPhoto(page: Page, width: number, height: number): Promise<Buffer> {
  const drawn = await page.evaluate(
    ([across, down]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: across, height: down });
      canvas.getContext('2d')?.fillRect(0, 0, across / 2, down);
      return canvas.toDataURL('image/jpeg').split(',')[1] ?? '';
    },
    [width, height] as const,
  );
  const photo = Buffer.from(drawn, 'base64');
  return Buffer.concat([photo.subarray(0, startOfPhoto), turnNote, photo.subarray(startOfPhoto)]);
}
