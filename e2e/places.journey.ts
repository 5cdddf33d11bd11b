/*
 * Follows places through the app: choosing one on the map for an address, finding one by name when
 * no map can be drawn, and searching items on a map. Intercepted requests fail once each at chosen
 * moments, and the picker has to stay usable until a later attempt gets through. In the address
 * test, the coordinates read from the last geocoding request are compared with what the backend
 * has stored at the end. The map search relies on a changed product reply that puts two items at
 * one place, so this must be set up before the market loads.
 */
import type { Page } from '@playwright/test';

import { drag } from './support/finger.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';
import { openWholeMarket } from './support/open_list.ts';
import { restartApp } from './support/unsent_texts.ts';

/**
 * The part of the address reply that matters here. Coordinates are text, so they can be compared
 * with those from a request's URL without any rounding.
 */
interface Kept {
  data: { addresses: { street: string; latitude: string; longitude: string }[] };
}

/**
 * The fields of a product that the map search test overwrites in the backend's reply.
 */
interface Placed {
  latitude: string;
  longitude: string;
  rentalPerDay: number;
}

/**
 * Asks the backend directly with the member's token, so the test sees what was stored and not what
 * a screen shows. The cast checks nothing at run time.
 */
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
  // `times: 1` lets the next attempt through. The map thus fails twice for different reasons,
  // first its worker and then its style, and loads on the second RETRY.
  await page.route('**/map_worker-*.js', (route) => route.abort(), { times: 1 });
  await opened(page, 'AddressesPage').getByRole('button', { name: 'ADD ADDRESS' }).click();
  const picker = opened(page, 'LocationPinPicker');
  await expect(picker).toContainText('The map could not be loaded.');
  await page.route('**/map/style.json', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await picker.getByRole('button', { name: 'RETRY' }).click();
  await expect(picker).toContainText('The map could not be loaded.');
  await picker.getByRole('button', { name: 'RETRY' }).click();
  await expect(picker.getByRole('region', { name: 'Map' })).toBeVisible({ timeout: 10_000 });
  // Map services want to be named.
  await expect(picker.getByText('© Zumbal')).toBeVisible();

  // The device refuses its position. That is explained in a dialog, and the picker goes on
  // working.
  await picker.getByRole('button', { name: 'My Location' }).click();
  await expect(page.getByRole('dialog')).toContainText('Please enable access to location');
  await page.getByRole('button', { name: 'CLOSE' }).click();

  // A place that was picked is asked for by its id again: a road elsewhere has the same name.
  const confirm = picker.getByRole('button', { name: 'CONFIRM LOCATION' });
  await page.route('**/place/details/**', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await picker.getByRole('combobox').fill('makkah');
  await picker.getByRole('option', { name: 'Makkah, Saudi Arabia', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  // Listening starts only after the failed lookup, so the request caught is the one that CONFIRM
  // LOCATION makes.
  const asked = page.waitForRequest('**/maps/api/place/**');
  await confirm.click();
  expect((await asked).url()).toContain('placeid=place-makkah-0');

  const me = { latitude: 24.76, longitude: 46.6 };
  // Changes the position while the app is running. Without a `zumbalDevice`, the assignment would
  // go to a throwaway object and change nothing.
  await page.evaluate((position) => Object.assign(window.zumbalDevice ?? {}, { position }), me);
  await picker.getByRole('button', { name: 'My Location' }).click();
  // The failure keeps the address form from opening, so the picker is still there for the next
  // place.
  await page.route('**/api/geocode/**', (route) => route.fulfill({ status: 503 }), { times: 1 });
  const hereAsked = page.waitForRequest('**/api/geocode/**');
  await confirm.click();
  // The position goes out exactly as the device gave it, not as a nearby point on the map.
  expect(new URL((await hereAsked).url()).searchParams.get('latlng')).toBe('24.76,46.6');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();

  // Another city than the one that the map began with.
  await picker.getByRole('combobox').fill('hamra, j');
  await picker.getByRole('option', { name: 'Al Hamra, Jeddah, Saudi Arabia' }).click();
  await page.route('**/api/geocode/**', (route) => route.fulfill({ status: 503 }), { times: 1 });
  const addressAsked = page.waitForRequest('**/api/geocode/**');
  await confirm.click();
  expect(new URL((await addressAsked).url()).searchParams.get('latlng')).toBe('21.5254,39.1603');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  // Some houses further on.
  await drag(page, { x: 200, y: 500 }, { x: 160, y: 470 });
  const askedAgain = page.waitForRequest('**/api/geocode/**');
  await confirm.click();
  // Kept until the end of the test, where the stored address must have exactly these two values.
  const [latitude, longitude] =
    new URL((await askedAgain).url()).searchParams.get('latlng')?.split(',') ?? [];
  expect(latitude).not.toBe('21.5254');

  const form = opened(page, 'AddressFormPage');
  await expect(form.getByLabel('City')).toHaveValue('Jeddah');
  // The city follows from the place on the map, so it can't be typed over.
  await expect(form.getByLabel('City')).not.toBeEditable();
  await form.getByLabel('Region').click();
  // The region's name is read from the list, so the test doesn't depend on which regions there
  // are.
  const region = page.getByRole('dialog').getByRole('listitem').last();
  const regionName = (await region.textContent()) ?? '';
  await region.getByRole('button').click();
  await form.getByLabel('Region').click();
  // Opened again, the list has to mark the region that was just chosen, and only that one.
  await expect(page.getByRole('dialog').getByRole('button', { pressed: true })).toHaveText(regionName);
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await expect(form.getByLabel('Region')).toHaveValue(regionName);
  const save = form.getByRole('button', { name: 'SAVE LOCATION' });
  await expect(save).toBeDisabled();
  await form.getByLabel('Street').fill('Palestine St');
  await form.getByLabel('Building & floor').fill('7, 2nd floor');
  await form.getByLabel('Zip Code').fill('23456');
  // After a look at the map, or a restart, it needn't be typed again.
  await restartApp(page);
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Addresses' }).click();
  await opened(page, 'AddressesPage').getByRole('button', { name: 'ADD ADDRESS' }).click();
  await expect(picker.getByRole('region', { name: 'Map' })).toBeVisible({ timeout: 10_000 });
  // Confirmed without touching the map. The address is expected with the coordinates from before
  // the restart, so the chosen place must have been kept along with the typed text.
  await confirm.click();
  await expect(form.getByLabel('Building & floor')).toHaveValue('7, 2nd floor');
  await save.click();

  // `\W+` allows whatever punctuation or line break separates building and street.
  await expect(opened(page, 'AddressesPage')).toContainText(/7, 2nd floor\W+Palestine St/);
  expect(await keptAddresses(page, token)).toContainEqual(
    expect.objectContaining({
      ...{ cityName: 'Jeddah', region: regionName, street: 'Palestine St', building: '7, 2nd floor' },
      ...{ zipCode: '23456', latitude, longitude },
    }),
  );

  const card = opened(page, 'AddressesPage').getByRole('listitem').filter({ hasText: 'Palestine St' });
  const choose = async (entry: string): Promise<void> => {
    await card.getByRole('button', { name: 'More' }).click();
    await page.getByRole('menuitem', { name: entry }).click();
  };
  await expect(card).toContainText('Secondary Address');
  await choose('MAKE PRIMARY');
  await expect(card).toContainText('Primary Address');
  // A slip of the finger deletes nothing that was typed.
  const answer = (name: string) => page.getByRole('dialog').getByRole('button', { name }).click();
  await choose('DELETE ADDRESS');
  // Declining comes first, while there is still a card to lose; the same entry is then chosen
  // again to delete it.
  await answer('NO');
  await expect(card).toBeVisible();
  await choose('DELETE ADDRESS');
  await answer("YES, I'M SURE");
  await expect(card).toHaveCount(0);
});

test('a phone that can’t show maps finds the place by its name', { tag: '@own-device' }, async ({ page }) => {
  // Without a canvas context, no map can be drawn. Init scripts run before a page's own ones, so
  // this has to be registered before the app is opened.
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

  // The device stands at latitude 51.5 and longitude 0, outside Saudi Arabia, and is turned down
  // for that. It is called once with no place chosen and once with one, which must then remain in
  // the field.
  const refuseMyLocation = async (): Promise<void> => {
    await picker.getByRole('button', { name: 'موقعي' }).click();
    await expect(page.getByRole('dialog')).toContainText('المملكة العربية السعودية فقط');
    await page.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();
  };
  await refuseMyLocation();

  const confirm = picker.getByRole('button', { name: 'قم بتأكيد العنوان' });
  // Nothing is chosen yet, so confirming brings a dialog instead of the form.
  await confirm.click();
  await page.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();
  await picker.getByRole('combobox').fill('الحمراء، ج');
  // The arrow key needs an option to move to, so the suggestions must have arrived.
  await picker.getByRole('option').waitFor();
  for (const key of ['ArrowDown', 'Enter']) await picker.getByRole('combobox').press(key);
  await expect(picker).toContainText('الحمراء، جدة، المملكة العربية السعودية');
  await refuseMyLocation();
  await expect(picker.getByRole('combobox')).toHaveValue('الحمراء، جدة، المملكة العربية السعودية');
  // What was typed last is shown before it can be confirmed.
  await picker.getByRole('combobox').fill('حطين، الرياض');
  // Text that was typed but not picked from the list is only taken over at the first press. Enter
  // does the same below, and the confirmation after it leads on to the form.
  await confirm.click();
  await expect(picker.getByRole('paragraph').last()).toHaveText('حطين، الرياض');
  await picker.getByRole('combobox').fill('الحمراء، ج');
  await picker.getByRole('combobox').press('Enter');
  await expect(picker.getByRole('paragraph').last()).toHaveText('الحمراء، ج');
  await confirm.click();
  await expect(opened(page, 'AddressFormPage').getByLabel('المدينة')).toHaveValue('جدة');
});

test('an item in another city is found at its own place, and its pin leads to it', async ({ page }) => {
  // Fetches the real reply and changes it on the way. The second item moves to the place of the
  // first, so two cards share one point on the map.
  await page.route('**/api/Product/GetProducts', async (route) => {
    const answer = await route.fetch();
    const reply = (await answer.json()) as { data: { products: Placed[] } };
    const [first, second] = reply.data.products;
    if (first && second) Object.assign(second, { latitude: first.latitude, longitude: first.longitude });
    // Pin and card are both expected to read 180 SAR further down, with this half added.
    for (const item of reply.data.products) item.rentalPerDay += 0.5;
    await route.fulfill({ json: reply });
  });
  await openWholeMarket(page);
  await opened(page, 'ProductsScreen').getByRole('button', { name: 'Map' }).click();
  const screen = opened(page, 'MapSearchScreen');
  await expect(screen.getByRole('heading', { level: 1 })).toHaveText('20 Items');
  // Stands for whichever card is in front at the moment, since it is looked up anew each time.
  const inFront = screen.locator('li[data-front="true"]');
  const [one = '', other = ''] = await screen.getByRole('article').getByRole('heading').allTextContents();
  await expect(inFront).toContainText(one);
  const marked = screen.locator('button[data-chosen="true"]');
  // From closer by, fewer of them stand for each other.
  const together = (await marked.getAttribute('aria-label')) ?? '';
  await marked.click();
  await expect(marked).not.toHaveAccessibleName(together);
  // Two at one place are never apart, however close the map comes.
  for (const name of [other, one]) {
    // The map may still be moving, so a click can miss or come too early. Short limits let a
    // failed round end quickly and the next one click again. `one` is in front at first, so the
    // turn goes to `other` and then back.
    await expect(async () => {
      await marked.click({ timeout: 1000 });
      await expect(inFront).toContainText(name, { timeout: 600 });
    }).toPass();
  }
  await screen.getByRole('combobox').fill('khobar');
  await screen.getByRole('option', { name: 'Khobar, Saudi Arabia', exact: true }).click();

  const name = 'Evening dress';
  // Its pin names the price of its card.
  await screen.getByRole('button', { name: `${name}, 180 SAR` }).click();
  await expect(inFront).toContainText('180 SAR');
  await inFront.getByRole('button', { name, exact: true }).click();
  const item = opened(page, 'ProductDetailsScreen');
  await expect(item.getByRole('heading', { name, exact: true })).toBeVisible();

  // Where exactly it is, only its lender knows.
  await item.getByRole('button', { name: /Khobar/ }).click();
  const map = opened(page, 'ItemLocationMapScreen');
  // The item's own map shows an area instead of a pin.
  await expect(map.locator('img[src*="ic_location_area"]')).toBeVisible();
  await expect(map.locator('img[src*="pin"]')).toHaveCount(0);
  await map.getByRole('button', { name: 'Close' }).click();
  await page.goBack();

  // The map follows the card in front.
  const front = await inFront.boundingBox();
  const y = (front?.y ?? 0) + 40;
  // Dragging to the right brings up the card before this one, and its pin has to come into view.
  await drag(page, { x: 100, y }, { x: 350, y });
  await expect(inFront).not.toContainText(name);
  await expect(marked).toBeInViewport();

  // So does one that has come late.
  await page.goBack();
  await page.route('**/map/style.json', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await opened(page, 'ProductsScreen').getByRole('button', { name: 'Map' }).click();
  const retry = screen.getByRole('button', { name: 'RETRY' });
  // Waiting for the button makes sure that the cards are moved while there is no map yet.
  await retry.waitFor();
  await drag(page, { x: 300, y }, { x: 120, y });
  await expect(inFront).toContainText(other);
  await retry.click();
  // Once loaded, the map must show the pin of the card now in front, close enough that it doesn't
  // carry the first group's name.
  await expect(marked).not.toHaveAccessibleName(together);
});
