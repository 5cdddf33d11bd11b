/*
 * Walks the gallery's page stack in a browser: pages opened one above the other, a sheet on top of
 * them, and the ways back out. The tests load `/gallery.html?stack` afresh, so none relies on what
 * another left open. Pages are opened with buttons and mostly left through browser history, which
 * therefore has to hold an entry per open page and sheet. Covered pages stay in the document, and
 * the tests check that they can't be reached meanwhile and return as they were. The last tests
 * allow motion and swipe, once in each reading direction.
 */
import type { Page } from '@playwright/test';

import { drag } from './support/finger.ts';
import { expect, test } from './support/journey.ts';

/**
 * Without `exact`, names match by substring, and 'Item 1' would also find 'Item 10'.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

test('pages answer who opened them, and the list below keeps its place', async ({ page }) => {
  await page.goto('/gallery.html?stack');
  const row = page.getByRole('button', { name: 'Item 40' });
  // A click scrolls by itself when it must. Scrolling first makes `before` the position that the
  // list really has when it gets covered.
  await row.scrollIntoViewIfNeeded();
  const before = await row.boundingBox();

  await row.click();
  // For a moment after a loader, the page on top lets touches through.
  const item = page.locator('main[data-sight="shown"]').filter({ hasText: 'Keep it' });
  // The list must be covered before the point is probed, or the probe would still hit the open
  // list.
  await expect(page.locator('main[data-sight="covered"]')).toBeAttached();
  // Hit testing skips an inert element, so the probe sees what a touch would reach through the top
  // page.
  await item.evaluate((top: HTMLElement) => (top.inert = true));
  const { x = 0, y = 0 } = before ?? {};
  const touched = await page.evaluate(([left, top]) => document.elementFromPoint(left, top)?.tagName, [
    x + 20,
    y + 20,
  ] as const);
  // The point lies 20 px inside the row. Getting the `MAIN` there instead of the row's button
  // shows that the covered list takes no touches.
  expect(touched).toBe('MAIN');
  await item.evaluate((top: HTMLElement) => (top.inert = false));
  await page.getByRole('button', { name: 'Keep it' }).click();

  await expect(page.getByText('"kept 40"')).toBeVisible();
  // Bounding boxes are relative to the viewport, so equality covers the scroll position too.
  expect(await row.boundingBox()).toEqual(before);
  await expect(row).toBeFocused();
});

test('back closes the sheet first, then page by page, each with what was typed in it', async ({ page }) => {
  await page.goto('/gallery.html?stack');
  await page.getByRole('button', { name: 'Item 1', exact: true }).click();
  await page.getByLabel('Note').fill('for the weekend');
  await page.getByRole('button', { name: 'Next item' }).click();
  await page.getByRole('button', { name: 'Ask' }).click();
  const sheet = page.getByRole('dialog', { name: 'Are you sure?' });
  await expect(sheet).toBeVisible();
  // The keyboard gets neither below it nor to the page before.
  for (const coveredField of await page.getByLabel('Note').all()) {
    await coveredField.focus();
    await expect(coveredField).not.toBeFocused();
  }
  // Focus leaves the sheet first, so that the check below proves it returns and not merely that it
  // never left.
  await sheet.blur();
  await page.getByLabel('Note').first().focus();
  await expect(sheet).toBeFocused();

  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(heading(page, 'Item 2')).toBeVisible();
  await page.goBack();
  await expect(heading(page, 'Item 1')).toBeVisible();
  // `toHaveValue` fails if two elements match, so the note field of Item 2 has to be gone by now.
  await expect(page.getByLabel('Note')).toHaveValue('for the weekend');
  await page.goBack();
  await expect(heading(page, 'Items')).toBeVisible();
});

test('the language changes on all open pages at once', async ({ page }) => {
  await page.goto('/gallery.html?stack');
  await page.getByRole('button', { name: 'Item 1', exact: true }).click();
  await page.getByRole('button', { name: 'Next item' }).click();
  await page.getByRole('button', { name: 'العربية' }).click();

  await expect(heading(page, 'غرض 2')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await page.goBack();
  // This page was covered when the language changed, yet must come back translated.
  await expect(heading(page, 'غرض 1')).toBeVisible();
  await page.getByRole('button', { name: 'الغرض التالي' }).click();
  await page.getByRole('button', { name: 'إلى القائمة' }).click();
  await expect(heading(page, 'الأغراض')).toBeVisible();
});

test('a new beginning leaves nothing to go back to', async ({ page }) => {
  await page.goto('/gallery.html?stack');
  await page.getByRole('button', { name: 'Item 1', exact: true }).click();
  await page.getByRole('button', { name: 'Begin anew' }).click();
  await expect(heading(page, 'A new beginning')).toBeVisible();
  await expect(heading(page, 'Item 1')).toHaveCount(0);
});

test('what can’t be drawn says so and leads back, whether page, tab or sheet', async ({ page }) => {
  await page.goto('/gallery.html?stack');
  await page.getByRole('button', { name: 'Item 1', exact: true }).click();
  for (const part of ['Broken page', 'Broken tab']) {
    await page.getByRole('button', { name: part }).click();
    await expect(page.getByText('Unexpected error. Please try again later.')).toBeVisible();
    // A broken tab takes down only its own content: what stands beside the tabs stays.
    if (part === 'Broken tab') await expect(heading(page, 'Beside the tabs')).toBeVisible();
    await page.getByRole('button', { name: 'GO BACK' }).click();
    // Both rounds end on Item 1, where the next button to press is found.
    await expect(heading(page, 'Item 1')).toBeVisible();
  }

  await page.getByRole('button', { name: 'العربية' }).click();
  await page.getByRole('button', { name: 'ورقة معطلة' }).click();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('حصل خطأ');
  await sheet.getByRole('button', { name: 'إغلاق' }).click();
  await expect(sheet).toHaveCount(0);
  await expect(heading(page, 'غرض 1')).toBeVisible();
});

// The start edge is on the left in English and on the right in Arabic.
for (const language of ['en', 'ar']) {
  test.describe(`with motion, ${language}`, { tag: '@own-device' }, () => {
    test.use({ contextOptions: { reducedMotion: 'no-preference' } });

    test('a swipe from the start edge goes back, a short one does not', async ({ page }) => {
      await page.goto('/gallery.html?stack');
      await page.getByRole('button', { name: 'Item 1', exact: true }).click();
      if (language === 'ar') await page.getByRole('button', { name: 'العربية' }).click();
      const item = page.locator('[data-page="ProductDetailsScreen"]');
      const list = heading(page, language === 'ar' ? 'الأغراض' : 'Items');
      await expect(item).toBeVisible();
      const swipe = ([from, to]: [number, number]) => drag(page, { x: from, y: 400 }, { x: to, y: 400 });

      // Both languages travel 58 px here (2 to 60, 388 to 330), and 288 px in the long swipe
      // below.
      await swipe(language === 'ar' ? [388, 330] : [2, 60]);
      await expect(item).toBeVisible();
      await swipe(language === 'ar' ? [388, 100] : [2, 290]);
      await expect(item).toHaveCount(0);
      await expect(list).toBeVisible();
    });
  });
}
