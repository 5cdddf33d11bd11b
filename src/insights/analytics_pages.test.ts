/*
 * Runs the insights pages as the lender noura against a local back end and reads what is on screen
 * as text. Expected values come from the same back end through callBackend, so the tests hold no
 * figures of their own and compare the page with the answer. Failures are set up with `failNext`
 * just before the step that meets them. Since loading and typing take time, most checks poll until
 * the text fits.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  inOneLine,
  press,
  pressAll,
  pressEnter,
  see,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { noteAbsence } from '#backend/changes.ts';
import { callBackend } from '#backend/client.ts';
import { amountText } from '#core/amount_text.ts';
import { marketTime } from '#core/market_time.ts';

import { orders, products } from '../../local_backend/tables.ts';
import { dataOf } from '../../local_backend/testing.ts';

const app = appForTests();

/**
 * Asks for the insights directly, beside the page, to have figures to compare the screen with. It
 * needs the app to be opened as a member first, so that the call is made for the same lender.
 */
const insightsOf = async (interval: 'month' | 'year') =>
  dataOf(await callBackend('getUserInsights', { body: { interval } }));

test('an item’s figures are asked for again, unless there is a reason why they can’t be had', async () => {
  // A bare status 400 names no reason, so the page offers RETRY, and the second request succeeds.
  app.failNext('GetProductInsightsDetails', { body: { status: 400 } });
  await app.open('noura', 'ItemInsightsPage', { productId: 'cinema-camera-set' });
  await press('RETRY');
  await see('Avg. revenue per rental');
  await pressAll('Month', 'YEAR');
  // Read in one line, this year's amount must come last in the chart, followed by the interval
  // button, now "Year", and then the heading of the rental history.
  await expect
    .poll(() => inOneLine())
    .toMatch(new RegExp(`${marketTime().today.year} [\\d,]+ SAR Year Rental`));

  // Here the refusal carries a reason: the page shows it and offers the way back, which ends on
  // the tabs.
  app.failNext('GetProductInsightsDetails', { refusal: 'This item isn’t yours.' });
  await app.open('noura', 'ItemInsightsPage', { productId: 'cinema-camera-set' });
  await see('This item isn’t yours.');
  await press('GO BACK');
  await see('Tabs');
});

test.each(['InsightsPage', 'ItemAnalyticsPage', 'ItemInsightsPage', 'RentalHistoryPage'] as const)(
  '%s tells what has changed while the app was asleep',
  async (page) => {
    // The changes go straight into the store, past the app. Three of the pages show the product's
    // name, while the rental history shows order references, so both are set to "Film camera" and
    // one check serves all four pages.
    const { store } = app.backend;
    await app.open('noura', page, { productId: 'cinema-camera-set' });
    store.update(products, 'cinema-camera-set', { name: 'Film camera' });
    for (const { id } of store.select(orders, `where productId = 'cinema-camera-set'`)) {
      store.update(orders, id, { referenceNumber: 'Film camera' });
    }
    // Tells the app it has been away. Without this nothing would prompt the open page to load
    // again, as no change was made through the app itself.
    noteAbsence();
    await see('Film camera');
  },
);

test('a lender reads in figures and by month how they do', async () => {
  await app.open('noura', 'InsightsPage');
  // The fallback "no months" below matters: without numbers, a pattern made from undefined would
  // match any text and the test would pass for nothing.
  const { numbers, details } = (await insightsOf('month')) ?? {};
  const read = inOneLine();
  expect(numbers).toHaveLength(12);
  const months = numbers?.map(({ amount }) => `[A-Z]{3} ${amountText(amount)}`).join(' ');
  expect(read).toMatch(new RegExp(months ?? 'no months'));
  // The five tiles must follow one another without other text between them, so this checks their
  // order as well as their values.
  expect(read).toContain(
    [
      `Total num. of rentals ${details?.numberOfRentals}`,
      `Total num. of items ${details?.numberOfItems}`,
      `Accepted rental rate ${details?.acceptedRentalsRate}%`,
      `Favorite category ${details?.favoriteCategory}`,
      `Top performing Item ${details?.topPerformingItemName}`,
    ].join(' '),
  );
  // Takes the second of the most rented items, the last one the page shows, and follows its name
  // to the product's page.
  const { mostRented } = (await insightsOf('month')) ?? {};
  const { title } = mostRented?.[1] ?? {};
  await press(title ?? '');
  await see('OVERVIEW');
  await see(title ?? '');
});

test('a finger on the chart touches the month that lies there, in both directions of writing', async () => {
  await app.open('noura', 'InsightsPage');
  // The test page has no real layout, so the chart is given a place: it starts at 20 and is 120
  // wide, which makes 10 for each of the twelve months.
  const chart = document.querySelector('ol') as HTMLElement;
  chart.getBoundingClientRect = () => ({ left: 20, width: 120 }) as DOMRect;
  // Gives the position of the touched month in the list, or -1 when none is touched, which is what
  // must come back once the finger is lifted.
  const touched = () => [...chart.children].findIndex((each) => each.matches('[data-touched="true"]'));
  // Left to right, 59 lies in the sixth month, index 5, as 59 / 10 is 5.9. 130 is past the edge
  // and must stay at the last month, 11. Right to left the count starts at the other side: 1 is
  // 119 from the right, so 11, and 119 is 1 from the right, so 0.
  for (const [direction, x, month] of [
    ['ltr', 0, 0],
    ['ltr', 59, 5],
    ['ltr', 130, 11],
    ['rtl', 1, 11],
    ['rtl', 119, 0],
  ] as const) {
    document.dir = direction;
    chart.dispatchEvent(new PointerEvent('pointerdown', { clientX: 20 + x, bubbles: true }));
    await expect.poll(touched, { message: `${direction} ${x}` }).toBe(month);
    chart.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }));
    await expect.poll(touched).toBe(-1);
  }
  // The direction belongs to the document and would otherwise carry over into the tests that
  // follow.
  document.dir = 'ltr';
});

