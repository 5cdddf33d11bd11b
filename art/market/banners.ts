/** The home page's banners and offers. Their art stays right of the middle in both languages: the text has the left. */
import { mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

import sharp from 'sharp';

import { palette } from '../palette.ts';
import { coin, house, shelf, spark, tent, trail } from '../props.ts';
import { defaultPicture } from '../scenes.ts';
import { at, disc, picture, shape } from '../svg.ts';
import { tovark } from '../tovark.ts';
import { BANNERS } from './catalogue.ts';
import { PICTURES_FOLDER } from './index.ts';
import { renderObjects, startBrowser } from './render.ts';

/**
 * The ground covers the full 335 by 193 before the art, which the callers list from back to front.
 */
const slide = (ground: string, art: string) =>
  picture(335, 193, `<path d="M0 0H335V193H0Z" fill="${ground}"/>${art}`);
/**
 * Both dunes close along the bottom edge at 193. This one starts at x 110 and the front one at
 * 150, which keeps the left free.
 */
const backDune =
  'M110 193C146 168 176 156.5 208 156.2C252 156 282 164 302 160.5C316 158 326 155 335 151.5V193Z';
const frontDune = 'M150 193C178 182 204 176 236 175.8C268 175.6 296 180.5 335 175.5V193Z';

/**
 * Keys are those of BANNERS. Order decides what covers what: the tent comes after the front dune
 * and stands on it, while the house comes before it, so the dune can overlap its foot.
 */
const SLIDES: Record<string, string> = {
  'winter-nights': slide(
    palette.brand,
    disc(257.9, 93.6, 104, '#4D4198') +
      disc(257.9, 93.6, 65.9, palette.peach) +
      shape(backDune, palette.warmOrange) +
      shape(frontDune, palette.accent) +
      at(198.7, 156, tent(), { scale: 0.53 }) +
      spark(185.7, 39.8, 6.2, palette.warmOrange) +
      spark(317.6, 33.6, 7.8, palette.warmOrange) +
      at(195.2, 53.2, tovark({ leftArm: 'waving', shadow: false }), { scale: 0.598 }),
  ),
  'lend-your-things': slide(
    palette.deepOrange,
    disc(258, 96, 108, '#D24C1C') +
      disc(258, 96, 70, palette.peach) +
      shape(backDune, '#F7BDA6') +
      shape(frontDune, palette.warmOrange) +
      at(163, 46, shelf(), { scale: 0.52 }) +
      coin(248, 30, 8.5) +
      coin(272, 16, 11) +
      coin(300, 34, 9.5) +
      at(
        216,
        68,
        tovark({
          eyes: 'happy',
          mouth: 'laugh',
          leftArm: 'raised',
          rightArm: 'raised',
          tail: 'down',
          shadow: false,
        }),
        { scale: 0.53 },
      ),
  ),
  'to-your-door': slide(
    '#5C529A',
    disc(258, 96, 108, '#695FA6') +
      disc(290, 50, 24, palette.peach) +
      shape(backDune, '#F7BDA6') +
      at(287, 170, house(), { scale: 0.8 }) +
      shape(frontDune, palette.accent) +
      spark(190, 34, 6, palette.peach) +
      spark(322, 94, 5, palette.peach) +
      at(150, 166, trail(36, 24, 7, 1.7, palette.peach)) +
      at(
        176,
        52,
        tovark({
          eyes: 'happy',
          mouth: 'laugh',
          ears: 20,
          legs: 'hopping',
          tail: 'flying',
          holds: 'parcel',
          lean: 5,
          shadow: false,
          look: 'friend',
        }),
        { scale: 0.5 },
      ),
  ),
};

/**
 * The object is a name to be rendered, not a drawing; the disc is the colour of the circle behind
 * it.
 */
const OFFERS: Record<string, { ground: string; disc: string; object: string }> = {
  'party-season': { ground: '#6A2F6E', disc: '#8A4C90', object: 'party-popper' },
  'free-delivery': { ground: '#B9431C', disc: '#DA6238', object: 'delivery-truck' },
  'game-night': { ground: '#2B2560', disc: '#534A9B', object: 'video-game' },
};

async function write(name: string, svg: string, width: number): Promise<void> {
  const file = fileURLToPath(new URL(name, PICTURES_FOLDER));
  // At sharp's usual density of 72 one SVG unit gives one pixel. 288 draws four times as large, so
  // 335 units become 1340 pixels and are scaled down to 1005 instead of being blown up.
  await sharp(Buffer.from(svg), { density: 288 })
    .resize({ width })
    .webp({ quality: 88, effort: 6, smartSubsample: true })
    .toFile(file);
}

// sharp does not create folders, so this has to come before the first write.
mkdirSync(new URL('banners/', PICTURES_FOLDER), { recursive: true });
const browser = await startBrowser();
/**
 * Renders the objects of all offers in one call; the loop then finds each by its name.
 */
const objects = await renderObjects(
  browser,
  Object.values(OFFERS).map((offer) => offer.object),
);
// The catalogue decides what is drawn. A key is sought in SLIDES, then in OFFERS, and one found in
// neither ends the script.
for (const { key } of BANNERS) {
  const art = SLIDES[key];
  const offer = OFFERS[key];
  // Three pixels per unit: 3 * 335 = 1005. Offers use the same factor, 3 * 262 = 786.
  if (art) await write(`banners/${key}.webp`, art, 1005);
  else if (offer) {
    const object = objects.get(offer.object)!;
    // The smaller factor fits the object into 84 by 80 without distortion. One of 160 by 100 takes
    // 0.525 and becomes 84 by 52.5.
    const scale = Math.min(84 / object.width, 80 / object.height);
    const [width, height] = [object.width * scale, object.height * scale];
    // Half the size is taken off to centre the object on 201, 59: 84 by 52.5 starts at 159, 32.75.
    const image = `<image href="${object.address}" x="${201 - width / 2}" y="${59 - height / 2}" width="${width}" height="${height}"/>`;
    await write(
      `banners/${key}.webp`,
      picture(
        262,
        116,
        `<path d="M0 0H262V116H0Z" fill="${offer.ground}"/>${disc(201, 60, 63, offer.disc)}${image}`,
      ),
      786,
    );
  } else throw new Error(`banners.ts has no "${key}"`);
}
await browser.close();
await write('default.webp', defaultPicture(), 640);
