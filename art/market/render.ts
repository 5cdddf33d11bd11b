/*
 * Turns object names into trimmed PNGs, handed back as data URLs with their pixel sizes. For each
 * distinct name, renderObjects gets an SVG and a CSS filter from drawing, has Chromium paint them
 * unless the cache on disk already holds that same drawing, and reads the result from there. The
 * caller opens the browser first with startBrowser and closes it afterwards; renderObjects closes
 * just its own page.
 */
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
/** Renders each object once, large, and keeps it cut to its edges, so that pictures can stand it on their floor. */
import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';

import { chromium, type Browser } from 'playwright-core';
import sharp from 'sharp';

import { CHANGED, OBJECTS, deskGlobe } from './objects.ts';
import { SOFT_FILTERS } from './soft.ts';

const emojis: { icons: Record<string, { body: string }> } = createRequire(import.meta.url)(
  '@iconify-json/fluent-emoji/icons.json',
);
/**
 * The trailing slash matters, since file names are appended straight to this string.
 */
const store = fileURLToPath(new URL('../node_modules/.cache/objects/', import.meta.url));

export type RenderedObject = { address: string; width: number; height: number };

export async function startBrowser(): Promise<Browser> {
  const places = [process.env.CHROMIUM, '/usr/bin/chromium-headless-shell', '/usr/bin/chromium'];
  // CHROMIUM wins if its path exists; if no place does, Playwright looks for its own browser.
  const executablePath = places.find((place) => place && existsSync(place));
  return chromium.launch(executablePath ? { executablePath } : {});
}

function emoji(name: string): string {
  const icon = emojis.icons[name];
  if (!icon) throw new Error(`There is no emoji "${name}"`);
  return icon.body;
}

/**
 * A plain name is an emoji; the own: prefix leads to a changed emoji or a drawing from OBJECTS.
 */
function drawing(object: string): { svg: string; filter: string } {
  const own = object.startsWith('own:') ? object.slice(4) : '';
  const changed = CHANGED[own];
  if (changed) {
    const body = emoji(changed.emoji);
    // The lookahead skips any filtered group that has another after it, so just the last one goes,
    // up to its first closing tag.
    const kept = changed.withoutLastGroup
      ? body.replace(/<g filter="[^"]*">(?!.*<g filter=).*?<\/g>/s, '')
      : body;
    return { svg: `<svg viewBox="0 0 32 32">${kept}</svg>`, filter: changed.filter ?? 'none' };
  }
  if (!own) return { svg: `<svg viewBox="0 0 32 32">${emoji(object)}</svg>`, filter: 'none' };
  const body = own === 'globe' ? deskGlobe(emoji('globe-showing-europe-africa')) : OBJECTS[own]?.();
  if (!body) throw new Error(`objects.ts has no "${own}"`);
  return { svg: `<svg viewBox="-10 -30 340 350"><defs>${SOFT_FILTERS}</defs>${body}</svg>`, filter: 'none' };
}

export async function renderObjects(
  browser: Browser,
  names: Iterable<string>,
): Promise<Map<string, RenderedObject>> {
  mkdirSync(store, { recursive: true });
  const rendered = new Map<string, RenderedObject>();
  const page = await browser.newPage({ viewport: { width: 1440, height: 1440 } });
  for (const name of new Set(names)) {
    const { svg, filter } = drawing(name);
    const file = `${store}${name.replace(':', '_')}`;
    // Compares drawing and filter alone: after changing the sizes or the trim below, empty the
    // store to see the effect.
    const known = existsSync(`${file}.svg`) && readFileSync(`${file}.svg`, 'utf8') === svg + filter;
    if (!known) {
      await page.setContent(
        `<style>body{margin:0}svg{display:block;width:1440px;height:1440px;filter:${filter}}</style>${svg}`,
      );
      const large = await page.screenshot({ omitBackground: true });
      // Goes through a buffer because sharp trims before it resizes within one pipeline.
      const small = await sharp(large).resize(480, 480, { kernel: 'lanczos3' }).png().toBuffer();
      await sharp(small)
        .trim({ background: { r: 0, g: 0, b: 0, alpha: 0 }, threshold: 24 })
        .png()
        .toFile(`${file}.png`);
      // Written last, so a render that broke off isn't taken for finished.
      writeFileSync(`${file}.svg`, svg + filter);
    }
    const { width, height } = await sharp(`${file}.png`).metadata();
    rendered.set(name, {
      address: `data:image/png;base64,${readFileSync(`${file}.png`).toString('base64')}`,
      width,
      height,
    });
  }
  await page.close();
  return rendered;
}