test('a lender compares their years, once these can be had', async () => {
  await app.open('noura', 'InsightsPage');
  // The failure is set after the page has opened, so it hits the request for years and not the one
  // for months.
  app.failNext('GetUserInsights', { refusal: 'No years today' });
  await pressAll('Month', 'YEAR');
  // The rest stays.
  expect(await see('No years today')).toContain('Rental Insights');
  const years = (await insightsOf('year'))?.numbers?.map(
    ({ amount, entity }) => `${entity} ${amountText(amount)}`,
  );
  // With a single year there would be nothing to compare, and the check of their order would say
  // little.
  expect(years?.length).toBeGreaterThan(1);
  await pressAll('Year', 'YEAR');
  await see(years?.join(' ') ?? 'no years');

  // Years without any item leave the way back to the months.
  app.failNext('GetUserInsights', { body: { status: 200, data: { totalAmount: 0 } } });
  // This answer has a total but no products. By month it would lead to the page for members
  // without items; by year the chart and its button must remain, and the next step uses them to go
  // back.
  await pressAll('Year', 'YEAR');
  await see('Total Revenue 0 SAR');
  await pressAll('Year', 'MONTH');
  await see('Total amount earned in these months');
});

/**
 * The four sorts by number share these two labels, so a press needs `which` to say whose label is
 * meant: 3 stands for the third, days rented.
 */
const amounts = ['Low to High', 'High to Low'] as const;

test('a lender sorts their items by each of their figures, and by name', async () => {
  await app.open('noura', 'ItemAnalyticsPage');
  const items = dataOf(await callBackend('getProductsInsights', { body: { pageNumber: 0 } }))?.products ?? [];
  for (const [by, [ascending, descending], which] of [
    ['timesRented', amounts, 1],
    ['totalRevenue', amounts, 2],
    ['daysRented', amounts, 3],
    ['views', amounts, 4],
    ['title', ['A-Z', 'Z-A'], 1],
  ] as const) {
    // Turns the screen into a list of values: each line that equals an item's title gives that
    // item's figure, and other lines give nothing.
    const shown = () =>
      text()
        .split('\n')
        .flatMap((line) => items.find(({ title }) => title === line)?.[by] ?? []);
    // Values are compared and not titles, so items with equal figures may stand in either order.
    // `toSorted` and `toReversed` make new arrays and leave `items` as it was for the next round.
    const sorted = items.map((item) => item[by] ?? 0).toSorted((one, other) => (one < other ? -1 : 1));
    for (const [direction, order] of [
      [ascending, sorted],
      [descending, sorted.toReversed()],
    ] as const) {
      await press('Sort');
      await press(direction, { which });
      await press('SHOW RESULT');
      await expect.poll(shown, { message: `${by}, ${direction}` }).toEqual(order);
    }
  }
});

test('a lender searches for one of their items, and gets all of them back', async () => {
  await app.open('noura', 'ItemAnalyticsPage');
  // Each card holds "Total Revenue" once, and splitting at it gives one part more than there are
  // cards, hence the minus 1.
  const count = () => text().split('Total Revenue').length - 1;
  const all = count();
  expect(all).toBeGreaterThan(5);
  await type('Search...', 'drone');
  await expect.poll(count).toBe(1);
  // Two letters are too few to search for.
  await type('Search...', 'dr');
  await expect.poll(count).toBe(all);
  await type('Search...', 'kayak');
  await see('No results found');
  await press('Clear');
  expect(valueOf('Search...')).toBe('');
  await expect.poll(count).toBe(all);
  // Enter searches for what was typed without waiting for the pause. Sorting afterwards must drop
  // the keyword, so all items return and the box is empty.
  await type('Search...', 'drone');
  await pressEnter('Search...');
  await expect.poll(count).toBe(1);
  await pressAll('Sort', 'Z-A', 'SHOW RESULT');
  await expect.poll(count).toBe(all);
  expect(valueOf('Search...')).toBe('');
  // Nothing was typed, and the order stays.
  const sorted = text();
  await pressEnter('Search...');
  expect(text()).toBe(sorted);
});

test('a lender of many items finds more of them further down, sorted or not', async () => {
  const { store } = app.backend;
  // The id is taken out of the copied camera so that each new product gets its own; the other
  // fields stay the same.
  const { id: _id, ...camera } = store.find(products, 'cinema-camera-set') ?? { id: '' };
  // Adds 25 items, numbered 100 to 124, enough to need more than one page of ten.
  for (let number = 100; number < 125; number += 1) {
    store.insert(products, { ...camera, id: `camera-${number}`, name: `Camera ${number}` });
  }
  await app.open('noura', 'ItemAnalyticsPage');
  // The set leaves out names that appear twice, so a page loaded again isn't counted as new items.
  // More than ten names means that a second page has arrived.
  const countNames = () => new Set(text().match(/Camera 1\d\d/g)).size;
  // They come by tens.
  await expect.poll(countNames).toBeGreaterThan(10);
  await pressAll('Sort', 'Z-A', 'SHOW RESULT');
  // From Z to A, "Zoom lens" comes before the cameras, and 124 before 123. `[^]*` also matches
  // line breaks, so other items may stand between them.
  await expect.poll(text).toMatch(/Zoom lens[^]*Camera 124[^]*Camera 123/);
  await expect.poll(countNames).toBeGreaterThan(9);
});
