/*
 * Alters the answers of the back end on their way to the browser and checks that the pages still
 * make sense of them. The first test puts in nulls, unknown values and a wrong count, then visits
 * notifications, an order, the product list and the payout page; the second puts script and
 * awkward styles into texts shown in a frame. The changes are laid before the app opens, because
 * it reads the configuration while starting.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';
import { viewWholeMarket } from './support/open_list.ts';

/** The page gets what ours answers, changed to what another back end may answer as well. */
async function answerOtherwise<Data>(
  page: Page,
  endpoint: string,
  change: (data: Data) => void,
): Promise<void> {
  await page.route(`**/${endpoint}`, async (route) => {
    // The back end answers first; the change then works on its data in place, and what the
    // callback returns is ignored.
    const reply = (await (await route.fetch()).json()) as { data: Data };
    change(reply.data);
    await route.fulfill({ json: reply });
  });
}

interface Notice {
  receptionDate: string;
  buttons: { text: string; action: string }[];
}

test('a back end that leaves out, counts and names things otherwise closes no page', async ({ page }) => {
  await answerOtherwise<object>(page, 'GetAllConfigurations', (data) =>
    Object.assign(data, {
      lenderPayoutDetails: [{ id: 'gold', title: 'Gold', value: 'gold_bars' }],
      orderStatuses: null,
      productConditions: null,
    }),
  );
  await answerOtherwise<{ notifications: Notice[] }>(page, 'GetAllNotifications', ({ notifications }) => {
    // The second notification is changed, the same one that nth(1) picks on the page.
    const [, request] = notifications;
    if (!request) return;
    request.receptionDate = '0001-01-01T00:00:00';
    request.buttons = ['', 'Inspect'].map((text) => ({ text, action: 'InspectItem' }));
  });
  await answerOtherwise<{ deliveryAddress: object }>(page, 'GetOrderDetails', (order) =>
    Object.assign(order, {
      orderStatus: 'status-inspection',
      referenceNumber: null,
      deliveryMethod: 'drone',
      deliveryAddress: { ...order.deliveryAddress, latitude: 24.7, zipCode: 12345 },
      rentForDaysFlag: null,
      isLender: null,
      lenderId: 'member-noura',
      memberName: 'Abdulrahman Mohammed bin Abdulaziz',
    }),
  );
  // The count claims a single item although there are more, so a list that relied on it would stop
  // after its first page.
  await answerOtherwise<object>(page, 'GetProducts', (data) => Object.assign(data, { totalRecords: 1 }));
  await openApp(page, { preferences: settled, token: await signIn(page, 'lender') });

  await page.getByRole('button', { name: 'Notifications' }).click();
  const request = opened(page, 'NotificationsPage').getByRole('article').nth(1);
  await expect(request).not.toContainText(/NaN|0001|Invalid/);
  // Two buttons were sent, but the one without a text is left out; the first match here is the
  // notification itself.
  await expect(request.getByRole('button')).toHaveText([/would like to rent/, 'INSPECT']);
  await request.getByRole('button', { name: 'Inspect' }).click();
  const order = opened(page, 'OrderDetailsScreen');
  await expect(order).toContainText('3 Days');
  await expect(order).toContainText('Al Olaya, Riyadh');
  await expect(order).not.toContainText(/will pick up|Order ID/);
  // A name of several lines keeps clear of what stands above its end.
  const report = await order.getByRole('button', { name: 'REPORT' }).boundingBox();
  const name = await order.getByRole('heading', { name: 'Abdulrahman' }).boundingBox();
  expect((name?.y ?? 0) - (report?.y ?? 0)).toBeGreaterThan(20);
  // isLender was null, yet the lender's button has to appear, with lenderId there to tell whose
  // item it is.
  await expect(order.getByRole('button', { name: 'ACCEPT REQUEST' })).toBeVisible();

  await page.goBack();
  await page.goBack();
  await viewWholeMarket(page);
  const items = opened(page, 'ProductsScreen').getByRole('article');
  // Pages count from 0, so pageNumber 1 is the second one.
  const nextPage = page.waitForRequest(
    (request) => request.url().endsWith('GetProducts') && request.postDataJSON().pageNumber === 1,
  );
  await items.last().scrollIntoViewIfNeeded();
  await nextPage;

  await page.goto('/en/payout');
  await expect(opened(page, 'PayoutMethodsScreen')).toContainText('No payout method is available right now.');
});

test('a text of the back end runs no script, and its page ends where it does', async ({ page }) => {
  // If any of this ran, it would leave a mark on the outer window, where the test looks for it.
  const script = 'top.harm = true';
  await answerOtherwise<{ content: { summary: string }[] }>(page, 'GetAllConfigurations', ({ content }) => {
    for (const text of content)
      text.summary = `<script>${script}</script><img src="data:," onerror="${script}">
        <p onclick="${script}">A tap</p><a href="javascript:${script}">A link</a>
        <style>html, body { height: 100% } body { padding: 50px }</style>
        <div style="min-height: 100vh">Part 1</div><div style="min-height: 100vh">Part 2</div>`;
  });
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Privacy & Policy' }).click();
  const text = page.frameLocator('iframe');
  await text.getByText('A tap').click();
  await text.getByText('A link').click();
  expect(await page.evaluate(() => 'harm' in window)).toBe(false);
  // Parts as high as the window would feed on a frame sized to its content: at 150 pixels, two of
  // them need 300 and the padding 100 more, and so on without end.
  expect((await page.locator('iframe').boundingBox())?.height).toBeLessThan(300);
});
