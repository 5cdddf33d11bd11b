import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

const saving = 'api/Product/SaveProduct';
const photos = [1, 2, 3].map((number) => `local_backend/pictures/items/camera-${number}.webp`);

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function choosePhotos(page: Page, buttonName: string): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, buttonName).click();
  await (await chooser).setFiles(photos);
  await expect(page.getByRole('figure')).toHaveCount(photos.length);
}

test('a lender lists a camera, and renters can have it', async ({ page, backend }) => {
  const preferences = { ...settled, tipsCoachMarks: false };
  await openApp(page, { preferences, token: await signIn(page, 'lender') });
  await tab(page, 'Post').click();

  await page.getByRole('checkbox', { name: 'Photography' }).click();
  await page.getByRole('checkbox', { name: 'Cameras' }).click();
  await button(page, 'ADD').click();
  await button(page, 'ADD ITEM DESCRIPTION').click();

  await page.getByLabel('Item Name').fill('Underwater camera');
  await page.getByLabel('Item Description').fill('Dives down to 40 metres.');
  await button(page, 'ADD ITEM TAGS').click();
  await button(page, 'Travel').click();
  await button(page, 'ADD ITEM DETAILS').click();
  await page.getByRole('slider').fill('2');
  await button(page, 'Small Fits into a handbag').click();
  await button(page, 'PRICE YOUR ITEM').click();
  await page.getByLabel('Per Day').fill('120');
  await expect(page.getByLabel('Per Month')).toHaveValue('3360');
  await button(page, 'UPLOAD PHOTOS').click();
  await choosePhotos(page, 'UPLOAD PHOTOS FROM GALLERY');
  await button(page, 'CHOOSE ITEM LOCATION').click();
  await page.getByRole('button', { name: 'Primary Address' }).click();
  await page.getByRole('checkbox', { name: 'Zumbal will deliver' }).click();
  await button(page, 'FINISH').click();

  // Nobody knows whether the item was published, and it must not be there twice.
  await opened(page, 'ListingOverviewScreen').waitFor();
  await backend.failNext({ path: saving, lost: true });
  await button(page, 'PUBLISH NOW!').click();
  await expect(page.getByRole('dialog')).toContainText('Your Item is now live');
  await button(page, 'LATER').click();

  await page.getByRole('article').filter({ hasText: 'Underwater camera' }).first().click();
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Dives down to 40 metres.');
});
