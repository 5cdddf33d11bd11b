// Draws the signs of the local map service: npx node scripts/map_signs.ts
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { signShapes } from '../local_backend/outside/map/sign_shapes.ts';
import { pixelRatio, plate, signPlaces, signSize } from '../local_backend/outside/map/signs.ts';
import { findChromium, projectFolder } from './install.mjs';

/**
 * A shape drawn on 24 units becomes 11 wide, and 3.5 + 11 / 2 = 9 puts its middle on that of the
 * circle.
 */
const disc = ({ shape, colour }: { shape: string; colour: string }): string => `
  <circle cx="9" cy="9" r="8" fill="${colour}" stroke="white" stroke-width="1.2" />
  <path d="${shape}" fill="white" fill-rule="evenodd" transform="translate(3.5 3.5) scale(${11 / 24})" />`;

const plateShape = `
  <rect x="1" y="1" width="${plate.width - 2}" height="${plate.height - 2}" rx="3.5" fill="white" stroke="#a8a2cf" />`;

/**
 * Places are in pixels of the finished picture: at a ratio of 2, an `x` of 40 is drawn at 20, and
 * the browser doubles it again. A name without a shape gets the empty plate.
 */
const drawings = Object.entries(signPlaces).map(([name, { x }]) => {
  const sign = Object.entries(signShapes).find(([each]) => each === name)?.[1];
  return `<g transform="translate(${x / pixelRatio} 0)">${sign ? disc(sign) : plateShape}</g>`;
});
/**
 * The sign that reaches furthest to the right sets the width, whatever the order of the places.
 */
const width = Math.max(...Object.values(signPlaces).map((place) => place.x + place.width)) / pixelRatio;

const executablePath = findChromium();
const browser = await chromium.launch({ ...(executablePath && { executablePath }) });
const page = await browser.newPage({
  viewport: { width: Math.ceil(width), height: signSize },
  deviceScaleFactor: pixelRatio,
});
await page.setContent(
  `<style>body { margin: 0 }</style><svg width="${width}" height="${signSize}" style="display: block">${drawings.join('')}</svg>`,
);
// Without `omitBackground`, the gaps between the signs would be white.
await page.screenshot({
  path: join(projectFolder, 'local_backend/outside/map/signs.png'),
  omitBackground: true,
});
await browser.close();
