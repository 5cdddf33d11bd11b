import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp } from './support/open_app.ts';

const columnWidth = (page: Page) =>
  page.locator('#root > *').evaluate((column) => Math.round(column.getBoundingClientRect().width));

test(
  'the app is as wide as a phone, and an open keyboard leaves its size alone',
  { tag: '@own-device' },
  async ({ page }) => {
    await openApp(page);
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
    expect(await columnWidth(page)).toBe(591);
  },
);
