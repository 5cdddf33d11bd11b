import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';
import { openWholeMarket } from './support/open_list.ts';

interface Kept {
  data: { addresses: { street: string; latitude: string; longitude: string }[] };
}

async function keptAddresses(page: Page, token: string): Promise<Kept['data']['addresses']> {
  const reply = await page.request.post('/api/Account/GetAllAddresses', { headers: { token }, data: {} });
  return ((await reply.json()) as Kept).data.addresses;
}

test('an address has the very place that was chosen on the map, whatever went wrong meanwhile', async ({
  page,
}) => {
  const token = await signIn(page);
  await openApp(page, { preferences: settled, token, device: { position: 'refused' } });
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Addresses' }).click();
  await page.route('**/map_worker-*.js', (route) => route.abort(), { times: 1 });
  await opened(page, 'AddressesPage').getByRole('button', { name: 'ADD ADDRESS' }).click();
  const picker = opened(page, 'LocationPinPicker');
  await expect(picker).toContainText('The map could not be loaded.');
  await page.route('**/map/style.json', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await picker.getByRole('button', { name: 'RETRY' }).click();
  await expect(picker).toContainText('The map could not be loaded.');
  await picker.getByRole('button', { name: 'RETRY' }).click();
  await expect(picker.getByRole('region', { name: 'Map' })).toBeVisible({ timeout: 10_000 });

  await picker.getByRole('button', { name: 'My Location' }).click();
  await expect(page.getByRole('dialog')).toContainText('Please enable access to location');
  await page.getByRole('button', { name: 'CLOSE' }).click();

  // A place that was picked is asked for by its id again: a road elsewhere has the same name.
  const confirm = picker.getByRole('button', { name: 'CONFIRM LOCATION' });
  await page.route('**/place/details/**', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await picker.getByRole('combobox').fill('makkah');
  await picker.getByRole('option', { name: 'Makkah, Saudi Arabia', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  const asked = page.waitForRequest('**/maps/api/place/**');
  await confirm.click();
  expect((await asked).url()).toContain('placeid=place-makkah-0');

  // Another city than the one that the map began with.
  await picker.getByRole('combobox').fill('hamra, j');
  await picker.getByRole('option', { name: 'Al Hamra, Jeddah, Saudi Arabia' }).click();
  await page.route('**/api/geocode/**', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await confirm.click();
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  await confirm.click();

  const form = opened(page, 'AddressFormPage');
  await expect(form.getByLabel('City')).toHaveValue('Jeddah');
  const save = form.getByRole('button', { name: 'SAVE LOCATION' });
  await expect(save).toBeDisabled();
  await form.getByLabel('Street').fill('Palestine St');
  await form.getByLabel('Building & floor').fill('7, 2nd floor');
  await save.click();

  await expect(opened(page, 'AddressesPage')).toContainText(/7, 2nd floor\W+Palestine St/);
  expect(await keptAddresses(page, token)).toContainEqual(
    expect.objectContaining({ street: 'Palestine St', latitude: '21.5254', longitude: '39.1603' }),
  );
});

test('a phone that can’t show maps finds the place by its name', { tag: '@own-device' }, async ({ page }) => {
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => null;
  });
  await openApp(page, {
    preferences: { ...settled, lanCode: 'ar' },
    token: await signIn(page),
    device: { position: { latitude: 51.5, longitude: 0 } },
  });
  await tab(page, 'حسابي').click();
  await page.getByRole('button', { name: 'العناوين' }).click();
  await opened(page, 'AddressesPage').getByRole('button', { name: 'اضف عنوان' }).click();
  const picker = opened(page, 'LocationPinPicker');
  await expect(picker).toContainText('لا يمكن لهذا الهاتف عرض الخرائط');

  await picker.getByRole('button', { name: 'موقعي' }).click();
  await expect(page.getByRole('dialog')).toContainText('المملكة العربية السعودية فقط');
  await page.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();

  const confirm = picker.getByRole('button', { name: 'قم بتأكيد العنوان' });
  await confirm.click();
  await page.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();
  await picker.getByRole('combobox').fill('الحمراء، ج');
  await picker.getByRole('option').click();
  await expect(picker).toContainText('الحمراء، جدة، المملكة العربية السعودية');
  // What was typed last is shown before it can be confirmed.
  await picker.getByRole('combobox').fill('حطين، الرياض');
  await confirm.click();
  await expect(picker.getByRole('paragraph').last()).toHaveText('حطين، الرياض');
  await picker.getByRole('combobox').fill('الحمراء، ج');
  await picker.getByRole('combobox').press('Enter');
  await expect(picker.getByRole('paragraph').last()).toHaveText('الحمراء، ج');
  await confirm.click();
  await expect(opened(page, 'AddressFormPage').getByLabel('المدينة')).toHaveValue('جدة');
});

test('an item in another city is found at its own place, and its pin leads to it', async ({ page }) => {
  await page.route('**/api/Product/GetProducts', async (route) => {
    const answer = await route.fetch();
    const reply = (await answer.json()) as { data: { products: { latitude: string; longitude: string }[] } };
    const [first, second] = reply.data.products;
    if (first && second) Object.assign(second, { latitude: first.latitude, longitude: first.longitude });
    await route.fulfill({ json: reply });
  });
  await openWholeMarket(page);
  await opened(page, 'ProductsScreen').getByRole('button', { name: 'Map' }).click();
  const screen = opened(page, 'MapSearchScreen');
  await expect(screen.getByRole('heading', { level: 1 })).toHaveText('20 Items');
  const inFront = screen.locator('li[data-front="true"]');
  const [one = '', other = ''] = await screen.getByRole('article').getByRole('heading').allTextContents();
  await expect(inFront).toContainText(one);
  // Two at one place are never apart, however close the map comes.
  const marked = screen.locator('button[data-chosen="true"]');
  for (const name of [other, one]) {
    await expect(async () => {
      await marked.click({ timeout: 1000 });
      await expect(inFront).toContainText(name, { timeout: 600 });
    }).toPass();
  }
  await screen.getByRole('combobox').fill('khobar');
  await screen.getByRole('option', { name: 'Khobar, Saudi Arabia', exact: true }).click();

  const name = 'Evening dress in emerald green';
  await screen.getByRole('button', { name: `${name}, 180 SAR` }).click();
  await inFront.getByRole('button', { name, exact: true }).click();
  const item = opened(page, 'ProductDetailsScreen');
  await expect(item.getByRole('heading', { name, exact: true })).toBeVisible();
});
