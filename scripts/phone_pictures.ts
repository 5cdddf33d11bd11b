// Draws the app's icons and launch pictures for both phone projects: npm run pictures
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { chromium, type Browser } from '@playwright/test';

import { findChromium, projectFolder } from './install.mjs';

interface Line {
  readonly path: string;
  readonly colour: string;
}

/**
 * The thickness is in the units of the paths, so it grows and shrinks with them.
 */
interface Drawing {
  readonly lines: readonly Line[];
  readonly thickness: number;
}

const brand = '#42368C';
/** The top of the first page: it appears behind the launch picture without a jump. */
const launchGround = '#B9B5D5';

/** Two equal halves on a grid of 100, one the other's turned twin. */
function mark(lent: string, returned: string): Drawing {
  // A half turn about 50,50 takes each point x,y to 100-x,100-y: 23,24 becomes 77,76, and
  // 58.6,41.7 becomes 41.4,58.3. Whoever moves a point of one line must move its twin.
  return {
    thickness: 18,
    lines: [
      { path: 'M23,24 L77,24 L58.6,41.7', colour: lent },
      { path: 'M77,76 L23,76 L41.4,58.3', colour: returned },
    ],
  };
}

/** 262.5 wide, 56 high. */
const wordmark: Drawing = {
  thickness: 10,
  lines: [
    { path: 'M5,6 L41,6 L27.6,22.4', colour: brand },
    { path: 'M41,50 L5,50 L18.4,33.6', colour: '#C9400F' },
    { path: 'M57.5,22 V36 A14,14 0 0 0 85.5,36 V22 M85.5,36 V50', colour: brand },
    { path: 'M103,22 V50 M103,34 A12,12 0 0 1 127,34 V50 M127,34 A12,12 0 0 1 151,34 V50', colour: brand },
    { path: 'M168.5,6 V50 M168.5,36 A14,14 0 0 1 196.5,36 A14,14 0 0 1 168.5,36', colour: brand },
    { path: 'M240,22 V50 M212,36 A14,14 0 0 1 240,36 A14,14 0 0 1 212,36', colour: brand },
    { path: 'M257.5,6 V50', colour: brand },
  ],
};

/**
 * Where the drawing's own 0,0 lands, in units of the whole picture, and how many of these one unit
 * of the drawing takes.
 */
interface Place {
  readonly x: number;
  readonly y: number;
  readonly scale: number;
}

/** The mark takes 74 % of the icon's side. */
function inIcon(side: number, from = 0): Place {
  // 13 % stay free on either side. With a side of 72 from 18, the mark begins at 27.36 and its
  // scale is 0.5328, so its middle, 50, lands on 54, the middle of 108.
  return { x: from + side * 0.13, y: from + side * 0.13, scale: (side * 0.74) / 100 };
}

/** Android draws the mark beside a push in one colour, with a small margin. */
function inPush(side: number): Place {
  // The 72 is what the mark really paints: its points go from 23 to 77, and the round ends add
  // half the thickness, 9, on both sides. For a side of 24 the scale is 0.28 and x is -2, yet the
  // paint begins at 14 * 0.28 - 2 = 1.92.
  const scale = (side * 0.84) / 72;
  return { x: side / 2 - 50 * scale, y: side / 2 - 50 * scale, scale };
}

function centredWordmark(side: number, width: number): Place {
  // The width decides the scale, and the height follows: 151 of 262.5 gives about 0.575, so the 56
  // become about 32.2.
  const scale = width / 262.5;
  return { x: (side - width) / 2, y: (side - 56 * scale) / 2, scale };
}

/**
 * The ground stands outside the group, so it is drawn in units of the side and must fit that side
 * itself. The lines are scaled first and moved afterwards, which leaves x and y unscaled.
 */
function svg(side: number, ground: string, { lines, thickness }: Drawing, { x, y, scale }: Place): string {
  const paths = lines.map(({ path, colour }) => `<path d="${path}" stroke="${colour}"/>`).join('');
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${side} ${side}">${ground}` +
    `<g transform="translate(${x} ${y}) scale(${scale})" fill="none" stroke-width="${thickness}" ` +
    `stroke-linecap="round" stroke-linejoin="round">${paths}</g></svg>\n`
  );
}

/**
 * The same placing as in the SVG, but without a ground: what lies behind the lines stays
 * transparent.
 */
