import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { type AppForTests, press, see, startApp } from '#app/testing.tsx';

let app: AppForTests;
beforeAll(async () => {
  app = await startApp();
});
beforeEach(() => app.restore());
afterAll(() => app.close());

const lens = { orderId: 'order-pendingapproval-zoom-lens-70-200-mm-faisal' };

test('a lender says why they reject a request, and the renter finds it rejected', async () => {
  await app.open('noura', 'OrderDetailsScreen', lens);
  await press('REJECT');
  await press("YES, I'M SURE");
  await press('The item is being repaired');
  await press('SUBMIT REASON');
  await see('Tabs');

  await app.open('faisal', 'OrderDetailsScreen', lens);
  const order = await see('Rejected');
  expect(order).not.toContain('CANCEL REQUEST');
});
