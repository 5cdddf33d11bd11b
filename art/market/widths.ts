/** Keeps each picture also in the widths that the app asks for, and photos as large as members send them. */
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

import sharp from 'sharp';

import { PICTURES_FOLDER } from './index.ts';

const WIDTHS = ['400', '800'];

/** Only markets for measuring show them. */
const LARGE_PHOTOS = [
  'camera',
  'tent',
  'bicycle',
  'armchair',
  'drone',
  'coffee-machine',
  'drill',
  'telescope',
];
const LARGE_SIZE = { width: 1600, height: 1250 };

const placeOf = (name: string): string => fileURLToPath(new URL(name, PICTURES_FOLDER));

/** Shades of grey whose spots are so many pixels large. */
function texture(spot: number): Promise<Buffer> {
  const { width, height } = LARGE_SIZE;
  const noise = { type: 'gaussian', mean: 128, sigma: 26 } as const;
  return sharp({
    create: {
      width: Math.ceil(width / spot),
      height: Math.ceil(height / spot),
      channels: 3,
      background: '#808080',
      noise,
    },
  })
    .resize({ ...LARGE_SIZE, fit: 'fill' })
    .png()
    .toBuffer();
}

/** What a camera sees has details of every size: a smooth drawing would weigh a tenth of it. */
async function enlarge(item: string, place: string): Promise<void> {
  const textures = await Promise.all([1, 3, 6, 12].map(texture));
  await sharp(placeOf(`items/${item}-1.webp`))
    .resize(LARGE_SIZE)
    .composite(textures.map((input) => ({ input, blend: 'soft-light' })))
    .jpeg({ quality: 80 })
    .toFile(place);
}

for (const folder of [...WIDTHS, 'large']) rmSync(placeOf(folder), { recursive: true, force: true });
mkdirSync(placeOf('large'));
for (const [index, item] of LARGE_PHOTOS.entries()) await enlarge(item, placeOf(`large/${index + 1}.jpg`));

const pictures = readdirSync(placeOf('.'), { recursive: true, encoding: 'utf8' });
for (const name of pictures.filter((each) => /\.(?:webp|jpg)$/.test(each))) {
  const { width: drawn } = await sharp(placeOf(name)).metadata();
  for (const width of WIDTHS.filter((each) => Number(each) < drawn)) {
    const place = placeOf(`${width}/${name}`);
    mkdirSync(dirname(place), { recursive: true });
    await sharp(placeOf(name))
      .resize(Number(width))
      .toFormat(name.endsWith('.jpg') ? 'jpeg' : 'webp', { quality: 80 })
      .toFile(place);
  }
}
