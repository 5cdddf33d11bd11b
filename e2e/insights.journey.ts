/*
 * Follows a lender's earnings from the summary through the list of items and a single item down to
 * one order. Where it can, it compares the screen with the backend's own answer or with a figure
 * read on the page before, rather than with fixed amounts. Where a certain reply is needed,
 * backend.failNext or a route supplies it for one call. The steps build on one another, since each
 * page is opened from the one before it.
 */
import type { Locator } from '@playwright/test';

import { figuresIn } from './support/figures.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

test('a lender follows what was earned from the whole down to one order', async ({ page, backend }) => {
  await openApp(page, { preferences: settled, token: await signIn(page, 'lender') });
  await tab(page, 'Account').click();
  const answered = page.waitForResponse('**/api/Account/GetUserInsights');
  await page.getByRole('button', { name: 'Insights', exact: true }).click();
  const insights = opened(page, 'InsightsPage');
  const { data } = (await (await answered).json()) as { data: { details: Record<string, unknown> } };
  // The figures are read again until they agree with the answer, as the page may still be drawing
  // them. Further labels on the page are ignored.
  await expect
    .poll(() => figuresIn(insights))
    .toMatchObject({
      'Total num. of rentals': String(data.details['numberOfRentals']),
      'Total num. of items': String(data.details['numberOfItems']),
      'Accepted rental rate': `${String(data.details['acceptedRentalsRate'])}%`,
      'Favorite category': data.details['favoriteCategory'],
      'Top performing Item': data.details['topPerformingItemName'],
    });
  const months = insights.getByRole('list').first().getByRole('listitem');
  await expect(months).toHaveCount(12);
  // Reads amounts and heights in a single call in the browser, so both belong to the same moment.
  // Dropping what isn't a digit turns '1,250 SAR' into 1250.
  const bars = await months.evaluateAll((columns) =>
    columns.map((column) => ({
      amount: Number(column.querySelector('bdi')?.textContent?.replace(/\D/g, '')),
      height: column.querySelector('span > span')?.clientHeight ?? 0,
    })),
  );
  const highest = bars.reduce((one, other) => (other.amount > one.amount ? other : one));
  for (const { amount, height } of bars) {
    // Bars must be in proportion to their amounts, with a difference below 0.05. If 1,000 is drawn
    // 80 pixels high, 500 has to be between 36 and 44 pixels.
    expect(height / highest.height).toBeCloseTo(amount / highest.amount, 1);
  }
  await months.last().hover();
  await expect(months.last()).toHaveAttribute('data-touched', 'true');

  // Sections can lie inside one another, and an outer one contains the words too. The last match
  // is the innermost or the latest in the document.
  const popular = insights.locator('section').filter({ hasText: 'Most Rented on Zumbal' }).last();
  // The name is read before the tap, so that it can be compared with the title of the page that
  // opens.
  const name = (await popular.getByRole('button').nth(1).textContent()) ?? '';
  await popular.getByRole('button').nth(1).click();
  await expect(opened(page, 'ProductDetailsScreen').getByRole('heading', { level: 1 })).toHaveText(name);
  await page.goBack();

  // When the years can't be had, the rest stays; when they come, they are all that counts.
  await backend.failNext({ path: 'api/Account/GetUserInsights', refusal: 'No years today' });
  await insights.getByRole('button', { name: 'Month' }).click();
  await page.getByRole('menuitem', { name: 'YEAR' }).click();
  await expect(insights.getByRole('alert')).toContainText('No years today');
  await expect(insights).toContainText('Rental Insights');
  const numbers = [{ entity: '2031', amount: 5_000_000 }];
  const body = { status: 200, data: { totalAmount: 7_000_000.9, numbers, products: [] } };
  // The next answer is a made-up one for the years, so the totals below can't come from what the
  // page had before.
  await backend.failNext({ path: 'api/Account/GetUserInsights', body });
  const years = page.waitForRequest('**/api/Account/GetUserInsights');
  await insights.getByRole('button', { name: 'RETRY' }).click();
  // The retry has to ask for the years again and not fall back to months.
  expect((await years).postDataJSON()).toMatchObject({ interval: 'year' });
  await expect(insights.getByRole('list').first()).toContainText('2031');
  // The reply says 7,000,000.9. Rounding would show 7,000,001, so this proves that the fraction is
  // cut off.
  await expect(insights).toContainText('Total Revenue7,000,000 SAR');
  await expect(insights).toContainText('Total amount earned7,000,000 SAR');

  // Many browsers have a blocker for such addresses.
  await page.route(/analytics/i, (route) => route.abort());
  await insights.getByRole('button', { name: 'VIEW ALL ITEMS' }).click();
  const items = opened(page, 'ItemAnalyticsPage').getByRole('article');
  await page.getByRole('button', { name: 'Sort' }).click();
  const sorts = page.getByRole('group', { name: 'By Alphabetical Order' });
  await sorts.getByRole('checkbox', { name: 'A-Z' }).click();
  await page.getByRole('button', { name: 'SHOW RESULT' }).click();
  await expect(items.first()).toContainText('Camcorder');
  const search = page.getByRole('searchbox');
  // Returns when a single item is left, so the caller knows that the search has been answered.
  const find = async (word: string): Promise<void> => {
    await search.fill(word);
    await search.press('Enter');
    await expect(items).toHaveCount(1);
  };
  await find('drone');
  // Two letters are too few to search for.
  await search.fill('dr');
  // One item was left by the search before. More than one means that the short word has lifted
  // that filter.
  await expect(items).not.toHaveCount(1);
  await find('drone');
  await page.getByRole('button', { name: 'Clear' }).click();
  await expect(search).toHaveValue('');
  await expect(items).not.toHaveCount(1);
  await page.route(
    '**/GetProductsInsights',
    async (route) => {
      // Passes the real answer on with its first count of views replaced. The route serves one
      // call, which is the search for 'cinema'.
      const answer = await route.fetch();
      await route.fulfill({ body: (await answer.text()).replace(/"views":\d+/, '"views":12345') });
    },
    { times: 1 },
  );
  await find('cinema');
  await expect(items).toContainText('12,345');

  // The details of the item fail once, so its page first offers a retry and shows the figures
  // after it.
  await backend.failNext({ path: 'api/Account/GetProductInsightsDetails', body: { status: 400 } });
  const figure = async (place: Locator, label: string): Promise<number> => {
    // The divs around a labelled figure match as well. The last match is the innermost, and its dd
    // holds the value.
    const labelled = place.locator('div').filter({ has: page.getByText(label, { exact: true }) });
    const written = await labelled.last().locator('dd').textContent();
    return Number(written?.replace(/\D/g, ''));
  };
  const timesRented = await figure(items, 'Times rented');
  await items.getByRole('button').click();
  await opened(page, 'ItemInsightsPage').getByRole('button', { name: 'RETRY' }).click();
  const item = opened(page, 'ItemInsightsPage');
  expect(await figure(item, 'Times rented')).toBe(timesRented);
  const average = (await figure(item, 'Total amount earned')) / timesRented;
  // The average is cut to a whole number: 1,000 earned in 3 rentals would be shown as 333.
  expect(await figure(item, 'Avg. revenue per rental')).toBe(Math.trunc(average));
  await page.getByRole('button', { name: 'VIEW ALL RENTAL HISTORY' }).click();
  const history = opened(page, 'RentalHistoryPage').getByRole('button', { name: 'Order ID' });
  // The fallback is a word that makes the check below fail. An empty text would be found in any
  // page.
  const earned = (await history.nth(1).locator('bdi').last().textContent()) ?? 'nothing';
  await history.nth(1).click();
  const order = opened(page, 'OrderFeesDetailsScreen');
  await expect(order).toContainText(earned);
  // The three parts must appear in this order, with whatever lies between them.
  await expect(order).toContainText(/Borrower will do the pick up.*Online Payment.*Security Deposit Amount/);
});
