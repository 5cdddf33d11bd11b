/*
 * Opens the insights pages in a test app and compares their text with what the back end answers to
 * the same requests. Expected strings are built from those answers by riyals and cardOf, so the
 * tests follow the data instead of fixed amounts. They also press through to the pages for one
 * item, one order and the full lists. The last test renders EarningsByPeriod alone, with numbers
 * made by hand.
 */
import { createElement } from 'react';
import { expect, test } from 'vitest';

import { appForTests, hasPicture, inOneLine, press, pressAll, see } from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import type { ItemPerformance } from '#backend/models/insights.ts';
import { formatThousands } from '#core/formatting.ts';
import { topRoute } from '#core/navigation/stack.ts';

import { dataOf } from '../../local_backend/testing.ts';
import { EarningsByPeriod } from './EarningsByPeriod.tsx';

const app = appForTests();

const productId = 'mirrorless-camera-with-two-lenses';
/**
 * Cuts the fraction off instead of rounding, so 42.5 becomes "42 SAR"; a missing amount becomes "0
 * SAR".
 */
const riyals = (amount: number | null | undefined): string =>
  `${formatThousands(Math.trunc(amount ?? 0))} SAR`;

/**
 * The order of these parts matters: they are joined into one string that must appear unbroken in
 * the page's text.
 */
const cardOf = ({ title, rating, totalRevenue, timesRented, daysRented, views }: ItemPerformance): string =>
  [
    `[Rating] ${rating?.toFixed(1)} ${title}`,
    `Total Revenue ${riyals(totalRevenue)}`,
    `Times rented ${timesRented}`,
    `Days rented ${daysRented}`,
    `Views ${views}`,
  ].join(' ');

test('a lender reads what all items have brought, and each of the best', async () => {
  await app.open('noura', 'InsightsPage');
  // The same interval that the page starts with; asking by year would give other numbers to
  // compare.
  const insights = dataOf(await callBackend('getUserInsights', { body: { interval: 'month' } }));
  expect(inOneLine()).toContain(`Total Revenue ${riyals(insights?.totalAmount)}`);
  // The page isn't given this sum: it has to add up the months itself, counting a month without an
  // amount as 0.
  const sum = (insights?.numbers ?? []).reduce((all, { amount }) => all + (amount ?? 0), 0);
  expect(inOneLine()).toContain(`Total amount earned in these months ${riyals(sum)}`);
  const products = insights?.products ?? [];
  // Makes sure that the loop below has something to check and that products[1], pressed later,
  // exists.
  expect(products.length).toBeGreaterThan(1);
  for (const item of products) {
    expect(inOneLine()).toContain(cardOf(item));
    expect(hasPicture(item.image)).toBe(true);
  }
  const popular = insights?.mostRented ?? [];
  for (const { title, rentalPerDay, timesRented } of popular.slice(0, 2)) {
    expect(inOneLine()).toContain(`${title} ${rentalPerDay} SAR/day Rented ${timesRented} times`);
  }
  await press(products[1]?.title ?? '');
  expect(topRoute()).toMatchObject({
    name: 'ItemInsightsPage',
    arguments: { productId: products[1]?.productId },
  });
  // The item's page lies on top after the press above, so Back has to come before the button of
  // the first page.
  await pressAll('Back', 'VIEW ALL ITEMS');
  expect(topRoute()?.name).toBe('ItemAnalyticsPage');
});

test('who has lent nothing yet is told how to begin, and what others rent', async () => {
  await app.open('layan', 'InsightsPage');
  expect(inOneLine()).toContain('You don’t have any rentals yet.');
  expect(inOneLine()).toContain('Total amount earned 0 SAR');
  // Figures that don't exist yet show a dash, while the total earned is a real 0.
  expect(inOneLine()).toContain('Avg. daily price - SAR Min. rental period - Days');
  expect(inOneLine()).toContain('Most Rented on Zumbal');
});

