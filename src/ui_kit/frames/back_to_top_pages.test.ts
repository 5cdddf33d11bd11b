/*
 * Checks which scrolled elements `scrollBackToTop` leads to their top and which it leaves alone.
 * Each case writes its markup into the document, scrolls down whatever has an id, makes the call
 * and waits until just the ids in `left` are still scrolled.
 */
import { beforeEach, expect, test } from 'vitest';

import { scrollBackToTop } from './back_to_top.ts';

// Vitest runs the returned function after each test, which clears the markup.
beforeEach(() => () => document.body.replaceChildren());

const scrolls = 'style="overflow-y: auto"';
/**
 * It scrolls as a page does but snaps along y, so `isPage` turns it down.
 */
const wheel = '<p id="wheel" style="overflow-y: auto; scroll-snap-type: y mandatory"></p>';

/** What has an id is scrolled down. */
test.each([
  {
    screen: 'a page above another one',
    content: `
      <main data-sight="covered"><div id="below" ${scrolls}></div></main>
      <main data-sight="shown"><div id="page" ${scrolls}>${wheel}<textarea id="words" ${scrolls}></textarea></div></main>`,
    left: ['below', 'wheel', 'words'],
  },
  {
    screen: 'a tab beside another one',
    content: `
      <main data-sight="shown">
        <div data-selected="false"><div id="home" ${scrolls}></div></div>
        <div data-selected="true"><div id="rentals" ${scrolls}></div></div>
      </main>`,
    left: ['home'],
  },
  {
    screen: 'a sheet above its page',
    content: `
      <main data-sight="shown" inert><div id="page" ${scrolls}></div></main>
      <div data-kind="sheet"><div role="dialog" id="sheet" ${scrolls}></div></div>`,
    left: ['page'],
  },
])('a tap on the clock leads to the top of $screen', async ({ content, left }) => {
  document.body.innerHTML = content;
  const all = [...document.querySelectorAll('[id]')];
  for (const each of all) each.scrollTop = 500;
  scrollBackToTop();
  // Polled, because the glide takes several frames: 100 becomes 75, then 56, and so on down to 0.
  // `left` has to follow the order of the document.
  await expect.poll(() => all.filter(({ scrollTop }) => scrollTop > 0).map(({ id }) => id)).toEqual(left);
});
