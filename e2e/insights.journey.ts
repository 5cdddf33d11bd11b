import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

test('a lender follows what was earned from the whole down to one order', async ({ page, backend }) => {
  await openApp(page, { preferences: settled, token: await signIn(page, 'lender') });
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Insights', exact: true }).click();
  const insights = opened(page, 'InsightsPage');
  await expect(insights.getByRole('list').first().getByRole('listitem')).toHaveCount(12);

  // When the years can't be had, the rest stays; when they come, they are all that counts.
  await backend.failNext({ path: 'api/Account/GetUserInsights', refusal: 'No years today' });
  await insights.getByRole('button', { name: 'Month' }).click();
  await page.getByRole('menuitem', { name: 'YEAR' }).click();
  await expect(insights.getByRole('alert')).toContainText('No years today');
  await expect(insights).toContainText('Rental Insights');
  const numbers = [{ entity: '2031', amount: 5_000_000 }];
  const body = { status: 200, data: { totalAmount: 5_000_000.9, numbers, products: [] } };
  await backend.failNext({ path: 'api/Account/GetUserInsights', body });
  await insights.getByRole('button', { name: 'RETRY' }).click();
  await expect(insights.getByRole('list').first()).toContainText('2031');
  await expect(insights).toContainText('Total Revenue5,000,000 SAR');

  await insights.getByRole('button', { name: 'VIEW ALL ITEMS' }).click();
  const items = opened(page, 'ItemAnalyticsPage').getByRole('article');
  await page.getByRole('button', { name: 'Sort' }).click();
  const sorts = page.getByRole('group', { name: 'By Alphabetical Order' });
  await sorts.getByRole('checkbox', { name: 'A-Z' }).click();
  await page.getByRole('button', { name: 'SHOW RESULT' }).click();
  await expect(items.first()).toContainText('Camcorder for long events');
  const search = page.getByRole('searchbox');
  await search.fill('drone');
  await search.press('Enter');
  await expect(items).toHaveCount(1);
  // Two letters are too few to search for.
  await search.fill('dr');
  await expect(items).not.toHaveCount(1);
  await search.fill('cinema');
  await search.press('Enter');
  await expect(items).toHaveCount(1);

  await backend.failNext({ path: 'api/Account/GetProductInsightsDetails', body: { status: 400 } });
  await items.getByRole('button').click();
  await opened(page, 'ItemInsightsPage').getByRole('button', { name: 'RETRY' }).click();
  const history = opened(page, 'ItemInsightsPage').getByRole('button', { name: 'Order ID' });
  const earned = (await history.first().locator('bdi').last().textContent()) ?? 'nothing';
  await history.first().click();
  const order = opened(page, 'OrderFeesDetailsScreen');
  await expect(order).toContainText(earned);
  await expect(order).toContainText(/Borrower will do the pick up.*Online Payment.*Security Deposit Amount/);
});
