import { drag, fling } from './support/finger.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, returnToApp, settled, signIn } from './support/open_app.ts';

test('a row that has got other items is pushed on to its last one', async ({ page }) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  const cards = page
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: 'Featured' }) })
    .getByRole('article');
  const before = await cards.first().innerText();
  await page.route('**/api/Product/Home', async (route) => {
    const reply = JSON.parse(await (await route.fetch()).text(), (_, value: unknown) =>
      Array.isArray(value) ? value.toReversed() : value,
    ) as object;
    await route.fulfill({ json: reply });
  });
  await returnToApp(page);
  await expect(cards.first()).not.toHaveText(before, { useInnerText: true });

  // The feed may still be replacing its cards.
  await expect(async () => {
    await cards.last().scrollIntoViewIfNeeded({ timeout: 1000 });
    await expect(cards).toHaveCount(10, { timeout: 1000 });
  }).toPass();
});

test('an item answers the finger: two quick taps, a pull, a sheet that goes, a photo brought close', async ({
  page,
  backend,
}) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await page.getByRole('button', { name: 'Kabsa pot for 20', exact: true }).first().dblclick();
  const item = page.locator('[data-page=ProductDetailsScreen]');
  await expect(item.getByRole('tabpanel')).toContainText('Details');
  await expect(item).toHaveCount(1);

  // What was there stays when it can't be had anew, and the member hears why.
  await backend.failNext({ path: 'api/Product/GetProduct', status: 503 });
  await drag(page, { x: 200, y: 150 }, { x: 200, y: 450 });
  await page.getByRole('alert').filter({ hasText: 'Service is unavailable' }).click();
  await expect(item.getByRole('tabpanel')).toContainText('Details');

  // It can be left while it still scrolls.
  await fling(page, { x: 200, y: 650 }, { x: 200, y: 250 });
  await drag(page, { x: 5, y: 400 }, { x: 330, y: 400 });
  await expect(item).toHaveCount(0);
  await page.getByRole('button', { name: 'Kabsa pot for 20', exact: true }).first().click();

  const heart = item.locator('header').getByRole('button', { name: 'Favorite' });
  await heart.click();
  const sheet = page.getByRole('dialog', { name: 'Add to Favorites' });
  // It is seen while it rises: only signs of a wait hold back.
  await expect(sheet.locator('..')).toHaveCSS('animation-name', 'none');
  // It has risen to its place.
  await sheet.hover({ trial: true });
  const top = (await sheet.boundingBox())?.y ?? 0;
  await drag(page, { x: 200, y: top + 40 }, { x: 200, y: top + 70 });
  await expect(sheet).toBeVisible();
  await drag(page, { x: 200, y: top + 40 }, { x: 200, y: 800 });
  await expect(sheet).toHaveCount(0);
  await heart.click();
  await sheet.hover({ trial: true });
  // Two taps within a moment count as one, and the first of them was the heart's.
  await expect(async () => {
    await page.touchscreen.tap(200, top - 40);
    await expect(sheet).toHaveCount(0, { timeout: 1000 });
  }).toPass();

  await page.getByRole('region', { name: 'Photos' }).getByRole('button').first().click();
  await opened(page, 'PhotoGalleryScreen')
    .getByRole('button', { name: /View up close|عرض الصورة عن قرب/ })
    .click();
  const photo = opened(page, 'PhotoViewerScreen').getByRole('img', { name: 'Photo' });
  // On a busy machine the second tap may come too late to count as one.
  const zoomTo = (width: number) =>
    expect(async () => {
      await photo.dblclick();
      expect((await photo.boundingBox())?.width).toBeCloseTo(width);
    }).toPass();
  await zoomTo(780);
  // From the screen's edge, too, a finger moves the photo and not the page.
  await drag(page, { x: 5, y: 400 }, { x: 330, y: 400 });
  await expect(opened(page, 'PhotoViewerScreen')).toBeVisible();
  // Never smaller than in the gallery.
  await zoomTo(390);
});
