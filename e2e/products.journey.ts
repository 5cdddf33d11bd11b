/*
 * Drives the list of items through sorting, searching, endless scrolling, failures and the return
 * to the app. The tests hold back, refuse or rewrite the answers to one request, `productsPath`,
 * and then read from the tiles which answer the list has taken over. Holds, failures and waiters
 * are set up before the step that sends the request, as they would miss it otherwise. The last
 * test plays a market of its own and changes its stock between two visits.
 */
import type { Locator, Page } from '@playwright/test';

import { drag } from './support/finger.ts';
import { holdNext } from './support/held_request.ts';
import { expect, test } from './support/journey.ts';
import { button, opened, returnToApp } from './support/open_app.ts';
import { openWholeMarket } from './support/open_list.ts';

const list = (page: Page): Locator => opened(page, 'ProductsScreen');
/**
 * Looks only inside the opened list, so articles on another page don't count.
 */
const tiles = (page: Page): Locator => list(page).getByRole('article');
const productsPath = 'api/Product/GetProducts';

/**
 * `dearest` holds the name and the price of one item, and both are looked for on the first tile
 * once the list is sorted from high to low.
 */
const languages = {
  en: {
    title: 'New on Zumbal',
    sort: 'Sort',
    filter: 'Filter',
    byPrice: 'By Price',
    byRating: 'By Rating',
    descending: 'High to Low',
    showResult: 'SHOW RESULT',
    clear: 'CLEAR SELECTION',
    close: 'Close',
    dearest: ['Event hall for 150', '2,400 SAR/day'],
  },
  ar: {
    title: 'جديد زمبال',
    sort: 'الترتيب',
    filter: 'فلتر',
    byPrice: 'حسب السعر',
    byRating: 'حسب التقييم',
    descending: 'من الأعلى إلى الأدنى',
    showResult: 'إظهار النتيجة',
    clear: 'مسح الاختيار',
    close: 'إغلاق',
    dearest: ['قاعة لـ 150 ضيفاً', '2,400 SAR/يوم'],
  },
} as const;

for (const [language, words] of Object.entries(languages)) {
  test(`a list is sorted by price (${language})`, async ({ page }) => {
    // Held before the list opens, so that the filter can be seen while no prices are known. Its
    // sliders have to wait until `letLoad` lets the answer through.
    const letLoad = await holdNext(page, productsPath);
    await openWholeMarket(page, language as 'en' | 'ar');
    // The filter knows the prices as soon as the list does.
    await button(page, words.filter).click();
    await expect(page.getByRole('slider').first()).toBeDisabled();
    letLoad();
    await expect(page.getByRole('slider').first()).toBeEnabled();
    await expect(page.getByRole('dialog')).toContainText(/8 SAR *2,400 SAR/);
    await button(page, words.close).click();
    await expect(list(page).getByRole('heading', { level: 1 })).toHaveText(words.title);
    await button(page, words.sort).click();
    const ticked = page.getByRole('checkbox', { checked: true });
    const falling = page
      .getByRole('group', { name: words.byPrice })
      .getByRole('checkbox', { name: words.descending });
    await expect(ticked).toHaveCount(0);
    await falling.click();
    await button(page, words.showResult).click();
    for (const text of words.dearest) await expect(tiles(page).first()).toContainText(text);

    // What is ticked is how the list is sorted, whatever was tried in the sheet before.
    await button(page, words.sort).click();
    // This second click takes the tick away, but only in the sheet. Closed without SHOW RESULT,
    // the sheet forgets it, and the tick is back when it opens again.
    await falling.click();
    await expect(ticked).toHaveCount(0);
    await button(page, words.close).click();
    await button(page, words.sort).click();
    await expect(falling).toBeChecked();
    await button(page, words.clear).click();
    await expect(ticked).toHaveCount(0);
    await button(page, words.close).click();

    // Pulled down, the list is as it was at first.
    const asked = page.waitForRequest(`**/${productsPath}`);
    // A finger going down 350 pixels from near the top. The awaited request shows that this loads
    // the list again and doesn't merely move it.
    await drag(page, { x: 200, y: 250 }, { x: 200, y: 600 });
    await asked;
    await button(page, words.sort).click();
    await expect(ticked).toHaveCount(0);
    await page
      .getByRole('group', { name: words.byRating })
      .getByRole('checkbox', { name: words.descending })
      .click();
    // The order is read from the request itself. `toMatchObject` allows for the other fields that
    // are sent along.
    const askedByRating = page.waitForRequest(`**/${productsPath}`);
    await button(page, words.showResult).click();
    expect((await askedByRating).postDataJSON()).toMatchObject({ ratingSort: 'desc' });
  });
}