function androidVector(side: number, { lines, thickness }: Drawing, { x, y, scale }: Place): string {
  const paths = lines.map(
    ({ path, colour }) => `        <path
            android:pathData="${path}"
            android:strokeColor="${colour}"
            android:strokeWidth="${thickness}"
            android:strokeLineCap="round"
            android:strokeLineJoin="round" />`,
  );
  return `<?xml version="1.0" encoding="utf-8"?>
<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="${side}dp"
    android:height="${side}dp"
    android:viewportWidth="${side}"
    android:viewportHeight="${side}">
    <group
        android:translateX="${x.toFixed(2)}"
        android:translateY="${y.toFixed(2)}"
        android:scaleX="${scale.toFixed(4)}"
        android:scaleY="${scale.toFixed(4)}">
${paths.join('\n')}
    </group>
</vector>
`;
}

/**
 * Takes a path from the project's folder, makes the folders that are missing, and replaces an
 * earlier file.
 */
function write(file: string, content: string | Buffer): void {
  const place = join(projectFolder, file);
  mkdirSync(dirname(place), { recursive: true });
  writeFileSync(place, content);
}

/**
 * The window is as many pixels wide as the picture, and the style stretches the drawing to it, so
 * one drawing of 100 units serves for 48 pixels as well as for 1024.
 */
async function writePicture(browser: Browser, file: string, drawing: string, side: number): Promise<void> {
  const page = await browser.newPage({ viewport: { width: side, height: side } });
  await page.setContent(`<style>body{margin:0}svg{display:block;width:100vw}</style>${drawing}`);
  // The app store refuses an icon with a transparency channel, even an unused one.
  write(file, await page.screenshot({ omitBackground: !file.startsWith('ios/') }));
  await page.close();
}

const onBrand = mark('#FFFFFF', '#F19574');
/**
 * These three grounds measure 100 units and fit only a drawing with that side. The square leaves
 * no corner open, as a picture without transparency needs.
 */
const square = `<rect width="100" height="100" fill="${brand}"/>`;
const rounded = `<rect width="100" height="100" rx="22.5" fill="${brand}"/>`;
const round = `<circle cx="50" cy="50" r="50" fill="${brand}"/>`;

const executablePath = findChromium();
/**
 * Without a path that was found, the option is left out altogether, and Playwright looks for its
 * own browser.
 */
const browser = await chromium.launch({ ...(executablePath && { executablePath }) });

write('public/icon.svg', svg(100, rounded, onBrand, inIcon(100)));

const resources = 'android/app/src/main/res';
// An icon of 48 dp at 1, 1.5, 2, 3 and 4 pixels per dp.
for (const [density, side] of Object.entries({ mdpi: 48, hdpi: 72, xhdpi: 96, xxhdpi: 144, xxxhdpi: 192 })) {
  const folder = `${resources}/mipmap-${density}`;
  await writePicture(browser, `${folder}/ic_launcher.png`, svg(100, rounded, onBrand, inIcon(100)), side);
  await writePicture(browser, `${folder}/ic_launcher_round.png`, svg(100, round, onBrand, inIcon(100)), side);
}
// Android shows the middle 72 of an adaptive icon's 108 units, and the middle 192 of a launch picture's 288.
write(`${resources}/drawable/ic_launcher_foreground.xml`, androidVector(108, onBrand, inIcon(72, 18)));
// Both halves get the same white, since only the shape counts here.
write(
  `${resources}/drawable/ic_stat_onesignal_default.xml`,
  androidVector(24, mark('#FFFFFF', '#FFFFFF'), inPush(24)),
);
write(`${resources}/drawable/launch_logo.xml`, androidVector(288, wordmark, centredWordmark(288, 151)));

const images = 'ios/App/App/Assets.xcassets';
await writePicture(
  browser,
  `${images}/AppIcon.appiconset/AppIcon-512@2x.png`,
  svg(100, square, onBrand, inIcon(100)),
  1024,
);
// The square fills the screen's height, 844 units, of which the logo takes 143.
const launch = `<rect width="844" height="844" fill="${launchGround}"/>`;
// 2532 pixels are three for each of the 844 units, so the logo becomes 429 pixels wide.
await writePicture(
  browser,
  `${images}/Splash.imageset/launch.png`,
  svg(844, launch, wordmark, centredWordmark(844, 143)),
  2532,
);

// A browser left open would keep this process from ending.
await browser.close();