test('a lender reads how one item does, and what each of its rentals has brought', async () => {
  await app.open('noura', 'ItemInsightsPage', { productId });
  // Without "as const" the interval would widen to string and no longer fit the request's type.
  const body = { productId, interval: 'month' } as const;
  const { product, history } = dataOf(await callBackend('getProductInsightsDetails', { body })) ?? {};
  expect(inOneLine()).toContain(
    `${product?.title} [Rating] ${product?.rating?.toFixed(1)} ${product?.rentalPerDay} SAR/day`,
  );
  expect(inOneLine()).toContain(
    [
      `Total amount earned ${riyals(product?.totalRevenue)}`,
      `Times rented ${product?.timesRented}`,
      `Days rented ${product?.daysRented}`,
      `Avg. revenue per rental ${riyals(product?.averageRevenue)}`,
      `Avg. days per rental ${product?.averageDaysPerRental}`,
      `Views ${product?.views}`,
    ].join(' '),
  );
  expect(hasPicture(product?.image)).toBe(true);
  // Takes the second rental, so that a page which always opened the first one would fail.
  const [, second] = history ?? [];
  await press(`Order ID: ${second?.orderReference}`);
  expect(topRoute()).toMatchObject({
    name: 'OrderFeesDetailsScreen',
    arguments: { orderId: second?.orderId },
  });
  await pressAll('Back', 'VIEW ALL');
  expect(topRoute()).toMatchObject({ name: 'RentalHistoryPage', arguments: { productId } });

  const entries = dataOf(await callBackend('getProductRentalHistory', { body: { productId } })) ?? [];
  // The item's page tells only part of the history; if both lists were equally long, the full page
  // would prove nothing.
  expect(entries.length).toBeGreaterThan(history?.length ?? 0);
  // Waits for the last entry before the loop reads the text, as the whole list has to be there by
  // then.
  await see(`Order ID: ${entries.at(-1)?.orderReference}`);
  // The date is matched by its shape alone, such as "5 May 2025", and the space before the amount
  // may be missing.
  for (const { orderReference, earning } of entries) {
    expect(inOneLine()).toMatch(
      new RegExp(`Order ID: ${orderReference} \\d+ \\w+ 20\\d\\d ?${riyals(earning)}`),
    );
  }
});

test('an item that nobody has rented has no history', async () => {
  // The prepared reply is a success with an empty list, so this covers the empty page and not the
  // one for a failed load.
  app.failNext('GetProductRentalHistory', { body: { status: 200, data: [] } });
  await app.open('noura', 'RentalHistoryPage', { productId });
  expect(inOneLine()).toContain('No results found');
});

// The total is 99 in each case, so the sentence shows which number was used: 30 + 12.5 gives 42
// from the bars, while 99 means that the component fell back to the total.
test.each([
  [
    'month',
    [
      { entity: '1', amount: 30 },
      { entity: '2', amount: 12.5 },
    ],
    'Total amount earned in these months 42 SAR',
  ],
  // Earlier years have no bars.
  ['year', [{ entity: '2026', amount: 30 }], 'Total amount earned 99 SAR'],
  // Nothing of the interval: what is known is all that was ever earned.
  ['month', [], 'Total amount earned 99 SAR'],
  // 3,599.9999999999995 for a computer.
  [
    'month',
    [319.4, 433.9, 801.4, 246.4, 407, 613.8, 773.6, 4.5].map((amount) => ({ entity: null, amount })),
    'Total amount earned in these months 3,600 SAR',
  ],
] as const)('by %s, with %o: %s', async (interval, numbers, told) => {
  // Stands in for a finished load, so the component can be shown without asking the back end.
  const loaded = { value: { numbers }, isLoading: false, failure: undefined, load: async () => undefined };
  await app.show(
    createElement(EarningsByPeriod, { total: 99, numbers: loaded, interval, onChoose: () => {} }),
  );
  expect(inOneLine()).toContain(told);
});