test('the list shows what was searched for last, however late an earlier answer comes', async ({ page }) => {
  await openWholeMarket(page);
  const before = await tiles(page).first().textContent();
  await button(page, 'Search').click();
  const field = page.getByRole('searchbox');
  await expect(field).toBeFocused();
  // Holds only the next request, the one for "telescope". The one for "tent" goes through and is
  // answered first, which turns the order of the answers round.
  const letAnswer = await holdNext(page, productsPath);
  const lateAnswer = page.waitForResponse(
    (response) => response.request().postData()?.includes('telescope') ?? false,
  );
  await field.fill('telescope');
  await field.press('Enter');
  await field.fill('tent');
  await field.press('Enter');
  await expect(tiles(page).first()).toContainText('tent');
  letAnswer();
  // Waits until the late answer has arrived in full. Before that, the absence of a telescope would
  // say nothing.
  await (await lateAnswer).finished();
  await expect(tiles(page).filter({ hasText: 'telescope' })).toHaveCount(0);

  // There is no Enter this time: typing alone has to start the search.
  await field.fill('there is no such thing');
  await expect(list(page)).toContainText('No results found');
  await button(page, 'Close').click();
  await expect(tiles(page).first()).toHaveText(before ?? '');
  // The way back leads out of the search first.
  await button(page, 'Search').click();
  await field.fill('there is no such thing');
  await field.press('Enter');
  await expect(list(page)).toContainText('No results found');
  await page.goBack();
  await expect(tiles(page).first()).toHaveText(before ?? '');

  // What is chosen in a sheet counts for the whole list.
  await button(page, 'Search').click();
  await field.fill('there is no such thing');
  await expect(list(page)).toContainText('No results found');
  await button(page, 'Sort').click();
  // Nothing was ticked, and still SHOW RESULT ends the search and brings the whole list back.
  await button(page, 'SHOW RESULT').click();
  await expect(tiles(page).first()).toHaveText(before ?? '');
});

test('a list is scrolled to its end, past a page that fails', async ({ page, backend }) => {
  const firstPage = page.waitForResponse(`**/${productsPath}`);
  await openWholeMarket(page);
  await expect(tiles(page).filter({ hasText: 'Padel' })).toHaveText(
    'Padel set for 440 SAR/day4.8Free DeliveryFeatured',
  );
  // A string given to `toHaveText` has to match the whole text. An item without rating, free
  // delivery or a mark therefore may not leave a 0 or an empty label behind.
  await expect(tiles(page).filter({ hasText: 'Motor scooter' })).toHaveText('Motor scooter95 SAR/day');
  const { data } = (await (await firstPage).json()) as { data: { totalProductsRecords: number } };
  // Two failures: one for the scrolling and one for the RETRY. The third attempt, set off by the
  // `online` event, gets through.
  await backend.failNext({ path: productsPath, status: 503, times: 2 });
  const last = list(page).getByRole('listitem').last();
  // Returns the place of the last tile in the whole list, counted from 1, as `aria-posinset` tells
  // it. Counting the tiles wouldn't do, since only some of them are in the document at a time.
  const scrollDown = async (): Promise<number> => {
    await last.scrollIntoViewIfNeeded();
    return Number(await last.getAttribute('aria-posinset'));
  };
  await scrollDown();
  const failure = list(page).getByRole('alert');
  await expect(failure).toContainText('Service is unavailable');
  await button(page, 'RETRY').click();
  await expect(failure).toBeVisible();
  // What comes by itself leaves the reader where they are.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(failure).toBeHidden();
  // With the heading out of sight, the list hasn't jumped back to its top.
  await expect(list(page).getByRole('heading', { level: 1 })).not.toBeInViewport();
  await scrollDown();
  // A tile may go while it is being scrolled to.
  await expect(async () => expect(await scrollDown()).toBe(data.totalProductsRecords)).toPass({
    intervals: [50],
    timeout: 10_000,
  });
  // Even at the end of the list, the tiles that were passed have to be gone from the document.
  expect(await tiles(page).count()).toBeLessThan(30);
});

