import { createElement, type ReactNode } from 'react';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { ItemPerformance } from '#backend/models/insights.ts';
import { formatThousands } from '#core/formatting.ts';
import { closeEverything, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentStack } from '#core/navigation/stack.ts';
import { draw, drawLoaded } from '#ui_kit/testing.ts';

import { type BackendForTests, dataOf, startBackendForTests } from '../../local_backend/testing.ts';
import { EarningsByPeriod } from './EarningsByPeriod.tsx';
import { InsightsPage } from './InsightsPage.tsx';
import { ItemInsightsPage } from './ItemInsightsPage.tsx';
import { RentalHistoryPage } from './RentalHistoryPage.tsx';

vi.mock('#core/loading.ts', () => import('#ui_kit/testing.ts'));

let backend: BackendForTests;

beforeAll(async () => {
  backend = await startBackendForTests();
  backend.callAs('noura');
});
beforeEach(() => replaceAllPages('MainShell'));
afterEach(() => {
  closeEverything();
  backend.callAs('noura');
});
afterAll(() => backend.close());

const productId = 'mirrorless-camera-with-two-lenses';
const riyals = (amount: number | null | undefined): string =>
  `${formatThousands(Math.trunc(amount ?? 0))} SAR`;
/** In one line. */
async function read(view: ReactNode) {
  const drawn = await drawLoaded(view);
  return { ...drawn, text: drawn.text.replaceAll('\n', ' ') };
}

const opened = () => currentStack().routes.at(-1);

const cardOf = ({ title, rating, totalRevenue, timesRented, daysRented, views }: ItemPerformance): string =>
  [
    `[Rating] ${rating?.toFixed(1)} ${title}`,
    `${riyals(totalRevenue)} Total Revenue`,
    `${timesRented} Times rented`,
    `${daysRented} Days rented`,
    `${views} Views`,
  ].join(' ');

test('a lender reads what all items have brought, and each of the best', async () => {
  const { text, markup, press } = await read(createElement(InsightsPage));
  const insights = dataOf(await callBackend('getUserInsights', { body: { interval: 'month' } }));
  expect(text).toContain(`Total Revenue ${riyals(insights?.totalAmount)}`);
  const sum = (insights?.numbers ?? []).reduce((all, { amount }) => all + (amount ?? 0), 0);
  expect(text).toContain(`Total amount earned in these months ${riyals(sum)}`);
  const products = insights?.products ?? [];
  expect(products.length).toBeGreaterThan(1);
  for (const item of products) {
    expect(text).toContain(cardOf(item));
    expect(markup).toContain(item.image);
  }
  const popular = insights?.mostRented ?? [];
  for (const { title, rentalPerDay, timesRented } of popular.slice(0, 2)) {
    expect(text).toContain(`${title} ${rentalPerDay} SAR/day Rented ${timesRented} times`);
  }
  press(products[1]?.title ?? '');
  expect(opened()).toMatchObject({
    name: 'ItemInsightsPage',
    arguments: { productId: products[1]?.productId },
  });
  press('VIEW ALL ITEMS');
  expect(opened()?.name).toBe('ItemAnalyticsPage');
});

test('who has lent nothing yet is told how to begin, and what others rent', async () => {
  backend.callAs('layan');
  const { text } = await read(createElement(InsightsPage));
  expect(text).toContain('You don’t have any rentals yet.');
  expect(text).toContain('Total amount earned 0 SAR');
  expect(text).toContain('Avg. daily price - SAR Min. rental period - Days');
  expect(text).toContain('Most Rented on Zumbal');
});

test('a lender reads how one item does, and what each of its rentals has brought', async () => {
  const { text, markup, press } = await read(createElement(ItemInsightsPage, { productId }));
  const body = { productId, interval: 'month' } as const;
  const { product, history } = dataOf(await callBackend('getProductInsightsDetails', { body })) ?? {};
  expect(text).toContain(
    `${product?.title} [Rating] ${product?.rating?.toFixed(1)} ${product?.rentalPerDay} SAR/day`,
  );
  expect(text).toContain(
    [
      `Total amount earned ${riyals(product?.totalRevenue)}`,
      `Times rented ${product?.timesRented}`,
      `Days rented ${product?.daysRented}`,
      `Avg. revenue per rental ${riyals(product?.averageRevenue)}`,
      `Avg. days per rental ${product?.averageDaysPerRental}`,
      `Views ${product?.views}`,
    ].join(' '),
  );
  expect(markup).toContain(product?.image);
  const [, second] = history ?? [];
  press(`Order ID: ${second?.orderReference}`);
  expect(opened()).toMatchObject({ name: 'OrderFeesDetailsScreen', arguments: { orderId: second?.orderId } });
  press('VIEW ALL');
  expect(opened()).toMatchObject({ name: 'RentalHistoryPage', arguments: { productId } });

  const all = await read(createElement(RentalHistoryPage, { productId }));
  const entries = dataOf(await callBackend('getProductRentalHistory', { body: { productId } })) ?? [];
  expect(entries.length).toBeGreaterThan(history?.length ?? 0);
  for (const { orderReference, earning } of entries) {
    expect(all.text).toMatch(
      new RegExp(`Order ID: ${orderReference} \\d+ \\w+ 20\\d\\d ?${riyals(earning)}`),
    );
  }
});

test('an item that nobody has rented has no history', async () => {
  backend.standIns.failNext({ path: 'api/Product/GetProductRentalHistory', body: { status: 200, data: [] } });
  const { text } = await read(createElement(RentalHistoryPage, { productId }));
  expect(text).toContain('No results found');
});

test.each([
  [
    'month',
    [
      { entity: '1', amount: 30 },
      { entity: '2', amount: 12.5 },
    ],
    'Total amount earned in these months 42 SAR',
  ],
  ['year', [{ entity: '2026', amount: 30 }], 'Total amount earned 30 SAR'],
  // Nothing of the interval: what is known is all that was ever earned.
  ['month', [], 'Total amount earned 99 SAR'],
  // 3,599.9999999999995 for a computer.
  [
    'year',
    [319.4, 433.9, 801.4, 246.4, 407, 613.8, 773.6, 4.5].map((amount) => ({ entity: '2026', amount })),
    'Total amount earned 3,600 SAR',
  ],
] as const)('by %s, with %o: %s', (interval, numbers, told) => {
  const loaded = { value: { numbers }, isLoading: false, failure: undefined, load: async () => undefined };
  const view = createElement(EarningsByPeriod, { total: 99, numbers: loaded, interval, onChoose: () => {} });
  expect(draw(view).text.replaceAll('\n', ' ')).toContain(told);
});
