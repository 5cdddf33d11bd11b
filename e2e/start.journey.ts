import { expect, test } from './support/journey.ts';

test('the app starts from the local back end', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveTitle('Zumbal');
  await expect(page.locator('#root > *')).toBeVisible();
});
