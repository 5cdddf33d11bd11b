/*
 * Checks how the app's column and its scrolling answer to changes of the window's size. A smaller
 * window while a text field has the focus plays the part of an open keyboard. Sizes are polled,
 * since a page takes a moment to follow a new viewport.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp, press, settled } from './support/open_app.ts';

const columnWidth = (page: Page) =>
  page.locator('#root > *').evaluate((column) => Math.round(column.getBoundingClientRect().width));

test(
  'the app is as wide as a phone, and an open keyboard leaves its size alone',
  { tag: '@own-device' },
  async ({ page }) => {
    await openApp(page);
    // The expected widths fit 375/812 of the height, but at least 320: 1280 gives 591, while 390
    // would give 180 and so ends at 320.
    for (const { width, height, column } of [
      { width: 320, height: 568, column: 320 },
      { width: 1280, height: 812, column: 375 },
      { width: 844, height: 390, column: 320 },
      { width: 800, height: 1280, column: 591 },
    ]) {
      await page.setViewportSize({ width, height });
      await expect.poll(() => columnWidth(page), `${width} x ${height}`).toBe(column);
    }

    await page.evaluate(() => document.body.appendChild(document.createElement('input')).focus());
    await page.setViewportSize({ width: 800, height: 700 });
    await expect.poll(() => page.evaluate(() => window.innerHeight)).toBe(700);
    // Without the focused field, a height of 700 would call for 323.
    expect(await columnWidth(page)).toBe(591);

    // A phone is unfolded while somebody types, and then the keyboard goes.
    for (const [width, height] of [
      [344, 500],
      [700, 400],
      [700, 840],
    ] as const) {
      await page.setViewportSize({ width, height });
      await expect.poll(() => page.evaluate(() => window.innerHeight)).toBe(height);
    }
    // The full height counts again: 840 × 375 / 812 is 387.9, rounded to 388.
    await expect.poll(() => columnWidth(page)).toBe(388);
  },
);

test('an open keyboard doesn’t hide what is typed into', { tag: '@own-device' }, async ({ page }) => {
  await openApp(page, { preferences: settled });
  await press(page, 'HAVE AN ACCOUNT? SIGN IN');
  const password = page.getByLabel('PASSWORD*', { exact: true });
  await password.click();
  await page.setViewportSize({ width: 390, height: 300 });
  await expect(password).toBeInViewport({ ratio: 1 });

  // Whoever has scrolled elsewhere meanwhile stays there when it goes.
  await page.mouse.move(200, 200);
  await page.mouse.wheel(0, -1000);
  await expect(password).not.toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 390, height: 330 });
  // The page must have taken in the new height first, or the last check could pass before anything
  // had a chance to scroll.
  await expect.poll(() => page.evaluate(() => window.innerHeight)).toBe(330);
  await expect(password).not.toBeInViewport({ ratio: 1 });
});