test('a list that can’t be loaded is asked for again', async ({ page, backend }) => {
  // Refuses the opening and the first RETRY, so only the second RETRY brings the tiles.
  await backend.failNext({ path: productsPath, refusal: 'This list is closed today', times: 2 });
  await openWholeMarket(page);
  await expect(list(page).getByRole('alert')).toContainText('This list is closed today');
  await button(page, 'RETRY').click();
  await expect(list(page).getByRole('alert')).toContainText('This list is closed today');
  await button(page, 'RETRY').click();
  await expect(tiles(page).first()).toBeVisible();

  // Once it is there, it stays when it can't be had anew.
  await backend.failNext({ path: productsPath, refusal: 'This list is closed again' });
  await drag(page, { x: 200, y: 250 }, { x: 200, y: 600 });
  await expect(page.getByRole('alert')).toContainText('This list is closed again');
  await expect(tiles(page).first()).toBeVisible();

  // Back in the app, the member finds the items as they are by now.
  await page.route(`**/${productsPath}`, async (route) => {
    // Renames the items in the raw text of the answer. `replaceAll` throws if the pattern lacks
    // its `g`.
    const reply = await (await route.fetch()).text();
    await route.fulfill({ body: reply.replaceAll(/"title":"[^"]*"/g, '"title":"A new name"') });
  });
  await returnToApp(page);
  await expect(tiles(page).first()).toContainText('A new name');
});

test('who comes back to a long list finds their place, whatever has come or gone above it', async ({
  page,
}) => {
  // The full stop keeps the names apart: "Tent 6." isn't found in "Tent 60.", though "Tent 6"
  // would be. Counting starts at 0, so 151 tents end with "Tent 150.".
  const names = (count: number, word: string) => Array.from({ length: count }, (_, at) => `${word} ${at}.`);
  // The route below reads both at each request, so a new value changes what the app is told next.
  let [market, day] = [names(151, 'Tent'), 1];
  /** The market itself has fewer pages. */
  let firstPage: { pageSize: number; products: object[] } | undefined;
  await page.route(`**/${productsPath}`, async (route) => {
    // Only the first answer is kept as the pattern for all pages, because the real market has
    // nothing to give for the later ones. Page 2 with 20 items a page would begin at 40; behind
    // the end, `slice` gives an empty page.
    const reply = (await (await route.fetch()).json()) as { data: NonNullable<typeof firstPage> };
    firstPage ??= reply.data;
    const { pageSize, products: items } = firstPage;
    const { pageNumber = 0 } = route.request().postDataJSON() as { pageNumber?: number };
    const begin = pageNumber * pageSize;
    const products = market
      .slice(begin, begin + pageSize)
      .map((name) => ({ ...items[0], productId: name, title: `${name} Day ${day}` }));
    const data = { ...firstPage, products, totalProductsRecords: market.length };
    await route.fulfill({ json: { ...reply, data } });
  });
  await openWholeMarket(page);

  async function scrollTo(name: string, step = 500): Promise<void> {
    await expect(async () => {
      const rows = list(page).getByRole('list');
      // Scrolls the list's parent in small steps, since a tile far away isn't in the document yet
      // and can't be scrolled to directly. A negative step leads upwards.
      await rows.evaluate(({ parentElement }, by) => parentElement?.scrollBy(0, by), step);
      await expect(tiles(page).filter({ hasText: name })).toBeInViewport({ timeout: 50 });
    }).toPass({ intervals: [10], timeout: 10_000 });
  }
  const placeOf = async (name: string) =>
    Math.round((await tiles(page).filter({ hasText: name }).boundingBox())?.y ?? 0);
  async function returnLater(name: string, now: string[]): Promise<void> {
    const before = await placeOf(name);
    // The old place is measured first, then the stock changes, then the app comes back. Waiting
    // for the new day in the title makes sure that the renewed tile is measured. It may be off by
    // less than 3 pixels either way.
    [market, day] = [now, day + 1];
    await returnToApp(page);
    await expect(tiles(page).filter({ hasText: name })).toContainText(`Day ${day}`);
    await expect.poll(async () => Math.abs((await placeOf(name)) - before)).toBeLessThan(3);
  }

  await scrollTo('Tent 130.');
  // Going down to 130 first has the list load pages well below the place where the reader then
  // stops.
  await scrollTo('Tent 60.', -500);
  // Fifty lamps on top push "Tent 60." from index 60 to 110; the next line takes them away again.
  await returnLater('Tent 60.', [...names(50, 'Lamp'), ...market]);
  await returnLater('Tent 60.', market.slice(50));
  await scrollTo('Tent 150.');
  // `market` is read anew in each round, so the list shrinks from 151 to 147, 146 and 145, and the
  // last tent moves up from index 150 to 144. The 36 kayaks then make it 181 items and put that
  // tent at index 180.
  for (const gone of [4, 1, 1]) await returnLater('Tent 150.', market.slice(gone));
  // The last one is alone on its page then.
  await returnLater('Tent 150.', [...names(36, 'Kayak'), ...market]);
});
