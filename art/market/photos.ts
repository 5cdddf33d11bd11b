/** Composes the market's pictures from the rendered objects. */
import { mkdirSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

import type { Page } from 'playwright-core';
import sharp from 'sharp';

import { CATEGORIES, type PicturedCategory, type PicturedItem } from './catalogue.ts';
import { PICTURES_FOLDER } from './index.ts';
import { renderObjects, startBrowser, type RenderedObject } from './render.ts';

/**
 * light and deep are the two ends of the wall and floor gradients; shadow tints what lies under an
 * object.
 */
type Ground = { light: string; deep: string; shadow: string };

const GROUNDS = {
  sand: { light: '#FBF1E4', deep: '#F1DEC4', shadow: '#8A6238' },
  lilac: { light: '#F1EFF9', deep: '#DAD6EE', shadow: '#3B3180' },
  sage: { light: '#EDF5EC', deep: '#D3E5D2', shadow: '#3F6342' },
  peach: { light: '#FDEBE4', deep: '#F8D3C5', shadow: '#9A4A2C' },
  sky: { light: '#EAF4FB', deep: '#CFE3F2', shadow: '#2D5878' },
  butter: { light: '#FEF6E0', deep: '#F9E5B4', shadow: '#86631A' },
  stone: { light: '#F5F4F3', deep: '#E1DEDA', shadow: '#55504A' },
  rose: { light: '#FBEDF1', deep: '#F2D3DD', shadow: '#8A3A55' },
  mint: { light: '#E8F6F4', deep: '#C9E6E2', shadow: '#2B625B' },
} satisfies Record<string, Ground>;
/**
 * Kept out of GROUNDS so that the rotation doesn't reach it; views picks it by its own rule.
 */
const DARK: Ground = { light: '#7C72B4', deep: '#5A4F9A', shadow: '#1C1440' };
/**
 * Declaration order decides which item gets which ground, so adding or moving an entry above
 * recolours the item photos.
 */
const GROUND_ORDER = Object.values(GROUNDS);

/** What stands on legs, wheels or a foot stays upright. */
const UPRIGHT = new Set([
  'tents',
  'camp-cooking',
  'party-food',
  'party-fun',
  'consoles',
  'wheels',
  'water',
  'building',
  'dresses',
  'menswear',
  'baby',
  'playground',
  'beach',
  'computers',
  'furniture',
  'climate',
  'cleaning',
  'coffee-and-tea',
  'cars',
  'vans',
  'motorbikes',
  'science',
  'mobility',
  'chalets',
  'halls',
  'projectors',
  'sound',
  'drums',
]);

/**
 * In CSS pixels: x is the object's centre, foot the height of its base measured from the top of
 * the picture, and turn is in degrees.
 */
type Standing = {
  object: RenderedObject;
  x: number;
  foot: number;
  width: number;
  height: number;
  turn?: number;
};

/** Fits an object into a box without stretching it. */
function fitted(object: RenderedObject, widest: number, highest: number): { width: number; height: number } {
  // The tighter side decides, and a small object is enlarged too. A 480 by 240 object in a 186 by
  // 164 box gets min(0.3875, 0.683) and comes out 186 by 93.
  const scale = Math.min(widest / object.width, highest / object.height);
  return { width: object.width * scale, height: object.height * scale };
}

/**
 * Returns markup with the shadows before the image, so the object covers them. strength scales the
 * shadow opacities alone.
 */
function standing(
  { object, x, foot, width, height, turn = 0 }: Standing,
  shadow: string,
  strength = 1,
): string {
  // Turning about the centre pushes one lower corner below the foot by about half the width times
  // the sine. At width 186 and 4 degrees that is 6.5px, of which 70 percent, some 4.5px, is taken
  // back by raising the image.
  const lift = (Math.sin((Math.abs(turn) * Math.PI) / 180) * width) / 2;
  const ellipse = (share: number, high: number, blur: number, opacity: number, down: number) =>
    `<i style="left:${x - (width * share) / 2}px;top:${foot - high / 2 + down}px;width:${width * share}px;height:${high}px;border-radius:50%;background:${shadow};opacity:${opacity * strength};filter:blur(${blur}px)"></i>`;
  return (
    ellipse(1.02, 15, 7, 0.34, 2) +
    ellipse(0.74, 7, 2.6, 0.5, 0.5) +
    `<img src="${object.address}" style="left:${x - width / 2}px;top:${foot - height - lift * 0.7}px;width:${width}px;height:${height}px;rotate:${turn}deg">`
  );
}

/**
 * Layers are painted in order: wall, two slanted beams of light, floor from 168px down, and a soft
 * line over the seam. The beams end at 152px, above the floor. shift moves the beams alone, which
 * varies pictures that share a ground.
 */
function studio(ground: Ground, shift: number): string {
  // Compares by identity, so a copy of DARK with the same colours would get the light settings.
  const isDark = ground === DARK;
  const beam = (left: number, width: number) =>
    `<i style="left:${left + shift}px;top:-20px;width:${width}px;height:172px;transform:skewX(16deg);background:linear-gradient(#fff,rgb(255 255 255 / 55%));opacity:${isDark ? 0.5 : 0.55};filter:blur(6px)"></i>`;
  return (
    `<i style="inset:0;background:linear-gradient(160deg,${ground.light},${ground.deep})"></i>` +
    beam(46, 92) +
    beam(160, 34) +
    `<i style="left:0;right:0;top:168px;bottom:0;background:linear-gradient(${ground.deep},${ground.deep} 18%,${ground.light});"></i>` +
    `<i style="left:-10px;right:-10px;top:158px;height:22px;background:linear-gradient(transparent,${ground.shadow} 46%,transparent);opacity:${isDark ? 0.16 : 0.07};filter:blur(3px)"></i>`
  );
}

/**
 * With each i and img positioned absolutely, the order in the markup decides what lies in front.
 */
const PAGE_STYLE =
  '<style>body{margin:0;position:relative;overflow:hidden}i,img{position:absolute;display:block}</style>';

/**
 * The viewport matches the picture, so the screenshot needs no cropping. The page is opened at a
 * scale of 2, which turns 320 by 250 into a file of 640 by 500.
 */
async function shoot(
  page: Page,
  width: number,
  height: number,
  body: string,
  file: string,
  quality = 82,
): Promise<void> {
  await page.setViewportSize({ width, height });
  await page.setContent(
    `${PAGE_STYLE}<div style="position:relative;width:${width}px;height:${height}px;overflow:hidden">${body}</div>`,
  );
  const picture = await page.screenshot();
  const place = fileURLToPath(new URL(file, PICTURES_FOLDER));
  mkdirSync(dirname(place), { recursive: true });
  await sharp(picture).webp({ quality, effort: 6, smartSubsample: true }).toFile(place);
}

/**
 * order is the item's running number across the whole catalogue; grounds, tilt and sides all
 * follow from it, so the same catalogue gives the same pictures.
 */
type Choice = { item: PicturedItem; upright: boolean; order: number };

/** Three photos of one thing: alone, with a companion in another light, and from nearer. */
function views({ item, upright, order }: Choice, objects: Map<string, RenderedObject>): string[] {
  const object = objects.get(item.object)!;
  const companion = item.companion ? objects.get(item.companion) : undefined;
  // Orders 6, 16, 26 and so on get DARK, the rest rotate through nine grounds. The second photo
  // sits four places further on, so it can't match the first: order 10 gives 10 % 9 = 1, lilac,
  // and then 14 % 9 = 5, butter.
  const ground = order % 10 === 6 ? DARK : GROUND_ORDER[order % GROUND_ORDER.length]!;
  const other = GROUND_ORDER[(order + 4) % GROUND_ORDER.length]!;
  const turn = upright ? 0 : [-4, 5, -6, 3][order % 4]!;

  const alone = fitted(object, 186, 164);
  const first =
    studio(ground, (order % 3) * 14) + standing({ object, x: 160, foot: 218, turn, ...alone }, ground.shadow);

  let second: string;
  // Centres the pair as one block on x 160, with side choosing who stands left. Widths 100 and 60
  // make a total of 154; with side 1 the main object is centred at 133 and the small one at 207,
  // spanning 83 to 237 with 6px shared. The companion comes later in the markup and stands 8px
  // lower, so it appears in front.
  if (companion) {
    const side = order % 2 ? -1 : 1;
    const main = fitted(object, 168, 150);
    const small = fitted(companion, 78, 76);
    const overlap = 6;
    const total = main.width + small.width - overlap;
    const mainX = 160 - (side * (total - main.width)) / 2;
    const smallX = 160 + (side * (total - small.width)) / 2;
    second =
      studio(other, 40 - (order % 3) * 20) +
      standing({ object, x: mainX, foot: 213, turn: -turn / 2, ...main }, other.shadow) +
      standing({ object: companion, x: smallX, foot: 221, ...small }, other.shadow);
  } else {
    // With no companion, the same object is shown leaning the other way and a little left of
    // centre.
    second =
      studio(other, 30) +
      standing({ object, x: 150, foot: 214, turn: -turn, ...fitted(object, 190, 146) }, other.shadow);
  }

  // Up to 300 wide and off centre, a broad object runs past the picture's edge and is cut there:
  // at x 134 it starts at -16.
  const near = fitted(object, 300, 236);
  const third =
    studio(ground, 60) +
    standing(
      { object, x: order % 2 ? 186 : 134, foot: 236, turn: upright ? 0 : -turn * 0.8, ...near },
      ground.shadow,
    );
  return [first, second, third];
}

const CATEGORY_GROUNDS: Record<PicturedCategory['ground'], { ground: string; disc: string; shadow: string }> =
  {
    brand: { ground: '#42368C', disc: '#675BB2', shadow: '#140C3C' },
    violet: { ground: '#5C529A', disc: '#B3AFD1', shadow: '#1E1644' },
    orange: { ground: '#B9431C', disc: '#EC784E', shadow: '#4E1405' },
    plum: { ground: '#6A2F6E', disc: '#9E5BA4', shadow: '#2A0B2E' },
    night: { ground: '#2B2560', disc: '#534A9B', shadow: '#0B0728' },
  };

function categoryPicture(category: PicturedCategory, objects: Map<string, RenderedObject>): string {
  const { ground, disc, shadow } = CATEGORY_GROUNDS[category.ground];
  const stage = `<i style="inset:0;background:${ground}"></i><i style="left:65px;top:4px;width:236px;height:236px;border-radius:50%;background:${disc}"></i>`;
  // A category names one or two objects, and a missing second one leads to the single layout.
  const [first, second] = category.objects.map((name) => objects.get(name!)!);
  if (!second)
    return (
      stage +
      standing(
        { object: first!, x: 174, foot: 210, turn: category.tilt ?? 0, ...fitted(first!, 160, 140) },
        shadow,
        0.9,
      )
    );
  // Laid out like the pair in views, around x 172 with 4px shared, but here the second object is
  // painted first and stands 9px higher, so it appears behind.
  const main = fitted(first!, 134, 124);
  const small = fitted(second, 96, 92);
  const total = main.width + small.width - 4;
  return (
    stage +
    standing({ object: second, x: 172 + (total - small.width) / 2, foot: 203, ...small }, shadow, 0.9) +
    standing(
      { object: first!, x: 172 - (total - main.width) / 2, foot: 212, turn: category.tilt ?? 0, ...main },
      shadow,
      0.9,
    )
  );
}

/**
 * A subcategory's picture shows its middle on the home page's strips and bears a white name at its foot in the grid:
 * a light wall over a floor in its category's deep colour serves both.
 */
function subcategoryPicture(
  object: RenderedObject,
  wall: Ground,
  { ground, shadow }: { ground: string; shadow: string },
): string {
  // The floor is a very flat ellipse wider than the picture, which gives its edge a slight curve.
  // It starts at 204px, so the foot at 228 rests on it.
  return (
    `<i style="inset:0;background:linear-gradient(165deg,${wall.light},${wall.deep})"></i>` +
    `<i style="left:70px;top:-20px;width:92px;height:224px;transform:skewX(16deg);background:#fff;opacity:.5;filter:blur(8px)"></i>` +
    `<i style="left:-40px;right:-40px;top:204px;height:180px;border-radius:50%/26px;background:${ground}"></i>` +
    standing({ object, x: 176, foot: 228, ...fitted(object, 186, 168) }, shadow, 1.1)
  );
}

const WALLS = [GROUNDS.sand, GROUNDS.butter, GROUNDS.stone, GROUNDS.peach, GROUNDS.sky];

/**
 * Optional argument: categories, subcategories, items or a single item's key. Without it
 * everything is made anew.
 */
const only = process.argv[2];
const browser = await startBrowser();
const subcategories = CATEGORIES.flatMap((category) => category.subcategories);
const items = subcategories.flatMap((subcategory) => subcategory.items);
/**
 * Every object is prepared whatever the argument says, because views and the category pictures
 * look them up without checking.
 */
const objects = await renderObjects(browser, [
  ...CATEGORIES.flatMap((category) => category.objects.filter((name) => name !== undefined)),
  ...subcategories.map((subcategory) => subcategory.object),
  ...items.flatMap((item) => (item.companion ? [item.object, item.companion] : [item.object])),
]);

// A full run clears the folders so that pictures of dropped keys don't linger; a partial run must
// keep the others. It comes after renderObjects, so an unknown object name stops the run while the
// old pictures are still there.
if (!only)
  for (const folder of ['items', 'categories', 'subcategories'])
    rmSync(new URL(folder, PICTURES_FOLDER), { recursive: true, force: true });
const page = await browser.newPage({ deviceScaleFactor: 2 });
let order = 0;
let shelf = 0;
for (const category of CATEGORIES) {
  if (!only || only === 'categories')
    await shoot(page, 320, 320, categoryPicture(category, objects), `categories/${category.key}.webp`, 84);
  for (const subcategory of category.subcategories) {
    // Counted outside the condition, so a partial run gives each subcategory the same wall as a
    // full one.
    const wall = WALLS[shelf++ % WALLS.length]!;
    if (!only || only === 'subcategories')
      await shoot(
        page,
        320,
        320,
        subcategoryPicture(objects.get(subcategory.object)!, wall, CATEGORY_GROUNDS[category.ground]),
        `subcategories/${subcategory.key}.webp`,
      );
    for (const item of subcategory.items) {
      // Must stay above the continue: order has to advance for skipped items too, or a single item
      // made again would change its ground and tilt.
      const bodies = views({ item, upright: UPRIGHT.has(subcategory.key), order: order++ }, objects);
      if (only && only !== 'items' && only !== item.key) continue;
      for (const [index, body] of bodies.entries())
        await shoot(page, 320, 250, body, `items/${item.key}-${index + 1}.webp`, 80);
    }
  }
}
await browser.close();
